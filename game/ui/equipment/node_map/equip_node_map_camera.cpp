/*
 * Moves and zooms the camera over a node map. Every zoom ends in setSize, which keeps the camera's
 * size and the drag scale equal. Wheel and pinch change the size by steps through SetCameraZoom,
 * while a double tap starts a timed move to a place held within the map. StartZoomAction runs the
 * pinch and double tap routines frame by frame until EndZoomAction stops them.
 */
#include "game/ui/equipment/node_map/equip_node_map_camera.h"

#include "engine/motion/widget_tween.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

COMPONENT(EquipNodeMapCamera)

namespace {

constexpr float kMoveTime = 0.2f;
constexpr float kParallax = -0.1f;
constexpr float kPinchGain = -4;  // in a frame, for half the screen's width
constexpr float kWheelGain = -0.25f;
// In seconds of real time; the reach below is in UI units, as newPress gives them.
constexpr float kDoubleTapTime = 0.3f;
constexpr float kDoubleTapReach = 50;

const engine::Screen& screen() { return engine::world().part<engine::Screen>(); }

// Of a finger that has come down in this frame: UI units from the middle of the screen.
std::optional<engine::Vec3> newPress() {
    const auto& all = engine::touches().all();
    if (all.empty() || !all.front().down) return std::nullopt;
    const engine::Vec2 pixel = all.front().began;
    // Pixel y grows downwards and UI y upwards, hence the swapped subtraction. On a 1920 by 1080
    // screen with a UI width of 1280, pixel (1440, 270) gives (480, 270) times 2/3, which is (320,
    // 180).
    return engine::Vec3{pixel.x - screen().width() / 2, screen().height() / 2 - pixel.y, 0} *
           (windows().SCREEN_WIDTH() / screen().width());
}

}  // namespace

void EquipNodeMapCamera::created() {
    // Has to come first, because setSize writes to m_CamDrag.
    InitDragCameraSetting();
    setSize(ZOOM_RATE_MAX);
}

void EquipNodeMapCamera::InitDragCameraSetting() {
    m_CamDrag = m_Cam->object().get<engine::MapCamera>();
    m_CamDrag->map = &m_txtMapArea->object();
    for (const auto& drag : object().allBelow<engine::MapDrag>()) drag->camera = m_CamDrag;
}

// The background shifts by a tenth of the camera's position, the other way: a camera at x 200 puts
// it at -20.
void EquipNodeMapCamera::update() { m_Background->setPosition(m_Cam->object().position() * kParallax); }

float EquipNodeMapCamera::ZOOM_RATE() const {
    // Size 3 gives 0, 2.25 gives 0.5 and 1.5 gives 1.
    return 1 - (m_Cam->size - ZOOM_RATE_MIN) / (ZOOM_RATE_MAX - ZOOM_RATE_MIN);
}

void EquipNodeMapCamera::setSize(float size) {
    m_Cam->size = size;
    m_CamDrag->scale = {size, size};
}

void EquipNodeMapCamera::SetCameraZoom(float change) {
    setSize(std::clamp(m_Cam->size + change, ZOOM_RATE_MIN, ZOOM_RATE_MAX));
    // A larger size shows more of the map, so a place that was within bounds may no longer be.
    m_CamDrag->constrain();
}

bool EquipNodeMapCamera::scrolled(float notches) {
    SetCameraZoom(notches * kWheelGain);
    return true;
}

engine::Vec3 EquipNodeMapCamera::withinBounds(engine::Vec3 position, float size) const {
    const auto within = [size](float place, float map, float view) {
        // A map 4000 wide under a view of 1280 at size 1.5 leaves (4000 - 1920) / 2 = 1040 to
        // either side. Where the view is wider than the map, reach is negative and the result is
        // reach itself; std::clamp would be undefined there, with its bounds crossed.
        const float reach = (map - view * size) / 2;
        return std::min(std::max(place, -reach), reach);
    };
    return {within(position.x, m_txtMapArea->width(), windows().SCREEN_WIDTH()),
            within(position.y, m_txtMapArea->height(), windows().SCREEN_HEIGHT()), position.z};
}

