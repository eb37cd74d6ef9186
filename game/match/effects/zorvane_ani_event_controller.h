#pragma once

#include "engine/objects/object.h"

namespace zorvane {

// On a body: hears the events of its animation and turns them into moves of the camera, or into calls by name on the
// character above it. In power-save mode those for the camera and for effects are passed over.
class ZorvaneAniEventController : public engine::Component {
    FIELDS(ZorvaneAniEventController, engine::Component, isTestShowFx)
    HANDLERS(CameraZoom, CameraZoom_Dead, CameraZoom_MapCenter, CameraZoom_Ball, CameraShake, CameraDarknessControl_On,
             CameraDarknessControl_Off, ShootEnd, PassEnd, OnShootThrow, OnAniEnd, OnShowFxForPrefab,
             OnShowFXForPrefab_TimePause, OnPlaySFX, OnPlayBGM, OnPlaySFX_Json, OnPlayVoice_Json)
public:
    void CameraZoom(float value);
    void CameraZoom_Dead(float value);
    void CameraZoom_MapCenter();
    void CameraZoom_Ball(float value);
    void CameraShake(float inDuration);
    void CameraDarknessControl_On(float inAlpha) { tell("CameraDarknessControl_On", inAlpha); }
    void CameraDarknessControl_Off() { tell("CameraDarknessControl_Off"); }
    void ShootEnd() { tell("OnShootEnd"); }
    void PassEnd() { tell("OnPassEnd"); }
    void OnShootThrow(const std::string& inAniName) { tell("OnShootThrow", inAniName); }
    void OnAniEnd(const std::string& inAniName) { tell("OnAniEnd", inAniName); }
    void OnShowFxForPrefab(const std::string& key) { showFx("OnShowFxForPrefab", key); }
    void OnShowFXForPrefab_TimePause(const std::string& key) { showFx("OnShowFXForPrefab_TimePause", key); }
    void OnPlaySFX(const std::string& inKeyname) { tell("OnPlaySFX", inKeyname); }
    void OnPlayBGM(const std::string& inKeyname) { tell("OnPlayBGM", inKeyname); }
    void OnPlaySFX_Json(const std::string& inKeyname) { tell("OnPlaySFX_Json", inKeyname); }
    void OnPlayVoice_Json(const std::string& inKeyname) { tell("OnPlayVoice_Json", inKeyname); }

private:
    void tell(std::string_view method, const engine::Argument& argument = {});
    void showFx(std::string_view method, const std::string& key);

    bool isTestShowFx = false;  // a body without a character shows the effects itself
};

}  // namespace zorvane
