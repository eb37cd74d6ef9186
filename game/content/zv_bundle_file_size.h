#pragma once

#include <string>
#include <vector>

#include "engine/objects/routine.h"

namespace zorvane {

// The list of all bundle files with their sizes, as it lies beside the text files: a line for each, "name,bytes".
class zvBundleFileSize {
public:
    // Writes "bundleSize.txt" into the folder that holds the folder of the built Android bundles.
    static bool CreateBundleListFile(const std::string& path);

    // Fetches the list; without one `isFileLoadCondition` stays false.
    engine::Routine SetBundleFileSize();

    struct cParseSizeData {
        std::string m_keyName;
        double m_Value = 0;
    };
    std::vector<cParseSizeData> parseDataList;
    double totalValue = 0;
    bool isFileLoadCondition = false;

    double GetTotalFileSize(const std::vector<std::string>& fileList) const;
    std::string GetTotalFileSize_Str(const std::vector<std::string>& fileList) const;

private:
    void read(std::string_view list);
};

}  // namespace zorvane
