/*
 * Plays the tower, weekly trials, league, away games, stadium and team challenge, mostly at the
 * edges of days, weeks and months. Each mode follows the order In, Start, End, and ended() fills
 * the result into whichever report the mode uses. Tests that need more tables write them and call
 * start() again, which drops the log-in, so logIn() or create() has to follow. Setting now between
 * the steps shows which period a battle is counted in.
 */
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

// It is a Wednesday, the first of its month.
class TrialServer : public ServerTest {
protected:
    void SetUp() override {
        // The tower and the stadium share these two floors, the second open only after the first.
        const std::string floors = R"({"Id":1,"FloorNum":1},{"Id":2,"PrevStageId":1,"FloorNum":2})";
        table("JGlobalData", R"({"DefaultTeamSlot":2,"StartCharacter":[1,2,3],"DefaultRechargeChallengeTowerGoods":2,
                                 "DefaultRechargeWeeklyGameGoods":1,
                                 "TeamChallengeDailyCount":1})");
        table("JChallengeTower", floors);
        table("JUndergroundStadium", floors);
        // Stage 1 belongs to another day. Stages 2 and 3 both belong to Wednesday, the day on
        // which the tests begin.
        table("JWeeklyGameStage", R"({"Id":1,"DaySet":1},{"Id":2,"DaySet":3},{"Id":3,"DaySet":3})");
        table("JAchievement", R"({"Id":1,"AchievementGroup":1,"AchievementGrade":1,"MissionUse":true,"ConditionValue":1,
                                  "ConditionType":"ChallengeTower_ClearAchieve","Count":1},
                                 {"Id":2,"AchievementGroup":2,"AchievementGrade":1,"MissionUse":true,"ConditionValue":2,
                                  "ConditionType":"WeekDungeon_ClearAchieve_Wed","Count":1})");
        table("JTeamChallenge", R"({"Id":1,"IsUse":true},{"Id":2})");
        start();
        create("Climber");
        get<Protocol::GoodsInfo>();
    }

    // Works for each report type that has a battleResult. The report is taken by value, so the
    // caller's own stays unchanged.
    template <class Report>
    static Report ended(Report report, BattleResult result = BattleResult::WIN) {
        report.battleResult = static_cast<int>(result);
        return report;
    }
};

TEST_F(TrialServer, TheTowerIsClimbedInOrderAndSweptForTickets) {
    const auto enter = [&](int id) {
        return ask<Protocol::ChallengeTowerBattleIn>({.selectTeamNo = 1, .towerId = id});
    };
    const auto sweep = [&] { return ask<Protocol::ChallengeTowerSweepReward>({.towerId = 1}); };
    EXPECT_EQ(enter(2), STAGE_NOT_CLEARED);
    EXPECT_EQ(sweep(), STAGE_NOT_CLEARED);
    const auto report = ended(ReqChallengeTowerBattleEnd{.towerId = 1});
    // No battle has been entered yet. The same report is accepted after In and Start.
    EXPECT_EQ(ask<Protocol::ChallengeTowerBattleEnd>(report), INVALID_BATTLE_SEQUENCE);
    ASSERT_EQ(enter(1), OK);
    get<Protocol::ChallengeTowerBattleStart>();
    get<Protocol::ChallengeTowerBattleEnd>(report);
    EXPECT_EQ(enter(1), ALREADY_CLEARED_TOWER);
    EXPECT_EQ(ask<Protocol::AchievementReward>({.achievementId = 1}), OK);
    // The tower starts with two tickets. The win on floor 1 and this sweep use them up, so the
    // next sweep fails.
    EXPECT_EQ(sweep(), OK);
    EXPECT_EQ(sweep(), NOT_ENOUGH_TOWER_TICKET);
}

TEST_F(TrialServer, AWeeklyTrialWantsItsDayAndTheStepBefore) {
    const auto enter = [&](int id) { return ask<Protocol::WeeklyGameBattleIn>({.selectTeamNo = 1, .dungeonId = id}); };
    EXPECT_EQ(enter(1), INVALID_DAYOFWEEK_DUNGEON);
    // The day is right, but stage 2 has not been won yet.
    EXPECT_EQ(enter(3), PRE_DIFFICULT_CLEARINFO_ERROR);
    EXPECT_EQ(ask<Protocol::AchievementReward>({.achievementId = 2}), UNDER_COUNT_ACHIEVEMENT_REWARD);
    EXPECT_EQ(enter(2), OK);
    get<Protocol::WeeklyGameBattleStart>();
    get<Protocol::WeeklyGameBattleEnd>(ended(ReqWeeklyGameBattleEnd{.dungeonId = 2}));
    EXPECT_EQ(ask<Protocol::AchievementReward>({.achievementId = 2}), OK);
}

