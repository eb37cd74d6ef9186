#pragma once

namespace zorvane {

// How the warning about a key without a text begins.
inline constexpr const char* kMissingText = "no text for the key ";

}  // namespace zorvane
