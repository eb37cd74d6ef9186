/*
 * Passes messages to one replaceable sink, shared by the whole program behind a mutex.
 */
#include "engine/base/log.h"

#include <cstdio>
#include <mutex>
#include <unordered_set>

namespace engine {

namespace {

struct Log {
    std::mutex mutex;
    LogSink sink = [](LogLevel level, std::string_view text) {
        static constexpr const char* marks[] = {"", "warning: ", "error: "};
        // The level is the index, so the marks must follow the order of LogLevel.
        std::fprintf(stderr, "%s%.*s\n", marks[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
    };
    std::unordered_set<std::string> told;
};

Log& theLog() {
    static Log log;
    return log;
}

}  // namespace

void log(LogLevel level, std::string_view text) {
    // The sink is copied and called after unlocking, so it may log by itself without a deadlock.
    LogSink sink;
    {
        std::lock_guard lock(theLog().mutex);
        sink = theLog().sink;
    }
    if (sink) sink(level, text);
}

void logOnce(LogLevel level, std::string_view text) {
    {
        std::lock_guard lock(theLog().mutex);
        // The level plays no part in what counts as told.
        if (!theLog().told.emplace(text).second) return;
    }
    log(level, text);
}

LogSink setLogSink(LogSink sink) {
    std::lock_guard lock(theLog().mutex);
    // A new sink hears everything afresh.
    theLog().told.clear();
    return std::exchange(theLog().sink, std::move(sink));
}

}  // namespace engine
