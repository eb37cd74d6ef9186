#pragma once

#include <map>

#include "engine/base/dates.h"
#include "game/app/common/singletons.h"

namespace zorvane {

ENUM(eSchedule, NONE = 0, CHECK_SHOESUP = 1, CHECK_TICKET = 2, UPDATE_EVENTSHOP_TIMES = 3,
     UPDATE_LOBBY_TEAM_EXPUP_TIMES = 4, UPDATE_LOBBY_CHARACTER_EXPUP_TIMES = 5, UPDATE_LOBBY_GOLDUP_TIMES = 6,
     GUILD_BOSS_TIME = 7)

// The server's clock as the client reckons it: the device's own, moved by what they differed at the last log-in. All
// timed rules go by it. Beside it runs a schedule of actions, once a second.
class ZorvaneTimeManager : public zvSingleTon<ZorvaneTimeManager> {
    FIELDS(ZorvaneTimeManager, zvSingleTon<ZorvaneTimeManager>)
public:
    engine::Ticks ServerNowTime() const;
    void SetServerNowTime(engine::Ticks now);
    void InitSCTimeDifference(int64_t now) { SetServerNowTime(engine::Ticks(now)); }
    engine::Ticks GetServerConnectTime() const { return ServerConnectTime; }

    // When the player entered the out-of-match game.
    void SetClientConnectTime() { ClientConnectTimeCheck = ServerNowTime(); }
    engine::Ticks GetClientConnectTime() const { return ClientConnectTimeCheck; }
    engine::Ticks ClientConnectTimeCheck;

    // Only the first time counts.
    void SetPureServerTime(int64_t time);
    bool IsConnectTime() const { return isConetTime; }  // until then

    // Monday 1 to Sunday 7.
    int DayIndex() const;
    int GetDayIndex(bool nowDate) const;  // today's or yesterday's
    bool CheckToday(int64_t time) const;
    engine::TimeSpan GetRemainTime(int64_t time) const;  // negative once it has passed
    int64_t GetAddTimeNowTotalSecond(int seconds) const;

    // Runs once a second of real time. A key that is taken keeps its first action.
    void CallTickProcess(eSchedule key, engine::Action<> action);
    void DelTickProcess(eSchedule key) { ListScheduleFunction.erase(key); }

    void update() override;

private:
    void runSchedule();

    engine::Ticks ClientConnectTime;
    engine::Ticks ServerConnectTime;
    engine::Ticks connectTime;
    bool isConetTime = true;
    std::map<eSchedule, engine::Action<>> ListScheduleFunction;
    float TickTime = 0;
};

inline engine::Ticks serverNow() { return ZorvaneTimeManager::Instance()->ServerNowTime(); }

}  // namespace zorvane
