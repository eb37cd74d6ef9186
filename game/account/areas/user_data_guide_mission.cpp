/*
 * Holds the progress of a guide event by day and answers what is reached, taken or waiting. A full
 * reply replaces the progress, single records then update it, and SetCheck counts on the device in
 * between. Reached means that the count has met the table's target, while a mission's isClear
 * field means that its reward was taken. The questions about rewards combine these two with the
 * current day.
 */
#include "game/account/areas/user_data_guide_mission.h"

#include "game/account/areas/event_time.h"
#include "game/account/areas/user_data_achievement.h"
#include "game/net/protocol/mission_records.h"
#include "game/tables/mission_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

GuideMission::GuideMission(const GuideMissionListInfo& record)
    : row(tables().first<TABLEDATA::JGuideMissionList>("Id,Day", record.guideMissionId, record.day)) {
    // Without a table row the other fields keep their defaults, and isReached answers false.
    if (!row) return;
    ID = record.guideMissionId;
    Day = record.day;
    curCount = record.count;
    isClear = record.reward;
    engine::parseEnum(row->ConditionType, ConditionType);
}

bool GuideMission::isReached() const { return row && curCount >= row->Count; }

void UserData_GuideMission::ConvertData(const ResGetGuideMission& reply) {
    const GuideMissionInfo& event = *reply.guideMissionInfo;
    currentGuideMissionData = tables().GetGuideData(event.guideLevelId);
    CLEARCOUNT = event.completeCount;
    isAlreadyGetReward = event.completeReward;
    CURRENTDAY = event.curDay;
    // The progress is rebuilt from each reply, so missions that the server no longer lists
    // disappear.
    Dic_GuideMissionList.clear();
    for (const GuideMissionListInfo& record : reply.guideMissionListInfos) {
        const GuideMission mission(record);
        Dic_GuideMissionList[mission.Day].push_back(mission);
    }
    for (const auto& row : tables().GetTableData<TABLEDATA::JGuideMissionList>()) {
        Rows<JGuideMissionListData>& day = Dic_GuideMissionTableList[row->Day];
        // This list is not cleared between replies. The check by Id keeps a second reply from
        // adding the same rows again.
        if (std::ranges::none_of(day, [&](const auto& held) { return held->Id == row->Id; })) day.push_back(row);
    }
}

std::optional<GuideMission> UserData_GuideMission::UpdateList(const GuideMissionListInfo& record) {
    const GuideMission mission(record);
    const auto day = Dic_GuideMissionList.find(mission.Day);
    // Until a full reply has filled that day, a single record is neither stored nor answered.
    if (!mission.row || day == Dic_GuideMissionList.end()) return std::nullopt;
    const auto held = std::ranges::find(day->second, mission.ID, &GuideMission::ID);
    // The held mission is replaced before the checks below, so progress is kept even when there is
    // nothing to give notice of.
    if (held != day->second.end()) *held = mission;
    // Everybody reaches the first log-in.
    const bool isFirstLogin = mission.Day == 1 && mission.ConditionType == MissionConditionType::Account_Count_Login;
    if (!mission.isReached() || mission.isClear || isFirstLogin) return std::nullopt;
    return mission;
}

void UserData_GuideMission::SetCheck(MissionConditionType conditionType, int /*value*/) {
    // Missions of days still to come count too, and counts go on past their targets. The server's
    // next record for a mission replaces the count made here.
    for (auto& [day, missions] : Dic_GuideMissionList)
        for (GuideMission& mission : missions)
            if (mission.ConditionType == conditionType)
                mission.curCount = countAfterStep(conditionType, mission.curCount);
}

const std::vector<GuideMission>& UserData_GuideMission::GetMissionList(int day) const {
    // The result is a reference, so the empty list has to outlive the call.
    static const std::vector<GuideMission> none;
    const auto found = Dic_GuideMissionList.find(day);
    return found == Dic_GuideMissionList.end() ? none : found->second;
}

int UserData_GuideMission::GetClearCount() {
    // Overwrites the number from the server with one counted from the held missions.
    // CheckIsThereNew compares this same field with the need for the event's reward.
    CLEARCOUNT = 0;
    for (const auto& [day, missions] : Dic_GuideMissionList)
        CLEARCOUNT += static_cast<int>(std::ranges::count(missions, true, &GuideMission::isClear));
    return CLEARCOUNT;
}

bool UserData_GuideMission::isClear(const GuideMission& mission) const {
    // Goes by the held mission's count, since the caller's copy may be older. A mission that is
    // reached passes here even if its reward was not taken.
    return std::ranges::any_of(GetMissionList(mission.Day),
                               [&](const GuideMission& held) { return held.ID == mission.ID && held.isReached(); });
}

bool UserData_GuideMission::IsAllClear(const Row<JGuideMissionData>& event) const {
    // The event's own reward must be taken too. With a DayType of 7, nothing is all clear on day
    // 6.
    if (!isAlreadyGetReward || CURRENTDAY < event->DayType) return false;
    for (int day = 1; day <= CURRENTDAY; ++day) {
        const auto& missions = GetMissionList(day);
        // all_of is true for an empty list, so a day without missions has to be ruled out by
        // itself.
        if (missions.empty() || !std::ranges::all_of(missions, &GuideMission::isClear)) return false;
    }
    return true;
}

bool UserData_GuideMission::CheckIsThereNew() const {
    if (!currentGuideMissionData) return false;
    // The event's own reward is looked at first, then those of the days opened so far.
    if (!isAlreadyGetReward && CLEARCOUNT >= currentGuideMissionData->CompleteRewardNeedCount) return true;
    for (int day = 1; day <= CURRENTDAY; ++day)
        for (const GuideMission& mission : GetMissionList(day))
            if (!mission.isClear && mission.isReached()) return true;
    return false;
}

bool UserData_GuideMission::isEventTime(const Row<JGuideMissionData>& event) {
    return event && DateTimeDay(event->EndTime) < 1;
}

bool UserData_GuideMission::isEventTimeCheck(const Row<JGuideMissionData>& event) {
    // Without a given event, one running event in the table is enough.
    return event ? isEventTime(event)
                 : std::ranges::any_of(tables().GetTableData<TABLEDATA::JGuideMission>(), isEventTime);
}

}  // namespace zorvane
