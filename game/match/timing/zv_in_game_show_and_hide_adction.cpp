/*
 * Slides an object to its shown or hidden place and keeps a status of how far that has come.
 * OnDoAction turns a Start status into Showing or Hiding, then starts a tween and a timer of equal
 * length. The timer ends in DoShow, which sets the exact place and the End status before the
 * caller's callback runs.
 */
#include "game/match/timing/zv_in_game_show_and_hide_adction.h"

#include "engine/motion/tween.h"
#include "game/match/timing/delays.h"

namespace zorvane {

void ZVInGameShowAndHideAdction::DoShowAnimation(bool inBool, engine::Action<> inOnFinish) {
    if (inBool ? shows() : hides()) return inOnFinish();
    curShowAniStatus = inBool ? eShowAniStatus::Show_Start : eShowAniStatus::Hide_Start;
    DoAction(std::move(inOnFinish));
}

void ZVInGameShowAndHideAdction::OnDoAction(engine::Action<> inOnFinish) {
    const bool show = curShowAniStatus == eShowAniStatus::Show_Start;
    if (!show && curShowAniStatus != eShowAniStatus::Hide_Start) return inOnFinish();
    curShowAniStatus = show ? eShowAniStatus::Showing : eShowAniStatus::Hiding;
    // Drops the timer of an opposite move, which would otherwise still put the object in the wrong
    // place.
    DoStop();
    engine::moveTo(tweenObj.AddiTweenObject(aniObj), show ? vecMovePosEnd : vecMovePosStart,
                   {.time = time,
                    .ease = engine::Ease::InCirc,
                    .space = isLocalPosition ? engine::Space::Local : engine::Space::World});
    tweenObj.AddTimer(delay(shared_from_this(), time, [this, show, inOnFinish] {
        DoShow(show);
        inOnFinish();
    }));
}

void ZVInGameShowAndHideAdction::DoShow(bool inBool) {
    DoStop();
    curShowAniStatus = inBool ? eShowAniStatus::Show_End : eShowAniStatus::Hide_End;
    // Without an object the status still changes, but the listener hears nothing.
    if (!aniObj) return;
    const engine::Vec3 place = inBool ? vecMovePosEnd : vecMovePosStart;
    isLocalPosition ? aniObj->setPosition(place) : aniObj->setWorldPosition(place);
    onChangeShowListener(inBool);
}

}  // namespace zorvane
