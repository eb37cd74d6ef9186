/*
 * Links the account to an outside sign-in and logs it out. Each sign-in hands its result to its
 * own condition method, which passes a usable credential to link. The server's answer then either
 * stores the new sign-in, or opens PopupAccountLink because the credential belongs to another
 * account, or changes nothing, and the buttons are redrawn in every case. Logging out clears the
 * stored sign-in and loads the first scene again.
 */
#include "game/ui/lobby/options/account_entries.h"

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "engine/layouts/scene.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/login/zorvane_google_login_manager.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/requests/account_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
#include "game/ui/lobby/options/popup_account_link.h"

namespace zorvane {

COMPONENT(AccountEntries)

namespace {

constexpr int kResends = 3;
constexpr float kResendAfter = 8;  // seconds

void hideLoading() { zvOutGameUIMng::Instance()->HideLoadingPopup(false); }

}  // namespace

// Ties an account type to its button and its toast. The button is a pointer to member, so one
// static table serves every instance.
struct AccountEntries::Provider {
    AccountType type;
    engine::Ref<engine::Button> AccountEntries::*button;
    std::string_view linkedToast;
};

// link looks up its type here and uses the row without a check, so a type passed to it must have
// one.
const AccountEntries::Provider AccountEntries::kProviders[] = {
    {AccountType::GOOGLE_PLUS, &AccountEntries::Google, "ToastMsg_LinkedGoogleAccount"},
    {AccountType::APPLE_GAMECENTER, &AccountEntries::GameCenter, "ToastMsg_LinkedGoogleAccount"},
    {AccountType::FACEBOOK, &AccountEntries::Facebook, "ToastMsg_LinkedFacebookAccount"},
    {AccountType::APPLE_ID, &AccountEntries::AppleId, "ToastMsg_LinkedAppleAccount"},
};

void AccountEntries::created() {
    onClick(Google, this, &AccountEntries::OnClickGoogleLogin);
    onClick(Facebook, this, &AccountEntries::OnClickFaceBookLogin);
    onClick(Logout, this, &AccountEntries::OnClickLogOut);
}

void AccountEntries::started() { showLinks(); }

// Turns off and relabels the buttons of linked types. It does not turn one on again. Buttons that
// the layout lacks are skipped.
void AccountEntries::showLinks() {
    for (const Provider& provider : kProviders) {
        const engine::Ref<engine::Button>& button = this->*provider.button;
        if (!button || !GameManager::ins()->IsInAccountType(provider.type)) continue;
        button->setEnabled(false);
        setCaption(button, GetUIText("Option_Btn_Linked"));
    }
}

void AccountEntries::OnClickGoogleLogin() {
    const auto google = ZorvaneGoogleLoginManager::Instance();
    // Set before SignIn, so that the listener is in place whenever the result comes.
    google->_googleSignInListener =
        bound(this, [this](bool result, const std::string&, const std::string&, const std::string& idToken) {
            reqGoogleLinkCondition(result, idToken);
        });
    google->SignIn([](const std::string& error) {
        windows().ShowToastPopup(engine::format("구글 로그인에 실패했습니다.({0})", error));
        // A failed attempt is signed out again, so the next click starts afresh.
        ZorvaneGoogleLoginManager::Instance()->SignOut();
        hideLoading();
    });
}

void AccountEntries::OnClickFaceBookLogin() {
    engine::device().services.facebook.logIn(bound(this, [this](const std::string& error) {
        const std::string& token = engine::device().services.facebook.token();
        // A log-in that reports no error but leaves no token is dropped without a message.
        if (error.empty() && !token.empty()) reqFaceBookLinkCondition(token);
    }));
}

void AccountEntries::reqGoogleLinkCondition(bool result, const std::string& idToken) {
    hideLoading();
    if (result) link(AccountType::GOOGLE_PLUS, idToken);
}

void AccountEntries::reqFaceBookLinkCondition(const std::string& accessToken) {
    link(AccountType::FACEBOOK, accessToken);
}

void AccountEntries::reqGameCenterLinkCondition(bool result, const std::string& playerId) {
    _SignInListener = {};
    hideLoading();
    if (result) link(AccountType::APPLE_GAMECENTER, playerId);
}

void AccountEntries::ReqAppleIdLinkCondition(bool result, const std::string& token) {
    hideLoading();
    if (!result) return;
    // Raised before the request goes out, so that the answer, which lowers it in redraw, cannot
    // come first and be overwritten.
    isSendPacket = true;
    run(SendPacketTimeOutCheck());
    link(AccountType::APPLE_ID, token);
}

// Asks the server to bind the credential to the current account. The answer's handler reaches this
// component only through the bound redraw; storing the sign-in and opening the popup do not need
// it.
void AccountEntries::link(AccountType type, const std::string& credential) {
    const engine::Action<> redraw = bound(this, [this] {
        isSendPacket = false;
        showLinks();
    });
    const auto answered = [type, redraw](bool linked, const std::string& key, const std::string& name, int level) {
        // On success the key is stored together with the type, and the type joins AccountLinkList,
        // which must happen before redraw for the button to show as linked.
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

// Sends held requests again after 8, 16 and 24 seconds while the answer is missing, then gives up
// waiting. An answer after 10 seconds means one resend, and the routine ends at its next check, at
// 16.
engine::Routine AccountEntries::SendPacketTimeOutCheck() {
    for (int resends = 0; resends < kResends; ++resends) {
        co_await engine::realSeconds(kResendAfter);
        if (!isSendPacket) co_return;
        ZVNetworkMgr::Instance()->SendHeldRequests();
    }
    isSendPacket = false;
}

void AccountEntries::SignInCheck(engine::Action<> onSuccess) {
    ZorvaneApplication::Instance()->DoActionCheckInternet(std::move(onSuccess));
}

void AccountEntries::OnSignResult(bool inSuccess, const std::string& inErrorMessage,
                                  const engine::Action<std::string>& onError) {
    // A reported success counts only if Play Games also says it is authenticated. Otherwise
    // onError gets the message.
    if (inSuccess && engine::device().services.playGames.authenticated()) return _SignInListener(true, "", "");
    onError(inErrorMessage);
}

void AccountEntries::OnClickLogOut() {
    const auto confirmed = [this] {
        // There is no activity outside a phone, and the log-out then goes on without it.
        if (engine::Activity* phone = ZorvaneApplication::Instance()->GetActivity()) phone->call("SendLudoviaLogout");
        LogOut();
    };
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"), GetUIText("Commodity_PopupText_LogOut"),
                                      bound(this, confirmed), [] {});
}

void AccountEntries::LogOut() {
    GameManager::ins()->AccountLinkList.clear();
    account().userData.DeleteContentsTeamIndex();
    isLogOut = true;
    // Must precede the scene change, so that the scene starts with no stored account.
    signInWith(AccountType::NONE, "");
    engine::loadScene("Logo");
}

}  // namespace zorvane
