#pragma once

#include "engine/objects/component.h"
#include "game/match/combat/char_gender_type.h"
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

struct ZVInGameCharacterData {
    int charId = 0;
    eCharGenderType bodyGenderType = eCharGenderType::None;
};

// Gives an object of the match its depth among the others.
class SortOrderDepthObject {
public:
    // Takes the depth back. Does nothing for an object without one.
    static void DoDestroy(engine::Object& /*object*/) {}
};

}  // namespace zorvane
