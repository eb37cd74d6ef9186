#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Shows nothing of its own yet.
class PopupTimePackageList : public PopupBase {
    FIELDS(PopupTimePackageList, PopupBase)
public:
    void SetInfo() {}
};

}  // namespace zorvane
