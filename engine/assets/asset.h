#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/math.h"

namespace engine {

// Template: an object tree as JSON text. A sprite sheet is a texture that lists its sprites.
ENUM(AssetType, Template, Texture, Text, Sound, Font)

// A named part of a picture, in pixels from its upper left corner.
struct SheetSprite {
    std::string name;
    Rect area;
    FIELDS(SheetSprite, void, name, area)
};

// One piece of content as it was stored, with the forms that were made of it.
class Asset {
public:
    std::string name;  // without folder and extension
    std::string file;  // where it came from, for messages
    AssetType type = AssetType::Text;
    std::string bytes;
    std::vector<SheetSprite> sprites;

    // What `make(*this)` gives, a shared pointer, made once and kept as long as the asset: a parsed layout, a
    // decoded picture. For the main thread only.
    template <class T, class Make>
    std::shared_ptr<T> decoded(Make&& make) const {
        const void* const key = &formKey<std::remove_const_t<T>>;
        for (const auto& [known, form] : m_decoded)
            if (known == key) return std::const_pointer_cast<T>(std::static_pointer_cast<const T>(form));
        std::shared_ptr<T> made = make(*this);
        m_decoded.emplace_back(key, made);
        return made;
    }

    // Forgets the contents; whoever still holds the asset finds it empty.
    void clear() {
        bytes.clear();
        sprites.clear();
        m_decoded.clear();
    }

private:
    template <class T>
    static inline const char formKey = 0;

    mutable std::vector<std::pair<const void*, std::shared_ptr<const void>>> m_decoded;
};

using AssetPtr = std::shared_ptr<const Asset>;

// A load under way. Done from the frame of its answer on; the asset is none when there was nothing to load.
struct AssetLoad {
    bool done = false;
    AssetPtr asset;
};
using AssetRequest = std::shared_ptr<const AssetLoad>;
using AssetAnswer = std::function<void(AssetPtr)>;

}  // namespace engine
