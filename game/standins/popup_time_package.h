/*
 * A popup that ignores its package but still reports when it closes.
 */
#pragma once

#include "game/account/areas/uset_data_time_package.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Shows nothing of its own yet.
class PopupTimePackage : public PopupBase {
    FIELDS(PopupTimePackage, PopupBase)
public:
    engine::Action<> ACT_FINISH;
    // The base class closes first, so the ACT_FINISH handler runs after that work.
    void SetClose() override {
        PopupBase::SetClose();
        ACT_FINISH();
    }
    void SetInfo(const UsetData_TimePackage::PackagePtr&) {}
};

}  // namespace zorvane
