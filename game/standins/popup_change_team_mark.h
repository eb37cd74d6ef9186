#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Shows nothing of its own yet.
class PopupChangeTeamMark : public PopupBase {
    FIELDS(PopupChangeTeamMark, PopupBase)
public:
    engine::Action<int> ACT_CHANGE;
    void SetData(int /*markId*/) {}
};

}  // namespace zorvane
