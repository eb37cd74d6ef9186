#include "engine/base/numbers.h"
#include "game/account/models/user_character_info.h"
#include "game/app/state/user_info.h"
#include "game/tables/character_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

// How the team that a newcomer is given fares on auto play, without equipment or supporter. MATCH_SEEDS=20 plays that
// many matches of each case and prints the count.
class StoryBalance : public MatchTest {
protected:
    void fieldFirstTeam(int level) {
        std::vector<int64_t> team;
        for (const int id : tables().GetGlobalData()->StartCharacter) {
            const auto character = std::make_shared<UserCharacterInfo>();
            character->ConvertUserCharacterData({.sn = team.emplace_back(100 + std::ssize(team)),
                                                 .characterId = id,
                                                 .level = std::min(level, tables().GetCharacterData(id)->MaxLv),
                                                 .offenceSkillLevel = 1,
                                                 .powerShootLevel = 1,
                                                 .defenceSkillLevel = 1});
            account().userData.SetUserCharacterDataInLogin(character);
        }
        account().userData.UpdateUserTeam({1, team.at(0), team.at(1), team.at(2), team.at(3), team.at(4), team[0]});
    }

    float shareWon(int stageId, int level) {
        const char* asked = std::getenv("MATCH_SEEDS");
        const int matches = asked ? engine::parseNumber<int>(asked).value() : 1;
        fieldFirstTeam(level);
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
        if (asked) std::cout << stageId << " at level " << level << ": " << won << " of " << matches << " won\n";
        return float(won) / float(matches);
    }
};

TEST_F(StoryBalance, TheFirstTeamWinsTheFirstStage) { EXPECT_GE(shareWon(1011001, 1), 0.9f); }
TEST_F(StoryBalance, TheFirstTeamLosesTheLastEasyStage) { EXPECT_LE(shareWon(1012010, 1), 0.1f); }
TEST_F(StoryBalance, TheFirstTeamCanWinItAfterTraining) { EXPECT_GE(shareWon(1012010, 30), 0.4f); }

}  // namespace
}  // namespace zorvane
