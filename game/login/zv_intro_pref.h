#pragma once

#include "engine/objects/world.h"

namespace engine {
class Button;
}

namespace zorvane {

// What the log-in scene shows first. It can be skipped, and runs faster while it is pressed.
class zvIntroPref : public engine::Component {
    FIELDS(zvIntroPref, engine::Component, btnSkip)
    HANDLERS(OnClickIntroSkip, OnFastTime)
public:
    void Init(engine::Action<bool> endListener);
    void Play() { isPlayIng = true; }
    void OnClickIntroSkip() { EndIntroAni(true); }
    bool OnFastTime(bool _isPress);

    void started() override;

    bool isPlayIng = false;

private:
    engine::Ref<engine::Button> btnSkip;
    engine::Action<bool> EndIntroAni;
};

}  // namespace zorvane
