/*
 * Plays matches from start to result and checks that they finish, leave no errors and come out the
 * same for the same seed. play() is the common path: it starts a match, begins a TurnLog, turns on
 * automatic play at a chosen speed, waits for the finish and returns the log's text, which tests
 * compare to tell whether two matches were alike. playSeeds() and EveryRule repeat it over stages,
 * speeds and rules, while the touch test and the test of empty sides drive the match themselves.
 * The stage and the raid teams are account state, set before the start.
 */
#include <random>

#include "engine/base/numbers.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/timing/zv_in_game_event_manager.h"
#include "game/net/protocol/enums.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/match/match_fixture.h"
#include "tests/match/turn_log.h"

namespace zorvane {
namespace {

using Status = eGamePlayingStatus;

// MATCH_SEEDS=200 plays that many.
int seedsOr(int usually) {
    const char* asked = std::getenv("MATCH_SEEDS");
    return asked ? engine::parseNumber<int>(asked).value() : usually;
}

class WholeMatch : public MatchTest {
protected:
    // The log of an auto-played match, which MATCH_LOG=1 prints. It fails where play stands still.
    std::string play(eInGameRule rule, int seed, eBattleSpeed speed) {
        start(rule, seed);
        const engine::Ref<TurnLog> log = TurnLog::Start();
        turns().DoActionToggleAuto(true);
        turns().DoActionToggleGameSpeed(speed);
        player.waitFor([&] { return log->count(Status::Finish) > 0 || log->quietFor() > 30; }, 2000);
        // No finish here means the wait gave up on a silent log or ran out. ASSERT_ macros need a
        // void function, so this one reports and goes on to the checks below.
        EXPECT_EQ(log->count(Status::Finish), 1)
            << "seed " << seed << " stands in " << engine::enumName(turns().info.curGamePlayingStatus) << " after\n"
            << log->text();
        EXPECT_EQ(log->count(Status::GamePlayResult), 1);
        // Taking the errors out leaves the list empty, so the next play in the same test answers
        // only for its own.
        EXPECT_EQ(std::exchange(errors, {}), std::vector<std::string>()) << "seed " << seed << "\n" << log->text();
        if (std::getenv("MATCH_LOG")) std::cout << engine::enumName(rule) << ", seed " << seed << "\n" << log->text();
        return log->text();
    }

