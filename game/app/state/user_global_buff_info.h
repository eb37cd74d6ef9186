#pragma once

#include <optional>

#include "game/net/protocol/account_records.h"

namespace zorvane {

// A buff on the whole account: an event of the server, or one that the player bought.
struct UserGlobalBuffInfo {
    int id = 0;  // of a bought one's package
    GlobalBuffInfo buffInfo;
};

// None when the tables do not know the buff.
std::optional<UserGlobalBuffInfo> boughtBuff(const UserBuffInfo& record);

}  // namespace zorvane
