#pragma once

#include "engine/objects/callbacks.h"
#include "engine/widgets/pictures.h"
#include "engine/widgets/widget.h"

namespace engine {

// A picture that is loaded while the game runs, such as a portrait or a background. Without a name nothing is shown.
class Texture : public Widget {
    FIELDS(Texture, Widget, m_name, m_uv)
public:
    const std::string& name() const { return m_name; }
    void set(std::string_view name, AssetPtr picture);
    void clear() { set({}, nullptr); }

    // Loads the picture in the background, also while the widget is hidden, then shows it and calls `shown`. Of several
    // requests only the latest counts, and a name that is already shown is not loaded again.
    void load(std::string_view name, Action<> shown = {});

    // The part that is seen, from 0 to 1 and y down.
    Rect uv() const { return m_uv; }
    void setUv(Rect part) { m_uv = part; }

    Vec2 naturalSize() { return art().size(); }
    void resizeToNatural();

    void draw(Canvas& canvas, const Seen& seen) override;

private:
    struct Load;
    const Art& art();

    std::string m_name;
    Rect m_uv{0, 0, 1, 1};

    Art m_art;
    bool m_named = false;  // the art is that of the name
    std::weak_ptr<Load> m_load;
};

inline void loadInto(const Ref<Texture>& texture, std::string_view name, Action<> shown = {}) {
    if (texture) texture->load(name, std::move(shown));
}

}  // namespace engine
