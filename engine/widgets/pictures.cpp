/*
 * Draws a named picture, and supplies the assets for such pictures. An Art decodes its asset and
 * looks up its place in the sheet once, when it is made; draw() then chooses between nine pieces,
 * a plain part of the picture and the theme's shape. Pictures hands a request to the loader if
 * there is one, or else keeps it until the next input stage.
 */
#include "engine/widgets/pictures.h"

#include "engine/window/art.h"
#include "engine/window/canvas.h"
#include "engine/window/picture.h"

namespace engine {
namespace {

// In nine pieces, of which the corners keep their shape. They shrink where the area has no room for them.
void drawPlate(Canvas& canvas, const Picture& picture, Rect area, Colour tint) {
    const auto width = static_cast<float>(picture.width()), height = static_cast<float>(picture.height());
    const auto corner = static_cast<float>(picture.corner());
    // A corner of 20 in an area 30 wide and 100 high is shown as 15, so that opposite rims meet
    // and do not overlap.
    const float shown = std::min({corner, area.width / 2, area.height / 2});
    const auto cuts = [](float from, float length, float rim) {
        return std::array{from, from + rim, from + length - rim, from + length};
    };
    const auto x = cuts(area.x, area.width, shown), y = cuts(area.y, area.height, shown);
    // The picture is still cut at its full corner: 20 of 100 gives 0, 0.2, 0.8 and 1.
    const auto u = cuts(0, 1, corner / width), v = cuts(0, 1, corner / height);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const auto piece = [&](const auto& across, const auto& down) {
                return Rect{across[column], down[row], across[column + 1] - across[column], down[row + 1] - down[row]};
            };
            canvas.picture(picture, piece(x, y), piece(u, v), tint);
        }
    }
}

}  // namespace

Art::Art(std::string_view name, AssetPtr asset) : m_name(name), m_asset(std::move(asset)) {
    if (!m_asset) return;
    m_picture = m_asset->decoded<Picture>([](const Asset& file) { return Picture::read(file.bytes, file.file); });
    if (!m_picture) return;
    const auto width = static_cast<float>(m_picture->width()), height = static_cast<float>(m_picture->height());
    for (const SheetSprite& sprite : m_asset->sprites) {
        const Rect& area = sprite.area;
        // Without a match the place stays the whole picture; of several sprites with the name, the
        // last one counts.
        if (sprite.name == name) m_place = {area.x / width, area.y / height, area.width / width, area.height / height};
    }
}

Vec2 Art::size() const {
    if (!m_picture) return artSize(m_name);
    return {static_cast<float>(m_picture->width()) * m_place.width,
            static_cast<float>(m_picture->height()) * m_place.height};
}

void Art::draw(Canvas& canvas, Rect area, Colour tint, Rect part) const {
    // Just the whole art is drawn in nine pieces; a part of it is stretched plainly.
    if (m_picture && m_picture->corner() > 0 && part == Rect{0, 0, 1, 1})
        return drawPlate(canvas, *m_picture, area, tint);
    if (m_picture) {
        // The part lies within the sprite's place: where that starts at 0.5 and is 0.5 wide, a
        // part from 0.5 on starts at 0.75.
        const Rect shown{m_place.x + part.x * m_place.width, m_place.y + part.y * m_place.height,
                         part.width * m_place.width, part.height * m_place.height};
        return canvas.picture(*m_picture, area, shown, tint);
    }
    if (part == Rect{0, 0, 1, 1}) return drawArt(canvas, m_name, area, tint);
    if (part.width <= 0 || part.height <= 0) return;
    const float width = area.width / part.width, height = area.height / part.height;
    // The area that the whole shape would fill: if a quarter of its width takes 50 units, the
    // whole takes 200. The check above keeps the divisions from zero.
    const Rect whole{area.x - part.x * width, area.y - part.y * height, width, height};
    if (part.x == 0 && part.height == 1) return drawArt(canvas, m_name, whole, tint, part.width);
    // Other parts are got by drawing the whole shape and cutting off what lies outside the area.
    canvas.clip(canvas.placed(area));
    drawArt(canvas, m_name, whole, tint);
    canvas.unclip();
}

Pictures::Pictures(World& world) {
    world.onStage(FrameStage::Input, [this] {
        // The list is taken out first, so an answer that calls load() adds to a fresh list, for a
        // later frame, and does not disturb this loop.
        for (const auto& answer : std::exchange(m_waiting, {})) guarded(nullptr, answer);
    });
}

void Pictures::load(const std::string& name, AssetAnswer answer) {
    if (loader) return loader(name, std::move(answer));
    // The name is copied, as the caller's string may be gone by then, and the source is asked when
    // the answer is due.
    m_waiting.push_back([this, name, answer = std::move(answer)] { answer(find(name)); });
}

}  // namespace engine
