/*
 * Takes a Play Games sign-in through to the tokens handed to _googleSignInListener. SignIn waits
 * for the network and authenticates; OnSignResult passes a good result to answerWithTokens, which
 * answers with the stored tokens or runs PostGoogleServer to trade the server code for new ones.
 * isLoginCondition decides between the two: it is set when an exchange begins and dropped when
 * that fails or on SignOut. OnSignResult_2 goes the same way but first waits in GetIdToken for an
 * id token.
 */
#include "game/login/zorvane_google_login_manager.h"

#include "engine/base/encoding.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "engine/layouts/scene.h"
#include "game/app/zorvane_application.h"
#include "game/login/platform_settings.h"

namespace zorvane {

using engine::device;
using engine::JsonValue;
using engine::Routine;

namespace {

engine::PlayGames& playGames() { return device().services.playGames; }

// Nothing for an answer that is no JSON.
JsonValue answerOf(const engine::WebCall& call) {
    return engine::fromJson<JsonValue>(call.text()).value_or(JsonValue());
}

}  // namespace

void ZorvaneGoogleLoginManager::InitGoogle() { playGames().configure(); }

void ZorvaneGoogleLoginManager::SignInCheck(engine::Action<> onSuccess) {
    ZorvaneApplication::Instance()->DoActionCheckInternet(std::move(onSuccess));
}

void ZorvaneGoogleLoginManager::SignIn(OnText onError) {
    SignInCheck(bound(this, [this, onError] {
        if (!playGames().configured()) return onError("NO_GPS");
        if (!playGames().hasLocalUser()) return onError("NO_GPS_LOCALUSER");
        playGames().authenticate(bound(this, [this, onError](bool success, const std::string& message) {
            OnSignResult(success, message, onError);
        }));
    }));
}

// Success counts only if Play Games also reports the user as authenticated. If not,
// m_resultMessage becomes FAILED_AUTHENTICATED, while onError gets the message as it came.
bool ZorvaneGoogleLoginManager::acceptsResult(bool success, const std::string& message, const OnText& onError) {
    if (success && playGames().authenticated()) {
        m_resultMessage = "Successful GoogleLogin";
        return true;
    }
    m_resultMessage = success ? "FAILED_AUTHENTICATED" : "Login Failed! : " + message;
    onError(message);
    return false;
}

void ZorvaneGoogleLoginManager::OnSignResult(bool success, const std::string& message, OnText onError) {
    // No Play Games id token is fetched on this way, so the listener's second argument is empty.
    if (acceptsResult(success, message, onError)) answerWithTokens("", onError);
}

void ZorvaneGoogleLoginManager::OnSignResult_2(bool success, const std::string& message, OnText onError) {
    if (!acceptsResult(success, message, onError)) return;
    const auto goOn = [this, onError](const std::string& token) {
        if (token.empty()) return onError("NO_TOKEN");
        if (!hasExpired()) return answerWithTokens(token, onError);
        SignOut([&] { onError("ExpiresTime End"); });
    };
    run(GetIdToken(goOn, onError));
}

// Before an exchange has begun googleExpiresTime means nothing, so the time counts only once
// isLoginCondition is set.
bool ZorvaneGoogleLoginManager::hasExpired() const {
    return isLoginCondition && device().clock.local() > googleExpiresTime;
}

void ZorvaneGoogleLoginManager::answerWithTokens(std::string token, OnText onError) {
    // Must come before the expiry test: during an exchange isLoginCondition is already set, while
    // googleExpiresTime may still be the old one.
    if (m_exchange.running()) return;  // it answers whoever listens by then
    if (hasExpired()) return onError("ExpiresTime End");
    // Both tokens are stored before the listener is called, and the member is emptied first, so a
    // listener set during the call is kept.
    const auto answer = [this, token](std::string accessToken, std::string idToken) {
        m_googleAuthCode = accessToken;
        m_googleIdTonken = idToken;
        std::exchange(_googleSignInListener, {})(true, token, accessToken, idToken);
    };
    // Sets the flag and tests its old value: the first call finds false and goes on to the
    // exchange, a later one finds true and gets the stored tokens.
    if (std::exchange(isLoginCondition, true)) return answer(m_googleAuthCode, m_googleIdTonken);
    const auto fail = [this, onError](const std::string& error) {
        // Without this the next sign-in would answer with the stored tokens instead of trying the
        // exchange again.
        isLoginCondition = false;
        onError(error);
    };
    m_exchange = run(PostGoogleServer(playGames().player().serverCode, answer, fail));
}

Routine ZorvaneGoogleLoginManager::CoAwaitNetwork() {
    // Shared, so that the callback still has a flag to write to if this routine is gone by then.
    const auto isOnline = std::make_shared<bool>(false);
    SignInCheck([isOnline] { *isOnline = true; });
    co_await engine::until([isOnline] { return *isOnline; });
}

Routine ZorvaneGoogleLoginManager::PostGoogleServer(std::string code, OnTokens endListener, OnText onError) {
    co_await CoAwaitNetwork();
    co_await CoExchange(code, platformSettings.oauthClientId, endListener, onError);
}

// Passes on the access token only and stores neither token. On failure endListener is not called.
// A good answer still sets googleExpiresTime.
Routine ZorvaneGoogleLoginManager::PostGoogleServer_2(std::string code, OnText endListener) {
    return CoExchange(code, platformSettings.oauthSecondClientId,
                      [endListener](std::string accessToken, const std::string&) { endListener(accessToken); }, {});
}

Routine ZorvaneGoogleLoginManager::CoExchange(std::string code, std::string clientId, OnTokens endListener,
                                              OnText onError) {
    const engine::WebCall call = device().web.postForm(platformSettings.oauthTokenServer + "/o/oauth2/token",
                                                       {{"code", code},
                                                        {"client_id", clientId},
                                                        {"client_secret", platformSettings.oauthClientSecret},
                                                        {"redirect_uri", ""},
                                                        {"grant_type", "authorization_code"}});
    co_await engine::until([&call] { return call.done(); });
    if (!call.error().empty()) co_return onError("FAILD_ACCESS_TOKEN : " + call.error());
    const JsonValue answer = answerOf(call);
    const std::string& accessToken = answer["access_token"].toText();
    if (accessToken.empty()) co_return onError("NO_ACCESS_TOKEN");
    if (!answer["expires_in"].isNumber()) co_return onError("NO_EXPIRES_IN");
    // An expires_in of 3600 puts the end one hour after the answer, by the device's local clock.
    googleExpiresTime = device().clock.local() + engine::oneSecond * answer["expires_in"].toNumber();
    // Awaited first, so that a verified number is in m_userInfoNo before the listener runs.
    co_await PostGoogleUserInfo(accessToken);
    endListener(accessToken, answer["id_token"].toText());
}

// However it ends, the sign-in has succeeded.
Routine ZorvaneGoogleLoginManager::PostGoogleUserInfo(std::string accessToken) {
    const engine::WebCall call =
        device().web.get(platformSettings.oauthUserInfoServer +
                         "/oauth2/v3/userinfo?access_token=" + engine::percentEscaped(accessToken));
    co_await engine::until([&call] { return call.done(); });
    const JsonValue answer = answerOf(call);
    if (answer["email_verified"].toBool() && answer["sub"].isText()) m_userInfoNo = answer["sub"].toText();
}

Routine ZorvaneGoogleLoginManager::PostGoogleUserInfo_2(std::string accessToken, engine::Action<> endListener) {
    co_await PostGoogleUserInfo(accessToken);
    endListener();
}

Routine ZorvaneGoogleLoginManager::GetIdToken(OnText endListener, OnText onError, float limit) {
    // A token that is already there is answered at once, without the online check. Otherwise frame
    // times add up: with a limit of 10 and frames of 0.5, the wait ends at 10.5, after 21 frames.
    for (float waited = 0; playGames().player().idToken.empty(); waited += engine::world().time().delta) {
        if (!device().profile.online()) co_return onError("NO_INTERNET");
        if (waited > limit) co_return onError("TIMEOUT");
        co_await engine::nextFrame();
    }
    endListener(playGames().player().idToken);
}

void ZorvaneGoogleLoginManager::SignOut(const engine::Action<>& listener) {
    isLoginCondition = false;
    m_googleAuthCode.clear();
    m_googleIdTonken.clear();
    playGames().signOut();
    listener();
}

void ZorvaneGoogleLoginManager::OnShowAchievement() {
    playGames().showAchievements(bound(this, [this](int status) {
        // Other statuses change nothing. When not authorised, the player's key and account type
        // are reset before the Logo scene is loaded.
        if (status != engine::PlayGames::notAuthorised) return;
        SignOut();
        ZorvaneApplication::Instance()->SetUserKey("");
        ZorvaneApplication::Instance()->SetUserAccountType(AccountType::NONE);
        engine::loadScene("Logo");
    }));
}

}  // namespace zorvane
