#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/app/driver.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_scene.h"
#include "game/program/local_game.h"

namespace zorvane {

// The whole game with its server and without a window, at the logo, on a morning: no midnight comes meanwhile. The
// newcomer has played on this device before.
class GameTest : public testing::Test {
protected:
    GameTest() {
        local.signInAs(LocalGame::Sample::Newcomer);
        local.skipDownload();
    }

    // Up to the touch that enters the game.
    void reachLogin() {
        ASSERT_TRUE(player.waitFor([&] { return player.shown("btnTouchLogin"); }, 20));
    }

private:
    struct Folder {
        std::string path = testing::TempDir() + "/game_" + std::to_string(getpid());
        ~Folder() { std::filesystem::remove_all(path); }
    } settings;

protected:
    LocalGame local{{.headless = true, .settings = settings.path}, 1, engine::moment(2026, 3, 2, 10)};
    Game& game = local.game;
    engine::Driver player{game.app};
};

}  // namespace zorvane
