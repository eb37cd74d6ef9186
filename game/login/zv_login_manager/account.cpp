/*
 * Takes the player from the choice of a sign-in to a logged-in session. The sign-in handlers lead
 * to connectAs, which fixes the account type; then come the connection, the account check where it
 * is needed, a name and a new account where there is none, and the login by key. Requests report
 * an outcome, and the methods onConnected, onAccountChecked and onLoggedIn turn it into the next
 * step. They share the account type, the user key and the publisher's data, and the key must be
 * stored before the login step reads it.
 */
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/zv_user_data.h"
#include "game/app/phone/attribution.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_application.h"
#include "game/login/saphrel_event.h"
#include "game/login/zorvane_google_login_manager.h"
#include "game/login/zorvane_sign_in_with_apple.h"
#include "game/login/zorvane_tracker.h"
#include "game/login/zv_login_manager/zv_login_manager.h"
#include "game/net/connection/photon_engines.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/protocol/account_operations.h"
#include "game/net/protocol/game_common.h"
#include "game/net/requests/request.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/lobby/popup_nick_name.h"

namespace zorvane {

using engine::device;

namespace {

constexpr int iOSTokenExpireReLoginMaxCount = 1;

ZorvaneApplication& application() { return *ZorvaneApplication::Instance(); }
LudoviaLoginData& publisher() { return account().userData.ludoviaLoginData; }

// Linking an account with one of these has left its key on the device.
bool hasLinkedKey(AccountType type) {
    // DEVELOPER and LUDOVIA give false even with a key stored, which sends them through
    // AccountCheck instead of straight to the login.
    const bool isProvider = type == AccountType::FACEBOOK || type == AccountType::GOOGLE_PLUS ||
                            type == AccountType::APPLE_GAMECENTER || type == AccountType::APPLE_ID;
    return isProvider && !application().UserKey().empty();
}

// A device that the server does not know may still hold its account's key. A guest has just shown it.
bool triesKey(AccountType type, ResponseResult refusal) {
    // With LUDOVIA, a stored key and UNKNOWN_ACCOUNT this is true, and the login step tries that
    // key. Other refusals, such as an expired token, do not get this try.
    return (refusal == ResponseResult::NOT_FOUND_USER_KEY || refusal == ResponseResult::UNKNOWN_ACCOUNT) &&
           type != AccountType::DEVELOPER && !application().UserKey().empty();
}

void forgetApple() {
    application().SetAppleUserId("");
    application().SetAppleIdToken("");
}

void tellError(const std::string& error) { windows().ShowToastPopup(error); }

}  // namespace

// Goes on from the stored type without asking where it can. A linked provider that has its key
// connects at once; LUDOVIA, or a provider without a key, goes through the publisher's login. Here
// only NONE drops the Apple data and shows the login box.
void zvLoginManager::chooseSignIn() {
    accountType = application().userAccountType();
    if (accountType == AccountType::DEVELOPER) return OnClickGuestLogin();
    if (hasLinkedKey(accountType)) return connectAs(accountType);
    if (accountType != AccountType::NONE) return OnClickLudoviaLogin();
    forgetApple();
    ViewLoginBox(true);
}

// The flag moves the publisher's button alone. Showing it also enables the guest button again,
// because each of the two is disabled by its own click.
void zvLoginManager::ViewLoginBox(bool shown) {
    engine::show(btnLudoviaLogin, shown);
    if (shown) ViewLoginisEnable();
}

void zvLoginManager::ViewLoginisEnable() {
    for (const auto& button : {btnGuestLogin, btnLudoviaLogin})
        if (button) button->setEnabled(true);
}

// The step is tested so that a second click or a provider's late answer cannot change the type
// under a login that is on its way. Both copies of the type change together, as AccountCheck sends
// one and judges by the other.
void zvLoginManager::connectAs(AccountType type) {
    if (CurrentLoginStep != Step::ServerConnectReady) return;
    application().SetUserAccountType(accountType = type);
    goTo(Step::GameServerConnect);
}

// Drops the type but leaves the user key. If the player then chooses to be a guest,
// OnClickGuestLogin finds NONE and clears that key.
void zvLoginManager::forgetSignIn() {
    application().SetUserAccountType(accountType = AccountType::NONE);
    goTo(Step::ServerConnectReady);
}

void zvLoginManager::OnClickGuestLogin() {
    if (btnGuestLogin) btnGuestLogin->setEnabled(false);
    // Must run before connectAs stores the new type. A returning guest keeps the key and so the
    // account; a key left by another type is cleared, and onConnected then asks for a name.
    if (application().userAccountType() != AccountType::DEVELOPER) application().SetUserKey("");
    connectAs(AccountType::DEVELOPER);
}

void zvLoginManager::OnClickLudoviaLogin() {
    if (btnLudoviaLogin) btnLudoviaLogin->setEnabled(false);
    engine::Activity* const phone = application().GetActivity();
    // Without the publisher's part of the program, playing as a guest is all that is left.
    if (!phone || !phone->call("SendLudoviaLogin", object().name())) engine::show(btnGuestLogin);
}

void zvLoginManager::GetUnityMessageLudoviaUserData(const std::string& answer) {
    if (CurrentLoginStep != Step::ServerConnectReady) return;
    const std::vector<std::string> fields = engine::split(answer, ",");
    // Fewer than three parts count as a failed login, and the box comes back with working buttons.
    // The first three must stand in the order in which LudoviaLoginData declares its fields;
    // further ones are ignored.
    if (fields.size() < 3) return ViewLoginBox(true);
    publisher() = {fields[0], fields[1], fields[2]};
    LudoviaLogin();
}

void zvLoginManager::LudoviaLogin() { connectAs(AccountType::LUDOVIA); }

void zvLoginManager::OnClickGoogleLogin() {
    const auto google = ZorvaneGoogleLoginManager::Instance();
    google->_googleSignInListener = bound(this, [this](auto&&...) { connectAs(AccountType::GOOGLE_PLUS); });
    google->SignIn([google](const std::string& error) { google->SignOut([&] { tellError(error); }); });
}

void zvLoginManager::OnClickAppleLogin() {
    const Done logIn = bound(this, [this] {
        ZorvaneSignInWithApple::Instance()->Login(bound(this, [this](const engine::AppleAnswer& answer) {
            if (answer.idToken.empty()) return tellError(answer.error);
            application().SetAppleUserId(answer.userId);
            application().SetAppleIdToken(answer.idToken);
            connectAs(AccountType::APPLE_ID);
        }));
    });
    // Asking for the credential's state takes both stored values. Unless the answer is Authorized,
    // the full login runs and replaces them.
    if (application().AppleUserId().empty() || application().AppleIdToken().empty()) return logIn();
    ZorvaneSignInWithApple::Instance()->CredentialState(
        application().AppleUserId(), bound(this, [this, logIn](const engine::AppleAnswer& answer) {
            answer.state == engine::AppleCredential::Authorized ? connectAs(AccountType::APPLE_ID) : logIn();
        }));
}

void zvLoginManager::OnClickFaceBookLogin() {
    device().services.facebook.logIn(bound(this, [this](const std::string& error) {
        error.empty() ? connectAs(AccountType::FACEBOOK) : tellError(error);
    }));
}

void zvLoginManager::OnClickGameCenterLogin() {
    if (!device().profile.services.gameCenterId.empty()) connectAs(AccountType::APPLE_GAMECENTER);
}

void zvLoginManager::SignInCheck(Done onSuccess) { application().DoActionCheckInternet(std::move(onSuccess)); }

void zvLoginManager::OnSignResult(bool success, const std::string& errorMessage,
                                  const engine::Action<std::string>& onError) {
    // A reported success without an authenticated Play Games session still goes to onError, with
    // the message just as it was given.
    if (!success || !device().services.playGames.authenticated()) return onError(errorMessage);
    signInListener(true, "", "");
}

void zvLoginManager::GameServerConnect(Report report) {
    ViewLoginBox(false);
    engine::hide(btnGuestLogin);
    if (application().LoginServerAddress.empty()) return report(false);
    const auto checkVersion = [report] {
        ask<Protocol::CheckVersion>({.protocolVersion = std::string(Variables::g_ProtocolVersion)}, report);
    };
    const auto server = GameServerPhotonEngine::Instance();
    // A connection that is still up from an earlier try is used again, and only the protocol
    // version is checked anew.
    if (server && server->Peer && server->curStatus == engine::PeerState::Connected) return checkVersion();
    const auto network = testPhotonServer::Instance();
    network->Result = [=](bool connected) { connected ? checkVersion() : report(false); };
    network->GameServerConnect(application().LoginServerAddress);
}

// A failure on the way costs nobody their account: type and key stay.
void zvLoginManager::onConnected(bool connected) {
    if (!connected) return offerRetry(then(Step::ServerConnectReady));
    // GOOGLE_PLUS with a key goes straight to the login, and LUDOVIA is checked with or without a
    // key. A guest is checked only with a key; without one, the last two lines start a new
    // account.
    if (hasLinkedKey(accountType)) return goTo(Step::AccountLogin);
    if (accountType != AccountType::DEVELOPER || !application().UserKey().empty()) return goTo(Step::AccountCheck);
    SendAFUnique(eAppsFlyerUnique::Account_Create);
    goTo(Step::CreateNickName);
}

void zvLoginManager::AccountCheck(engine::Action<bool, ResponseResult> report) {
    const AccountType type = application().userAccountType();
    ReqAccountCheck request{.accountType = static_cast<int>(type), .userId = application().UserKey()};
    if (type != AccountType::DEVELOPER) {
        request.userId = publisher().userId;
        request.ludoviaKey = publisher().ludoviaKey;
    }
    const auto judge = [this, report](int code, const ResAccountCheck* reply) {
        const auto result = static_cast<ResponseResult>(code);
        const bool signsInAgain =
            result == ResponseResult::IOS_TOKEN_EXPIRE && iOSTokenExpireReLoginCount < iOSTokenExpireReLoginMaxCount;
        // checkResult stands last so that it does not run for the refusals that onAccountChecked
        // settles itself: an unknown key, a try with the stored key, or another sign-in.
        if (result == ResponseResult::NOT_FOUND_USER_KEY || triesKey(accountType, result) || signsInAgain ||
            !checkResult(code))
            return report(false, result);
        // An empty answer does not say that a guest's key is unknown, and a new account would replace that key.
        const bool isGuest = accountType == AccountType::DEVELOPER;
        if (!reply || reply->userKey.empty())
            return report(false, isGuest ? ResponseResult::INVALID_PACKET_DATA : ResponseResult::NOT_FOUND_USER_KEY);
        application().SetUserKey(reply->userKey);
        report(true, result);
    };
    sendQuietly<Protocol::AccountCheck>(request, engine::Action<int, const ResAccountCheck*>(bound(this, judge)));
}

void zvLoginManager::onAccountChecked(bool known, ResponseResult result) {
    const bool hasExpired = result == ResponseResult::IOS_TOKEN_EXPIRE;
    // AccountCheck has judged by the same count, which goes up only here. At the first expiry 0 <
    // 1 holds, so the Apple data is dropped and the sign-in starts over. At a second in a row 1 <
    // 1 fails, the count returns to 0 and the flow ends in forgetSignIn.
    if (hasExpired && iOSTokenExpireReLoginCount < iOSTokenExpireReLoginMaxCount) {
        ++iOSTokenExpireReLoginCount;
        forgetApple();
        return goTo(Step::ServerConnectReady);
    }
    if (known || hasExpired) iOSTokenExpireReLoginCount = 0;
    if (known) return goTo(Step::AccountLogin);
    // Has to stand before the next test, or a device that still holds a key would get a new
    // account without trying the old one.
    if (triesKey(accountType, result)) return goTo(Step::AccountLogin);
    if (result == ResponseResult::NOT_FOUND_USER_KEY) return goTo(Step::CreateNickName);
    // The key is all that a guest has.
    if (accountType == AccountType::DEVELOPER) return offerRetry(then(Step::ServerConnectReady));
    forgetSignIn();
}

void zvLoginManager::askName() {
    ServerLoadingText(false);
    // The member is emptied as it is read, so the notice appears once. Confirming it enters this
    // step again, which then reaches the name popup.
    if (const std::string file = std::exchange(damagedAccount, {}); !file.empty())
        return void(windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"),
                                                      engine::format(GetUIText("LogIn_DamagedAccount"), file),
                                                      then(Step::CreateNickName)));
    popupNickName = application().ShowPopupNickName();
    if (!popupNickName) return forgetSignIn();
    popupNickName->ACT_CLOSE = bound(this, [this](engine::Ref<engine::Object> popup) {
        engine::hide(popup);
        testPhotonServer::Instance()->GameServerDisconnect();
        forgetSignIn();
    });
    popupNickName->NickOkMsg = bound(this, [this](const std::string& name) {
        ZorvaneTracker::Instance()->SendEvent("NickName_Complate", name);
        account().userData.SetTeamName(name);
        AccountCreate(name, bound(this, [this](bool isCreated) {
                          if (!isCreated) return goTo(Step::CreateNickName);
                          goTo(Step::AccountLogin);
                          SendAFUnique(eAppsFlyerUnique::Nickname_Create);
                          SaphrelEvent::SendEvent(SaphrelEventType::CreateAccount, {publisher().userId});
                      }));
    });
}

