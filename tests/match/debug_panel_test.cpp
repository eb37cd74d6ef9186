/*
 * Opens the pause debug popup over a running match, presses its buttons by name and checks what
 * they do to the turn manager's switches, to the playing timer and to the popup's close callback.
 * The fixture waits until play is under way before it opens the popup, so a test can act on the
 * turn state at once.
 */
#include "game/devtools/debug/pause_debug_mode.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "tests/match/match_fixture.h"

namespace zorvane {

using namespace engine;

namespace {

class DebugPanel : public MatchTest {
protected:
    void SetUp() override {
        start();
        ASSERT_TRUE(player.waitFor([] { return turns().IsGamePlaying(); }, 30));
        const ZVInGameUIPauseDebugMode::InitParams params{.playingMgr = &turns()};
        panel = ZVInGameUIPauseDebugMode::DoShowPopup(&params, world().find("InGameUI"));
        player.frames(1);
    }
    Ref<ZVInGameUIPauseDebugMode> panel;
};

TEST_F(DebugPanel, ForcesCriticalHitsUntilItIsReset) {
    player.touch("ForceCiritical");
    turns().DoActionToggleAuto(true);
    for (int hits = 0; hits < 2; ++hits) {
        // `before` is a copy while `hit` refers to the live field, so the wait ends only when
        // another damage record has taken the old one's place. Without the copy the first hit
        // could be counted twice.
        const auto before = turns().info.curDamageInfo;
        const auto& hit = turns().info.curDamageInfo;
        ASSERT_TRUE(player.waitFor([&] { return hit && hit != before && hit->damageValueAtBase > 0; }, 60));
        EXPECT_TRUE(hit->isCritical);
    }
    player.touch("ResetBtn");
    EXPECT_FALSE(turns().debugSwitch.isForceCritical);
}

TEST_F(DebugPanel, AResetEndsOnlyItsOwnHoldOnTheClock) {
    const ZVInGameTimer& clock = *turns().info.gamePlayingTimer;
    // A pause from outside the panel comes first, so that the reset has something it must leave
    // alone.
    turns().DoPauseCount(true);
    const int others = clock.pauseCallCount;
    player.touch("NoUseGameTime");
    EXPECT_EQ(clock.pauseCallCount, others + 1);
    player.touch("ResetBtn");
    EXPECT_EQ(clock.pauseCallCount, others);
    EXPECT_TRUE(clock.isPause);
}

TEST_F(DebugPanel, WipesOutTheEnemiesAndTellsOnceOfItsClosing) {
    int closings = 0;
    panel->onCloseListener = [&] { ++closings; };
    player.touch("TeamKill_Btn_1");
    player.touch("L/Button/CloseBtn");
    EXPECT_EQ(closings, 1);
    EXPECT_FALSE(turns().debugSwitch.isForceAllKillPlayerTeam);
    EXPECT_TRUE(turns().debugSwitch.isForceAllKillEnemyTeam);
}

}  // namespace

}  // namespace zorvane
