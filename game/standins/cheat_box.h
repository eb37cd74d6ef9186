#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Shows nothing of its own yet.
class CheatBox : public PopupBase {
    FIELDS(CheatBox, PopupBase)
};

}  // namespace zorvane
