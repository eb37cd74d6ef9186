#pragma once

#include "engine/objects/component.h"
#include "game/match/lifecycle/in_game_rule.h"

namespace zorvane {

class ZVInGameManager : public engine::Component {
    FIELDS(ZVInGameManager, engine::Component)
public:
    struct ManagerInfo {
        eInGameRule curGameRuleType = eInGameRule::NONE;
    } info;
};

class ZVInGamePlayingManager : public engine::Component {
    FIELDS(ZVInGamePlayingManager, engine::Component)
};

}  // namespace zorvane
