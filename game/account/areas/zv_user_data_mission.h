#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/base/dates.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/mission_records.h"
#include "game/tables/row.h"

namespace zorvane {

struct JAchievementData;

// The missions of the day, week and month and the achievement groups, with their progress.
class zvUserData_Mission {
public:
    // An achievement group has its number as `missionId`.
    struct Mission : MissionInfo {
        int rewardGradeId = 0;  // the highest grade whose reward was taken
    };

    // The records, and the day that they are of.
    class ClientMissionData {
    public:
        // By type, each in the order in which the missions first came.
        std::map<MissionType, std::vector<Mission>> m_DicMission;

        void Init() { m_DicMission.clear(); }
        void SetInfo(const MissionInfo& info, bool isRefresh);
        void SetInfo(const AchievementInfo& info);
        void Refresh(const MissionInfo& info) { SetInfo(info, true); }
        void SetUpdate(const MissionInfo& info);
        void SetUpdate(const AchievementInfo& info);
        // Whether the missions are of an earlier day.
        bool TimeCheck() const;

    private:
        Mission* find(const Mission& like);
        void put(const Mission& mission);
        void change(const Mission& mission);

        std::optional<engine::Ticks> startTime;
    } m_clientMissionData;

    void SetMission(const std::vector<MissionInfo>& missions);
    void SetMission(const std::vector<AchievementInfo>& achievements);
    // The missions of the types in the list are all in the list.
    void Refresh(const std::vector<MissionInfo>& missions);
    // Changes those that are held.
    void SetUpdate(const std::vector<MissionInfo>& missions);
    void SetUpdate(const std::vector<AchievementInfo>& achievements);

    // Whether a reward waits. The lobby asks at every redraw.
    bool isNewIcon() const;

    // Some achievements are not counted: they are met when a certain stage has been cleared.
    bool isBattleMode(int groupId, int gradeId) const;
    bool isClear(int groupId, int gradeId) const;
};

}  // namespace zorvane
