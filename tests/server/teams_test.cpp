/*
 * Checks who may stand in a team, who may go to the locker, and how many slots there are for both.
 * edit() and store() return the bare result code, so that refusals and successes read alike. The
 * small limits in the constructor are what the tests run into: two teams plus one to buy, and one
 * place in the locker.
 */
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

// The characters 1 and 3 show one person.
class Teams : public ServerTest {
protected:
    Teams() {
        table("JGlobalData", R"({"DefaultTeamSlot":2,"StartCharacter":[1,2,3],"TeamSlotExpandCount":1,
            "TeamSlotPriceGoodsId":1,"TeamSlotPrice":10,"DefaultCharSlot":3,"DefaultLockerRoomCharSlot":1})");
        start();
        create("Ann");
    }
    // Takes five places, where 0 is an empty one. teamNo counts from 1, while the team list is
    // indexed from 0.
    ResponseResult edit(int teamNo, int64_t leader, std::vector<int64_t> places) {
        return ask<Protocol::TeamEdit>(
            {.teamNo = teamNo, .leaderSn = leader, .teamCharacterSnList = std::move(places)});
    }
    ResponseResult store(int64_t sn) { return ask<Protocol::CharacterLockerIn>({.updateLockerCharacterSnList = {sn}}); }
};

TEST_F(Teams, SlotsAreBoughtUpToTheLimitAndMayStandEmpty) {
    EXPECT_EQ(edit(3, 1, {1, 0, 0, 0, 0}), INVALID_TEAM_NUMBER);
    const int gold = goods(GoodsId::GOLD);
    // Counts the slots bought, not the teams: 2 + 1 gives the three teams below.
    EXPECT_EQ(get<Protocol::TeamSlotExpand>().slotCount, 1);
    EXPECT_EQ(ask<Protocol::TeamSlotExpand>({}), MAX_EXPAND_SLOT);
    EXPECT_EQ(goods(GoodsId::GOLD), gold - 10);
    EXPECT_EQ(edit(3, 1, {1, 0, 0, 0, 0}), OK);
    // A team with a member needs a leader, an empty one does not.
    EXPECT_EQ(edit(1, 0, {1, 0, 0, 0, 0}), INVALID_TEAM_MEMBER);
    EXPECT_EQ(edit(1, 0, {0, 0, 0, 0, 0}), OK);
    const std::vector<UserTeam> teams = get<Protocol::TeamList>().teamList;
    ASSERT_EQ(teams.size(), 3u);
    EXPECT_EQ(teams[0].placeNo1, 0);
    EXPECT_EQ(teams[2].placeNo1, 1);
    EXPECT_EQ(ask<Protocol::ChangeTeamMark>({.teamMarkId = 2}), UNUSEABLE_TEAM_MARK);
}

TEST_F(Teams, TheSupporterMayBeAMembersPersonButMustBeOwned) {
    const auto save = [&](std::vector<int64_t> places, int64_t supporter) {
        return ask<Protocol::SaveLeagueDefTeam>(
            {.teamCharacterSnList = places, .leaderSn = 1, .supporterSn = supporter, .battlePower = 700});
    };
    EXPECT_EQ(save({1, 3, 0, 0, 0}, 0), INVALID_TEAM_MEMBER);
    EXPECT_EQ(save({1, 2, 0, 0, 0}, 9), NOT_FOUND_CHARACTER);
    // Character 3 shows the same person as member 1, which is refused among the members but
    // allowed for the supporter.
    EXPECT_EQ(save({1, 2, 0, 0, 0}, 3), OK);
    const ResGetLeagueDefTeam team = get<Protocol::GetLeagueDefTeam>();
    EXPECT_EQ(team.characters.size(), 2u);
    EXPECT_EQ(team.supporterId, 3);
    EXPECT_EQ(team.battlePower, 700);
    // With team 1 empty, the defence team alone holds character 3, so its supporter is bound as
    // well.
    EXPECT_EQ(edit(1, 0, {0, 0, 0, 0, 0}), OK);
    EXPECT_EQ(store(3), CONTAIN_TEAM_CAHRACTER);
}

TEST_F(Teams, WhatLiesInTheLockerCannotPlay) {
    EXPECT_EQ(edit(1, 0, {0, 0, 0, 0, 0}), OK);
    // The main character stays out of the locker even when no team holds it.
    EXPECT_EQ(store(1), IS_MAIN);
    EXPECT_EQ(store(2), OK);
    EXPECT_EQ(store(3), FULL_CHARACTER_LOCKER);
    EXPECT_EQ(edit(1, 2, {2, 0, 0, 0, 0}), NOT_FOUND_CHARACTER);
    EXPECT_EQ(get<Protocol::CharacterLockerList>().userCharacterLocker.size(), 1u);
    // Naming a character twice fails as a whole. The next line can still take it out.
    EXPECT_EQ(ask<Protocol::CharacterLockerOut>({.updateCharacterSnList = {2, 2}}), NOT_EXSIST_CHARACTER_LOCKER);
    EXPECT_EQ(ask<Protocol::CharacterLockerOut>({.updateCharacterSnList = {2}}), OK);
    EXPECT_EQ(edit(1, 2, {2, 0, 0, 0, 0}), OK);
}

}  // namespace
}  // namespace server
