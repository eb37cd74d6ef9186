/*
 * Invites the player to a web page. The base class handles both answers, and each popup supplies
 * only the address, chosen by the market the game was installed for.
 */
#include "game/ui/lobby/popup_review.h"

#include "engine/device/device.h"
#include "engine/widgets/button.h"
#include "game/app/zorvane_application.h"
#include "game/login/platform_settings.h"

namespace zorvane {

COMPONENT(PopupReview)
COMPONENT(PopupFacebookFollow)

static bool isSoldBy(ProviderType market) { return ZorvaneApplication::Instance()->userMarketType == market; }

void PopupPageInvitation::Init() {
    PopupBase::Init();
    onClick(m_BtnConfirm, this, &PopupPageInvitation::OnClickConfirm);
    onClick(m_BtnNo, this, &PopupBase::OnClickClose);
}

void PopupPageInvitation::OnClickConfirm() {
    // An empty address means that this market has no page; confirming then only closes the popup.
    if (const std::string address = page(); !address.empty()) engine::device().outside.open(address);
    OnClickClose();
}

std::string PopupReview::page() const {
    // ONESTORE and ANDROID have their own pages; any other market gives an empty address.
    if (isSoldBy(ProviderType::ONESTORE)) return platformSettings.oneStorePage;
    return isSoldBy(ProviderType::ANDROID) ? platformSettings.googlePlayPage : "";
}

std::string PopupFacebookFollow::page() const {
    return isSoldBy(ProviderType::ANDROID) ? platformSettings.socialPage : "";
}

}  // namespace zorvane
