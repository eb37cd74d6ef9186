#pragma once

#include <functional>
#include <memory>

#include "engine/objects/callbacks.h"
#include "engine/widgets/widget.h"

namespace engine {

class Picture;
using PicturePtr = std::shared_ptr<const Picture>;

// A picture of its own, such as a portrait or a background. A name without a picture shows the theme's flat shape for
// it; without a name nothing is shown.
class Texture : public Widget {
    FIELDS(Texture, Widget, m_name, m_uv)
public:
    const std::string& name() const { return m_name; }
    const PicturePtr& picture() const { return m_picture; }
    void set(std::string_view name, PicturePtr picture = nullptr);
    void clear() { set({}); }

    // Loads the picture in the background, also while the widget is hidden, and then shows it and calls `shown`. Of
    // several requests only the latest counts; a name that is already shown is not loaded again.
    void load(std::string_view name, Action<> shown = {});

    // The part of the picture that is seen, from 0 to 1 and y down.
    Rect uv() const { return m_uv; }
    void setUv(Rect part) { m_uv = part; }

    Vec2 naturalSize();
    void resizeToNatural();

    void draw(Canvas& canvas, const Seen& seen) override;

private:
    struct Load;

    std::string m_name;
    Rect m_uv{0, 0, 1, 1};
    PicturePtr m_picture;
    std::weak_ptr<Load> m_load;
};

inline void loadInto(const Ref<Texture>& texture, std::string_view name, Action<> shown = {}) {
    if (texture) texture->load(name, std::move(shown));
}

// Where textures get their pictures from. The game installs its own loader; without one, pictures are looked up in the
// theme's art and answered on the next frame.
class PictureLoader {
public:
    explicit PictureLoader(World& world);

    using Answer = std::function<void(PicturePtr)>;  // none when there is no such picture
    std::function<void(const std::string& name, Answer answer)> load;

private:
    std::vector<std::function<void()>> m_waiting;
};

}  // namespace engine
