#pragma once

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/app/driver.h"
#include "game/app/game.h"
#include "game/app/zorvane_scene.h"

namespace zorvane {

// The whole game without a window, as a new player starts it.
class GameTest : public testing::Test {
protected:
    static engine::AppOptions options() {
        const std::string folder = testing::TempDir() + "/game_test";
        std::filesystem::remove_all(folder);
        return {.headless = true, .settings = folder};
    }
    // Up to the touch that enters the game.
    void reachLogin() {
        ASSERT_TRUE(player.waitFor([&] { return player.shown("TouchLogin"); }, 20));
    }

    Game game{options()};
    engine::Driver player{game.app};
};

}  // namespace zorvane
