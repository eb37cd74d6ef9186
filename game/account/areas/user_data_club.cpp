/*
 * Holds the club's record and missions, and works out experience and member limits from the level
 * table. The level methods read the club's record without a check, so they need a club. Missions
 * are matched with their table rows when they are set, and later news only changes those held.
 */
#include "game/account/areas/user_data_club.h"

#include <algorithm>

#include "game/net/requests/club_requests.h"
#include "game/tables/mission_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

Rows<JClubLevelData> levels() { return tables().GetTableData<TABLEDATA::JClubLevel>(); }

// Takes the last row, so the table must be in rising order of level. The callers use the result
// unchecked and need at least one row.
Row<JClubLevelData> highestLevel() {
    const Rows<JClubLevelData> all = levels();
    return all.empty() ? Row<JClubLevelData>() : all.back();
}

}  // namespace

std::vector<UserData_Club::Reward> UserData_Club::ClubMissionData::m_RewardList() const {
    return {{data->RewardProductType1, data->RewardItemId1, data->RewardItemCount1},
            {data->RewardProductType2, data->RewardItemId2, data->RewardItemCount2},
            {data->RewardProductType3, data->RewardItemId3, data->RewardItemCount3}};
}

void UserData_Club::SetInfo(engine::Nested<GuildInfo> info) {
    // m_hadMissions stays set here. With the list now empty, this is what lets ReqMission ask
    // again for the next club.
    if (!info) m_DicMission.clear();
    m_Info = std::move(info);
}

// The highest level has nothing to reach.
int UserData_Club::GetNowExp() const {
    // The club's exp is a running total, so what the lower levels required is taken off. If levels
    // 1 and 2 require 100 and 200, a level 3 club with 350 has gained 50.
    int before = 0;
    for (const Row<JClubLevelData>& row : levels())
        if (row->Id < m_Info->level) before += row->RequireExp;
    return std::max(0, (GetMaxLevel() ? highestLevel()->RequireExp : m_Info->exp) - before);
}

int UserData_Club::GetNextExp() const {
    // At the highest level the requirement of the level before it is shown.
    return tables().GetClubLevelData(GetMaxLevel() ? highestLevel()->CurrentLv - 1 : m_Info->level)->RequireExp;
}

bool UserData_Club::GetMaxLevel() const { return m_Info->level >= highestLevel()->CurrentLv; }

int UserData_Club::GetMaxMember(int level) const {
    return tables().GetClubSettingData()->DefaultClubMemberCount + GetAddMember(level);
}

int UserData_Club::GetAddMember(int level) const {
    int added = 0;
    if (level == 1) return added;
    // Adds up the rows as far as the level's own. With 0, 2 and 3 added by the first three levels,
    // level 3 gets 5. A level that the table lacks gets the sum of all rows.
    for (const Row<JClubLevelData>& row : levels()) {
        added += row->AddMaxMember;
        if (row->CurrentLv == level) break;
    }
    return added;
}

UserData_Club::ClubMissionData* UserData_Club::findMission(int id) {
    const auto mission = std::ranges::find(m_DicMission, id, &ClubMissionData::id);
    return mission == m_DicMission.end() ? nullptr : &*mission;
}

void UserData_Club::SetMission(const std::vector<MissionInfo>& missions) {
    m_hadMissions = true;
    m_DicMission.clear();
    // Missions without a table row are dropped, so `data` can be read unchecked elsewhere. Of two
    // with the same id the first stays.
    for (const MissionInfo& one : missions)
        if (const auto row = tables().GetClubMissionData(one.missionId); row && !findMission(one.missionId))
            m_DicMission.push_back({one.missionType, one.missionId, one.count, one.rewardCompleted, row});
}

void UserData_Club::UpdateMission(const std::vector<MissionInfo>& missions) {
    for (const MissionInfo& one : missions)
        if (ClubMissionData* held = findMission(one.missionId)) {
            held->nowCount = one.count;
            held->rewardCompleted = one.rewardCompleted;
        }
}

void UserData_Club::SetMissionRewardCompleted(int id) {
    if (ClubMissionData* held = findMission(id)) held->rewardCompleted = 1;
}

bool UserData_Club::isNewIcon() const {
    return std::ranges::any_of(m_DicMission, [](const ClubMissionData& mission) {
        return mission.rewardCompleted == 0 && mission.nowCount >= mission.data->Count;
    });
}

void UserData_Club::ReqMission(engine::Action<> done) const {
    // An empty list alone is not enough: before the first SetMission nothing is asked.
    if (m_hadMissions && m_DicMission.empty()) testPhotonServer::RequestClubMissionList([done](int, int) { done(); });
}

}  // namespace zorvane
