#pragma once

#include <functional>
#include <memory>

#include "engine/assets/asset.h"
#include "engine/objects/world.h"

namespace engine {

class Canvas;
class Picture;

// What a name looks like: a picture, a part of one, or the theme's flat shape as long as nobody has drawn it.
class Art {
public:
    Art() = default;
    // The sprite of that name, where the asset is a sheet that lists it.
    explicit Art(std::string_view name, AssetPtr asset = nullptr);

    Vec2 size() const;  // in UI units

    // Fills the area with the art, or with a part of it: from 0 to 1 and y down.
    void draw(Canvas& canvas, Rect area, Colour tint, Rect part = {0, 0, 1, 1}) const;

private:
    std::string m_name;
    AssetPtr m_asset;
    std::shared_ptr<const Picture> m_picture;
    Rect m_place{0, 0, 1, 1};  // in the asset's picture
};

// Where pictures come from: packaged resources, or whatever the game installs. Both give none for an unknown name.
class Pictures {
public:
    explicit Pictures(World& world);

    std::function<AssetPtr(std::string_view name)> source;
    // In the background. Without it, `source` is asked on the next frame.
    std::function<void(const std::string& name, AssetAnswer answer)> loader;

    AssetPtr find(std::string_view name) const { return source ? source(name) : nullptr; }
    void load(const std::string& name, AssetAnswer answer);

private:
    std::vector<std::function<void()>> m_waiting;
};

}  // namespace engine
