/*
 * Checks that a summary built from a battle player's team keeps name, level, mark, number,
 * characters and captain, while the source's Sn 99 and IsBot true come out as 0 and false.
 */
#include "game/account/models/battle_records.h"

#include <gtest/gtest.h>

namespace zorvane {
namespace {

TEST(BattleRecords, ASummaryTakesTeamAndOwnerButNoSerial) {
    const UserTeamDataBase team(
        BattlePlayerTeamData{{.TeamName = "Owls", .Level = 7, .TeamMark = 3},
                             {.TeamNo = 2, .Characters = {{.Sn = 11}}, .CaptainSn = 11, .Sn = 99, .IsBot = true}});
    EXPECT_EQ(std::tuple(team.m_TeamName, team.m_Level, team.m_TeamMark), std::tuple("Owls", 7, 3));
    EXPECT_EQ(std::tuple(team.TeamNo, team.Characters.at(0).Sn, team.CaptainSn), std::tuple(2, 11, 11));
    EXPECT_EQ(std::tuple(team.Sn, team.m_TeamSn, team.IsBot), std::tuple(0, 0, false));
}

}  // namespace
}  // namespace zorvane
