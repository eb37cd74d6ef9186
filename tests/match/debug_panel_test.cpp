#include "engine/widgets/touch.h"
#include "engine/widgets/view.h"
#include "game/devtools/debug/pause_debug_mode.h"
#include "tests/match/match_fixture.h"

namespace zorvane {

using namespace engine;

namespace {

TEST_F(MatchTest, TheDebugPanelForcesCriticalHitsUntilItIsReset) {
    start();
    const ZVInGameUIPauseDebugMode::InitParams params{.playingMgr = &turns()};
    const auto panel = ZVInGameUIPauseDebugMode::DoShowPopup(&params, world().find("InGameUI"));
    int closings = 0;
    panel->onCloseListener = [&] { ++closings; };
    const auto click = [&](std::string_view path) {
        const Vec3 pixel =
            world().find("InGameUI/Camera")->get<Camera>()->toScreen(panel->object().find(path)->worldPosition());
        touches().click({pixel.x, pixel.y});
        world().step(0.01f);
    };
    click("L/Body/DebugList/ForceCiritical");
    EXPECT_TRUE(turns().debugSwitch.isForceCritical);
    click("L/Button/ResetBtn");
    EXPECT_FALSE(turns().debugSwitch.isForceCritical);
    click("L/Button/CloseBtn");
    EXPECT_EQ(closings, 1);
}

}  // namespace

}  // namespace zorvane
