#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"

namespace engine {

// A file of the content folder that is an asset.
struct ContentFile {
    std::string file;
    std::string area;   // the top folder; "" for files beside it
    std::string path;   // below the area, without extension: how the asset is asked for
    std::string sheet;  // the file that lists a picture's sprites, or ""
    AssetType type = AssetType::Text;

    std::string_view name() const;  // the last part of the path
};

// In the order of their paths. The extension tells the type; JSON below `layouts/` is a template.
std::vector<ContentFile> listContent(const std::string& folder);

// None with the reason when it cannot be read.
std::shared_ptr<Asset> readContent(const ContentFile& file, std::string* why = nullptr);

std::string_view lastPart(std::string_view path);

}  // namespace engine
