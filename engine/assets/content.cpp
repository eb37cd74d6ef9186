/*
 * Walks the content folder and describes each file that is an asset: its area, the path it is
 * asked for by, its type and its sprite sheet. Reading is a separate step, so a listing opens no
 * asset. `readContent` turns one description into an asset and adds the sprites from the sheet.
 */
#include "engine/assets/content.h"

#include <algorithm>
#include <filesystem>
#include <set>
#include <tuple>

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/text.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr std::string_view sheetEnding = ".sprites.json";

constexpr struct {
    std::string_view extension;
    AssetType type;
} types[] = {{".json", AssetType::Text},   {".txt", AssetType::Text},    {".png", AssetType::Texture},
             {".jpg", AssetType::Texture}, {".svg", AssetType::Texture}, {".ogg", AssetType::Sound},
             {".wav", AssetType::Sound},   {".mp3", AssetType::Sound},   {".ttf", AssetType::Font},
             {".otf", AssetType::Font},    {".ttc", AssetType::Font}};

}  // namespace

// Without a slash `rfind` gives `npos`, and adding 1 wraps to 0, so the whole path is returned.
std::string_view lastPart(std::string_view path) { return path.substr(path.rfind('/') + 1); }

std::string_view ContentFile::name() const { return lastPart(path); }

std::vector<ContentFile> listContent(const std::string& folder) {
    std::vector<ContentFile> files;
    std::set<std::string> sheets;
    std::error_code error;
    for (auto it = fs::recursive_directory_iterator(folder, error); it != fs::recursive_directory_iterator();
         it.increment(error)) {
        const std::string file = it->path().string();
        // Skips the slash after the folder only if the folder's name lacks one: "data" and "data/"
        // both drop five characters.
        const std::string inside = file.substr(folder.size() + !folder.ends_with('/'));
        if (lastPart(inside).starts_with('.') || !it->is_regular_file(error)) continue;
        // Has to come before the table is searched, where a sheet would pass for ordinary ".json"
        // text.
        if (inside.ends_with(sheetEnding)) {
            sheets.insert(file);
            continue;
        }
        const std::string extension = lowerCase(it->path().extension().string());
        const auto known = std::ranges::find(types, extension, [](const auto& row) { return row.extension; });
        if (known == std::end(types)) continue;

        ContentFile& added = files.emplace_back();
        const size_t slash = inside.find('/');
        added.file = file;
        if (slash != inside.npos) added.area = inside.substr(0, slash);
        // For "art/Button/Ok.png" the slash is at 3, so 17 - 4 - 3 - 1 = 9 characters from 4 on
        // give "Button/Ok". Without a slash, `npos` wraps in both sums, and the whole name less
        // its extension remains.
        added.path = inside.substr(slash + 1, inside.size() - extension.size() - slash - 1);
        added.type = added.area == "layouts" && known->type == AssetType::Text ? AssetType::Template : known->type;
    }
    // A second pass, because the walk has no fixed order and may meet a picture before its sheet.
    for (ContentFile& file : files) {
        if (file.type != AssetType::Texture) continue;
        const std::string sheet = fs::path(file.file).replace_extension().string() + std::string(sheetEnding);
        if (sheets.contains(sheet)) file.sheet = sheet;
    }
    // The file breaks ties between equal paths, such as a picture and a sound of one name, so the
    // order does not depend on the file system.
    std::ranges::sort(files, {}, [](const ContentFile& f) { return std::tie(f.path, f.file); });
    return files;
}

std::shared_ptr<Asset> readContent(const ContentFile& file, std::string* why) {
    auto asset = std::make_shared<Asset>();
    asset->name = file.name();
    asset->file = file.file;
    asset->type = file.type;
    if (!readFile(file.file, asset->bytes, why)) return nullptr;
    if (file.sheet.empty()) return asset;

    std::string text, reason;
    // A picture whose sheet cannot be read or parsed is refused as a whole, and not handed out
    // without its sprites.
    if (!readFile(file.sheet, text, why)) return nullptr;
    auto sheet = fromJson<std::vector<SheetSprite>>(text, Keys::Exact, &reason);
    if (!sheet) {
        if (why) *why = file.sheet + ": " + reason;
        return nullptr;
    }
    asset->sprites = std::move(*sheet);
    return asset;
}

}  // namespace engine