void EquipNodeMapCamera::UpdateCameraMoveAndZoom(engine::Vec3 position, float size, engine::Action<> done) {
    // Bounds are taken for the size at the end of the move, not the present one.
    m_coUpdateCameraMoveAndZoom = run(coUpdateCameraMoveAndZoom(withinBounds(position, size), size, std::move(done)));
}

engine::Routine EquipNodeMapCamera::coUpdateCameraMoveAndZoom(engine::Vec3 position, float size,
                                                              engine::Action<> done) {
    const engine::Vec3 start = m_Cam->object().position();
    const float startSize = m_Cam->size;
    for (float passed = 0; passed < kMoveTime;) {
        // Capped so that the last step lands exactly on the target: frames of 0.15 s give 0.75 and
        // then 1, not 1.5.
        passed = std::min(passed + engine::frameTime(), kMoveTime);
        setSize(std::lerp(startSize, size, passed / kMoveTime));
        m_Cam->object().setPosition(lerp(start, position, passed / kMoveTime));
        co_await engine::nextFrame();
    }
    done();
}

void EquipNodeMapCamera::UpdateCameraFocus(engine::Vec3 position, float duration, engine::Action<> done) {
    const auto tween = engine::playTween<engine::TweenPosition>(m_Cam, m_Cam->object().position(),
                                                                withinBounds(position, m_Cam->size), duration);
    tween->delay = 0.1f;
    m_actUpdateCameraFocusFinish = std::move(done);
    tween->finished.set(this, &EquipNodeMapCamera::RemoveCamTween);
}

void EquipNodeMapCamera::RemoveCamTween() {
    m_Cam->object().get<engine::TweenPosition>()->setEnabled(false);
    // The member is emptied before the call, so the action can start another focus without its new
    // action being wiped.
    std::exchange(m_actUpdateCameraFocusFinish, {})();
}

void EquipNodeMapCamera::DoubleTapZoomController(engine::Vec3 position) {
    // Zooming out goes to the middle of the map; zooming in goes to the tapped place.
    if (m_Cam->size < ZOOM_RATE_NOR) return UpdateCameraMoveAndZoom({}, ZOOM_RATE_MAX);
    UpdateCameraMoveAndZoom(position, ZOOM_RATE_MIN);
}

void EquipNodeMapCamera::StartZoomAction() {
    m_coZoomDragAction = run(coZoomDragAction());
    m_coDoubleTap = run(coDoubleTap());
}

void EquipNodeMapCamera::EndZoomAction() {
    m_coZoomDragAction.stop();
    m_coDoubleTap.stop();
}

// Fingers that stay apart go on zooming: their distance is held against that at the start of the pinch.
engine::Routine EquipNodeMapCamera::coZoomDragAction() {
    for (float reference = 0;;) {
        const auto& fingers = engine::touches().all();
        // Dragging is off while two fingers are down, so that a pinch does not also move the map.
        m_CamDrag->setEnabled(fingers.size() < 2);
        if (fingers.size() < 2) {
            reference = 0;
        } else {
            const float distance = (fingers[0].position - fingers[1].position).length();
            // Zero means that no pinch is under way. The first frame of one sets the reference and
            // so changes nothing.
            if (reference == 0) reference = distance;
            // On a screen 1080 wide, fingers 54 pixels further apart than at the start give 54 /
            // 540 * -4 = -0.4 in each frame.
            SetCameraZoom((distance - reference) / (screen().width() / 2) * kPinchGain);
        }
        co_await engine::nextFrame();
    }
}

engine::Routine EquipNodeMapCamera::coDoubleTap() {
    std::optional<engine::Vec3> first;
    for (double firstTime = 0;;) {
        // A lone tap is forgotten after 0.3 s along with its background click, which would
        // otherwise count towards a later pair.
        if (first && engine::realTime() - firstTime >= kDoubleTapTime) {
            first.reset();
            m_isClickBackground = false;
        }
        if (const std::optional<engine::Vec3> press = newPress(); press && !first) {
            first = press;
            firstTime = engine::realTime();
        } else if (press) {
            // The background click is used up even if the second press is too far off.
            if (std::exchange(m_isClickBackground, false) && (*press - *first).length() < kDoubleTapReach)
                DoubleTapZoomController(*first * m_Cam->size + m_Cam->object().position());
            first.reset();
        }
        co_await engine::nextFrame();
    }
}

}  // namespace zorvane
