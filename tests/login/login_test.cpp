/*
 * Plays the log-in against a local server and checks that a returning account survives lost
 * networks, bad answers and a damaged download. The fixture signs in as a sample account; its
 * tests queue troubles on the server or cut the network, confirm messages until the title can be
 * touched, and then compare the account on the device with the one on the server. Other tests push
 * the login manager to a chosen step, change the stored key or account type beforehand, or call
 * the rules for names and versions directly.
 */
#include <fstream>

#include "engine/device/device.h"
#include "engine/layouts/scene.h"
#include "engine/widgets/touch.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/content/ab_downloader.h"
#include "game/login/zv_login_manager/zv_login_manager.h"
#include "game/net/connection/test_photon_server.h"
#include "game/program/account_check.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/lobby/popup_consent.h"
#include "game/ui/lobby/popup_nick_name.h"
#include "server/local_server.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using Step = LoginStep_New;

class LoginTest : public GameTest {
protected:
    // The key is read right after the sample sign-in, before a test can disturb anything, so that
    // it can serve as the reference for expectSameAccount.
    LoginTest() {
        local.signInAs(LocalGame::Sample::Veteran);
        key = StoredUserSettings().UserKey();
    }

    // Looks the manager up anew at each call, because the scene may have been replaced since the
    // last one. Without a manager the answer is Step::None, which callers can wait for like a real
    // step.
    Step step() const {
        const auto manager = engine::world().first<zvLoginManager>();
        return manager ? manager->CurrentLoginStep : Step::None;
    }
    void trouble(server::Trouble trouble) { local.server().game.add(std::move(trouble)); }
    // Switches both ends together: what the device reports about its network and whether the
    // server can be reached. Changing one alone would leave the two contradicting each other.
    void setNetwork(bool on) {
        game.app.device.profile.reachability = on ? engine::Reachability::Local : engine::Reachability::None;
        local.server().setReachable(on);
    }
    // Like a patient player: confirms every message until the title can be touched. How many there were.
    int confirmUntilTitle() {
        int messages = 0;
        // This condition also acts: at each poll it presses a confirm button that is present and
        // not covered by anything. An covered button is left for a later poll, when a touch would
        // reach it.
        const auto reached = [&] {
            const auto button = player.find("Popup_Message/m_btnConfirm");
            if (button && engine::Driver::obstacle(*button).empty()) {
                // The short wait comes before the touch, and only a touch that lands adds to the
                // count, since touch gives a value that is summed.
                player.seconds(0.2f);
                messages += player.touch("Popup_Message/m_btnConfirm");
            }
            return player.shown("btnTouchLogin");
        };
        // EXPECT and not ASSERT, so the count is still returned when the title is not reached in
        // time; the message then names the step where the log-in stopped.
        EXPECT_TRUE(player.waitFor(reached, 90)) << engine::enumName(step());
        return messages;
    }
    // Compares key, account type, user data and team count. An account silently replaced by a new
    // one would differ in its key, and one loaded only in part would show up in the list of
    // differences.
    void expectSameAccount() {
        EXPECT_EQ(StoredUserSettings().UserKey(), key);
        EXPECT_EQ(StoredUserSettings().userAccountType(), AccountType::DEVELOPER);
        // Stops here if the server has no player, because the lines below dereference it.
        ASSERT_TRUE(local.server().player());
        EXPECT_EQ(accountDifferences(account().userData, *local.server().player()), std::vector<std::string>());
        // The number of teams is derived, not stored as such: the default slots from the global
        // table plus the expansions the server has noted for this player.
        EXPECT_EQ(account().userData.GetUserTeamCount(),
                  tables().GetGlobalData()->DefaultTeamSlot + local.server().player()->info.teamslotExpandCount);
    }
    // Goes by way of another scene and lets three frames pass there, so that the login scene
    // starts from its beginning and not from the state the previous case left.
    void beginAgain() {
        engine::loadScene("Logo");
        player.frames(3);
        engine::loadScene(ZorvaneScene::SceneName_Login);
    }

    std::string key;
};

// For each step the network goes exactly when the log-in arrives there. The message has to appear
// while the network is still off; only then does it come back, and the confirmations must lead to
// the title with the account unchanged.
TEST_F(LoginTest, TheNetworkMayGoAtAnyStep) {
    // All steps share one game and one server, so a case also shows that the one before it left
    // nothing behind that blocks the next log-in.
    for (const Step lostAt : {Step::None, Step::Check_GPGS, Step::VersionCheck, Step::LoadResourcesStart,
                              Step::GameServerConnect, Step::AccountCheck, Step::AccountLogin, Step::LoadServerData}) {
        SCOPED_TRACE(engine::enumName(lostAt));
        beginAgain();
        ASSERT_TRUE(player.waitFor([&] { return step() == lostAt; }));
        setNetwork(false);
        ASSERT_TRUE(player.waitFor([&] { return player.shown("Popup_Message"); }, 15));
        setNetwork(true);
        confirmUntilTitle();
        expectSameAccount();
    }
}

