/*
 * A popup with nothing beyond what PopupBase gives it.
 */
#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

class PopupRepeatBattleReady : public PopupBase {
    FIELDS(PopupRepeatBattleReady, PopupBase)
};

}  // namespace zorvane
