#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/text.h"

namespace zorvane {

struct ABPathData {
    std::string bundleName;
    std::string assetName;
    std::string pathString;  // among the packaged resources
    FIELDS(ABPathData, void, bundleName, assetName, pathString)
};

struct ABData {
    std::string name;
    std::string variant;  // "" or what the bundle's assets bear behind a "."
    std::vector<ABPathData> assets;
    std::string size;  // bytes, as text
    FIELDS(ABData, void, name, variant, assets, size)
};

// Tells which bundle holds an asset. Case does not matter, as among the packaged resources.
class ABIndex {
public:
    // Replaces what it held. A text that cannot be read is reported and changes nothing.
    void read(std::string_view text);

    // The first bundle's entry when several hold the asset. With variants the first one that has it answers, and the
    // plain name is not tried.
    const ABPathData* find(std::string_view assetName, const std::vector<std::string>& variants = {}) const;
    // None when several bundles hold the asset.
    const ABPathData* findOnly(std::string_view assetName) const;
    bool hasBundle(std::string_view bundleName) const { return dicABFileSize.contains(engine::lowerCase(bundleName)); }
    double size(std::string_view bundleName) const;  // bytes

private:
    const std::vector<ABPathData>* entries(std::string_view key) const;

    engine::TextMap<std::vector<ABPathData>> dicABName;
    engine::TextMap<double> dicABFileSize;
};

}  // namespace zorvane
