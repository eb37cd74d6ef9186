/*
 * Plays club battles through a week by setting the clock to an hour of it and sending requests as
 * one player or another. Clubs apply, are paired when entries close, attack each other for stars,
 * and collect rewards for the battle and later for the week. The server works out what has
 * happened in between when it is next asked, so many tests differ only in who asks, and when. The
 * fixture remembers each player's key and serial, which lets a test switch between them.
 */
#include "server/rules/clubs.h"
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

// Ann, Bob, Cat and Dan have a club and a defence team each; Eve is a plain member of Ann's club without a team.
class ClubBattlesTest : public ServerTest {
protected:
    ClubBattlesTest() {
        // The sums used below: a win gives 50 points and 10 for each star, and the first victory
        // adds 100. A player has two attacks in a battle.
        table("JClubBattleSet", R"({"AttackCount":2,"WinStarCount":[1,2,3],"StarBattlePoint":10,"CheerMinGold":100,
                                    "SemifinalCheerMaxGold":500,"SemifinalCheerGetMultiple":3,
                                    "FirstBattleVictoryBonus":100})");
        table("JClubSetting", R"({"DefaultClubMemberCount":9})");
        table("JClubBattleArea", R"({"Id":1,"WinBattlePoint":50,"LoseBattlePoint":5})");
        table("JClubBattleResult", R"({"Id":1,"ClubBattleWinRewardId":4})");
        table("JClubRankingReward", R"({"Rank":1,"RewardItemType":[1],"RewardItemId":[102],"RewardItemCount":[7]})");
        // Set before the server starts, so that the players are created while entries are open.
        at(1);
        start();
        // Eve comes last, because Ann's club must exist before she can join it. She therefore
        // remains logged in, and a test that begins without as() or enter() acts as her.
        for (const std::string name : {"Ann", "Bob", "Cat", "Dan", "Eve"}) {
            create(name);
            keys[name] = key;
            game->amend(serials[name] = game->playerOn(connection)->serial, [&](Call& call) {
                if (name == "Eve")
                    return admit(call.tables, *changeClub(call, "Ann"), call.player, GuildMemberLevel::NORMAL, now);
                Club& club = call.player.clubs.founded.emplace_back(Club{.code = name, .name = name});
                admit(call.tables, club, call.player, GuildMemberLevel::OWNER, now);
                call.player.clubTeam.team = call.player.teams.front();
            });
        }
    }
    // Hour 0 is the start of a Monday, so 7 * 24 and more lie in the following week.
    void at(int hourOfWeek) { now = (engine::moment(2024, 4, 29) + engine::oneHour * hourOfWeek).count; }
    void as(const std::string& name) {
        key = keys[name];
        logIn();
    }
    // Leaves the last owner in the list logged in. The order is chosen for that, and not for the
    // pairing.
    void enter(std::initializer_list<const char*> owners) {
        for (const char* owner : owners) {
            as(owner);
            get<Protocol::GuildMatchApply>();
        }
    }
    ResponseResult attackBob() {
        return ask<Protocol::GuildBattleStart>({.targetGuildCode = "Bob", .targetSn = serials["Bob"]});
    }
    // Reports a won attack with the given number of characters left, from which the stars follow.
    // The reply may be left out.
    ResponseResult win(int left, ResGuildBattleEnd* reply = {}) {
        ReqGuildBattleEnd report{.targetGuildCode = "Bob", .targetSn = serials["Bob"], .remainCount = left};
        report.battleResult = static_cast<int>(BattleResult::WIN);
        return ask<Protocol::GuildBattleEnd>(report, reply);
    }

    // A team of the leader alone; 0 marks an empty place.
    void saveDefence() {
        const UserTeam team = game->playerOn(connection)->teams.front();
        get<Protocol::SaveGuildBattleTeam>(
            {.leaderSn = team.leaderSn, .teamCharacterSnList = {team.leaderSn, 0, 0, 0, 0}, .battlePower = 1});
    }

    std::map<std::string, std::string> keys;
    std::map<std::string, int64_t> serials;
};

TEST_F(ClubBattlesTest, OnlyLeadersApplyOnceAndInTime) {
    EXPECT_EQ(ask<Protocol::GuildMatchApply>({}), GUILD_UNAUTHORIZED);
    enter({"Ann", "Bob", "Cat"});
    EXPECT_EQ(ask<Protocol::GuildMatchApply>({}), ALREADY_MATCH_APPLY);
    // Entries are closed and the pairs are drawn, but fighting has not begun. Cat is the odd one
    // of three clubs and gets no opponent, while Ann is matched and still cannot attack.
    at(23);
    EXPECT_TRUE(get<Protocol::GuildMatchApplyInfo>().noMatch);
    as("Dan");
    EXPECT_EQ(ask<Protocol::GuildMatchApply>({}), INVALID_MATCH_APPLY_DAY);
    as("Ann");
    EXPECT_TRUE(get<Protocol::GuildMatchApplyInfo>().isMatch);
    EXPECT_EQ(attackBob(), INVALID_BATTLE_STATUS);
    at(100);
    EXPECT_EQ(get<Protocol::GuildMatchStatus>().nowStatus, static_cast<int>(eGUILD_MATCH_STATUS::NO_FINAL_MATCH));
}

