#pragma once

#include "engine/base/dates.h"
#include "game/account/models/team_character_info_data_pvp.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/net/protocol/enums.h"

namespace zorvane {

// A character of a member's team.
struct ClubBattleTeamMemberInfo {
    bool m_isLeader = false;
    int m_Char_Id = 0;
    int m_Level = 0;
    int m_TranscendGrade = 0;
};

// A member in a club battle.
struct ClubBattleTeamInfo : GuildMatchMemberInfo {
    GuildMemberLevel ClubMemberLevel = GuildMemberLevel::NORMAL;
    std::vector<ClubBattleTeamMemberInfo> LIST_MEMBER;  // no reply tells them

    const ClubBattleTeamMemberInfo* Player(size_t index) const {
        return index < LIST_MEMBER.size() ? &LIST_MEMBER[index] : nullptr;
    }
};

// One of the two clubs.
struct ClubBattleClubInfo {
    std::vector<ClubBattleTeamInfo> m_listTeam;  // the strongest first
    GuildMatchGuildInfo m_ClubInfo;
    ClubBattleTeamInfo m_MyInfo;  // in the player's own club

    ClubBattleClubInfo() = default;
    ClubBattleClubInfo(const GuildMatchGuildInfo& club, const std::vector<GuildMatchMemberInfo>& members);
    int TotalBattlePoint() const;
    const ClubBattleTeamInfo* GetMemberInfo(std::string_view friendCode) const;  // may be none
};

// The season of club battles as far as the client knows it.
class ClubBattleInfo {
public:
    eGUILD_MATCH_STATUS MATCH_STATE = eGUILD_MATCH_STATUS::BREAK_TIME;
    eGUILD_MATCH_STATUS MATCH_STATE_NEXT = eGUILD_MATCH_STATUS::BREAK_TIME;
    void SetMatchRemainTime(int64_t end) { m_RefreshStateTime = engine::Ticks(end); }
    int64_t MatchRemainTime() const;  // ticks until the state ends, never below 0

    bool STATE_APPLY = false;
    bool STATE_MATCH = false;
    bool STATE_NOMATCH = false;  // applied, but no opponent was found
    int TOTAL_RANK = 0;
    int TOTAL_WIN = 0;
    int TOTAL_LOSE = 0;
    ClubBattleClubInfo HOME;
    ClubBattleClubInfo AWAY;

    const TeamPtr& GetDefTeam() const { return m_DefTeam; }
    void SetDefTeam(TeamPtr team) { m_DefTeam = std::move(team); }
    static bool SetDefTeamEnableCheck(int64_t serial);  // whether the account still holds that character
    // Without the characters that the account has lost.
    const TeamPtr& SetDefTeamInServer(const ResGetGuildBattleTeam& reply);

    TeamCharacterInfoData_PVP TargetTeamInfo;  // being attacked
    int TargetStarCount = 0;
    void SetTargetTeamInfoData(const ResGuildBattleIn& reply);
    void SetTartgetData(std::string clubCode, std::string userName, int64_t userSn);

private:
    engine::Ticks m_RefreshStateTime;
    TeamPtr m_DefTeam = std::make_shared<TeamCharacterInfoData>();
};

}  // namespace zorvane