TEST_F(TrialServer, ALeagueMatchCountsInTheSeasonThatItBeganIn) {
    table("JMainLeague",
          R"({"Id":1,"MaxTicketCount":5,"TicketRecoveryTime":60,"MatchListMaxCount":1,"WinningMatchPoint":20,
                             "WinningMatchRewardGoodsId":1,"WinningMatchRewardCount":30})");
    table("JMainLeagueTier", R"({"Id":1})");
    table("JMainLeagueEnemy", R"({"Id":9})");
    start();
    // The last minute of the league week. Targets, In and Start all have to happen before
    // midnight.
    now = engine::moment(2024, 5, 5, 23, 59).count;  // a Sunday
    logIn();
    const int gold = goods(GoodsId::GOLD);
    get<Protocol::MainLeagueTargetList>();
    get<Protocol::MainLeagueBattleIn>({.targetSn = 9});
    get<Protocol::MainLeagueBattleStart>({.selectTeamNo = 1, .targetSn = 9});
    now = engine::moment(2024, 5, 6, 0, 5).count;
    // Five minutes into Monday the league is closed to new matches, yet the End of the running one
    // still brings its 20 points and 30 gold.
    EXPECT_EQ(ask<Protocol::MainLeagueTargetList>({}), MAINLEAGUE_NOT_OPEN);
    EXPECT_EQ(get<Protocol::MainLeagueBattleEnd>(ended(ReqMainLeagueBattleEnd{.targetSn = 9})).changeScore, 20);
    EXPECT_EQ(goods(GoodsId::GOLD), gold + 30);
}

TEST_F(TrialServer, ADefendersRecordShowsTheAttackerAsTheyCame) {
    table("JMainLeague", R"({"Id":1,"MaxTicketCount":5,"TicketRecoveryTime":60,"MatchListMaxCount":1,
                             "WinningMatchPoint":20})");
    table("JMainLeagueTier", R"({"Id":1,"EntryConditionPoint":20},{"Id":2})");
    start();
    create("Defender");
    const std::string defender = key;
    // The defender needs a team and a look at the league before the attacker asks for targets.
    get<Protocol::SaveLeagueDefTeam>({.teamCharacterSnList = {1, 0, 0, 0, 0}, .leaderSn = 1});
    get<Protocol::MainLeagueInfo>();

    create("Attacker");
    const int64_t target = get<Protocol::MainLeagueTargetList>().targets.at(0).userSn;
    get<Protocol::MainLeagueBattleIn>({.targetSn = target});
    get<Protocol::MainLeagueBattleStart>({.selectTeamNo = 1, .targetSn = target});
    get<Protocol::MainLeagueBattleEnd>(ended(ReqMainLeagueBattleEnd{.targetSn = target}));
    // The win gives 20 points, exactly the entry condition of tier 1.
    EXPECT_EQ(get<Protocol::MainLeagueInfo>().currentTierId, 1);

    key = defender;
    logIn();
    const MainLeagueHistory attack = get<Protocol::MainLeagueHistory>().mainLeagueHistories.at(0);
    EXPECT_EQ(attack.name, "Attacker");
    // The record keeps the state before the match, 0 points and tier 2, although the attacker has
    // since risen.
    EXPECT_EQ(attack.score, 0);
    EXPECT_EQ(attack.tierId, 2);
}

