/*
 * Accepts a character and ignores it; ACT_MOVE_PLAYERWINDOW can be given a handler but is not
 * called here.
 */
#pragma once

#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"
#include "game/account/owned.h"

namespace zorvane {

class PlayerAllEquipItem : public engine::Component {
    FIELDS(PlayerAllEquipItem, engine::Component)
public:
    void SetData(UserCharacterPtr) {}
    engine::Action<> ACT_MOVE_PLAYERWINDOW;
};

}  // namespace zorvane
