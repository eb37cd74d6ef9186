/*
 * Signs in with Google against the local servers and collects what the listener and the error
 * callback say into one string. Comparing that whole string checks the answer and also that there
 * is just one, since a second would be appended.
 */
#include "game/login/platform_settings.h"
#include "game/login/zorvane_google_login_manager.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

class GoogleSignIn : public GameTest {
protected:
    GoogleSignIn() {
        // The clock stands still, so a token expires only when a test steps the time forward.
        game.app.device.clock.hold(engine::moment(2026, 3, 2));
        reachLogin();
    }

    // Every answer that one sign-in gets.
    std::string signIn() {
        std::string answers;
        google->_googleSignInListener = [&](bool, auto, auto access, auto) { answers += "token " + access; };
        google->SignIn([&](const std::string& error) { answers += error; });
        player.seconds(0.5f);
        return answers;
    }

    engine::Ref<ZorvaneGoogleLoginManager> google = ZorvaneGoogleLoginManager::Instance();
};

TEST_F(GoogleSignIn, TokensServeUntilTheyExpire) {
    EXPECT_EQ(signIn(), "token local");
    EXPECT_EQ(google->m_userInfoNo, "1");

    // With no token server at this address, a token can only be the one already held. After 3600
    // seconds it is reported as expired, and after signing out a new one has to be fetched, which
    // fails.
    const std::string server = std::exchange(platformSettings.oauthTokenServer, "http://127.0.0.1:1");
    EXPECT_EQ(signIn(), "token local");
    game.app.device.clock.step(3600);
    EXPECT_EQ(signIn(), "ExpiresTime End");
    google->SignOut();
    EXPECT_TRUE(signIn().starts_with("FAILD_ACCESS_TOKEN : "));

    platformSettings.oauthTokenServer = server;
    EXPECT_EQ(signIn(), "token local");
}

TEST_F(GoogleSignIn, ASecondTouchDuringTheExchangeIsNoFailure) {
    // Still under way when signIn begins the next one; its callback must not report an error.
    google->SignIn([](const std::string& error) { ADD_FAILURE() << error; });
    EXPECT_EQ(signIn(), "token local");
}

// Missing user information does not prevent a token, while a refusal or an empty user id gives
// exactly one error.
TEST_F(GoogleSignIn, AnswersOnceWhateverFails) {
    platformSettings.oauthUserInfoServer = "http://127.0.0.1:1";
    EXPECT_EQ(signIn(), "token local");
    game.app.device.profile.services.playGames.refusal = "cancelled";
    EXPECT_EQ(signIn(), "cancelled");
    game.app.device.profile.services.playGames.userId.clear();
    EXPECT_EQ(signIn(), "NO_GPS_LOCALUSER");
}

}  // namespace
}  // namespace zorvane
