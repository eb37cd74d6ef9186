#pragma once

#include <string>

#include "engine/objects/component.h"

namespace engine {
class TweenAlpha;
}

namespace zorvane {

// The first scene, and the one that every restart loads: it fits the screen, returns the game to a clean state, shows
// the publisher's logo and the maker's video, and hands over to the log-in.
class ZorvaneLogoManager : public engine::Component {
    FIELDS(ZorvaneLogoManager, engine::Component, CIObject, SaphrelLogoObject, UIRoot, UICam)
public:
    void started() override;

private:
    void SetScreenResolution();
    void StartWaitTwoSeconds() { run(Co_WaitForTwoSeconds()); }
    engine::Routine Co_WaitForTwoSeconds();
    void EndFadeIn();
    void SaphrelLogoEnd();
    void MirrowenLogoEnd();

    // Templates. Without the video there is no logo either.
    std::string CIObject;
    std::string SaphrelLogoObject;
    engine::Ref<engine::Object> UIRoot;
    engine::Ref<engine::Object> UICam;
    engine::Ref<engine::TweenAlpha> tween_FadeOut;
};

}  // namespace zorvane
