#pragma once

#include <string>

#include "engine/base/dates.h"
#include "game/app/common/singletons.h"

namespace zorvane {

// Signs the player in with Play Games and exchanges its code for the tokens that the game server takes. They last over
// restarts, until they expire or the player signs out.
class ZorvaneGoogleLoginManager : public zvSingleTon<ZorvaneGoogleLoginManager> {
    FIELDS(ZorvaneGoogleLoginManager, zvSingleTon<ZorvaneGoogleLoginManager>)
public:
    using OnText = engine::Action<std::string>;
    using OnTokens = engine::Action<std::string, std::string>;  // (access token, id token)

    void InitGoogle();
    // Answers once: through the listener, which is then cleared, or with an error.
    void SignIn(OnText onError);
    engine::Action<bool, std::string, std::string, std::string> _googleSignInListener;  // (true, token, access, id)
    void SignInCheck(engine::Action<> onSuccess);                                       // once the device is online
    void SignOut(const engine::Action<>& listener = {});
    void OnShowAchievement();
    bool GetLeaderBoardMyRank(const std::string& /*userNo*/, const std::string& /*leaderBoard*/) const { return false; }

    // Other ways to the same.
    void SignIn_1(OnText onError) { SignIn(std::move(onError)); }
    void SignIn_2(OnText onError) { SignIn(std::move(onError)); }
    void OnSignResult_2(bool success, const std::string& message, OnText onError);
    engine::Routine GetIdToken(OnText endListener, OnText onError, float limit = 20);
    engine::Routine GetIdToken_2(OnText endListener, OnText onError) { return GetIdToken(endListener, onError, 10); }
    engine::Routine PostGoogleServer_2(std::string code, OnText endListener);
    engine::Routine PostGoogleUserInfo_2(std::string accessToken, engine::Action<> endListener);

    std::string m_resultMessage;  // how the last sign-in went
    std::string m_userInfoNo;     // the player's number, once their address is verified

private:
    void OnSignResult(bool success, const std::string& message, OnText onError);
    bool acceptsResult(bool success, const std::string& message, const OnText& onError);
    void answerWithTokens(std::string token, OnText onError);
    bool hasExpired() const;
    engine::Routine CoAwaitNetwork();
    engine::Routine PostGoogleServer(std::string code, OnTokens endListener, OnText onError);
    engine::Routine CoExchange(std::string code, std::string clientId, OnTokens endListener, OnText onError);
    engine::Routine PostGoogleUserInfo(std::string accessToken);

    std::string m_googleAuthCode, m_googleIdTonken;
    bool isLoginCondition = false;  // an exchange has begun
    engine::Ticks googleExpiresTime;
    engine::RoutineSlot m_exchange;
};

}  // namespace zorvane