TEST_F(LoginTest, NoErrorOnTheWayCostsAGuestTheAccount) {
    // The number is how many messages the player has to confirm before the title. It is 0 where
    // the log-in gets there without a message, as with result 5 for AccountLinkList, while result
    // 204 for the same request costs one. Two refusals in a row, as with .times = 2, still make a
    // single message.
    const struct {
        server::Trouble trouble;
        int messages;
    } cases[] = {
        {{.protocol = "CheckVersion", .result = 5}, 1},
        {{.protocol = "AccountCheck", .result = 5}, 1},
        {{.protocol = "AccountCheck", .times = 2, .result = 9}, 1},
        {{.protocol = "AccountCheck", .body = "{}"}, 1},
        {{.protocol = "AccountCheck", .body = "null"}, 1},
        {{.protocol = "AccountLogin", .result = 5}, 1},
        {{.protocol = "AccountLogin", .body = "{}"}, 1},
        {{.protocol = "AccountLinkList", .result = 5}, 0},
        {{.protocol = "CharacterList", .result = 5}, 1},
        {{.protocol = "EquipItemAppendList", .body = "null"}, 1},
        {{.protocol = "QuestList", .result = 18}, 0},
        {{.protocol = "QuestList", .result = 1}, 0},
        {{.protocol = "EquipItemAppendList", .result = 5}, 1},
        {{.protocol = "GoodsInfo", .body = "null"}, 1},
        {{.protocol = "EquipItemList", .result = 1}, 0},
        {{.protocol = "TeamList", .result = 204}, 1},
        {{.protocol = "AccountCheck", .result = 202}, 1},
        {{.protocol = "AccountLogin", .result = 204}, 1},
        {{.protocol = "AccountLinkList", .result = 204}, 1},
        {{.protocol = "AccountLogin", .hangUp = true}, 1},
        {{.protocol = "QuestList", .body = "null"}, 0},
        {{.protocol = "GoodsInfo", .hangUp = true}, 1},
    };
    for (const auto& [what, messages] : cases) {
        // Puts the trouble itself into the output of a failure, as the cases have no names of
        // their own.
        SCOPED_TRACE(engine::toJson(what));
        beginAgain();
        trouble(what);
        EXPECT_EQ(confirmUntilTitle(), messages);
        expectSameAccount();
    }
}

// The first log-in is made to start over, and the answer to the second AccountLogin is held back.
// Cutting the connection during that wait must not make the server drop its player.
TEST_F(LoginTest, ALostAnswerToASecondLogInIsNoLogInElsewhere) {
    trouble({.protocol = "QuestList", .result = 1});  // begins the log-in anew
    bool isAsked = false;
    // Runs for each request the server gets. The quest list is asked for after the first log-in,
    // so a delay queued at that moment can only meet the second one.
    local.server().game.onRequest = [&](Protocol protocol) {
        if (protocol == Protocol::QuestList) trouble({.protocol = "AccountLogin", .late = 5});
        // Assigned anew at each request, so it is true just while AccountLogin is the latest one.
        // A team level above 1 shows that user data has already been loaded, which tells the
        // second log-in from the first.
        isAsked = protocol == Protocol::AccountLogin && account().userData.GetTeamLevel() > 1;  // for the second time
    };
    ASSERT_TRUE(player.waitFor([&] { return isAsked; }, 60));
    player.seconds(0.5f);
    // The waits from here on come to 0.5 + 0.5 + 3 = 4, so the check below falls before the delay
    // of 5 has passed.
    local.server().cutConnection();
    player.seconds(0.5f);
    testPhotonServer::Instance()->ReqData_ToLive("{}");
    player.seconds(3);
    EXPECT_TRUE(local.server().player());
}

// The first page names ticket 9 and asks for a further page, which is then refused. The player
// sees no message, and the device must end with as many tickets as the server holds, not with the
// lone one from the altered page.
TEST_F(LoginTest, ARefusedPageOfTicketsCostsNone) {
    trouble({.protocol = "AwayGameTicketList", .body = R"({"ticketList":[{"ticketSn":9}],"shouldRequestIndex":1})"});
    trouble({.protocol = "AwayGameTicketAppendList", .result = 5});
    EXPECT_EQ(confirmUntilTitle(), 0);
    EXPECT_EQ(account().userData.GetUserInvitationList().size(), local.server().player()->tickets.size());
}

