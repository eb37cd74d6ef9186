#pragma once

namespace zorvane {

// How the warning about a key without a text begins. Who only asks whether there is one goes to the table store.
inline constexpr const char* kMissingText = "no text for the key ";

}  // namespace zorvane
