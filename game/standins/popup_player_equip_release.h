/*
 * A popup that takes a character and ignores it, so no equipment is released here.
 */
#pragma once

#include "game/account/owned.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class PopupPlayerEquipRelease : public PopupBase {
    FIELDS(PopupPlayerEquipRelease, PopupBase)
public:
    void SetData(UserCharacterPtr /*inPlayerData*/) {}
};

}  // namespace zorvane
