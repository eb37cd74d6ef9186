/*
 * Counts frame time towards a finish time, for one loop or several, and tells listeners about
 * ticks and loop ends. Start resets the counters and registers the timer; from then on Check
 * advances the time, handles a tick and then the end of a loop. The duration runs on over all
 * loops, so applyTickTime and applyFinishTime are marks on that running total. Because listeners
 * may remove or restart the timer, the steps compare its turn with the one they began with.
 */
#include "game/match/timing/zv_in_game_timer.h"

#include <algorithm>

namespace zorvane {

TimerPtr ZVInGameTimer::Delay(float inTime, engine::Action<> inOnFinish, bool inIsShowDebug) {
    return Delay(inTime, false, std::move(inOnFinish), inIsShowDebug);
}

TimerPtr ZVInGameTimer::Delay(float inTime, bool inIsIgnoreTimeScale, engine::Action<> inOnFinish, bool inIsShowDebug) {
    const auto timer = std::make_shared<ZVInGameTimer>();
    timer->isIgnoreTimeScale = inIsIgnoreTimeScale;
    timer->isShowDebug = inIsShowDebug;
    return timer->Start(inTime, std::move(inOnFinish));
}

TimerPtr ZVInGameTimer::Start(float inTime, engine::Action<> inOnFinish) {
    finishTime = inTime;
    onFinishTimeListener = std::move(inOnFinish);
    Start();
    return std::static_pointer_cast<ZVInGameTimer>(shared_from_this());
}

void ZVInGameTimer::Start() {
    currentDuration = 0;
    applyTickTime = tickTime;
    applyFinishTime = finishTime;
    currentLoop = 0;
    applyFinishLoop = loop;
    currentTime = static_cast<float>(engine::gameTime()) + startTime;
    if (const auto manager = ZVInGameEventManager::insOrNone()) {
        isStart = true;
        manager->AddEvent(shared_from_this());
    }
    Fire(onStartTimeListener);
    Fire(onStartLoopListener);
}

void ZVInGameTimer::Remove() {
    const uint32_t run = turn();
    // Cleared before the listener runs, so that a restart from there keeps its own true; the turn
    // read above likewise spares the new registration.
    isStart = false;
    Fire(onRemoveListener);
    LeaveAtOnce(run);
}

void ZVInGameTimer::AddTime(float inTime) {
    finishTime += inTime;
    applyFinishTime += inTime;
}

bool ZVInGameTimer::Check(const engine::Time& now) {
    if (isPause || !isStart) return false;
    const uint32_t run = turn();
    Advance(now);
    if (applyTickTime > 0 && currentDuration >= applyTickTime && onTickTimeListener) {
        Fire(onTickTimeListener);
        // The tick listener removed or restarted the timer, so the old run must not go on.
        if (turn() != run) return false;
        // Counts from the time reached, not from the missed mark: with ticks of 1 second, one
        // noticed at 1.25 puts the next at 2.25.
        applyTickTime = currentDuration + tickTime;
        if (isPause) return false;
    }
    return currentDuration >= applyFinishTime && FinishLoop(run);
}

void ZVInGameTimer::Advance(const engine::Time& now) {
    currentTime = static_cast<float>(isIgnoreTimeScale ? now.realNow : now.now) + startTime;
    currentDuration += isIgnoreTimeScale ? now.unscaledDelta : now.delta * timeSpeed;
    const float left = applyFinishTime - currentDuration;
    // In the second loop of 3 seconds, a duration of 4.5 against a mark of 6 leaves 1.5, which
    // gives 50.
    percent = finishTime > 0 ? std::clamp(100 - left / finishTime * 100, 0.0f, 100.0f) : 100;
}

// True when that was the last one. A listener that starts the timer again leaves nothing of the old run to tell.
bool ZVInGameTimer::FinishLoop(uint32_t run) {
    percent = 100;
    Fire(onFinishTimeListener);
    if (startedAgain(run)) return false;
    ++currentLoop;
    if (applyFinishLoop != 0 && currentLoop >= applyFinishLoop) {
        Fire(onFinishLoopListener);
        if (!startedAgain(run)) Remove();
        return !startedAgain(run);
    }
    percent = 0;
    applyFinishTime = currentDuration + finishTime;
    Fire(onStartLoopListener);
    Fire(onChangeLoopListener);
    return false;
}

}  // namespace zorvane
