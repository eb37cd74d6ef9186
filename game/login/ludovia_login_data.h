#pragma once

#include <string>

namespace zorvane {

// Who the player is to the publisher; empty before a publisher log-in.
struct LudoviaLoginData {
    std::string userId;
    std::string ludoviaBindType;
    std::string ludoviaKey;
};

}  // namespace zorvane