// Result 204 on the second page ends the first log-in. The ticket list is thus asked for twice,
// once in each run, but the buff list only once, because the first run must stop before it.
TEST_F(LoginTest, ASessionThatEndsOnALaterPageOfTicketsAsksForNothingMore) {
    trouble({.protocol = "AwayGameTicketList", .body = R"({"shouldRequestIndex":1})"});
    trouble({.protocol = "AwayGameTicketAppendList", .result = 204});
    // Shared ownership keeps the list alive for as long as the callback is kept; the server
    // belongs to the fixture and outlives the body of this test.
    const auto asked = std::make_shared<std::vector<Protocol>>();
    local.server().game.onRequest = [asked](Protocol protocol) { asked->push_back(protocol); };
    confirmUntilTitle();
    EXPECT_EQ(std::ranges::count(*asked, Protocol::AwayGameTicketList), 2);
    EXPECT_EQ(std::ranges::count(*asked, Protocol::UserBuffList), 1);
}

// Damages a bundle in the cache before it is opened, then checks that the player is told its name
// and that agreeing to a second download brings the loading to its end.
TEST_F(LoginTest, ABaseBundleThatDoesNotOpenIsToldAndFetchedAgain) {
    game.app.device.web.waitsForAnswers = true;
    // Set at each scene load, so the choice also holds for a login scene that is loaded later.
    game.app.world.sceneLoaded.connect([] { ZorvaneApplication::Instance()->EnableBundle = true; });
    // Waits for the button, gives it a moment to settle and touches it. Used for the question
    // about the download as well as for the error message.
    const auto answer = [&](std::string_view button) {
        ASSERT_TRUE(player.waitFor([&] { return player.shown(button); }, 30)) << engine::enumName(step());
        player.seconds(0.3f);
        player.touch(button);
    };
    answer("Popup_Message/m_btnYes");
    const auto loader = ABDownloader::Instance();
    // The cache files a download under its address and its hash. Both are taken from the loader
    // after the first Yes, when its root address and manifest are in use.
    const std::string address = GameCache::key(joinedAddress(loader->rootUrl, "common_sound"));
    const std::string hash = loader->manifest->hash("common_sound");
    // The download is damaged as soon as it is kept.
    const auto isTold = [&] {
        // The path is empty as long as nothing is kept. Opening the stream cuts the file to
        // nothing, so at each poll the kept copy is replaced by the word.
        const std::string file = GameCache::instance().file(address, hash);
        if (!file.empty()) std::ofstream(file) << "damaged";
        return player.shown("Popup_Message/m_btnConfirm");
    };
    ASSERT_TRUE(player.waitFor(isTold, 30)) << engine::enumName(step());
    EXPECT_EQ(player.textOf("Popup_Message/m_lblDesc"), "common_sound is not a valid asset bundle.");
    // From here on isTold is no longer polled, so the second download stays whole and can be
    // opened.
    answer("Popup_Message/m_btnConfirm");
    answer("Popup_Message/m_btnYes");
    EXPECT_TRUE(player.waitFor([&] { return step() == Step::LoadResourcesEnd; }, 30)) << engine::enumName(step());
}

TEST_F(LoginTest, AKeyThatTheServerDoesNotKnowLeadsToANewName) {
    StoredUserSettings().SetUserKey("7.unknown");
    EXPECT_TRUE(player.waitFor([&] { return player.shown("PopupNickName"); }, 20));
}

// A linked account logs in with the stored key alone, and its type must still be the linked one
// afterwards.
TEST_F(LoginTest, ALinkedAccountComesBackWithItsKeyAndNotThroughThePublisher) {
    StoredUserSettings().SetUserAccountType(AccountType::GOOGLE_PLUS);
    reachLogin();
    EXPECT_EQ(account().userData.GetTeamName(), "Veteran");
    EXPECT_EQ(StoredUserSettings().userAccountType(), AccountType::GOOGLE_PLUS);

    // An answer from the publisher that comes after the log-in is finished must leave the step at
    // ReadyToLobby.
    engine::world().first<zvLoginManager>()->GetUnityMessageLudoviaUserData("late,guest,key");
    EXPECT_EQ(step(), Step::ReadyToLobby);
}

// Same unknown key as for the guest above, but a linked account is led back to the sign-in button
// and not to the choice of a name.
TEST_F(LoginTest, ALinkedAccountThatTheServerDoesNotKnowLeadsToAnotherSignIn) {
    StoredUserSettings().SetUserAccountType(AccountType::GOOGLE_PLUS);
    StoredUserSettings().SetUserKey("7.unknown");
    EXPECT_TRUE(player.waitFor([&] { return player.shown("btnLudoviaLogin"); }, 20));
}

