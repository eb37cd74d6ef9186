/*
 * Wraps timers and tween groups into short calls for one-off waits, and offers a counter that
 * joins several callbacks into one. The delay functions differ only in the flag they give start,
 * which sets owner and time mode before the timer runs.
 */
#include "game/match/timing/delays.h"

namespace zorvane {

namespace {

TimerPtr start(const WaitOwner& owner, bool realTime, float seconds, engine::Action<> action) {
    const auto timer = std::make_shared<ZVInGameTimer>();
    timer->SetOwner(owner);
    timer->isIgnoreTimeScale = realTime;
    return timer->Start(seconds, std::move(action));
}

}  // namespace

TimerPtr delay(const WaitOwner& owner, float seconds, engine::Action<> action) {
    return start(owner, false, seconds, std::move(action));
}

TimerPtr delayReal(const WaitOwner& owner, float seconds, engine::Action<> action) {
    return start(owner, true, seconds, std::move(action));
}

ZVInGameTweenObject delays(const WaitOwner& owner, std::initializer_list<TimedAction> actions) {
    ZVInGameTweenObject group(owner);
    for (const TimedAction& entry : actions) group.AddTimer(entry.seconds, entry.action);
    return group;
}

engine::Action<> whenAllDone(size_t count, engine::Action<> then) {
    if (count == 0) {
        then();
        return {};
    }
    // With count 3 the first two calls leave 2 and 1, and the third reaches 0 and runs then; later
    // calls find 0 and do nothing.
    return [left = count, then = std::move(then)]() mutable {
        if (left > 0 && --left == 0) then();
    };
}

}  // namespace zorvane
