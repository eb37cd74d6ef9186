#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <functional>
#include <thread>

#include "engine/app/app.h"

namespace server {

// Frames until another thread or process has done something; false after some two minutes. The pauses grow, so that
// on a busy machine the game's own time limits do not run out first.
inline bool framesUntil(engine::App& app, float frameSeconds, const std::function<bool()>& isDone) {
    for (int frame = 0; frame < 5000; ++frame) {
        if (isDone()) return true;
        app.frame(frameSeconds);
        std::this_thread::sleep_for(std::chrono::microseconds(1000 + 10 * frame));
    }
    return false;
}

// A folder that no other run of the tests writes to meanwhile.
struct OwnFolder {
    ~OwnFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    const std::string path = testing::TempDir() + "/server_test_" + std::to_string(getpid());
};

}  // namespace server
