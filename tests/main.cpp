/*
 * Runs the tests with a fixed random seed, so that a failure can be repeated, and keeps Info
 * messages off the console.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/random.h"

int main(int count, char** words) {
    testing::InitGoogleTest(&count, words);
    engine::globalRandom() = engine::Random(7);
    // What goes well is not told.
    static const engine::LogSink console = engine::setLogSink([](engine::LogLevel level, std::string_view text) {
        // The replaced sink is static, so this lambda can use it without a capture.
        if (level != engine::LogLevel::Info) console(level, text);
    });
    return RUN_ALL_TESTS();
}
