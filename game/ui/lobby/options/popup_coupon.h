#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Sends a coupon's code. It stays open with a code that was refused.
class PopupCoupon : public PopupBase {
    FIELDS(PopupCoupon, PopupBase, m_ConfirmBtn, m_Input)
public:
    void Init() override;
    std::string GetCouponValue() const;
    void OnClickConfirm();

private:
    engine::Ref<engine::Button> m_ConfirmBtn;
    engine::Ref<engine::Input> m_Input;
};

}  // namespace zorvane
