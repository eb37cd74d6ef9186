#pragma once

#include <cstdint>
#include <string_view>

namespace zorvane {

// The whole seconds since a time of a table by the server's clock: below 0 while it lies ahead, 0 for what is no time.
int64_t DateTimeDay(std::string_view time);

}  // namespace zorvane
