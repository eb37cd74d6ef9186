#pragma once

#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/map_camera.h"
#include "engine/widgets/touch.h"
#include "engine/widgets/view.h"

namespace zorvane {

// How the player looks at a node map: dragged, pinched or turned closer with the wheel, and in and out by a double tap.
// Its zoom is the camera's size: a larger one shows more.
class EquipNodeMapCamera : public engine::Component, public engine::TouchTarget {
    FIELDS(EquipNodeMapCamera, engine::Component, m_Background, m_txtMapArea, m_btnBack, m_Cam)

public:
    static constexpr float ZOOM_RATE_MAX = 3;
    static constexpr float ZOOM_RATE_NOR = 2;  // a double tap zooms out below it, and in from it on
    static constexpr float ZOOM_RATE_MIN = 1.5f;

    float ZOOM_RATE() const;  // from 0, far out, to 1
    void StartZoomAction();
    void EndZoomAction();
    void SetCameraZoom(float change);
    void OnClickBackground() { m_isClickBackground = true; }
    void DoubleTapZoomController(engine::Vec3 position);
    // In place of a move under way, whose action then never runs.
    void UpdateCameraMoveAndZoom(engine::Vec3 position, float size, engine::Action<> done = {});
    void UpdateCameraFocus(engine::Vec3 position, float duration, engine::Action<> done);

    void created() override;
    void update() override;
    bool scrolled(float notches) override;

protected:
    engine::Ref<engine::Button> m_btnBack;

private:
    void InitDragCameraSetting();
    void RemoveCamTween();
    void setSize(float size);
    engine::Vec3 withinBounds(engine::Vec3 position, float size) const;
    engine::Routine coUpdateCameraMoveAndZoom(engine::Vec3 position, float size, engine::Action<> done);
    engine::Routine coZoomDragAction();
    engine::Routine coDoubleTap();

    engine::Ref<engine::Object> m_Background;
    engine::Ref<engine::Widget> m_txtMapArea;

    engine::Ref<engine::Camera> m_Cam;
    engine::Ref<engine::MapCamera> m_CamDrag;
    bool m_isClickBackground = false;
    engine::Action<> m_actUpdateCameraFocusFinish;
    engine::RoutineSlot m_coUpdateCameraMoveAndZoom, m_coZoomDragAction, m_coDoubleTap;
};

}  // namespace zorvane
