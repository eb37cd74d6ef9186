#pragma once

#include "engine/motion/animator.h"
#include "game/match/timing/zv_in_game_tween_object.h"

namespace zorvane {

// Calls back when the animator has reached a state and the time has passed or, without one, the state's length. An
// animator that is lost or switched off before that state ends the wait. Stopping the group drops the call; the group
// is a member of the waits' owner.
void whenStatePlayed(ZVInGameTweenObject& group, engine::Ref<engine::Animator> animator, std::string state, float time,
                     engine::Action<> then);

struct ZVAnimatorPlayStruct {
    std::string aniName;
    float aniTime = 0;  // 0: the state's own length
    engine::Action<> onStartListener;
    engine::Action<> onFinishListener;
};

// Plays states of the animator beside it, alone or one after the other, and calls back: at once when there is nothing
// to play, and not at all when a later request takes over.
class ZVInGameAnimatorController : public engine::Component {
    FIELDS(ZVInGameAnimatorController, engine::Component)
public:
    using PlayList = std::vector<ZVAnimatorPlayStruct>;
    using ControllerRef = engine::Ref<ZVInGameAnimatorController>;

    static ControllerRef AddComponent(const engine::Ref<engine::Object>& object);
    static ControllerRef DoPlayAni(const engine::Ref<engine::Animator>& animator, const ZVAnimatorPlayStruct& entry,
                                   engine::Action<> inOnFinish);
    static ControllerRef DoPlayAni(const engine::Ref<engine::Animator>& animator, const PlayList& list,
                                   engine::Action<> inOnFinish);

    void Init() { SetAnimator(object().get<engine::Animator>()); }
    void SetAnimator(const engine::Ref<engine::Object>& object);
    void SetAnimator(const engine::Ref<engine::Animator>& animator);
    void DoPause(bool pause);
    bool HasAniName(std::string_view name) const { return ani && ani->hasState(name); }

    // False when it could not be started.
    bool DoPlayCharAnimation(std::string_view name, float time, engine::Action<> inOnFinish);
    void DoPlayCharAnimation(const ZVAnimatorPlayStruct& entry, engine::Action<> inOnFinish);
    void DoPlayCharAnimationList(const PlayList& list, engine::Action<> inOnFinish);
    void DoPlayCharAnimationList(const PlayList& list, size_t index, engine::Action<> inOnFinish);
    void DoPlayCharAniWinning(engine::Action<> inOnFinish);

private:
    engine::Ref<engine::Animator> ani;
    bool isPause = false;
    ZVInGameTweenObject curAniTweenObject{this};
};

// One of the two poses of a winner. It is not drawn from the match's source.
std::string_view randomWinningState();

}  // namespace zorvane
