/*
 * Shows and hides groups of effect objects by code, and reports when they have run their course. A
 * timed play switches the whole group on and then starts one wait for each of its effects; each
 * wait ends by hiding its effect and counting towards a shared completion. The static waits
 * underneath also serve effects that belong to no group. They take a given time or the effect's
 * own length, and power save mode changes that choice for two of them.
 */
#include "game/match/effects/effect_controller.h"

#include "engine/motion/animator.h"
#include "engine/motion/effect.h"
#include "engine/motion/particles.h"
#include "engine/widgets/widget.h"
#include "game/app/state/game_manager.h"
#include "game/match/effects/effects.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Action;
using engine::Object;
using engine::Ref;

COMPONENT(EffectController)

void EffectControllerObjectStruct::DoPlay(float inTime, Action<> inOnFinish) const {
    // Each effect reports to this shared completion once. A looping effect without a given time
    // does not report outside power save mode, and so holds back the whole group.
    const Action<> done = whenAllDone(effectObjectList.size(), std::move(inOnFinish));
    DoPlay();
    // The loop runs over a copy because a missing effect can call back at once, from inside the
    // loop, and the completion may change the controller's list that this group lives in.
    for (const Ref<Object>& effect : std::vector(effectObjectList)) EffectController::DoFxHide(effect, inTime, done);
}

void EffectControllerObjectStruct::DoPlay() const {
    for (const Ref<Object>& effect : effectObjectList) engine::show(effect);
}

void EffectControllerObjectStruct::DoHide() const {
    for (const Ref<Object>& effect : effectObjectList) engine::hide(effect);
}

void EffectControllerObjectStruct::Destroy() const {
    for (const Ref<Object>& effect : effectObjectList)
        if (effect) effect->destroy();
}

// The effects go with the controller, also those that `SetTransform` has put under another parent.
void EffectController::destroyed() {
    for (const EffectControllerObjectStruct& group : effectObjectList) group.Destroy();
}

void EffectController::AddEffectObjectStruct(EffectControllerObjectStruct inStruct) {
    if (inStruct.code.empty()) return;
    // Taking out the old group first keeps a code from being listed twice by this method.
    SubEffectObjectStruct(inStruct);
    inStruct.DoHide();
    effectObjectList.push_back(std::move(inStruct));
}

// Only the entry leaves the list. Its objects are neither hidden nor destroyed, and `destroyed`
// will no longer reach them.
void EffectController::SubEffectObjectStruct(const EffectControllerObjectStruct& inStruct) {
    // The code is copied because `inStruct` may itself be an element of the list, which changes
    // while elements are being erased.
    std::erase_if(effectObjectList, [code = inStruct.code](const auto& group) { return group.code == code; });
}

// The pointer leads into the list, so it holds only until a group is added or removed.
const EffectControllerObjectStruct* EffectController::GetEffect(std::string_view inCode) const {
    const auto group = std::ranges::find(effectObjectList, inCode, &EffectControllerObjectStruct::code);
    return group == effectObjectList.end() ? nullptr : &*group;
}

bool EffectController::isShowEffect(std::string_view inCode) const {
    // The first effect that still exists answers for the whole group; the others are not looked
    // at.
    if (const auto* group = GetEffect(inCode))
        for (const Ref<Object>& effect : group->effectObjectList)
            if (effect) return effect->activeInScene();
    return false;
}

bool EffectController::DoPlayEffect(std::string_view inCode, float inDuration, Action<> inOnFinish) {
    const auto* group = GetEffect(inCode);
    group ? group->DoPlay(inDuration, std::move(inOnFinish)) : inOnFinish();
    return group != nullptr;
}

bool EffectController::DoShowEffect(std::string_view inCode, float inDuration, Action<> inOnFinish) {
    // Hiding first makes the play that follows switch the objects on anew, rather than find them
    // already active.
    DoHideEffect(inCode);
    return DoPlayEffect(inCode, inDuration, std::move(inOnFinish));
}

void EffectController::DoHideEffect(std::string_view inCode) {
    if (const auto* group = GetEffect(inCode)) group->DoHide();
}

void EffectController::DoHideEffectAll() {
    for (const EffectControllerObjectStruct& group : effectObjectList) group.DoHide();
}

void EffectController::SetTransform(std::string_view inCode, engine::Vec3 inVecPos, engine::Vec3 inVecEuler,
                                    engine::Vec3 inVecScale, const ObjectRef& inParentTransform) {
    const auto* group = GetEffect(inCode);
    if (!group) return;
    for (const Ref<Object>& effect : group->effectObjectList) {
        if (!effect) continue;
        // The parent changes before the values are set, so that they replace whatever placing the
        // effect brought along.
        if (inParentTransform) effect->setParent(inParentTransform, engine::Keep::Local);
        effect->setTransform({inVecPos, inVecEuler, inVecScale});
    }
}

void EffectController::DoFxFinishDuration(const ObjectRef& effect, float time, Action<> onFinish) {
    // In power save mode neither the effect nor its length is looked at: the time is passed on as
    // it is, and even a missing or looping effect gets its call. Otherwise a time of 2 waits 2,
    // while 0 with an effect of length 0.5 waits 0.5.
    if (!GameManager::ins()->IsPowerSaveMode()) {
        if (!effect) return onFinish();
        const std::optional<float> length = time > 0 ? time : engine::effectLength(*effect);
        if (!length) return;
        time = *length;
    }
    ZVInGameTimer::Delay(time, std::move(onFinish));
}

void EffectController::DoFxFinishDuration(const Ref<engine::Animator>& animator, float time, Action<> onFinish) {
    if (!GameManager::ins()->IsPowerSaveMode()) {
        // An animator without a current state has nothing to wait for.
        if (!animator || animator->state().empty()) return onFinish();
        if (time <= 0) time = animator->length();
    }
    ZVInGameTimer::Delay(time, std::move(onFinish));
}

void EffectController::DoFxFinishDurationForAnimator(const ObjectRef& effect, float time, Action<> onFinish) {
    if (!effect) return onFinish();
    // Power save mode plays no part here. An effect without a length of its own counts as 0, so
    // that the call comes even for one that loops.
    ZVInGameTimer::Delay(time > 0 ? time : engine::effectLength(*effect).value_or(0), std::move(onFinish));
}

void EffectController::DoFxHide(const ObjectRef& effect, float time, Action<> onFinish) {
    DoFxFinishDuration(effect, time, [effect, onFinish] {
        // Hidden before the call, so that a completion which shows the same effect again is not
        // undone.
        HideFxObject(effect);
        onFinish();
    });
}

void EffectController::DoFxRemove(const ObjectRef& effect, float time, Action<> onFinish) {
    DoFxFinishDuration(effect, time, [effect, onFinish] {
        removeFx(effect);
        onFinish();
    });
}

void EffectController::HideFxObject(const ObjectRef& effect) { engine::hide(effect); }

void EffectController::SetParticleSystemLoop(const ObjectRef& effect, bool loops) {
    if (!effect) return;
    // Particles that are switched off at this moment keep their old setting.
    for (const auto& particles : effect->allBelow<engine::Particles>(engine::Search::ActiveOnly))
        particles->loops = loops;
}

void EffectController::PlayParticleSystem(const ObjectRef& effect) {
    if (!effect) return;
    for (const auto& particles : effect->allBelow<engine::Particles>(engine::Search::ActiveOnly)) {
        particles->stop();
        particles->play();
    }
}

}  // namespace zorvane
