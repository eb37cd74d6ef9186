#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/objects/callbacks.h"
#include "game/account/areas/guide_mission.h"

namespace zorvane {

struct JGuideMissionData;
struct ResGetGuideMission;

// The guide missions of the first days: an event that opens day by day, with a reward of its own for completing it.
class UserData_GuideMission {
public:
    static constexpr const char* GuideHelpKey = "GUIDE_MISSION_HELP_KEY";

    void ConvertData(const ResGetGuideMission& reply);
    // The server tells a mission's progress. Answers it when it is reached, for a notice.
    std::optional<GuideMission> UpdateList(const GuideMissionListInfo& mission);
    // Counts a step on the device, for every mission of that condition.
    void SetCheck(MissionConditionType conditionType, int value = 0);

    Row<JGuideMissionData> currentGuideMissionData;  // none before the first reply
    int CURRENTDAY = 0;                              // from 1
    bool isAlreadyGetReward = false;                 // for completing the event
    const std::vector<GuideMission>& GetMissionList(int day) const;
    std::map<int, Rows<JGuideMissionListData>> Dic_GuideMissionTableList;  // by day; empty before the first reply

    int CLEARCOUNT = 0;   // missions whose reward was taken
    int GetClearCount();  // counts them again
    // Whether the held mission of its id has reached its count.
    bool isClear(const GuideMission& mission) const;
    // Whether the last day has come and every reward was taken.
    bool IsAllClear(const Row<JGuideMissionData>& event) const;
    // Whether a reward waits.
    bool CheckIsThereNew() const;

    // Whether the event, or any event of the table, goes on by the server's clock.
    static bool isEventTime(const Row<JGuideMissionData>& event);
    static bool isEventTimeCheck(const Row<JGuideMissionData>& event = {});

    engine::Action<> m_ACTGUIDE;

private:
    std::map<int, std::vector<GuideMission>> Dic_GuideMissionList;  // by day
};

}  // namespace zorvane
