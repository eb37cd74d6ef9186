#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Shows nothing of its own yet.
class PopupSupporterReward : public PopupBase {
    FIELDS(PopupSupporterReward, PopupBase)
public:
    engine::Action<> ACT_FINISH;
    void SetClose() override {
        PopupBase::SetClose();
        ACT_FINISH();
    }
    void UpdateView(int /*count*/) {}
};

}  // namespace zorvane
