#include "engine/base/numbers.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/stages/entry/entry_stage.h"
#include "tests/match/careful_player.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

// How a newcomer fares in the story: with the best five after the first draw, whom each win has brought a level, and
// without equipment or supporter.
class StoryBalance : public MatchTest {
protected:
    static Rows<JStoryStageData> road() { return tables().GetTableData<TABLEDATA::JStoryStage>(); }

    // A newcomer's level at a stage.
    static int levelAt(int stageId) {
        return 1 + static_cast<int>(std::ranges::count_if(road(), [&](const auto& row) { return row->Id < stageId; }));
    }

    // Returns the team's battle power. Whoever has outgrown a grade has been promoted.
    static int field(int level) {
        std::vector<int64_t> team;
        int power = 0;
        for (int id : {1010133, 1020333, 1050133, 1010222, 1050422}) {
            while (tables().GetCharacterData(id)->MaxLv < level) ++id;
            const auto character = std::make_shared<UserCharacterInfo>();
            character->ConvertUserCharacterData({.sn = team.emplace_back(100 + std::ssize(team)),
                                                 .characterId = id,
                                                 .level = level,
                                                 .offenceSkillLevel = 1,
                                                 .powerShootLevel = 1,
                                                 .defenceSkillLevel = 1});
            account().userData.SetUserCharacterDataInLogin(character);
            power += character->BATTLE_POWER();
        }
        account().userData.UpdateUserTeam({1, team.at(0), team.at(1), team.at(2), team.at(3), team.at(4), team[0]});
        return power;
    }

    bool wins(int stageId, int level, bool withCare = false, int seed = 1) {
        field(level);
        account().storyData.curStoryStageData = tables().GetStoryStageData(stageId);
        start(eInGameRule::INGAME_STORY, seed);
        turns().DoActionToggleAuto(!withCare);
        turns().DoActionToggleGameSpeed(eBattleSpeed::X4);
        CarefulPlayer hand(turns());
        EXPECT_TRUE(player.waitFor(
            [&] {
                if (withCare) hand.play();
                return turns().info.curGamePlayingStatus == eGamePlayingStatus::GamePlayResult;
            },
            600));
        return guests().info.isLose && !home().info.isLose;
    }
};

TEST_F(StoryBalance, AutoPlayWinsTheFirstFourStages) {
    for (const int stage : {1011001, 1011002, 1011003, 1011004}) EXPECT_TRUE(wins(stage, levelAt(stage))) << stage;
}

TEST_F(StoryBalance, TrainingDecides) {
    for (const auto& [stage, tooLow, enough] :
         {std::tuple(1012001, 1, 20), {1012010, 8, 30}, {1021010, 16, 40}, {1022010, 24, 55}}) {
        EXPECT_FALSE(wins(stage, tooLow)) << stage;
        EXPECT_TRUE(wins(stage, enough)) << stage;
    }
}

TEST_F(StoryBalance, EachWinBringsALevel) {
    int64_t exp = 0;
    for (const Row<JStoryStageData>& stage : road()) {
        exp += tables().GetRewardData(stage->StageRewardId)->CharacterEXP;
        for (const auto& step : tables().GetTableData<TABLEDATA::JCharacterExp>())
            if (step->Rarity == 3 && step->Grade == 3 && step->CurrentLv == levelAt(stage->Id) + 1)
                exp -= step->RequireExp;
        EXPECT_GE(exp, 0) << stage->Id;
    }
}

// Two stages with fewer rivals stand lower.
TEST_F(StoryBalance, ThePowerShownIsEvenWhereTheOddsAre) {
    for (const Row<JStoryStageData>& stage : road()) {
        if (stage->EnemyIdList.size() < 5) continue;
        const float share = float(entryStage(stage).enemyPower()) / float(field(levelAt(stage->Id)));
        EXPECT_GT(share, 0.9f) << stage->Id;
        EXPECT_LT(share, 1.15f) << stage->Id;
    }
}

// Single matches tell only that there is no wall. MATCH_SEEDS=50 plays that many of each case, prints the shares that
// were won and compares them with the goals.
TEST_F(StoryBalance, ANewcomerFollowsTheCurve) {
    constexpr struct {
        int stage;
        float onAuto, withCare;
    } goals[] = {{1011005, 0.8f, 0.9f},  {1011007, 0.8f, 0.9f},  {1011010, 0.67f, 0.9f}, {1012001, 0.8f, 0.9f},
                 {1012005, 0.8f, 0.9f},  {1012010, 0.67f, 0.9f}, {1021001, 0.8f, 0.9f},  {1021005, 0.8f, 0.9f},
                 {1021010, 0.67f, 0.9f}, {1022001, 0.8f, 0.9f},  {1022005, 0.8f, 0.9f},  {1022010, 0.67f, 0.9f}};
    const char* asked = std::getenv("MATCH_SEEDS");
    const int matches = asked ? engine::parseNumber<int>(asked).value() : 1;
    for (const bool withCare : {false, true}) {
        int wonInAll = 0;
        for (const auto& goal : goals) {
            int won = 0;
            for (int seed = 1; seed <= matches; ++seed) won += wins(goal.stage, levelAt(goal.stage), withCare, seed);
            wonInAll += won;
            if (!asked) continue;
            const float share = float(won) / float(matches);
            std::cout << goal.stage << (withCare ? " with care: " : " on auto play: ") << share << std::endl;
            EXPECT_NEAR(share, withCare ? goal.withCare : goal.onAuto, 0.2f) << goal.stage;
        }
        EXPECT_GE(wonInAll, matches * std::ssize(goals) * (withCare ? 2 : 1) / 3);
    }
}

}  // namespace
}  // namespace zorvane
