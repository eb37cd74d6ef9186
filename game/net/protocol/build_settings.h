#pragma once

#include <cstdint>
#include <string_view>

// Chosen by the operators of the servers for each build: client and server must agree on them.
namespace zorvane::build {

inline constexpr int64_t friendCodeFactor = 387420489;
inline constexpr int64_t guildCodeFactor = 4782969;
inline constexpr std::string_view protocolVersion = "5b0d6c1e-3f7a-4c52-9a86-2e41d7b09f38";

}  // namespace zorvane::build
