#pragma once

#include "game/match/timing/zv_in_game_event_manager.h"

namespace zorvane {

class ZVInGameTimer;
using TimerPtr = std::shared_ptr<ZVInGameTimer>;

// What `ZVInGameTimer::Clear` puts back. Times are seconds.
struct ZVInGameTimerFields {
    bool isIgnoreTimeScale = false;  // counts real time
    float timeSpeed = 1;             // of scaled time only
    bool isStart = false;
    float startTime = 0;   // added to `currentTime`; delays nothing
    float finishTime = 0;  // of one loop
    float tickTime = 0;    // 0 or less: no ticks
    int loop = 1;          // 0: endless
    float applyTickTime = 0;
    float applyFinishTime = 0;
    int currentLoop = 0;
    int applyFinishLoop = 1;
    float currentTime = 0;
    float currentDuration = 0;  // over all loops
    float percent = 0;          // of the current loop, 0 to 100
    engine::Action<> onStartTimeListener;
    engine::Action<> onTickTimeListener;
    engine::Action<> onFinishTimeListener;  // at the end of every loop
    engine::Action<> onStartLoopListener;
    engine::Action<> onChangeLoopListener;  // at the start of every further loop
    engine::Action<> onFinishLoopListener;  // after the last one
};

// Counts time in the scene's loop. Made with `std::make_shared`; the loop holds it while it runs. Simple waits are
// shorter with `delay` of delays.h.
class ZVInGameTimer : public ZVInGameEventBase, public ZVInGameTimerFields {
public:
    ZVInGameTimer() { EventType = "TimeEvent"; }

    // Runs the action once, in a later frame however short the time is.
    static TimerPtr Delay(float inTime, engine::Action<> inOnFinish, bool inIsShowDebug = false);
    static TimerPtr Delay(float inTime, bool inIsIgnoreTimeScale, engine::Action<> inOnFinish,
                          bool inIsShowDebug = false);

    // A running timer starts over.
    void Start();
    TimerPtr Start(float inTime, engine::Action<> inOnFinish);
    // Nothing of it fires any more. When its own finish listener removes it, that loop's end is still told.
    void Remove() override;
    // Lengthens the current loop and all later ones.
    void AddTime(float inTime);
    void Clear() { static_cast<ZVInGameTimerFields&>(*this) = {}; }

protected:
    bool Check(const engine::Time& now) override;

private:
    void Advance(const engine::Time& now);
    bool FinishLoop(uint32_t run);
    bool startedAgain(uint32_t run) const { return isStart && turn() != run; }
};

}  // namespace zorvane