TEST_F(ClubBattlesTest, AnEntryOutlastsAClockThatIsPutBack) {
    at(50);
    enter({"Ann"});
    // Asking in the earlier battle must not make the server discard the entry for the later one.
    at(45);  // in the battle before
    get<Protocol::GuildMatchApplyInfo>();
    at(50);
    EXPECT_TRUE(get<Protocol::GuildMatchApplyInfo>().isApply);
}

TEST_F(ClubBattlesTest, StarsAreTakenOnceAndRewardsPaidOnce) {
    enter({"Ann", "Bob"});
    at(30);
    as("Eve");
    EXPECT_EQ(attackBob(), GUILD_BATTLE_DEFTEAM_IS_EMPTY);
    EXPECT_EQ(ask<Protocol::GuildLeft>({}), CAN_NOT_KICK_OR_LEFT_IN_BATTLE);
    as("Ann");
    // The result of an attack that was never started is refused.
    EXPECT_EQ(win(3), INVALID_BATTLE_SEQUENCE);
    ASSERT_EQ(attackBob(), OK);
    EXPECT_EQ(attackBob(), TARGET_USER_ALREADY_IN_BATTLE);
    ResGuildBattleEnd end;
    ASSERT_EQ(win(2, &end), OK);
    // Two characters left give 2 stars: 50 + 2 * 10 = 70.
    EXPECT_EQ(std::pair(end.starCount, end.battlePoint), std::pair(2, 70));
    ASSERT_EQ(attackBob(), OK);
    ASSERT_EQ(win(99, &end), OK);
    // Bob has three stars to lose and two are gone, so even 99 left bring only the last one: 50 +
    // 10 = 60.
    EXPECT_EQ(std::pair(end.starCount, end.battlePoint), std::pair(1, 60));
    EXPECT_EQ(attackBob(), GUILD_BATTLE_ATTACK_COUNT_OVER);

    // The battle has to outlast a restart, and Bob's three lost stars are read from what was
    // stored.
    start();
    as("Bob");
    EXPECT_EQ(get<Protocol::GuildMatchInfo>().myMemberInfo->starCount, 3);
    at(50);
    as("Ann");
    const int gold = goods(GoodsId::GOLD);
    // 70 + 60 for the attacks and 100 for the first victory. The second request finds nothing, and
    // the gold is paid once.
    EXPECT_EQ(get<Protocol::GuldMatchReward>().histories.at(0).BattlePoint, 230);
    EXPECT_TRUE(get<Protocol::GuldMatchReward>().histories.empty());
    EXPECT_EQ(goods(GoodsId::GOLD), gold + 100);
    EXPECT_FALSE(get<Protocol::GuildInfo>().canReceiveMatchReward);
    at(150);
    EXPECT_TRUE(get<Protocol::GuildInfo>().canReceiveMatchReward);
    EXPECT_EQ(get<Protocol::GuildMatchWeeklyReward>().rank, 1);
    // The coins stay at 7, as a second request for the same week pays nothing.
    get<Protocol::GuildMatchWeeklyReward>();
    EXPECT_EQ(goods(GoodsId::GUILD_COIN), 7);
}

// Nobody has asked for the battle since the entries closed.
TEST_F(ClubBattlesTest, ADefenceThatComesTooLateTakesNoPart) {
    enter({"Ann", "Bob"});
    at(30);
    as("Eve");
    // Eve's team is saved in the middle of the battle. Who takes part was settled when entries
    // closed, even if the server works it out only now.
    saveDefence();
    EXPECT_EQ(attackBob(), GUILD_BATTLE_DEFTEAM_IS_EMPTY);
}

TEST_F(ClubBattlesTest, WhoJoinsAfterABattleHasNoShareInIt) {
    saveDefence();
    // Eve had a defence team but leaves before the battle, and joins again when it is over. Being
    // a member at the time of asking is not enough.
    get<Protocol::GuildLeft>();
    enter({"Ann", "Bob"});
    at(150);
    as("Eve");
    get<Protocol::GuildJoinRequest>({.guildCode = "Ann"});
    EXPECT_TRUE(get<Protocol::GuldMatchReward>().histories.empty());
    EXPECT_EQ(get<Protocol::GuildMatchWeeklyReward>().rank, 0);
}

TEST_F(ClubBattlesTest, TheWeeksRewardIsAnnouncedToOneWhoWasAwayAllWeek) {
    enter({"Ann", "Bob"});
    at(150);
    EXPECT_TRUE(get<Protocol::GuildInfo>().canReceiveMatchReward);
}

