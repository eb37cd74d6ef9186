#pragma once

#include "engine/objects/world.h"

namespace zorvane {

ENUM(ADMOB_TYPE, NONE = 0, SHOP = 10001, PVE = 10002, WEEKLY = 10003, CHALLENGE_TOWER = 10004)

// No advertisement is ever offered. The entry popup keeps 240 x 56 free for it.
class Advertisement : public engine::Component {
    FIELDS(Advertisement, engine::Component)
public:
    void SetData(ADMOB_TYPE) {}
};

}  // namespace zorvane
