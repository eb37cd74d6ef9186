#pragma once

#include <vector>

#include "engine/objects/callbacks.h"
#include "game/net/protocol/club_records.h"
#include "game/net/protocol/mission_records.h"
#include "game/tables/row.h"

namespace zorvane {

struct JClubMissionData;

// The player's club, its members and missions.
class UserData_Club {
public:
    struct Reward {
        int m_type = 0;  // ProductType
        int m_id = 0;
        int m_count = 0;
    };
    struct ClubMissionData {
        int missionType = 0;
        int id = 0;
        int nowCount = 0;
        int rewardCompleted = 0;  // 1: taken
        Row<JClubMissionData> data;
        std::vector<Reward> m_RewardList() const;  // always three, some empty
    };

    const engine::Nested<GuildInfo>& Info() const { return m_Info; }  // absent without a club
    void SetInfo(engine::Nested<GuildInfo> info);                     // none also ends the missions
    bool canReceiveMatchReward = false;
    GuildMemberInfo myMemberInfo;
    std::vector<GuildMemberInfo> MEMBER;

    int GetNowExp() const;   // gained within the level
    int GetNextExp() const;  // to leave it
    bool GetMaxLevel() const;
    int GetMaxMember(int level) const;
    int GetAddMember(int level) const;

    void SetMission(const std::vector<MissionInfo>& missions);
    void ResetMission(const std::vector<MissionInfo>& missions) { SetMission(missions); }
    void UpdateMission(const std::vector<MissionInfo>& missions);
    void SetMissionRewardCompleted(int id);
    const std::vector<ClubMissionData>& GetMissionList() const { return m_DicMission; }  // in the server's order
    // Asks for the missions when those of a former club are gone. Otherwise nothing happens, and `done` is not called.
    void ReqMission(engine::Action<> done = {}) const;
    bool isNewIcon() const;  // a reward is waiting

private:
    ClubMissionData* findMission(int id);

    engine::Nested<GuildInfo> m_Info;
    std::vector<ClubMissionData> m_DicMission;
    bool m_hadMissions = false;
};

}  // namespace zorvane