TEST_F(ClubBattlesTest, EveryWeekOfAnAbsenceIsPaidTheOldestFirst) {
    enter({"Ann", "Bob"});
    at(150);
    get<Protocol::GuildInfo>();
    at(7 * 24);
    // Ann comes last so that she is the one who asks below. By then she has not collected for
    // either week.
    enter({"Cat", "Ann"});
    at(7 * 24 + 150);
    // One request pays one week, 7 coins each, and the notice stays until the last is paid.
    for (const int coins : {7, 14}) {
        EXPECT_TRUE(get<Protocol::GuildInfo>().canReceiveMatchReward);
        EXPECT_EQ(get<Protocol::GuildMatchWeeklyReward>().rank, 1);
        EXPECT_EQ(goods(GoodsId::GUILD_COIN), coins);
    }
    EXPECT_FALSE(get<Protocol::GuildInfo>().canReceiveMatchReward);
}

TEST_F(ClubBattlesTest, WhoIsExpelledAfterABattleKeepsItsReward) {
    saveDefence();
    enter({"Bob", "Ann"});
    at(50);
    // At hour 50 the battle is over, so the kick is allowed. The reward hangs on having taken part
    // and not on still being in the club.
    get<Protocol::GuildKick>({.targetUserSn = serials["Eve"]});
    as("Eve");
    const int gold = goods(GoodsId::GOLD);
    EXPECT_EQ(get<Protocol::GuldMatchReward>().histories.size(), 1u);
    EXPECT_TRUE(get<Protocol::GuldMatchReward>().histories.empty());
    EXPECT_EQ(goods(GoodsId::GOLD), gold + 100);
}

TEST_F(ClubBattlesTest, AnAttackThatOutlastsTheBattleBringsNothing) {
    enter({"Bob", "Ann"});
    // Begun in the last hour of the battle, and reported at the hour when it ends.
    at(47);
    ASSERT_EQ(attackBob(), OK);
    at(48);
    EXPECT_EQ(win(3), GUILD_BATTLE_TIME_OVER);
    EXPECT_EQ(get<Protocol::GuildMatchHistory>().guildMatchHistories.at(0).Star, 0);
}

TEST_F(ClubBattlesTest, DefendersMoveUpForALostCharacter) {
    enter({"Ann", "Bob"});
    // Bob loses the first of three characters after entering. The two left close the gap, the
    // first of them leads, and the third place is empty.
    game->amend(serials["Bob"], [](Call& call) { call.player.characters.erase(call.player.characters.begin()); });
    at(30);
    as("Ann");
    const auto team = get<Protocol::GuildBattleIn>({.targetGuildCode = "Bob", .targetSn = serials["Bob"]});
    ASSERT_EQ(team.characters.size(), 2u);
    EXPECT_EQ(team.placeNo1, team.characters[0].sn);
    EXPECT_EQ(team.leaderSn, team.placeNo1);
    EXPECT_EQ(team.placeNo3, 0);
}

// Nobody attacks, so that the lower code wins each battle: Ann meets Dan, and Bob meets Cat.
TEST_F(ClubBattlesTest, OnlyAStakeOnAWinnerComesBack) {
    enter({"Ann", "Bob", "Cat", "Dan"});
    const auto cheer = [&](const char* code, int gold) {
        return ask<Protocol::GuildMatchCheer>({.guildCode = code, .gold = gold});
    };
    EXPECT_EQ(cheer("Ann", 100), INVALID_CHEER_STATUS);
    at(100);
    const int gold = goods(GoodsId::GOLD);
    // A stake must be from 100 to 500 and, as 150 shows, in whole steps of 100.
    for (const int stake : {-100, 0, 150, 600}) EXPECT_EQ(cheer("Ann", stake), INVALID_CHEER_GOLD) << stake;
    EXPECT_EQ(cheer("Ann", 200), OK);
    // Going back before the semifinal undoes the stake, so the gold is returned and Ann can be
    // cheered for anew.
    at(50);  // the clock was ahead, and that battle is none
    EXPECT_EQ(goods(GoodsId::GOLD), gold);
    at(100);
    EXPECT_EQ(cheer("Ann", 200), OK);
    // Dan is Ann's opponent, and a battle takes one stake. Cat is in the other battle and may be
    // backed as well.
    EXPECT_EQ(cheer("Dan", 100), ALREADY_CHEER_GUILD);
    EXPECT_EQ(cheer("Cat", 100), OK);
    EXPECT_EQ(goods(GoodsId::GOLD), gold - 300);
    at(121);
    // Asked twice to show that the winnings are sent once.
    for (int i = 0; i < 2; ++i) get<Protocol::GuildMatchStatus>();
    const auto& mails = game->playerOn(connection)->mailbox.waiting;
    ASSERT_EQ(mails.size(), 1u);
    // Ann's stake of 200 comes back threefold by mail; the 100 on Cat are lost.
    EXPECT_EQ(mails[0].productCount, 600);
}

}  // namespace
}  // namespace server
