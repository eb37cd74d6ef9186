/*
 * Runs the whole game headless from LobbyWindow, driven by a script of windows, and passes if the
 * run returns 0.
 */
#include <gtest/gtest.h>

#include "game/app/game.h"

namespace zorvane {
namespace {

TEST(WindowsScript, RunsThroughWindowsAMatchAndBack) {
    Game game({.headless = true,
               .open = "LobbyWindow",
               .script = "tests/scripts/windows.txt",
               .settings = testing::TempDir() + "/windows_script"});
    EXPECT_EQ(game.app.run(), 0);
}

}  // namespace
}  // namespace zorvane
