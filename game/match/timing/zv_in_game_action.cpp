/*
 * Runs a step and tracks whether it is started, paused or finished. DoAction wraps the caller's
 * callback in Continuation, hands it to the delegate if one is set or else to OnDoAction, and then
 * tells the listener.
 */
#include "game/match/timing/zv_in_game_action.h"

namespace zorvane {

void ZVInGameAction::Reset() {
    isPause = false;
    isPauseable = true;
    isStart = false;
    isFinish = false;
}

engine::Action<> ZVInGameAction::Continuation(engine::Action<> then) {
    // The weak pointer keeps a stored callback from holding its own step; then is called even if
    // the step is gone.
    return [step = weak_from_this(), then = std::move(then)] {
        if (const auto alive = step.lock()) alive->isFinish = true;
        then();
    };
}

void ZVInGameAction::DoAction(engine::Action<> inOnFinish) {
    // Keeps the step alive until this returns, even if a callback drops the last other reference.
    const auto self = shared_from_this();
    isStart = true;
    isFinish = false;
    const engine::Action<> done = Continuation(std::move(inOnFinish));
    // Calls a copy, so the step may be given another delegate while this one runs.
    setOnAction ? Delegate(setOnAction)(done) : OnDoAction(done);
    onActionListener();
}

void ZVInGameAction::DoPause() {
    // Pausing twice reports once, because exchange gives back the former flag.
    if (!isPauseable || std::exchange(isPause, true)) return;
    OnDoPause();
    onPauseListener();
}

void ZVInGameAction::DoResume() {
    if (!isPauseable || !std::exchange(isPause, false)) return;
    OnDoResume();
    onResumeListener();
}

void ZVInGameActionSuccessOrFail::DoAction(engine::Action<> inOnSuccess, engine::Action<> inOnFail) {
    const auto self = shared_from_this();
    isStart = true;
    isFinish = false;
    const engine::Action<> success = Continuation(std::move(inOnSuccess));
    const engine::Action<> fail = Continuation(std::move(inOnFail));
    setOnActionSuccessOrFail ? Outcomes(setOnActionSuccessOrFail)(success, fail) : OnDoAction(success, fail);
    onActionListener();
}

}  // namespace zorvane