    // The seeds go round the story's stages.
    void playSeeds(eBattleSpeed speed, int seeds) {
        const Rows<JStoryStageData> stages = tables().GetTableData<TABLEDATA::JStoryStage>();
        for (int seed = 1; seed <= seeds; ++seed) {
            // Seed 1 takes the second stage, and a seed equal to the number of stages comes back
            // to the first. An empty table would make the remainder divide by zero.
            account().storyData.curStoryStageData = stages[seed % stages.size()];
            play(eInGameRule::INGAME_STORY, seed, speed);
            const bool hasLoser = home().info.isLose || guests().info.isLose;
            EXPECT_EQ(bool(turns().info.winTeamCtr), hasLoser) << "seed " << seed;
        }
    }
};

TEST_F(WholeMatch, IsTheSameWithTheSameSeeds) {
    const std::string first = play(eInGameRule::INGAME_STORY, 7, eBattleSpeed::X4);
    EXPECT_EQ(play(eInGameRule::INGAME_STORY, 7, eBattleSpeed::X4), first);
    // Another seed has to differ, or a log that shows nothing of the seed would pass the check
    // above.
    EXPECT_NE(play(eInGameRule::INGAME_STORY, 8, eBattleSpeed::X4), first);
}

TEST_F(WholeMatch, EndsAtTheUsualSpeed) { playSeeds(eBattleSpeed::BASE, seedsOr(1)); }
TEST_F(WholeMatch, EndsAtTheHighestSpeed) { playSeeds(eBattleSpeed::X4, seedsOr(3)); }

TEST_F(WholeMatch, GoesOnWhateverIsTouchedAndWhen) {
    constexpr std::string_view kControls[] = {"Toggle_Auto", "Toggle_Speed", "ZVInGameUIGaugeSkill_TeamPass",
                                              "ZVInGameUITargetChangeButton", "UIFX_OfnBlock_Timing"};
    for (int seed = 1; seed <= seedsOr(1); ++seed) {
        start(eInGameRule::INGAME_STORY, seed);
        const engine::Ref<TurnLog> log = TurnLog::Start();
        // The touches come from the seed too, so a failing seed can be played again with the same
        // ones. Odd seeds also force the gauge below, so it takes two seeds to cover both
        // settings.
        std::minstd_rand luck(seed);
        turns().debugSwitch.isForceTeamPassSkillGauge = seed % 2 == 1;
        while (log->count(Status::GamePlayResult) == 0) {
            const std::string card = engine::format("BlockSlot_{0}/Card", static_cast<int>(luck() % 9));
            // Of sixteen values, 0 to 4 index kControls, 5 is Escape, 6 to 8 drag a card and 9 to
            // 15 touch one.
            if (const auto deed = luck() % 16; deed < 5) {
                player.touch(kControls[deed]);
            } else if (deed == 5) {
                player.key("Escape");
                player.seconds(0.5f);
                if (match().info.isGamePause) player.key("Escape");
            } else {
                deed < 9 ? player.drag(card, {luck() % 2 ? 230.f : -230.f, 0}) : player.touch(card);
            }
            player.frames(static_cast<int>(luck() % 10));
            const std::string_view state = engine::enumName(turns().info.curGamePlayingStatus);
            ASSERT_LT(log->quietFor(), 120) << "seed " << seed << " stands in " << state << " after\n" << log->text();
            if (turns().info.curGamePlayingStatus != Status::WaitingControl || match().info.isGamePause) continue;
            // The enum's number is the index, so battleSpeed must stay within 0 to 2, in the order
            // of rising speed.
            const float speeds[] = {1.65f, 3.3f, 6.6f};
            ASSERT_FLOAT_EQ(engine::world().time().scale, speeds[static_cast<int>(turns().debugSwitch.battleSpeed)])
                << "seed " << seed << "\n"
                << log->text();
        }
        if (std::getenv("MATCH_LOG")) std::cout << log->text();
    }
}

// Whatever the account or the server's answer held, the teams are made from these records.
TEST_F(WholeMatch, IsLostAtOnceByASideWithoutPlayers) {
    using enum eInGameRule;
    for (const eInGameRule rule : {INGAME_STORY, INGAME_RELAYGAME, INGAME_RAID, INGAME_ATHLETIC})
        for (const bool isPlayers : {false, true}) {
            SCOPED_TRACE(engine::enumName(rule));
            enter(rule);
            match().isAutoPlay = false;
            ZVInGameEventManager::ins()->Clear();  // it would begin by itself
            // The records are emptied after this call and before Create, which makes the teams
            // from them.
            match().DoActionGameInitParams({});
            (isPlayers ? match().info.team1BaseParams : match().info.team2BaseParams).ucDataList_2.clear();
            match().GameActionForGameStatus(eGameStatus::Create);
            ASSERT_TRUE(reach(eGameStatus::Result, 40)) << engine::enumName(turns().info.curGamePlayingStatus);
            EXPECT_EQ(match().info.resultType, isPlayers ? BattleResult::LOSE : BattleResult::WIN);
            player.seconds(5);  // the result is shown
        }
}

TEST_F(WholeMatch, ARaidPassesOverTeamsWithoutPlayers) {
    for (const int empty : {0, 1}) account().userData.RaidGameTeam.JoinRaidTeam(empty, {0, 0, 0, 0, 0});
    play(eInGameRule::INGAME_RAID, 1, eBattleSpeed::X4);
    EXPECT_EQ(home().info.raidTeamIndex, 2);
}

class EveryRule : public WholeMatch, public testing::WithParamInterface<int> {};

// The seeds go round the usual speed, the highest, and a series in power save.
TEST_P(EveryRule, EndsAndPlaysTheSameTwice) {
    const auto rule = static_cast<eInGameRule>(GetParam());
    const Rows<JStoryStageData> stages = tables().GetTableData<TABLEDATA::JStoryStage>();
    for (int seed = 1; seed <= seedsOr(1) && !HasFailure(); ++seed) {
        // With seed 1, rule 1 gives 2 % 3 = 2, power save; rule 2 gives 0, the usual speed; rule 3
        // gives 1, the highest. One seed thus spreads the three ways over the rules.
        const int way = (seed + GetParam()) % 3;
        const auto once = [&] {
            account().storyData.curStoryStageData = stages[seed % stages.size()];
            GameManager::ins()->isRepeatBattle = way == 2;
            GameManager::ins()->SetPowerSaveMode(way == 2);
            return play(rule, seed, way == 0 ? eBattleSpeed::BASE : eBattleSpeed::X4);
        };
        const std::string first = once();
        EXPECT_EQ(once(), first) << "seed " << seed;
    }
}

// Range leaves out its end, so the rules are 1 to 13. Their names become test names, so each needs
// one of its own.
INSTANTIATE_TEST_SUITE_P(WholeMatch, EveryRule, testing::Range(1, 14), [](const auto& rule) {
    return std::string(engine::enumName(static_cast<eInGameRule>(rule.param)));
});

}  // namespace
}  // namespace zorvane
