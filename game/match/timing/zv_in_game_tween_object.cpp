/*
 * Keeps timers and tweened objects in two lists so that one call pauses, resumes or stops them
 * all. Renew swaps in an empty group with the same name and owner before it stops the old one.
 */
#include "game/match/timing/zv_in_game_tween_object.h"

#include "engine/base/lists.h"
#include "engine/motion/tween.h"
#include "game/match/timing/delays.h"

namespace zorvane {

ZVInGameTweenObject& ZVInGameTweenObject::SetName(std::string inName) {
    name = std::move(inName);
    return *this;
}

TimerPtr ZVInGameTweenObject::AddTimer(float inFinishTime, engine::Action<> inOnFinish) {
    // A use count of 1 means that only this list still holds the stopped timer, so nobody else can
    // start it again.
    std::erase_if(timerList, [](const TimerPtr& timer) { return !timer->isStart && timer.use_count() == 1; });
    return timerList.emplace_back(delay(m_owner, inFinishTime, std::move(inOnFinish)));
}

void ZVInGameTweenObject::AddTimer(const TimerPtr& timer) {
    if (timer) engine::addOnce(timerList, timer);
}

engine::Ref<engine::Object> ZVInGameTweenObject::AddiTweenObject(engine::Ref<engine::Object> object) {
    if (object) engine::addOnce(iTweenObjectList, object);
    return object;
}

void ZVInGameTweenObject::Stop() {
    const engine::Action<> finished = onFinishListener;
    // Walks a copy, because a remove listener may add timers to this group or renew it.
    for (const TimerPtr& timer : std::vector(timerList)) timer->Remove();
    for (const auto& object : iTweenObjectList) engine::stopTweens(object);
    finished();
}

void ZVInGameTweenObject::Pause() {
    for (const TimerPtr& timer : std::vector(timerList))
        timer->isIgnoreTimeScale ? timer->DoPauseCount(true) : timer->Pause();
    for (const auto& object : iTweenObjectList) engine::pauseTweens(object);
}

void ZVInGameTweenObject::Resume() {
    for (const TimerPtr& timer : std::vector(timerList))
        timer->isIgnoreTimeScale ? timer->DoPauseCount(false) : timer->Resume();
    for (const auto& object : iTweenObjectList) engine::resumeTweens(object);
}

ZVInGameTweenObject& ZVInGameTweenObject::Renew() {
    // What the old group's listeners add lands in the new group and survives the stop. The finish
    // listener is not carried over; it runs once from the old group.
    ZVInGameTweenObject old = std::exchange(*this, ZVInGameTweenObject(m_owner).SetName(name));
    old.Stop();
    return *this;
}

}  // namespace zorvane
