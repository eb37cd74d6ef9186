#pragma once

#include "engine/motion/ease.h"
#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"

namespace zorvane {

// The base of the HUD's larger widgets: shown or hidden at once, or slid in and out.
class ZVInGameUIObject : public engine::Component {
public:
    struct ShowAnimationInfo {
        engine::Vec3 vecMoveStart, vecMoveEnd;
        float time = 0;
        engine::Ease easeType = engine::Ease::InSine;
        bool isLocal = true;
        engine::Action<> inOnFinish;
        FIELDS(ShowAnimationInfo, void, vecMoveStart, vecMoveEnd, time, easeType, isLocal)
    };

    engine::Action<bool> onShowListener;
    engine::Action<bool, engine::Action<>> onShowAniamtionListener;  // takes the place of the slide
    ShowAnimationInfo showAnimationInfo, hideAnimationInfo;

    // Added where the object has none.
    static engine::Ref<ZVInGameUIObject> GetComponent(const engine::Ref<engine::Object>& inTransform);

    virtual void DoShow(bool inBool);
    // The move takes `inTime`, or below 0 the record's; the finish comes after the record's. What has slid out stays
    // active.
    virtual void DoShowAnimation(bool inBool, float inTime, engine::Action<> inOnFinish = {});
    virtual void DoShowUIAnimation(bool inBool, float inTime, engine::Action<> inOnFinish = {}) {
        DoShowAnimation(inBool, inTime, std::move(inOnFinish));
    }

    FIELDS(ZVInGameUIObject, engine::Component, showAnimationInfo, hideAnimationInfo)
};

}  // namespace zorvane
