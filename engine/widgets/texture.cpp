/*
 * Shows a picture that is handed over by set, fetched by load, or looked up by name when first
 * drawn or measured. m_load points weakly to the latest request, and resetting it makes an older
 * one end without effect.
 */
#include "engine/widgets/texture.h"

namespace engine {

COMPONENT(Texture)

struct Texture::Load {
    Ref<Texture> target;
    std::string name;
    Action<> shown;
};

void Texture::set(std::string_view name, AssetPtr picture) {
    m_load.reset();
    if (name != m_name) m_name = name;
    m_art = Art(name, std::move(picture));
    m_named = true;
}

void Texture::load(std::string_view name, Action<> shown) {
    if (const auto running = m_load.lock(); running && running->target && running->name == name) {
        // The same name is already on its way, so only the callback is replaced; the earlier one
        // is never called.
        running->shown = std::move(shown);
        return;
    }
    // Comes before the next test, so that asking for the shown picture again also drops another
    // one still loading.
    m_load.reset();
    if (name == m_name) return shown();
    const auto load = std::make_shared<Load>(Load{this, std::string(name), std::move(shown)});
    // Set before the request, since the callback compares against it.
    m_load = load;
    world().part<Pictures>().load(load->name, [load](AssetPtr picture) {
        if (!load->target || load->target->m_load.lock() != load) return;
        load->target->set(load->name, std::move(picture));
        load->shown();
    });
}

// A name that a layout gave is looked up when it is first needed.
const Art& Texture::art() {
    if (!std::exchange(m_named, true)) m_art = Art(m_name, world().part<Pictures>().find(m_name));
    return m_art;
}

void Texture::resizeToNatural() {
    const Vec2 size = naturalSize();
    setSize(size.x, size.y);
}

void Texture::draw(Canvas& canvas, const Seen& seen) {
    if (m_name.empty()) return;
    const Rect box = area();
    canvas.place(seen.placement(box.centre(), box.width, box.height));
    art().draw(canvas, {0, 0, box.width, box.height}, shownColour(seen), m_uv);
}

}  // namespace engine
