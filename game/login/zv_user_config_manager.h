#pragma once

#include "engine/objects/callbacks.h"

namespace zorvane {

struct cUserConfigData {};

// Hands the log-in the player's configuration, which has no entries.
struct zvUserConfigManager {
    static void SetUserDB(const engine::Action<const cUserConfigData&>& _endListener) { _endListener({}); }
};

}  // namespace zorvane
