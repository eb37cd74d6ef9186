#pragma once

#include <gtest/gtest.h>

#include "engine/app/driver.h"
#include "engine/base/log.h"
#include "game/app/game.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

namespace zorvane {

// The game without a window or a server, with an account that can enter a match of every rule, and seeded random
// sources. Whatever is logged as an error fails the test.
//
//     TEST_F(MatchTest, PlaysToItsEnd) {
//         start(eInGameRule::INGAME_RAID);
//         turns().DoActionToggleAuto(true);
//         ASSERT_TRUE(reach(eGameStatus::Result, 600));
//     }
//
// The account owns fifteen persons with the serials 1 to 15. The first five are its team, led by the second; twelve
// form the relay squad, all of them the three raid teams, six the athletic team. The story stage is the sample
// content's first with five enemies. Each other rule has one stage with the id 1, against the same five or, in a team
// challenge and a raid, those of a boss stage.
class MatchTest : public testing::Test {
protected:
    MatchTest();
    ~MatchTest() override;

    // Changes to the match's scene, whose manager has not begun yet: the moment to set its switches.
    void enter(eInGameRule rule = eInGameRule::INGAME_STORY, int seed = 1);
    // Up to the beginning of play.
    void start(eInGameRule rule = eInGameRule::INGAME_STORY, int seed = 1);
    // Up to where both teams stand ready, and no further: nothing moves unless the test moves it.
    void lineUp(eInGameRule rule = eInGameRule::INGAME_STORY, int seed = 1);
    // False when the match is not in that state, or a later one, within so many real seconds.
    bool reach(eGameStatus status, float most = 30);

    static ZVInGameManager& match();
    static ZVInGamePlayingManager& turns() { return *match().initParams.gamePlayingManager; }
    static ZVInGameTeamController& home() { return *match().info.teamMgr->info.playerTeamCtr; }
    static ZVInGameTeamController& guests() { return *match().info.teamMgr->info.enemyTeamCtr; }
    // For whoever wants to look: build/pictures/NAME.png, when the environment has MATCH_PICTURES.
    void picture(const std::string& name);

    std::vector<std::string> errors;  // a test that expects some takes them out

private:
    struct Surroundings {
        explicit Surroundings(std::vector<std::string>& errors);
        ~Surroundings();
        std::string settings;
        engine::LogSink formerLog;
    } m_surroundings{errors};

protected:
    Game game{{.headless = true, .settings = m_surroundings.settings}};
    engine::Driver player{game.app};
};

}  // namespace zorvane
