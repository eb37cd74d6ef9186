#include "engine/base/numbers.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/character_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/stages/entry/entry_stage.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

constexpr int kTopLevel = 60;

// How teams fare on auto play, without equipment or supporter. MATCH_SEEDS=20 plays that many matches of each case and
// prints the count. The trials meet the story's rivals.
class StoryBalance : public MatchTest {
protected:
    // Returns the team's battle power. Nobody is promoted unless the level asks for it and `promotes` allows it.
    int field(const std::vector<int>& characters, int level, bool promotes = false) {
        std::vector<int64_t> team;
        int power = 0;
        for (int id : characters) {
            while (promotes && tables().GetCharacterData(id)->MaxLv < level) ++id;  // the next grade
            const auto character = std::make_shared<UserCharacterInfo>();
            character->ConvertUserCharacterData({.sn = team.emplace_back(100 + std::ssize(team)),
                                                 .characterId = id,
                                                 .level = std::min(level, tables().GetCharacterData(id)->MaxLv),
                                                 .offenceSkillLevel = 1,
                                                 .powerShootLevel = 1,
                                                 .defenceSkillLevel = 1});
            account().userData.SetUserCharacterDataInLogin(character);
            power += character->BATTLE_POWER();
        }
        account().userData.UpdateUserTeam({1, team.at(0), team.at(1), team.at(2), team.at(3), team.at(4), team[0]});
        return power;
    }

    static const std::vector<int>& firstTeam() { return tables().GetGlobalData()->StartCharacter; }

    float shareWon(int stageId, int level) {
        field(firstTeam(), level);
        return shareWon(stageId);
    }

    // The first team is trained until it has the power that the stage recommends.
    float shareWonAsRecommended(int stageId) {
        const int recommended = entryStage(tables().GetStoryStageData(stageId)).enemyPower();
        int level = 1;
        while (field(firstTeam(), level, true) < recommended && level < kTopLevel) ++level;
        return shareWon(stageId);
    }

    float shareWon(int stageId) {
        const char* asked = std::getenv("MATCH_SEEDS");
        const int matches = asked ? engine::parseNumber<int>(asked).value() : 1;
        int won = 0;
        for (int seed = 1; seed <= matches; ++seed) {
            account().storyData.curStoryStageData = tables().GetStoryStageData(stageId);
            start(eInGameRule::INGAME_STORY, seed);
            turns().DoActionToggleAuto(true);
            turns().DoActionToggleGameSpeed(eBattleSpeed::X4);
            EXPECT_TRUE(player.waitFor(
                [] { return turns().info.curGamePlayingStatus == eGamePlayingStatus::GamePlayResult; }, 600));
            won += guests().info.isLose;
        }
        if (asked) std::cout << stageId << ": " << won << " of " << matches << " won" << std::endl;
        return float(won) / float(matches);
    }
};

TEST_F(StoryBalance, TheFirstTeamWinsTheFirstStage) { EXPECT_GE(shareWon(1011001, 1), 0.9f); }
TEST_F(StoryBalance, TheFirstTeamLosesTheLastEasyStage) { EXPECT_LE(shareWon(1012010, 1), 0.1f); }
TEST_F(StoryBalance, TheFirstTeamCanWinItAfterTraining) { EXPECT_GE(shareWon(1012010, 30), 0.4f); }
TEST_F(StoryBalance, TheRecommendedPowerIsEnoughForALateStage) { EXPECT_GE(shareWonAsRecommended(1022008), 0.5f); }

}  // namespace
}  // namespace zorvane
