#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/app/driver.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/program/local_game.h"

namespace zorvane {

// The game on a server of its own, in the veteran's lobby and with seeded luck. Whatever is logged as an error fails
// the test.
class SceneTest : public testing::Test {
protected:
    void SetUp() override {
        local.skipDownload();
        ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
        engine::globalRandom() = engine::Random(1);
    }
    void open(const std::string& name) {
        ASSERT_TRUE(local.game.app.open(name));
        player.frames(5);
    }

private:
    struct Surroundings {
        ~Surroundings() {
            engine::setLogSink(formerLog);
            std::filesystem::remove_all(settings);
        }
        std::string settings = testing::TempDir() + "/scene_test_" + std::to_string(getpid());
        engine::LogSink formerLog = engine::setLogSink([](engine::LogLevel level, std::string_view text) {
            if (level == engine::LogLevel::Error) ADD_FAILURE() << text;
        });
    } m_surroundings;

protected:
    LocalGame local{{.headless = true, .settings = m_surroundings.settings}, 1, engine::moment(2026, 3, 2, 10)};
    engine::Driver player{local.game.app};
};

}  // namespace zorvane
