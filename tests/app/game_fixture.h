#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/app/driver.h"
#include "game/app/game.h"
#include "game/app/zorvane_scene.h"

namespace zorvane {

// The whole game without a window, as a new player starts it.
class GameTest : public testing::Test {
protected:
    // Up to the touch that enters the game.
    void reachLogin() {
        ASSERT_TRUE(player.waitFor([&] { return player.shown("TouchLogin"); }, 20));
    }

private:
    struct Folder {
        std::string path = testing::TempDir() + "/game_" + std::to_string(getpid());
        ~Folder() { std::filesystem::remove_all(path); }
    } settings;

protected:
    Game game{{.headless = true, .settings = settings.path}};
    engine::Driver player{game.app};
};

}  // namespace zorvane
