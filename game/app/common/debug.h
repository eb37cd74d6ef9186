#pragma once

#include <exception>

#include "engine/base/log.h"

namespace zorvane {

// The game's logger, by the names that its tools know. Only a checked build writes anything.
namespace Debug {

inline constexpr bool isDebugBuild = __has_feature(address_sanitizer);

inline void Log(std::string_view message, engine::LogLevel level = engine::LogLevel::Info) {
    if (isDebugBuild) engine::log(level, message);
}
inline void LogWarning(std::string_view message) { Log(message, engine::LogLevel::Warning); }
inline void LogError(std::string_view message) { Log(message, engine::LogLevel::Error); }
inline void LogException(const std::exception& exception) { LogError(exception.what()); }

}  // namespace Debug

}  // namespace zorvane
