/*
 * Moves a camera's object by drags, lets it glide on after the release, and keeps its view on the
 * map. MapDrag passes presses and drags on; MapCamera feeds them to its flick, which update() uses
 * once the finger is up. Drags and glides both go through moveBy(), which ends in constrain().
 */
#include "engine/widgets/map_camera.h"

#include "engine/widgets/widget.h"

namespace engine {

COMPONENT(MapCamera)
COMPONENT(MapDrag)

namespace {

constexpr float kStill = 8;  // units per second that nobody sees

// Where the middle of a view may be, so that it shows nothing beside the map.
float within(float middle, float half, float low, float high) {
    // With a map from 0 to 100 and a half view of 20, 90 becomes 80. The first case also keeps
    // clamp from getting a lower limit above its upper one.
    return high - low <= 2 * half ? (low + high) / 2 : std::clamp(middle, low + half, high - half);
}

}  // namespace

void MapCamera::created() {
    // The view's width follows the screen's proportions, so a new screen size can show space
    // beside the map.
    world().part<Screen>().changed.connect(this, [this] { constrain(); });
}

void MapCamera::press(bool down) {
    m_pressed = down;
    if (down)
        m_flick.grab();
    else
        m_flick.release();
}

void MapCamera::drag(Vec2 delta) {
    // Against the finger, so that the map seems to go with it.
    const Vec2 way{-delta.x * scale.x, -delta.y * scale.y};
    m_flick.move(way);
    moveBy(way);
}

void MapCamera::moveBy(Vec2 way) {
    object().setPosition(object().position() + Vec3{way.x, way.y, 0});
    constrain();
}

void MapCamera::constrain() {
    const Ref<Camera> camera = object().get<Camera>();
    const Ref<Object> around = object().parent();
    if (!map || !camera || !around) return;
    const Rect bounds = boundsBelow(*map, *around);
    const Screen& screen = world().part<Screen>();
    // Half the view's height and width, in the parent's units, as the bounds and the position are.
    const float up = camera->size / around->toWorld().y.length(), across = up * screen.width() / screen.height();
    const Vec3 at = object().position();
    object().setPosition(
        {within(at.x, across, bounds.x, bounds.right()), within(at.y, up, bounds.y, bounds.top()), at.z});
}

void MapCamera::update() {
    if (m_pressed || m_flick.speed.length() < kStill) return;
    const float time = unscaledFrameTime();
    moveBy({slide(m_flick.speed.x, time), slide(m_flick.speed.y, time)});
}

void MapDrag::created() { object().getOrAdd<BoxCollider>(); }

void MapDrag::pressed(Touch&, bool down) {
    if (camera) camera->press(down);
}

bool MapDrag::dragStarted(Touch&) {
    if (!camera || !camera->isActive()) return false;
    touches().cancelClick();
    return true;
}

void MapDrag::dragged(Touch&, Vec2 delta) {
    if (camera && camera->isActive()) camera->drag(delta);
}

}  // namespace engine
