/*
 * Writes the list of bundle files and their sizes, and fetches it again to add up how much a set
 * of bundles weighs. SetBundleFileSize has to finish before the totals mean anything; until then
 * they are 0.
 */
#include "game/content/zv_bundle_file_size.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "game/app/zorvane_application.h"
#include "game/content/asset_bundle_manager.h"

namespace zorvane {

namespace fs = std::filesystem;

namespace {

constexpr const char* kListFile = "bundleSize.txt";

}  // namespace

bool zvBundleFileSize::CreateBundleListFile(const std::string& path) {
    std::ofstream list(fs::path(path) / kListFile, std::ios::binary);
    std::error_code missing;
    // A missing "Android" folder ends the loop at once through the error code, leaving an empty
    // list.
    for (const fs::directory_entry& file : fs::directory_iterator(fs::path(path) / "Android", missing))
        if (file.is_regular_file() && file.path().extension() != ".manifest")
            list << file.path().filename().string() << ',' << file.file_size() << '\n';
    // Closing writes out what is still buffered, so a failure there also shows in the result.
    list.close();
    return bool(list);
}

// Empties the old list first, so that a second fetch does not count sizes twice. The flag is set
// last, after the list has been read.
engine::Routine zvBundleFileSize::SetBundleFileSize() {
    isFileLoadCondition = false;
    parseDataList.clear();
    totalValue = 0;
    const engine::WebCall call =
        engine::device().web.get(ZorvaneApplication::Instance()->GetTextFailesPath() + kListFile);
    co_await engine::until([&call] { return call.done(); });
    if (!call.error().empty()) co_return engine::logWarning(call.address() + ": " + call.error());
    read(call.text());
    isFileLoadCondition = true;
}

void zvBundleFileSize::read(std::string_view list) {
    for (const std::string& line : engine::split(list, "\n")) {
        const std::vector<std::string> fields = engine::split(engine::trimmed(line), ",");
        // Takes the fields in pairs: "a,10" gives one entry, a line without a comma none. A size
        // that is no number counts as 0.
        for (size_t i = 0; i + 1 < fields.size(); i += 2) {
            const double size = engine::parseNumber<double>(fields[i + 1]).value_or(0);
            parseDataList.push_back({fields[i], size});
            totalValue += size;
        }
    }
}

// Unlisted names add nothing and repeated ones count again: with a at 10 bytes, asking for a, a
// and an unlisted c gives 20.
double zvBundleFileSize::GetTotalFileSize(const std::vector<std::string>& fileList) const {
    double sum = 0;
    for (const std::string& name : fileList) {
        const auto entry = std::ranges::find(parseDataList, name, &cParseSizeData::m_keyName);
        if (entry != parseDataList.end()) sum += entry->m_Value;
    }
    return sum;
}

std::string zvBundleFileSize::GetTotalFileSize_Str(const std::vector<std::string>& fileList) const {
    return AssetBundleManager::GetTotalFileSizeString(GetTotalFileSize(fileList));
}

}  // namespace zorvane
