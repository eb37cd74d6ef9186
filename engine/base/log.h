#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

void log(LogLevel level, std::string_view text);
inline void logInfo(std::string_view text) { log(LogLevel::Info, text); }
inline void logWarning(std::string_view text) { log(LogLevel::Warning, text); }
inline void logError(std::string_view text) { log(LogLevel::Error, text); }

// Reports each text once; for faults of content that would come back every frame.
void logOnce(LogLevel level, std::string_view text);

// Where the lines go; standard error at first. Returns the former one.
using LogSink = std::function<void(LogLevel, std::string_view)>;
LogSink setLogSink(LogSink sink);

}  // namespace engine
