// The options' entries that bind the account to a sign-in, and log out.

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "engine/layouts/scene.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/login/zorvane_google_login_manager.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/requests/account_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
#include "game/ui/lobby/options/popup_account_link.h"
#include "game/ui/lobby/options/popup_option.h"

namespace zorvane {

namespace {

// An unanswered Apple ID link leads to CallFirstPacket() after 8, 16 and 24 seconds; right after
// the third call the waiting ends.
constexpr int kResends = 3;
constexpr float kResendAfter = 8;  // seconds

void hideLoading() { zvOutGameUIMng::Instance()->HideLoadingPopup(false); }

}  // namespace

// Ties an account type to the member that holds its button and to the toast for a successful link.
// The button is a pointer to member, so one static table serves every instance and is resolved
// with this->*.
struct PopupOption::Provider {
    AccountType type;
    engine::Ref<engine::Button> PopupOption::*button;
    std::string_view linkedToast;
};

// The header declares four entries, so a new row needs that bound raised too. link() dereferences
// its search in here without testing for the end, so a type passed to it must have a row.
const PopupOption::Provider PopupOption::kProviders[] = {
    {AccountType::GOOGLE_PLUS, &PopupOption::Google, "ToastMsg_LinkedGoogleAccount"},
    {AccountType::APPLE_GAMECENTER, &PopupOption::GameCenter, "ToastMsg_LinkedGoogleAccount"},
    {AccountType::FACEBOOK, &PopupOption::Facebook, "ToastMsg_LinkedFacebookAccount"},
    {AccountType::APPLE_ID, &PopupOption::AppleId, "ToastMsg_LinkedAppleAccount"},
};

void PopupOption::initAccountEntries() {
    onClick(Google, this, &PopupOption::OnClickGoogleLogin);
    onClick(Facebook, this, &PopupOption::OnClickFaceBookLogin);
    onClick(Logout, this, &PopupOption::OnClickLogOut);
    showLinks();
}

// Marks what is bound already and does not enable a button again, so it can run at the start and
// after each answer.
void PopupOption::showLinks() {
    for (const Provider& provider : kProviders) {
        const engine::Ref<engine::Button>& button = this->*provider.button;
        if (!button || !GameManager::ins()->IsInAccountType(provider.type)) continue;
        button->setEnabled(false);
        setCaption(button, GetUIText("Option_Btn_Linked"));
    }
}

void PopupOption::OnClickGoogleLogin() {
    const auto google = ZorvaneGoogleLoginManager::Instance();
    // The listener is set before SignIn(), so that no result can come before there is someone to
    // take it.
    google->_googleSignInListener =
        bound(this, [this](bool result, const std::string&, const std::string&, const std::string& idToken) {
            reqGoogleLinkCondition(result, idToken);
        });
    google->SignIn([](const std::string& error) {
        windows().ShowToastPopup(engine::format(GetUIText("ToastMsg_GoogleLoginFailed"), error));
        ZorvaneGoogleLoginManager::Instance()->SignOut();
        hideLoading();
    });
}

void PopupOption::OnClickFaceBookLogin() {
    engine::device().services.facebook.logIn(bound(this, [this](const std::string& error) {
        const std::string& token = engine::device().services.facebook.token();
        if (error.empty() && !token.empty()) reqFaceBookLinkCondition(token);
    }));
}

void PopupOption::reqGoogleLinkCondition(bool result, const std::string& idToken) {
    hideLoading();
    if (result) link(AccountType::GOOGLE_PLUS, idToken);
}

void PopupOption::reqFaceBookLinkCondition(const std::string& accessToken) { link(AccountType::FACEBOOK, accessToken); }

void PopupOption::reqGameCenterLinkCondition(bool result, const std::string& playerId) {
    _SignInListener = {};
    hideLoading();
    if (result) link(AccountType::APPLE_GAMECENTER, playerId);
}

void PopupOption::ReqAppleIdLinkCondition(bool result, const std::string& token) {
    hideLoading();
    if (!result) return;
    // Raised before link(), whose answer lowers it. Raised afterwards, it could stay up for a
    // request already answered, and the routine would resend for nothing.
    isSendPacket = true;
    run(SendPacketTimeOutCheck());
    link(AccountType::APPLE_ID, token);
}

// An answer has three outcomes. Linked: the sign-in and the type are recorded and a toast is
// shown. Not linked but with a key: PopupAccountLink gets the key, name and level. Neither:
// nothing but the redraw, which also ends the other two.
void PopupOption::link(AccountType type, const std::string& credential) {
    const engine::Action<> redraw = bound(this, [this] {
        isSendPacket = false;
        showLinks();
    });
    const auto answered = [type, redraw](bool linked, const std::string& key, const std::string& name, int level) {
        if (linked) {
            signInWith(type, key);
            GameManager::ins()->AccountLinkList.push_back(type);
            toast(std::ranges::find(kProviders, type, &Provider::type)->linkedToast);
        } else if (!key.empty()) {
            if (const auto choice = windows().ShowPopup<PopupAccountLink>()) choice->SetData(type, key, name, level);
        }
        redraw();
    };
    testPhotonServer::RequestAccountLink(type, credential, answered);
}

// Looks at the flag only after each wait: an answer at 5 seconds is noticed at 8, and ends it
// without a resend. An answer to any other link() lowers the same flag.
engine::Routine PopupOption::SendPacketTimeOutCheck() {
    for (int resends = 0; resends < kResends; ++resends) {
        co_await engine::realSeconds(kResendAfter);
        if (!isSendPacket) co_return;
        ZVNetworkMgr::Instance()->CallFirstPacket();
    }
    // Gives up the waiting, not the request: an answer that still comes goes through link()'s
    // callback as usual.
    isSendPacket = false;
}

void PopupOption::SignInCheck(engine::Action<> onSuccess) {
    ZorvaneApplication::Instance()->DoActionCheckInternet(std::move(onSuccess));
}

void PopupOption::OnSignResult(bool inSuccess, const std::string& inErrorMessage,
                               const engine::Action<std::string>& onError) {
    if (inSuccess && engine::device().services.playGames.authenticated()) return _SignInListener(true, "", "");
    onError(inErrorMessage);
}

void PopupOption::OnClickLogOut() {
    const auto confirmed = [this] {
        if (engine::Activity* phone = ZorvaneApplication::Instance()->GetActivity()) phone->call("SendLudoviaLogout");
        LogOut();
    };
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"), GetUIText("Commodity_PopupText_LogOut"),
                                      bound(this, confirmed), [] {});
}

void PopupOption::LogOut() {
    account().userData.DeleteContentsTeamIndex();
    isLogOut = true;
    // The sign-in is emptied before the scene loads, so that the next scene does not find the old
    // one.
    signInWith(AccountType::NONE, "");
    engine::loadScene("Logo");
}

}  // namespace zorvane
