/*
 * Sends a typed coupon code to the server, and on acceptance shows a toast, requests the post list
 * and closes.
 */
#include "game/ui/lobby/options/popup_coupon.h"

#include "engine/base/text.h"
#include "game/net/requests/account_requests.h"
#include "game/net/requests/post_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

COMPONENT(PopupCoupon)

void PopupCoupon::Init() {
    PopupBase::Init();
    onClick(m_ConfirmBtn, this, &PopupCoupon::OnClickConfirm);
}

// Trims the input, so a code of blanks counts as empty and is never sent.
std::string PopupCoupon::GetCouponValue() const { return std::string(engine::trimmed(m_Input->value())); }

void PopupCoupon::OnClickConfirm() {
    const std::string code = GetCouponValue();
    if (code.empty()) return toast("Option_Coupon_Command");
    testPhotonServer::RequestCoupon(code, bound(this, [this](bool accepted) {
                                        // A refusal leaves the popup and its text untouched, so
                                        // the player can correct the code.
                                        if (!accepted) return;
                                        toast("Coupon_Registration_Message");
                                        testPhotonServer::RequestPostList({});
                                        OnClickClose();
                                    }));
}

}  // namespace zorvane
