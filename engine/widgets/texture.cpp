#include "engine/widgets/texture.h"

#include "engine/objects/world.h"
#include "engine/window/picture.h"

namespace engine {

COMPONENT(Texture)

struct Texture::Load {
    Ref<Texture> target;
    std::string name;
    Action<> shown;
};

void Texture::set(std::string_view name, PicturePtr picture) {
    m_load.reset();
    if (name != m_name) m_name = name;
    m_picture = std::move(picture);
}

void Texture::load(std::string_view name, Action<> shown) {
    if (const auto under = m_load.lock(); under && under->target && under->name == name) {
        under->shown = std::move(shown);
        return;
    }
    m_load.reset();
    if (name == m_name) return shown();
    const auto load = std::make_shared<Load>(Load{this, std::string(name), std::move(shown)});
    m_load = load;
    world().part<PictureLoader>().load(load->name, [load](PicturePtr picture) {
        if (!load->target || load->target->m_load.lock() != load) return;
        load->target->set(load->name, std::move(picture));
        load->shown();
    });
}

Vec2 Texture::naturalSize() {
    if (!m_picture) return {m_width, m_height};
    return {static_cast<float>(m_picture->width()), static_cast<float>(m_picture->height())};
}

void Texture::resizeToNatural() {
    const Vec2 size = naturalSize();
    setSize(size.x, size.y);
}

void Texture::draw(Canvas& canvas, const Seen& seen) {
    if (m_name.empty()) return;
    const Rect box = area();
    canvas.place(seen.placement(box.centre(), box.width, box.height));
    if (m_picture)
        canvas.picture(*m_picture, Rect{0, 0, box.width, box.height}, m_uv, shownColour(seen));
    else
        canvas.rect({0, 0, box.width, box.height}, shownColour(seen), 12);
}

PictureLoader::PictureLoader(World& world) {
    load = [this](const std::string&, Answer answer) {
        m_waiting.push_back([answer = std::move(answer)] { answer(nullptr); });
    };
    world.onStage(FrameStage::Input, [this] {
        for (const auto& answer : std::exchange(m_waiting, {})) guarded(nullptr, answer);
    });
}

}  // namespace engine
