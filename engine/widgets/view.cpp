/*
 * Converts between world positions, screen pixels and viewport shares, and fits the UI root to the
 * screen. Camera::view() gathers the inverse placement, the screen centre and the pixels per unit,
 * and the camera's conversions build on it. Screen fires changed when its size or safe area does,
 * and UIRoot then sets its scale again.
 */
#include "engine/widgets/view.h"

#include <numbers>

namespace engine {

COMPONENT(Camera)
COMPONENT(UIRoot)

void Screen::setSize(float width, float height) {
    // A window has no size before its first frame, and the safe area could not grow back from none.
    if (width <= 0 || height <= 0) return;
    if (width == m_width && height == m_height) return;
    const float wider = width / m_width, higher = height / m_height;
    m_safeArea = {m_safeArea.x * wider, m_safeArea.y * higher, m_safeArea.width * wider, m_safeArea.height * higher};
    m_width = width;
    m_height = height;
    changed();
}

void Screen::setSafeArea(Rect area) {
    if (area == m_safeArea) return;
    m_safeArea = area;
    changed();
}

uint64_t Camera::layerMask() const {
    // The names are looked up again only when they differ from those last seen, so a mask given to
    // setLayerMask() holds until layers changes.
    if (layers == m_maskedNames) return m_mask;
    m_maskedNames = layers;
    m_mask = layers.empty() ? ~0ull : 0;
    for (const std::string& name : layers) m_mask |= 1ull << layerNumber(name);
    return m_mask;
}

void Camera::setLayerMask(uint64_t mask) {
    m_maskedNames = layers;
    m_mask = mask;
}

bool Camera::sees(int layer) const { return layerMask() >> layer & 1; }

// The size of the objects around a camera does not change what it sees.
Affine Camera::place() const {
    const auto direction = [](Vec3 axis) { return axis * (1 / std::max(axis.length(), 1e-9f)); };
    const Affine at = object().toWorld();
    return {direction(at.x), direction(at.y), direction(at.z), at.origin};
}

Camera::View Camera::view() const {
    const Screen& screen = world().part<Screen>();
    const Vec2 centre{screen.width() / 2, screen.height() / 2};
    // Half the view angle in radians: 60 degrees give tan 30 = 0.577, so on a screen 720 high
    // there are 360 / 0.577 = 624 pixels per unit at distance 1.
    const float reach = orthographic ? size : std::tan(fieldOfView * std::numbers::pi_v<float> / 360);
    return {place().inverse(), centre, reach == 0 ? 0 : centre.y / reach, orthographic};
}

Vec3 Camera::View::toScreen(Vec3 world) const {
    const Vec3 seen = fromWorld.apply(world);
    // A perspective point at the camera's own depth would divide by zero and lands on the centre
    // instead.
    const float pixels = orthographic ? pixelsPerUnit : seen.z == 0 ? 0 : pixelsPerUnit / seen.z;
    return {centre.x + seen.x * pixels, centre.y - seen.y * pixels, seen.z};
}

Vec3 Camera::toScreen(Vec3 world) const { return view().toScreen(world); }

Vec3 Camera::toWorld(Vec3 screen) const {
    const View from = view();
    // A view without extent has no way back from pixels, so the camera's own position is the
    // answer.
    if (from.pixelsPerUnit == 0) return object().worldPosition();
    const float units = (orthographic ? 1 : screen.z) / from.pixelsPerUnit;
    return place().apply({(screen.x - from.centre.x) * units, (from.centre.y - screen.y) * units, screen.z});
}

Vec3 Camera::toViewport(Vec3 world) const {
    const View from = view();
    const Vec3 pixel = from.toScreen(world);
    return {pixel.x / from.centre.x / 2, 1 - pixel.y / from.centre.y / 2, pixel.z};
}

Vec3 Camera::fromViewport(Vec3 viewport) const {
    const Screen& screen = world().part<Screen>();
    return toWorld({viewport.x * screen.width(), (1 - viewport.y) * screen.height(), viewport.z});
}

void UIRoot::created() {
    world().part<Screen>().changed.connect(this, [this] { fit(); });
    fit();
}

// A world unit is half the height of the screen, whatever the root's height in units.
void UIRoot::fit() {
    const float scale = 2 / activeHeight();
    object().setScale({scale, scale, scale});
}

float UIRoot::activeHeight() const {
    const Screen& screen = world().part<Screen>();
    // At least 1280 x 720 units stay in view: 1280 x 1024 pixels give 1024 high and 1280 wide,
    // 1600 x 720 give 720 and 1600.
    return std::max(kHeight, kWidth * screen.height() / screen.width());
}

float UIRoot::activeWidth() const {
    const Screen& screen = world().part<Screen>();
    return activeHeight() * screen.width() / screen.height();
}

float UIRoot::unitsPerPixel() const { return activeHeight() / world().part<Screen>().height(); }

}  // namespace engine
