#pragma once

#include <string_view>

namespace zorvane {

// Whether a time of a table has passed for at least a second by the device's clock. A text that is no time never does.
bool hasEnded(std::string_view endTime);

}  // namespace zorvane
