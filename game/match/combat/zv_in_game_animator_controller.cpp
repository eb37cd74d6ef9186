/*
 * Plays animator states by name and reports their end by polling the animator through timers. The
 * DoPlayAni functions find or add the controller on the animator's object, the list methods walk
 * the entries one by one, and DoPlayCharAnimation starts a state and leaves the wait to
 * whenStatePlayed. All waits of one controller share curAniTweenObject, so callers that use the
 * same object replace each other's requests.
 */
#include "game/match/combat/zv_in_game_animator_controller.h"

#include "engine/base/random.h"

namespace zorvane {

using engine::Action;
using engine::Animator;
using engine::Ref;

COMPONENT(ZVInGameAnimatorController)

void whenStatePlayed(ZVInGameTweenObject& group, Ref<Animator> animator, std::string state, float time, Action<> then) {
    // Asked now, because a short state may be over by the next frame.
    const bool reached = animator && animator->state() == state;
    // The length is read only once the state is reached, since before that it would belong to
    // another state. Until then a time of 0 is passed on unchanged to the next round.
    if (reached && time <= 0) time = animator->length();
    // Each round either finishes, starts the real wait or asks again. With a time of 1.5, a state
    // first seen in the second round calls back 1.5 after that round's check. The group is
    // captured by reference and must outlive the timers.
    group.AddTimer(0, [&group, animator, state = std::move(state), reached, time, then = std::move(then)] {
        if (!animator || !animator->isActive() || !animator->hasState(state))
            then();
        else if (reached)
            group.AddTimer(time, then);
        else
            whenStatePlayed(group, animator, state, time, then);
    });
}

std::string_view randomWinningState() { return engine::globalRandom().whole(0, 2) == 1 ? "winning_1" : "winning_2"; }

Ref<ZVInGameAnimatorController> ZVInGameAnimatorController::AddComponent(const Ref<engine::Object>& object) {
    if (!object) return nullptr;
    const ControllerRef controller = object->getOrAdd<ZVInGameAnimatorController>();
    controller->SetAnimator(object);
    return controller;
}

Ref<ZVInGameAnimatorController> ZVInGameAnimatorController::DoPlayAni(const Ref<Animator>& animator,
                                                                      const ZVAnimatorPlayStruct& entry,
                                                                      Action<> inOnFinish) {
    return DoPlayAni(animator, PlayList{{entry.aniName, entry.aniTime}}, std::move(inOnFinish));
}

Ref<ZVInGameAnimatorController> ZVInGameAnimatorController::DoPlayAni(const Ref<Animator>& animator,
                                                                      const PlayList& list, Action<> inOnFinish) {
    if (!animator || list.empty()) {
        // The callback runs before this function returns, so a caller cannot count on having the
        // controller by then.
        inOnFinish();
        return nullptr;
    }
    const ControllerRef controller = AddComponent(&animator->object());
    controller->DoPlayCharAnimationList(list, std::move(inOnFinish));
    return controller;
}

void ZVInGameAnimatorController::SetAnimator(const Ref<engine::Object>& object) {
    if (object) SetAnimator(object->get<Animator>());
}

void ZVInGameAnimatorController::SetAnimator(const Ref<Animator>& animator) {
    if (!animator || animator == ani) return;
    ani = animator;
    // A new animator takes over the current pause state, so swapping it during a pause does not
    // set it moving.
    ani->setEnabled(!isPause);
}

void ZVInGameAnimatorController::DoPause(bool pause) {
    isPause = pause;
    if (ani) ani->setEnabled(!isPause);
}

bool ZVInGameAnimatorController::DoPlayCharAnimation(std::string_view name, float time, Action<> inOnFinish) {
    // The order matters: play is not tried on an inactive or paused animator. A failure still
    // calls back, so a list moves on past a state that cannot start.
    if (!ani || !ani->isActive() || isPause || !ani->play(name)) {
        inOnFinish();
        return false;
    }
    ani->resetTriggers();
    // Renew drops the wait of the request before. A request that failed above does not get here
    // and leaves that wait running.
    whenStatePlayed(curAniTweenObject.Renew(), ani, std::string(name), time, std::move(inOnFinish));
    return true;
}

void ZVInGameAnimatorController::DoPlayCharAnimation(const ZVAnimatorPlayStruct& entry, Action<> inOnFinish) {
    DoPlayCharAnimation(entry.aniName, entry.aniTime, std::move(inOnFinish));
}

void ZVInGameAnimatorController::DoPlayCharAnimationList(const PlayList& list, Action<> inOnFinish) {
    DoPlayCharAnimationList(list, 0, std::move(inOnFinish));
}

void ZVInGameAnimatorController::DoPlayCharAnimationList(const PlayList& list, size_t index, Action<> inOnFinish) {
    if (index >= list.size()) return inOnFinish();
    list[index].onStartListener();
    // The list is captured by value, because the caller's own may be gone when the state ends.
    DoPlayCharAnimation(list[index], [this, list, index, inOnFinish] {
        list[index].onFinishListener();
        DoPlayCharAnimationList(list, index + 1, inOnFinish);
    });
}

void ZVInGameAnimatorController::DoPlayCharAniWinning(Action<> inOnFinish) {
    DoPlayCharAnimationList({{std::string(randomWinningState())}, {"idel"}}, std::move(inOnFinish));
}

}  // namespace zorvane
