/*
 * Shows or hides a widget at once, or slides it between the two positions of a record, with one
 * record for showing and one for hiding. A registered animation listener takes over the whole
 * animated path, and hiding what is already out of the scene finishes at once. Otherwise the
 * object is put at its start before it is activated, and the finish callbacks run on a delay of
 * their own, not from the move.
 */
#include "game/match/hud/zv_in_game_ui_object.h"

#include "engine/motion/tween.h"
#include "game/match/timing/delays.h"

namespace zorvane {

COMPONENT(ZVInGameUIObject)

engine::Ref<ZVInGameUIObject> ZVInGameUIObject::GetComponent(const engine::Ref<engine::Object>& inTransform) {
    return inTransform ? inTransform->getOrAdd<ZVInGameUIObject>() : nullptr;
}

void ZVInGameUIObject::DoShow(bool inBool) {
    object().setActive(inBool);
    onShowListener(inBool);
}

void ZVInGameUIObject::DoShowAnimation(bool inBool, float inTime, engine::Action<> inOnFinish) {
    if (onShowAniamtionListener) return onShowAniamtionListener(inBool, inOnFinish);
    if (!inBool && !object().activeInScene()) return inOnFinish();
    const ShowAnimationInfo& slide = inBool ? showAnimationInfo : hideAnimationInfo;
    // A slower slide that is still under way would have the last word.
    engine::stopTweens(object(), "moveto");
    object().setPosition(slide.vecMoveStart);
    object().setActive(true);
    engine::moveTo(object(), slide.vecMoveEnd,
                   {.time = inTime < 0 ? slide.time : inTime,
                    .ease = slide.easeType,
                    .space = slide.isLocal ? engine::Space::Local : engine::Space::World});
    if (!slide.inOnFinish && !inOnFinish) return;
    delay(this, slide.time, [first = slide.inOnFinish, inOnFinish] {
        first();
        inOnFinish();
    });
}

}  // namespace zorvane
