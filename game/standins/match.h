/*
 * Holds one piece of match state, the rule type in info, which is NONE until someone sets it.
 */
#pragma once

#include "engine/objects/component.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/standins/sort_order_depth_object.h"

namespace zorvane {

class ZVInGameManager : public engine::Component {
    FIELDS(ZVInGameManager, engine::Component)
public:
    struct ManagerInfo {
        eInGameRule curGameRuleType = eInGameRule::NONE;
    } info;
};

}  // namespace zorvane
