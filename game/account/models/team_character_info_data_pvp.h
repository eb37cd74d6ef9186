#pragma once

#include "game/account/models/team_character_info_data.h"

namespace zorvane {

struct ResAwayGameEnemyInfo;
struct ResFriendlyBattleTeamInfo;
struct ResGuildBattleIn;
struct ResMainLeagueBattleIn;
struct TeamInfo;

// An opponent's team, with characters of its own.
class TeamCharacterInfoData_PVP : public TeamCharacterInfoData {
public:
    int64_t userSn = 0;  // of a league bot: its row in the table of league enemies
    std::string userName;
    int userLevel = 0;
    int tierId = 0;
    int teamMarkId = 0;
    int supporterId = 0;
    bool m_IsBot = false;
    std::string guildCode;

    // Replace the members; who the opponent is stays where the reply does not tell.
    void ConvertTeamCharacterInfoData(const ResMainLeagueBattleIn& reply);
    void ConvertTeamCharacterInfoData(const ResAwayGameEnemyInfo& reply);
    void ConvertTeamCharacterInfoData(const ResFriendlyBattleTeamInfo& reply);
    void ConvertTeamCharacterInfoData(const ResGuildBattleIn& reply);

    UserCharacterPtr GetCharacterInfoByPosition(int place) const override;

private:
    void setMembers(const TeamInfo& team, bool areBots = false);

    UserCharacters m_characters;
};

}  // namespace zorvane
