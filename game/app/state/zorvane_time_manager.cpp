/*
 * Reckons the server's time from two stamps taken together at synchronisation, and derives days
 * and remaining times from it. update adds up frame times and runs the scheduled actions from a
 * copy of their map.
 */
#include "game/app/state/zorvane_time_manager.h"

#include "engine/device/device.h"
#include "game/app/zorvane_application.h"
#include "game/tables/weekly_days.h"

namespace zorvane {

using engine::Ticks;

namespace {

Ticks localNow() { return engine::device().clock.local(); }

}  // namespace

// If the server said 12:00 when the device showed 11:50, a device time of 12:05 gives 12:15.
Ticks ZorvaneTimeManager::ServerNowTime() const { return localNow() + (ServerConnectTime - ClientConnectTime); }

void ZorvaneTimeManager::SetServerNowTime(Ticks now) {
    ClientConnectTime = localNow();
    ServerConnectTime = now;
}

void ZorvaneTimeManager::SetPureServerTime(int64_t time) {
    if (std::exchange(isConetTime, false)) connectTime = Ticks(time);
}

int ZorvaneTimeManager::DayIndex() const {
    // A weekday set in the application takes precedence over the clock. Sunday is mapped to 7 to
    // match weekly::dayOf.
    const engine::Ref<ZorvaneApplication> application = ZorvaneApplication::Instance();
    if (!application->isCurrentDayOfWeekChange) return weekly::dayOf(ServerNowTime());
    return application->weekValue == DayOfWeek::Sunday ? 7 : static_cast<int>(application->weekValue);
}

int ZorvaneTimeManager::GetDayIndex(bool nowDate) const {
    // Yesterday comes from the clock alone, even while the application sets the weekday.
    return nowDate ? DayIndex() : weekly::dayOf(ServerNowTime() - engine::oneDay);
}

bool ZorvaneTimeManager::CheckToday(int64_t time) const {
    return engine::startOfDay(Ticks(time)) == engine::startOfDay(ServerNowTime());
}

engine::TimeSpan ZorvaneTimeManager::GetRemainTime(int64_t time) const { return Ticks(time) - ServerNowTime(); }

int64_t ZorvaneTimeManager::GetAddTimeNowTotalSecond(int seconds) const {
    // The result is a point in time in ticks, not a number of seconds.
    return (ServerNowTime() + engine::TimeSpan(seconds * engine::oneSecond.count)).count;
}

void ZorvaneTimeManager::CallTickProcess(eSchedule key, engine::Action<> action) {
    ListScheduleFunction.emplace(key, std::move(action));
}

void ZorvaneTimeManager::update() {
    // The surplus is dropped: with frames of 0.4 seconds the sum reaches 1.2 before a pass runs.
    if (TickTime > 1) {
        TickTime = 0;
        runSchedule();
    }
    TickTime += engine::unscaledFrameTime();
}

// Actions may add and remove others: what was there at the start of the pass runs, unless it has been removed since.
void ZorvaneTimeManager::runSchedule() {
    for (const auto& [key, action] : std::map(ListScheduleFunction)) {
        if (key == eSchedule::NONE || !ListScheduleFunction.contains(key)) continue;
        // An empty action is taken off the schedule instead of being run.
        if (action)
            engine::guarded(this, action);
        else
            ListScheduleFunction.erase(key);
    }
}

}  // namespace zorvane