TEST_F(LoginTest, TheLoadingBarFillsUp) {
    std::vector<int> shown;
    const auto note = [&] {
        const std::string text = player.textOf("laLoadingPer");
        // Takes what follows the last space: for a text ending in " 45%", stoi skips the space,
        // reads 45 and stops at the percent sign. Texts without a percent sign at the end are
        // passed over.
        if (const size_t number = text.rfind(' '); text.ends_with("%")) shown.push_back(std::stoi(text.substr(number)));
        return player.shown("btnTouchLogin");
    };
    ASSERT_TRUE(player.waitFor(note, 90));
    // Equal neighbours are allowed, as the label is read at each poll and may not have changed.
    // More than one reading is required, since a single one would count as sorted.
    EXPECT_TRUE(std::ranges::is_sorted(shown)) << testing::PrintToString(shown);
    EXPECT_GT(shown.size(), 1u);
}

TEST_F(LoginTest, TwoTouchesChangeTheSceneOnce) {
    reachLogin();
    int changes = 0;
    // Registers itself again whenever it runs, so a second scene change would be counted even if a
    // handler serves only once.
    engine::Action<> count = [&] { ++changes, ZorvaneScene::SetOnSceneChangeStart(count); };
    ZorvaneScene::SetOnSceneChangeStart(count);
    for (int touch = 0; touch < 2; ++touch) engine::touches().click({640, 360});
    player.seconds(1);
    // The handler refers to variables of this test, so it has to be gone before they are.
    ZorvaneScene::SetOnSceneChangeStart({});
    EXPECT_EQ(changes, 1);
}

// Puts the manager straight at the consent step, as the sample account would not be asked. Service
// and advertising without privacy must not be enough; adding privacy leads on to the name, and the
// advertising tick is kept as isNightPush.
TEST_F(LoginTest, ConsentNeedsBothBoxesAndBeginsUnticked) {
    reachLogin();
    const auto manager = engine::world().first<zvLoginManager>();
    manager->CurrentLoginStep = Step::UserConsentWindow;
    manager->NextStep();
    player.seconds(0.5f);
    EXPECT_TRUE(player.textOf("laServiceConsent3").starts_with("3."));
    for (const char* button : {"btnServiceConsent", "btnAdvertisingConsent", "PopupConsent/m_btnConfirm"})
        player.touch(button);
    EXPECT_EQ(step(), Step::UserConsentWindow);
    game.app.savePicture("build/pictures/login_consent.png");
    for (const char* button : {"btnPrivacyConsent", "PopupConsent/m_btnConfirm"}) player.touch(button);
    EXPECT_EQ(step(), Step::CreateNickName);
    EXPECT_TRUE(ZorvaneApplication::Instance()->isNightPush);
    const auto& events = game.app.device.services.appsFlyer.events();
    EXPECT_TRUE(!events.empty() && events.back().name == "05_Terms_Agreement");

    // Opened a second time, the popup must not show the ticks from the first.
    ZorvaneApplication::Instance()->ShowPopupConsent();
    EXPECT_FALSE(player.shown("spCheckService"));
}

// Length is not judged in bytes: five Chinese characters take 15 bytes in UTF-8 and pass, while
// eleven Latin letters are refused. An empty name and a forbidden word each have their own reason,
// and the word is found in capitals and behind another word.
TEST_F(LoginTest, NamesAreJudgedInOrder) {
    reachLogin();
    const std::pair<const char*, const char*> cases[] = {{"", "LogIn_Nickname_InputNickname"},
                                                         {"A", "LogIn_Nickname_Impossible"},
                                                         {"Ab", ""},
                                                         {"Abcdefghijk", "LogIn_Nickname_Impossible"},
                                                         {"一二三四五", ""},
                                                         {"一二三四五六", "LogIn_Nickname_Impossible"},
                                                         {"an IDIOT", "LogIn_Nickname_NotAvailable"}};
    for (const auto& [name, why] : cases) EXPECT_EQ(whyNameIsRefused(name), why) << name;
}

TEST(Versions, AreComparedNumberByNumber) {
    const std::tuple<const char*, const char*, bool> cases[] = {
        {"1.10.0", "1.2.0", true}, {"1.2.3", "1.2.3", true},   {"1.2.2", "1.2.3", false},   {"2.0.0", "1.9.9", true},
        {"1.2.0", "1.2", false},   {"1.2.0", "1.2.0.0", true}, {"1.2.0", "1.2.0.1", false}, {"1.2.0", "1.x.0", false}};
    for (const auto& [version, oldest, allowed] : cases)
        EXPECT_EQ(isVersionAllowed(version, oldest), allowed) << version << " " << oldest;
}

}  // namespace
}  // namespace zorvane
