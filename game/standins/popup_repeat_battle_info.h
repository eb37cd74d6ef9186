/*
 * A popup that ignores its message and title and calls neither ACT_Confirm nor ACT_Cancel itself.
 */
#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

class PopupRepeatBattleInfo : public PopupBase {
    FIELDS(PopupRepeatBattleInfo, PopupBase)
public:
    engine::Action<> ACT_Confirm, ACT_Cancel;
    void UpdateView(std::string_view /*message*/, bool /*isCancel*/, std::string_view /*title*/) {}
};

}  // namespace zorvane
