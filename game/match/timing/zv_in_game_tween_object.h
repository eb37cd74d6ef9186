#pragma once

#include "game/match/timing/zv_in_game_timer.h"

namespace zorvane {

// Timers and tweened objects that pause, resume and stop together. With an owner its timers end with that:
//
//     ZVInGameTweenObject m_show{this};
//     ...
//     m_show.AddTimer(0.3f, [this] { ShowName(); });
//     moveTo(m_show.AddiTweenObject(m_Card), place, {.time = 0.3f});
class ZVInGameTweenObject {
public:
    ZVInGameTweenObject() = default;
    explicit ZVInGameTweenObject(WaitOwner owner) : m_owner(std::move(owner)) {}

    ZVInGameTweenObject& SetName(std::string inName);
    TimerPtr AddTimer(float inFinishTime, engine::Action<> inOnFinish);
    void AddTimer(const TimerPtr& timer);
    // Returns the object, for the call that moves it.
    engine::Ref<engine::Object> AddiTweenObject(engine::Ref<engine::Object> object);
    void SetOnFinishListener(engine::Action<> inOnFinish) { onFinishListener = std::move(inOnFinish); }
    void DoOnFinishListener() const { onFinishListener(); }

    // None of its timers fires any more and its objects stay where they are; then the finish listener runs.
    void Stop();
    // Timers of real time count their pauses: each `Pause` needs its own `Resume`.
    void Pause();
    void Resume();
    // Stops what runs and forgets it, for the next animation.
    ZVInGameTweenObject& Renew();

    std::string name;
    std::vector<TimerPtr> timerList;
    std::vector<engine::Ref<engine::Object>> iTweenObjectList;
    engine::Action<> onFinishListener;

private:
    WaitOwner m_owner;
};

}  // namespace zorvane
