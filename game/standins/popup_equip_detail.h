/*
 * Two popups for a piece of equipment, one for its details and one for its lock; both ignore the
 * item they get.
 */
#pragma once

#include "game/account/owned.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class PopupEquipDetail : public PopupBase {
    FIELDS(PopupEquipDetail, PopupBase)
public:
    void SetData(UserEquipmentPtr /*info*/) {}
};

class PopupEquipLock : public PopupBase {
    FIELDS(PopupEquipLock, PopupBase)
public:
    void SetData(UserEquipmentPtr /*inEquipData*/) {}
    // Not called by the popup itself.
    engine::Action<int64_t> ACT_CONFIRM;
};

}  // namespace zorvane
