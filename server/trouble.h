#pragma once

#include <optional>
#include <string>

#include "engine/base/fields.h"

namespace server {

// Something that goes wrong on demand, with the next requests of an operation.
struct Trouble {
    std::string protocol;  // by name; empty: whatever comes next
    int times = 1;
    int result = 0;  // answered instead of what was asked for
    float late = 0;  // seconds
    bool silent = false;
    bool hangUp = false;
    int banReason = 0;  // told by log-ins
    std::string body;   // answered instead of the true one; "null" holds nothing
    FIELDS(Trouble, void, protocol, times, result, late, silent, hangUp, banReason, body)

    static std::optional<Trouble> read(std::string_view json, std::string& why);
};

}  // namespace server
