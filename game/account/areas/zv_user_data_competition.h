#pragma once

#include "game/account/models/team_character_info_data_pvp.h"
#include "game/net/protocol/league_records.h"

namespace zorvane {

// The player's standing in the main league and the opponents it offers.
class zvUserData_Competition {
public:
    struct LeagueUserInfo : ResMainLeagueInfo {
        int winningStreak = 0;
        void SetUserInfo(int streak) { winningStreak = streak; }
    };

    struct MainLeague {
        int64_t ResetTime = 0;  // the next refresh of the opponents is free from then on
        int ResetCount = 0;     // paid refreshes so far
        bool IsAutoMode = false;
        bool IsAutoModeNotice = false;  // not to be shown again
        LeagueUserInfo UserInfo;
        RewardDatabase rewardData;  // the gains of promotions, until a popup has shown them
        std::vector<MainLeagueTarget> targetList;
        TeamCharacterInfoData_PVP targetTeamInfoData;  // being attacked

        void SetUserInfo(const ResMainLeagueInfo& reply);  // whose bundle holds gains
        void SetLeageData(const ResMainLeagueTargetList& reply);
        void SetLeagetTargetList(std::vector<MainLeagueTarget> targets);  // bots get their names
        void SetLeageResetData(int64_t resetTime, int resetCount);
        const std::vector<MainLeagueTarget>& GetTargetList() const { return targetList; }
        void SetTargetData(const MainLeagueTarget& target);  // the battle's reply brings its members
        void SetTargetTeamInfoData(const ResMainLeagueBattleIn& reply) {
            targetTeamInfoData.ConvertTeamCharacterInfoData(reply);
        }
        bool IsRewardData() const;
    } LeagueData;
};

}  // namespace zorvane
