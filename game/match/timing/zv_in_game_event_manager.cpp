/*
 * Runs whatever waits in a scene, one pass per frame. New registrations queue in addEventInfoList
 * and join eventInfoList at the start of update, so callbacks can add events while a pass walks
 * the list. Each registration keeps the turn number its event got from AddEvent; once the event's
 * own number differs, the registration no longer holds, is skipped, and is erased by a later
 * update. A leaving event, by contrast, keeps its number and finishes the pass.
 */
#include "game/match/timing/zv_in_game_event_manager.h"

#include <algorithm>
#include <iterator>

namespace zorvane {

using engine::guarded;

COMPONENT(ZVInGameEventManager)

void ZVInGameEventBase::Pause() {
    if (std::exchange(isPause, true)) return;
    Fire(onPauseListener);
}

void ZVInGameEventBase::Resume() {
    if (!std::exchange(isPause, false)) return;
    Fire(onResumeListener);
}

// Two pauses and one release leave the count at 1, so the event stays paused until the second
// release. Surplus releases stop at 0.
void ZVInGameEventBase::DoPauseCount(bool pause) {
    pauseCallCount = std::max(0, pauseCallCount + (pause ? 1 : -1));
    if (pause)
        Pause();
    else if (pauseCallCount == 0)
        Resume();
}

void ZVInGameEventBase::Remove() {
    // The listener may register the event again, which gives it a new turn; that new registration
    // must not be marked as leaving.
    const uint32_t turn = m_turn;
    Fire(onRemoveListener);
    if (m_turn == turn) Leave();
}

void ZVInGameEventBase::Leave() { m_leaving = true; }

void ZVInGameEventBase::LeaveAtOnce(uint32_t turn) {
    if (m_turn == turn) m_turn = 0;
}

void ZVInGameEventManager::AddEvent(const std::shared_ptr<ZVInGameEventBase>& event) {
    if (!event) return;
    // A new number voids any earlier registration of the same event, so it never runs twice in a
    // pass.
    event->m_turn = ++m_turns;
    event->m_leaving = false;
    addEventInfoList.push_back({event, event->m_owner.keep(), event->m_turn});
}

void ZVInGameEventManager::SubEvent(const std::shared_ptr<ZVInGameEventBase>& event) {
    if (event) event->Leave();
}

void ZVInGameEventManager::PauseCount(bool pause) {
    pauseCount = std::max(0, pauseCount + (pause ? 1 : -1));
    if (pause || pauseCount == 0) isPause = pause;
}

void ZVInGameEventManager::Remove() {
    // Events still queued are not told; Forget drops them, along with any that these callbacks
    // add.
    for (const Registration& registration : eventInfoList)
        if (registration.holds() && !registration.event->m_leaving) registration.event->Remove();
    Forget();
}

void ZVInGameEventManager::Clear() {
    Forget();
    pauseCount = 0;
    isPause = false;
}

// Only unmarks the events: a pass over them may be under way.
void ZVInGameEventManager::Forget() {
    for (const auto* list : {&eventInfoList, &addEventInfoList})
        for (const Registration& registration : *list)
            if (registration.holds()) registration.event->LeaveAtOnce(registration.turn);
}

void ZVInGameEventManager::update() {
    if (isPause) return;
    TakeChanges();
    const engine::Time& now = engine::world().time();
    for (const Registration& registration : eventInfoList)
        if (registration.holds() && !registration.event->isPause) Run(registration, now);
}

void ZVInGameEventManager::lateUpdate() {
    for (const Registration& registration : eventInfoList)
        if (registration.holds() && !registration.event->isPause)
            registration.event->Fire(registration.event->onLateUpdateListener);
}

void ZVInGameEventManager::TakeChanges() {
    eventInfoList.insert(eventInfoList.end(), std::make_move_iterator(addEventInfoList.begin()),
                         std::make_move_iterator(addEventInfoList.end()));
    addEventInfoList.clear();
    std::erase_if(eventInfoList, [](const Registration& registration) {
        return !registration.holds() || registration.event->m_leaving || registration.event->m_owner.gone();
    });
}

void ZVInGameEventManager::Run(const Registration& registration, const engine::Time& now) {
    ZVInGameEventBase& event = *registration.event;
    // The owner may have gone since TakeChanges, through an earlier callback of this same pass.
    if (event.m_owner.gone()) return event.Leave();
    event.Fire(event.onUpdateListener);
    bool happened = false;
    // A check that fails would do so in every frame, so its event leaves too.
    const bool checked = guarded(event.m_owner.entity(), [&] { happened = event.Check(now); });
    if (checked && !happened) return;
    if (happened) event.Fire(event.onEventListener);
    // An event that its own listener registered again no longer holds here and keeps its new
    // place.
    if (registration.holds()) event.Leave();
}

}  // namespace zorvane
