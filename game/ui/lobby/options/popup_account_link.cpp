/*
 * Lets the player choose between the account in use and another one that a sign-in already belongs
 * to. SetData fills both cards and remembers the other account's type and key. Confirming stores
 * these through signInWith and restarts from the first scene, while cancelling leaves the stored
 * account as it is.
 */
#include "game/ui/lobby/options/popup_account_link.h"

#include "engine/layouts/scene.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/login/zorvane_google_login_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

COMPONENT(AccountCard)
COMPONENT(PopupAccountLink)

namespace {

std::string_view iconOf(AccountType type) {
    switch (type) {
        case AccountType::GUEST:
            return "guest_icon";
        case AccountType::FACEBOOK:
            return "FaceBook_icon";
        case AccountType::GOOGLE_PLUS:
            return "google_icon";
        case AccountType::APPLE_GAMECENTER:
        case AccountType::APPLE_ID:
            return "Apple_icon";
        // Other types get an empty name.
        default:
            return {};
    }
}

}  // namespace

// Type and key belong together and are set as a pair. Logging out passes NONE and an empty key.
void signInWith(AccountType type, const std::string& userKey) {
    ZorvaneApplication::Instance()->SetUserAccountType(type);
    ZorvaneApplication::Instance()->SetUserKey(userKey);
}

void AccountCard::Show(AccountType type, std::string_view name, int level) {
    const bool isGuest = type == AccountType::GUEST;
    setSprite(m_icon, iconOf(type));
    // The colour is set in both cases, so a card that showed a red guest icon before gets the
    // default colour back for another type.
    m_icon->setColour(isGuest ? engine::Colour{1, 0, 0, 1} : engine::Colour());
    setText(m_DataTypeName, GetUIText(isGuest ? "Commodity_PopupText_GuestData" : "Commodity_PopupText_ExistingData"));
    setText(m_UserName, name);
    setText(m_UserLevel, levelText(level));
}

void PopupAccountLink::Init() {
    PopupBase::Init();
    onClick(m_ConfirmBtn, this, &PopupAccountLink::OnClickConfirm);
    onClick(m_CancelBtn, this, &PopupAccountLink::OnClickCancel);
}

// Must run before a confirm, which uses the type and key kept here.
void PopupAccountLink::SetData(AccountType inAccountType, std::string userKey, std::string_view nickname, int level) {
    linkAccount = inAccountType;
    m_userKey = std::move(userKey);
    // The log-in stores its guests as developers; they too lose their team by switching.
    const AccountType stored = ZorvaneApplication::Instance()->userAccountType();
    // A stored DEVELOPER therefore shows the guest icon and the guest's caution text, while a
    // stored FACEBOOK keeps its own icon and gets the other text.
    const AccountType inUse = stored == AccountType::DEVELOPER ? AccountType::GUEST : stored;
    InUse->Show(inUse, account().userData.GetTeamName(), account().userData.GetTeamLevel());
    Found->Show(inAccountType, nickname, level);
    setText(m_AccountNoticeLabel, GetUIText(inUse == AccountType::GUEST ? "Commodity_PopupText_CautionDataLink"
                                                                        : "Commodity_PopupText_CautionDataLink_1"));
}

void PopupAccountLink::OnClickConfirm() {
    // Stored before the scene loads, so the restart finds the chosen account.
    signInWith(linkAccount, m_userKey);
    OnClickClose();
    engine::loadScene("Logo");
}

void PopupAccountLink::OnClickCancel() {
    // The popup stays open until the sign-out calls back.
    ZorvaneGoogleLoginManager::Instance()->SignOut(bound(this, [this] { OnClickClose(); }));
}

}  // namespace zorvane