void zvLoginManager::AccountCreate(const std::string& name, Report report) {
    application().SetAdvertisingId(AdvertisingId);
    const bool isGuest = accountType == AccountType::DEVELOPER;
    // A guest goes without the publisher's id and key, which may still hold the values of an
    // earlier login.
    const ReqAccountCreate request{.accountType = static_cast<int>(accountType),
                                   .ludoviaKey = isGuest ? "" : publisher().ludoviaKey,
                                   .userId = isGuest ? "" : publisher().userId,
                                   .name = name,
                                   .providerType = static_cast<int>(application().userMarketType),
                                   .osType = static_cast<int>(OsType::ANDROID),
                                   .osVersion = device().profile.systemText,
                                   .deviceId = device().identity.id,
                                   .fcmId = registrationId,
                                   .advId = AdvertisingId};
    send<Protocol::AccountCreate>(request, [report](int, const ResAccountCreate* reply) {
        // The key decides here, not the result code. It is stored before the report because the
        // login that follows sends it; without a new key the old one stays.
        const bool hasKey = reply && !reply->userKey.empty();
        if (hasKey) application().SetUserKey(reply->userKey);
        report(hasKey);
    });
}

void zvLoginManager::ReqDataAccountLogin(engine::Action<bool, ResponseResult> report) {
    const auto judge = [report](int code, const ResAccountLogin* reply) {
        const auto result = static_cast<ResponseResult>(code);
        // For a key that the server does not know, the next step says enough.
        if (result == ResponseResult::NOT_FOUND_USER_KEY || !checkResult(code)) return report(false, result);
        // A ban ends the flow: the popup is shown and the report is not called, so no next step
        // follows.
        if (reply && reply->banReason > 0) return testPhotonServer::Instance()->ShowBanPopup(reply->friendCode);
        // A reply without a token is a failure even when the code is OK. onLoggedIn then offers a
        // retry, since OK is not NOT_FOUND_USER_KEY.
        if (!reply || reply->userToken.empty()) return report(false, result);
        application().SetAccountLoginInfo(*reply);
        ZorvaneTimeManager::Instance()->SetServerNowTime(engine::Ticks(reply->serverNowTime));
        report(true, ResponseResult::OK);
    };
    // The server forgets the former token at once, also when its answer is lost.
    sessionToken.reset();
    sendQuietly<Protocol::AccountLogin>({.userKey = application().UserKey()},
                                        engine::Action<int, const ResAccountLogin*>(bound(this, judge)));
}

// Only a key that the server does not know leads to a new account, whose key replaces it.
void zvLoginManager::onLoggedIn(bool success, ResponseResult result) {
    // Both outcomes lead to LoadServerData, so a list of links that cannot be fetched does not
    // stop the login.
    if (success) return ReqDataAccountLinkList(thenEither(Step::LoadServerData, Step::LoadServerData));
    if (result != ResponseResult::NOT_FOUND_USER_KEY) return offerRetry(then(Step::AccountLogin));
    if (!hasLinkedKey(accountType)) return goTo(Step::CreateNickName);
    // A link makes no account: that takes another sign-in.
    toast("SERVER_ERROR_0300");
    forgetSignIn();
}

void zvLoginManager::ReqDataAccountLinkList(Report report) {
    ask<Protocol::AccountLinkList>({}, std::move(report), [](const ResAccountLinkList& reply) {
        std::vector<AccountType>& linked = GameManager::ins()->AccountLinkList;
        // Emptied before it is filled, so that a second login does not double the entries.
        linked.clear();
        for (const int type : reply.linkedAccountTypes) linked.push_back(static_cast<AccountType>(type));
    });
}

}  // namespace zorvane