TEST_F(TrialServer, AnInvitationPaysByItsRatesAndEachOneGivenRaisesTheChanceOfABetter) {
    table("JItem_AwayGame", R"({"Id":1,"Grade":1,"AwayGameExchangeSuccessProb":20},{"Id":2,"Grade":2})");
    table("JGlobalData", R"({"StartCharacter":[1,2,3],"DefaultTeamSlot":2,"AwayGameTicketExchangeMaxGrade":2})");
    start();
    logIn();
    std::vector<int64_t> given;
    // Changes the player inside the server, since the test needs tickets with known contents.
    game->amend(game->playerOn(connection)->serial, [&given](Call& call) {
        AwayGameTicket& ticket = call.player.addTicket(1);
        ticket.rewardProductType = {1, 1};
        ticket.rewardItemId = {1, 1};
        ticket.rewardCount = {10, 200};
        // The rates decide which reward is paid: the 10 gold has the whole chance and the 200 has
        // none, so the outcome is certain.
        ticket.rewardRate = {1000, 0};
        for (int i = 0; i < 5; ++i) given.push_back(call.player.addTicket(1).ticketSn);
    });
    // The played ticket was added right before the five, so its serial is one lower.
    const int64_t played = given.front() - 1;
    const int gold = goods(GoodsId::GOLD);
    get<Protocol::AwayGameBattleIn>({.selectTeamNo = 1, .ticketSn = played});
    get<Protocol::AwayGameBattleStart>();
    get<Protocol::AwayGameBattleEnd>(ended(ReqAwayGameBattleEnd{.ticketSn = played}));
    EXPECT_EQ(goods(GoodsId::GOLD), gold + 10);
    // Five tickets at 20 percent each add up to 100, which makes the higher grade certain.
    EXPECT_EQ(get<Protocol::AwayGameTicketExchange>({.ticketSnList = given}).ticket->ticketId, 2);
}

TEST_F(TrialServer, AWinAfterTheMonthsEndCountsForTheOldMonth) {
    now = engine::moment(2024, 5, 31, 23, 59).count;
    logIn();
    const auto enter = [&](int id) {
        return ask<Protocol::UnderGroundStadiumIn>({.selectTeamNo = 1, .stadiumId = id});
    };
    get<Protocol::UnderGroundStadiumInfo>();
    ASSERT_EQ(enter(1), OK);
    get<Protocol::UnderGroundStadiumStart>();
    // From 23:59 to 00:01, so the battle starts in May and ends in June.
    now += 2 * engine::oneMinute.count;
    get<Protocol::UnderGroundStadiumEnd>(ended(ReqUnderGroundStadiumEnd{.stadiumId = 1}));
    // The new month begins for the player only with the next UnderGroundStadiumInfo. After that,
    // floor 1 can be entered again.
    EXPECT_EQ(enter(2), UNDERGROUND_STADIUM_NOT_RESET);
    EXPECT_EQ(get<Protocol::UnderGroundStadiumInfo>().nowStadiumId, 0);
    EXPECT_EQ(enter(1), OK);
    now -= 2 * engine::oneMinute.count;
    // Back in May, the win on floor 1 is still there, so it was credited to the month in which the
    // battle began.
    EXPECT_EQ(get<Protocol::UnderGroundStadiumInfo>().nowStadiumId, 1) << "the clock was wrong";
}

TEST_F(TrialServer, OnlyAWonChallengeCostsItsTicket) {
    EXPECT_EQ(ask<Protocol::TeamChallengeStageIn>({.selectTeamNo = 1, .stageId = 2}), NOT_OPEN_CHALLENGE_STAGE);
    // The defeat leaves the one free ticket in place, which is why the second round can be played
    // at all. The victory then takes it.
    for (const auto& [result, left] : {std::pair(BattleResult::LOSE, 1), std::pair(BattleResult::WIN, 0)}) {
        get<Protocol::TeamChallengeStageIn>({.selectTeamNo = 1, .stageId = 1});
        // There is no paid ticket yet. The refusal keeps the entry valid, as the next Start
        // succeeds without a new In.
        EXPECT_EQ(ask<Protocol::TeamChallengeStageStart>({.usePaidTicket = true}), NOT_ENOUGH_CHALLENGE_TICKET);
        get<Protocol::TeamChallengeStageStart>({.usePaidTicket = false});
        get<Protocol::TeamChallengeStageEnd>(ended(ReqTeamChallengeStageEnd{.stageId = 1}, result));
        EXPECT_EQ(goods(GoodsId::FREE_CHALLENGE_TICKET), left);
    }
    game->amend(game->playerOn(connection)->serial,
                [](Call& call) { call.player.purse(static_cast<int>(GoodsId::CHALLENGE_TICKET)).goodsCount = 2; });
    get<Protocol::TeamChallengeStageIn>({.selectTeamNo = 1, .stageId = 1});
    get<Protocol::TeamChallengeStageStart>({.usePaidTicket = true});
    get<Protocol::TeamChallengeStageEnd>(ended(ReqTeamChallengeStageEnd{.stageId = 1}));
    // Of the two paid tickets given above, the win took one.
    EXPECT_EQ(goods(GoodsId::CHALLENGE_TICKET), 1);
}

}  // namespace
}  // namespace server
