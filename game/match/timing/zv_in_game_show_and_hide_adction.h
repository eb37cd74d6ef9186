#pragma once

#include "game/match/timing/zv_in_game_action.h"

namespace zorvane {

ENUM(eShowAniStatus, None = 0, Show_Start = 1, Showing = 2, Show_End = 3, Hide_Start = 4, Hiding = 5, Hide_End = 6)

// Slides an object between a hidden and a shown place.
class ZVInGameShowAndHideAdction : public ZVInGameAction {
public:
    // Calls back at once when the object is there already or on its way.
    void DoShowAnimation(bool inBool, engine::Action<> inOnFinish);
    void DoShow(bool inBool);
    // Stops the move where it is.
    void DoStop() { tweenObj.Renew(); }

    eShowAniStatus curShowAniStatus = eShowAniStatus::None;
    bool isLocalPosition = true;
    engine::Ref<engine::Object> aniObj;
    engine::Vec3 vecMovePosStart;  // hidden
    engine::Vec3 vecMovePosEnd;    // shown
    float time = 0;
    ZVInGameTweenObject tweenObj;
    engine::Action<bool> onChangeShowListener;  // true when shown

protected:
    void OnDoAction(engine::Action<> inOnFinish) override;
    void OnDoPause() override { tweenObj.Pause(); }
    void OnDoResume() override { tweenObj.Resume(); }

private:
    bool shows() const { return curShowAniStatus >= eShowAniStatus::Show_Start && !hides(); }
    bool hides() const { return curShowAniStatus >= eShowAniStatus::Hide_Start; }
};

}  // namespace zorvane
