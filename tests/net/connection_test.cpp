/*
 * Plays a server that loses answers, refuses or drops connections and raises events, and checks
 * how the client copes. A request goes out through the facade or is held while there is no
 * connection or internet, and its answer reaches the callback on a later frame. Time moves by hand
 * in world steps, so the ten-second wait can be measured exactly. Several tests drop the
 * connection and run two frames first, so that the next request has to connect and log in before
 * it is sent.
 */
#include "engine/app/driver.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "game/account/areas/user_data_quest.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/connection/server_events.h"
#include "game/net/connection/view_controller.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/missions/quest_notice.h"
#include "tests/net/network_fixture.h"

namespace zorvane {
namespace {

using engine::PeerState;
using engine::StatusCode;

TEST_F(NetworkTest, AnswersRequestsOnLaterFrames) {
    const auto game = GameServerPhotonEngine::Instance();
    EXPECT_EQ(game->curStatus, PeerState::InitializingApplication);
    connect();
    EXPECT_EQ(game->State->name, "GameServerConnected");

    // The request returns at once with nothing answered; the loading popup covers the wait and
    // goes when the answer, 400 with result 0, has been delivered.
    ask(Protocol::GoodsInfo);
    EXPECT_TRUE(answers.empty());
    EXPECT_TRUE(loads());
    frames(3);
    EXPECT_EQ(answers, Lines{"400 0 {}"});
    EXPECT_FALSE(loads());

    // The server's keep-alive answers nobody.
    answer = [](Protocol, const std::string&) { return responseOf(Protocol::Live, ResponseResult::OK, ""); };
    ask(Protocol::UserInfo);
    frames(3);
    EXPECT_TRUE(loads());
    EXPECT_EQ(answers.size(), 1u);
}

TEST_F(NetworkTest, GivesEachOfSeveralEqualRequestsItsOwnAnswer) {
    connect();
    ask(Protocol::MissionReward, "1");
    ask(Protocol::MissionReward, "2");
    // Set after the first two requests went out, which therefore keep result 0. Requests 3 and 4
    // are refused with BAN_ACCOUNT, heard as 401.
    answer = [](Protocol protocol, const std::string& body) {
        return responseOf(protocol, ResponseResult::BAN_ACCOUNT, body);
    };
    // This callback sends a request of the same protocol while an answer is being handed out, so
    // the list of waiting requests changes during its own delivery. Request 3 leaves no line in
    // answers because its callback writes none.
    facade->ReqData_ToGame(Protocol::MissionReward, "3",
                           [this](int, int, const std::string&) { ask(Protocol::MissionReward, "4"); });
    frames(6);
    EXPECT_EQ(answers, (Lines{"1301 0 1", "1301 0 2", "1301 401 4"}));
}

TEST_F(NetworkTest, SilenceOfMoreThanTenSecondsOpensTheReconnectionPopup) {
    connect();
    server->lost = 1;
    ask(Protocol::GoodsInfo);
    // At double speed a step of 0.5 is one second of game time. Eleven steps are just 5.5 unscaled
    // seconds, so the popup after the twelfth shows that game time is what counts.
    app.world.setTimeScale(2);
    for (int second = 0; second < 11; ++second) app.world.step(0.5f);
    EXPECT_EQ(messages(), 0u);  // the last frame found ten seconds of game time to the dot
    app.world.step(0.5f);
    ASSERT_EQ(messages(), 1u);
    EXPECT_FALSE(loads());
    // Once reported, the same silence must not open a second popup.
    for (int second = 0; second < 30; ++second) app.world.step(0.5f);
    EXPECT_EQ(messages(), 1u);
}

TEST_F(NetworkTest, AnAnswerGivesTheOthersTenMoreSeconds) {
    connect();
    server->lost = 1;
    ask(Protocol::GoodsInfo);
    for (int second = 0; second < 9; ++second) app.world.step(1);
    // Sent after nine seconds, and its answer starts the wait of the lost request anew. At 20
    // seconds there is still no popup, although GoodsInfo has waited twice the limit; two seconds
    // later it is there.
    ask(Protocol::UserInfo);
    for (int second = 0; second < 11; ++second) app.world.step(1);
    EXPECT_EQ(answers.size(), 1u);
    EXPECT_EQ(messages(), 0u);
    for (int second = 0; second < 2; ++second) app.world.step(1);
    EXPECT_EQ(messages(), 1u);
}

TEST_F(NetworkTest, AServerThatCannotBeReachedOpensTheReconnectionPopup) {
    server->refusesConnections = true;
    // The connection's callback must not run at all, not even with false; the popup alone tells of
    // the failure.
    facade->Result = [](bool) { ADD_FAILURE(); };
    facade->GameServerConnect("server:1");
    for (int second = 0; second < 12; ++second) app.world.step(1);
    EXPECT_EQ(messages(), 1u);
}

TEST_F(NetworkTest, ARefusedConnectionIsTriedAgainWhileThePlayerWaits) {
    connect();
    answer = [](Protocol protocol, const std::string&) { return responseOf(protocol, ResponseResult::OK, "{}"); };
    server->drop(StatusCode::DisconnectByServerReasonUnknown);
    frames(2);
    server->refusesConnections = true;
    ask(Protocol::GoodsInfo);
    // Four seconds of refusals and then up to three with the server back make seven, which is
    // below the ten-second limit, so the request is answered without a popup.
    for (int step = 0; step < 16; ++step) app.world.step(0.25f);
    EXPECT_TRUE(answers.empty());
    server->refusesConnections = false;
    for (int step = 0; step < 12; ++step) app.world.step(0.25f);
    EXPECT_EQ(answers, Lines{"400 0 {}"});
    EXPECT_EQ(messages(), 0u);
}

TEST_F(NetworkTest, AServerThatEndsEveryLogInIsGivenUp) {
    connect();
    server->drop();
    frames(2);
    bool logsIn = false;
    // Returning nullopt leaves the log-in unanswered; the flag tells the loop below to cut the
    // connection.
    answer = [&](Protocol, const std::string&) {
        logsIn = true;
        return std::nullopt;
    };
    ask(Protocol::GoodsInfo);
    // 80 steps of 0.25 are 20 seconds. New attempts must not stretch the wait for ever: after
    // repeated failures there is one popup.
    for (int step = 0; step < 80; ++step) {
        app.world.step(0.25f);
        // exchange clears the flag while reading it, so one log-in leads to one drop.
        if (std::exchange(logsIn, false)) server->drop();
    }
    EXPECT_EQ(messages(), 1u);
}

TEST_F(NetworkTest, LogsInAgainBeforeHeldRequestsGoOutOnce) {
    connect();
    application->SetUserKey("key");
    application->SetUserAccountType(AccountType::DEVELOPER);
    // The log-in is answered with a server time in 2031 and other requests with their own body,
    // which lets answers be matched to requests by text.
    answer = [](Protocol protocol, const std::string& body) {
        const std::string time = R"({"serverNowTime":)" + std::to_string(engine::moment(2031, 1, 1).count) + "}";
        return responseOf(protocol, ResponseResult::OK, protocol == Protocol::PlugLogIn ? time : body);
    };
    server->lost = 1;
    ask(Protocol::MissionReward, "under way");
    server->drop(StatusCode::TimeoutDisconnect);
    frames(2);
    EXPECT_EQ(GameServerPhotonEngine::Instance()->curStatus, PeerState::Disconnected);

    // Asked while disconnected, so these two are held. The third comes when reconnecting has
    // already begun and must queue behind them.
    ask(Protocol::MissionReward, "first");
    ask(Protocol::GoodsInfo, "second");
    frames(2);
    ask(Protocol::MissionReward, "third");
    EXPECT_TRUE(sent.empty());
    frames(20);
    ASSERT_EQ(sent.size(), 4u);
    EXPECT_TRUE(sent[0].starts_with("207 {")) << sent[0];
    for (const char* told : {"\"userKey\":\"key\"", "\"accountType\":1"})
        EXPECT_NE(sent[0].find(told), std::string::npos) << sent[0];
    // The clock follows the serverNowTime of the second log-in.
    EXPECT_EQ(engine::calendar(serverNow()).year, 2031) << "the device's clock may have been set meanwhile";
    // With the log-in taken out, the held requests can be compared as a whole, order and number
    // included.
    sent.erase(sent.begin());
    EXPECT_EQ(sent, (Lines{"1301 first", "400 second", "1301 third"}));
    // What the lost connection carried stays unanswered, and nobody else's answer goes there.
    EXPECT_EQ(answers, (Lines{"1301 0 first", "400 0 second", "1301 0 third"}));
    // The request lost with the old connection is not sent again, so its wait runs out and opens
    // the popup.
    for (int second = 0; second < 12; ++second) app.world.step(1);
    EXPECT_EQ(messages(), 1u);
}

TEST_F(NetworkTest, TriesAgainWhenTheConnectionEndsDuringTheLogIn) {
    connect();
    server->drop();
    frames(2);
    server->lost = 1;  // the log-in
    ask(Protocol::GoodsInfo, "first");
    frames(8);
    // Ends the connection while the log-in is still unanswered. The first request must survive
    // this second loss and go out with the one asked after it, once each.
    server->drop();
    frames(2);
    ask(Protocol::GoodsInfo, "second");
    frames(20);
    EXPECT_EQ(answers, (Lines{"400 0 first", "400 0 second"}));
    for (int second = 0; second < 12; ++second) app.world.step(1);
    EXPECT_EQ(messages(), 0u);
}

TEST_F(NetworkTest, ABannedAccountCanOnlyWriteOrLeave) {
    connect();
    server->drop();
    frames(2);
    // The ban arrives as a field of a log-in that otherwise succeeds, so the result code alone
    // does not show it.
    answer = [](Protocol protocol, const std::string&) {
        return responseOf(protocol, ResponseResult::OK, R"({"banReason":1,"friendCode":"12 3"})");
    };
    std::string link;
    // Catches the mail link instead of opening it.
    engine::device().outside.opener = [&](const std::string& address) { link = address; };
    ask(Protocol::GoodsInfo);
    frames(20);
    ask(Protocol::UserInfo);
    for (int second = 0; second < 14; ++second) app.world.step(1);
    // The log-in is the one message sent. Both requests are dropped without a wait of their own,
    // or 14 seconds would have brought a second popup.
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_FALSE(loads());
    ASSERT_EQ(messages(), 1u);
    answerMessage("OnClickYes");
    EXPECT_TRUE(link.starts_with("mailto:support@localhost?subject="));
    // The friend code is escaped for the link: its space becomes %20, the colon %3A and the line
    // end %0A. An unescaped space would break the link.
    EXPECT_NE(link.find("FriendCode%20%3A%2012%203%20%0A"), std::string::npos) << link;
    EXPECT_TRUE(app.world.quitAsked());
}

TEST_F(NetworkTest, WhoWasAwayIsToldOfALogInElsewhereAndOffersNothingElse) {
    connect();
    server->drop();
    frames(2);
    answer = [this](Protocol protocol, const std::string&) {
        // The event is raised while the log-in is being answered, and the log-in itself succeeds.
        // The held request must still not go out, and no reconnection popup may join the notice.
        server->raise(eventOf(EventCode::InformForceLogout, "{}"));
        return responseOf(protocol, ResponseResult::OK, "{}");
    };
    ask(Protocol::GoodsInfo);
    for (int second = 0; second < 14; ++second) app.world.step(1);
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_FALSE(loads());
    EXPECT_EQ(messages(), 1u);
}

TEST_F(NetworkTest, WaitsForTheInternetAndThenSendsOnce) {
    connect();
    // Both requests are held behind a single popup. Confirming while still offline asks again;
    // confirming once online sends them in order, once each.
    engine::device().profile.reachability = engine::Reachability::None;
    ask(Protocol::GoodsInfo, "first");
    ask(Protocol::GoodsInfo, "second");
    ASSERT_EQ(messages(), 1u);
    answerMessage("OnClickConfirm");
    ASSERT_EQ(messages(), 1u) << "it asks again";
    engine::device().profile.reachability = engine::Reachability::Carrier;
    answerMessage("OnClickConfirm");
    frames(4);
    EXPECT_EQ(sent, (Lines{"400 first", "400 second"}));
    EXPECT_EQ(answers.size(), 2u);
}

// An answer shows that the line works: the offline count ends with it.
TEST_F(NetworkTest, AnAnswerEndsTheOfflineCount) {
    connect();
    ask(Protocol::GoodsInfo, "early");
    engine::device().profile.reachability = engine::Reachability::None;
    ask(Protocol::UserInfo, "held");
    engine::device().profile.reachability = engine::Reachability::Carrier;
    frames(4);
    ASSERT_EQ(answers, Lines{"400 0 early"});
    // A restart of the game would take the facade away. The loop then stops, and the check after
    // it names the cause instead of going on with a facade that is gone.
    for (int second = 0; second < 40 && facade; ++second) app.world.step(1);
    ASSERT_TRUE(facade) << "the game has restarted";
    answerMessage("OnClickConfirm");
    frames(4);
    EXPECT_EQ(answers.size(), 2u);
}

// The message of an early answer takes the place of the popup that asks for the internet.
TEST_F(NetworkTest, AHeldRequestGoesOutThoughAnotherMessageTookThePopupsPlace) {
    connect();
    // This callback opens a message of its own and adds nothing to answers, so the single answer
    // counted at the end is that of the held request.
    facade->ReqData_ToGame(Protocol::GoodsInfo, "early", [](int, int, const std::string&) {
        windows().ShowPopupConfirmMessage("title", "message", {});
    });
    engine::device().profile.reachability = engine::Reachability::None;
    ask(Protocol::UserInfo, "held");
    engine::device().profile.reachability = engine::Reachability::Carrier;
    frames(4);
    ASSERT_EQ(messages(), 1u);
    // Confirms the other message, not the one that asks for the internet; the held request has to
    // find its way out without that click.
    answerMessage("OnClickConfirm");
    for (int second = 0; second < 40 && facade; ++second) app.world.step(1);
    ASSERT_TRUE(facade) << "the game has restarted";
    EXPECT_EQ(answers.size(), 1u);
}

TEST_F(NetworkTest, ThePopupThatAsksForTheInternetCanBeTouched) {
    engine::uiRoot()->addChild("PopupParent");
    connect();
    engine::device().profile.reachability = engine::Reachability::None;
    ask(Protocol::GoodsInfo);
    // Long enough for the ten-second limit to pass while the popup is open; the popup must still
    // be there to touch.
    for (int second = 0; second < 25; ++second) app.world.step(1);
    engine::device().profile.reachability = engine::Reachability::Carrier;
    engine::Driver player(app);
    // Touches the button by its place in the interface instead of calling its handler, so it has
    // to be within reach on the screen.
    ASSERT_TRUE(player.touch("Popup_Message/m_btnConfirm"));
    player.frames(30);
    EXPECT_EQ(sent, Lines{"400 {}"});
    EXPECT_EQ(answers.size(), 1u);
    EXPECT_EQ(messages(), 0u);
    EXPECT_FALSE(application->isEscapeDisable);
}

TEST_F(NetworkTest, ARetryHasItsOwnTenSeconds) {
    connect();
    engine::device().profile.reachability = engine::Reachability::None;
    ask(Protocol::GoodsInfo);
    // Nine seconds offline and nine after the retry make 18, with no reconnection popup: the wait
    // begins anew when the request is sent. Three more seconds pass the limit.
    for (int second = 0; second < 9; ++second) app.world.step(1);
    engine::device().profile.reachability = engine::Reachability::Carrier;
    server->lost = 1;
    answerMessage("OnClickConfirm");
    for (int second = 0; second < 9; ++second) app.world.step(1);
    EXPECT_TRUE(loads());
    EXPECT_EQ(messages(), 0u);
    for (int second = 0; second < 3; ++second) app.world.step(1);
    EXPECT_EQ(messages(), 1u);
}

TEST_F(NetworkTest, TheLoadingPopupStandsUntilAHeldRequestIsAnswered) {
    connect();
    server->drop();
    frames(2);
    ask(Protocol::GoodsInfo);
    // The popup is checked on each frame until the answer comes, so a short gap between
    // connecting, logging in and sending would fail. The limit of 30 frames keeps a missing answer
    // from looping for ever.
    for (int frame = 0; frame < 30 && answers.empty(); ++frame, frames(1)) ASSERT_TRUE(loads()) << frame;
    // The log-in and the held request.
    EXPECT_EQ(sent.size(), 2u);
    EXPECT_FALSE(loads());
}

TEST_F(NetworkTest, AConnectionThatNobodyWaitsForEndsTheWaitAllTheSame) {
    // No Result callback is set here; the wait for the connection has to end even so.
    facade->GameServerConnect("server:1");
    for (int second = 0; second < 20; ++second) app.world.step(1);
    EXPECT_EQ(messages(), 0u);
}

TEST_F(NetworkTest, KeepingAliveIsNeitherSeenNorTimed) {
    connect();
    // Sent as 104 without a loading popup, and 20 seconds later no reconnection popup has opened
    // for it.
    facade->ReqData_ToLive("{}");
    EXPECT_FALSE(loads());
    for (int second = 0; second < 20; ++second) app.world.step(1);
    EXPECT_EQ(sent, Lines{"104 {}"});
    EXPECT_EQ(messages(), 0u);
}

TEST_F(NetworkTest, AnExplicitDisconnectIsNotRepaired) {
    connect();
    server->raise(eventOf(EventCode::InformForceLogout, "{}"));
    frames(3);
    // The status still reads Connected while the state is already GameServerDisconnected, so the
    // status alone does not tell whether requests may go out.
    EXPECT_EQ(GameServerPhotonEngine::Instance()->curStatus, PeerState::Connected);
    EXPECT_EQ(GameServerPhotonEngine::Instance()->State->name, "GameServerDisconnected");
    ASSERT_EQ(messages(), 1u);
    // Clears the logout notice, so the message counted at the end is a new one, opened for a
    // request that was not sent.
    windows().CloseAllPopup(true);
    ask(Protocol::GoodsInfo);
    for (int second = 0; second < 14; ++second) app.world.step(1);
    EXPECT_TRUE(sent.empty());
    EXPECT_EQ(messages(), 1u);
}

TEST_F(NetworkTest, EventsReachEverySubscriberUntilItsOwnerIsGone) {
    connect();
    Lines heard;
    // The name is copied into the returned handler, which outlives this call; heard is referred
    // to, as all handlers write to the same list.
    const auto listen = [&](std::string name) {
        return [&heard, name](EventCode code, const std::string& body) {
            heard.push_back(name + " " + std::string(engine::enumName(code)) + " " + body);
        };
    };
    const engine::Ref<engine::Object> first = app.world.make("first"), second = app.world.make("second");
    InformMsgHandlerList& handlers = facade->informMsgHandlers;
    handlers.AddInformEventMsg(*first, listen("replaced"));
    // A second handler for the same owner takes the place of the first, so replaced is not heard.
    handlers.AddInformEventMsg(*first, listen("first"));
    // The code given here does not narrow what arrives: event 99 reaches this handler too.
    handlers.AddInformEventMsg(*second, EventCode::InformUpdateQuestList, listen("second"));
    server->raise(eventOf(EventCode::InformUpdateQuestList, "no json"));
    // Has no message in the expected form and leaves no line in heard.
    server->raise({1, {{4, 7}}});
    frames(2);
    first->destroyNow();
    // An unknown code has an empty name, hence the two spaces in the last expected line. The first
    // owner is gone by now and hears nothing.
    server->raise(eventOf(static_cast<EventCode>(99), "{}"));
    frames(2);
    EXPECT_EQ(heard,
              (Lines{"first InformUpdateQuestList no json", "second InformUpdateQuestList no json", "second  {}"}));
}

TEST_F(NetworkTest, AReachedStepOfAQuestIsAnnounced) {
    connect();
    tables().SetTableJsonData(TABLEDATA::JQuestMission, R"({"array":[{"Id":1,"QuestId":1,"Step":1,"Count":3}]})");
    // The quest starts at step 1 with a count of 0. The step needs 3, so an update to 2 announces
    // nothing and one to 3 adds a single notice.
    account().questData.SetData({{1, 1, 0}});
    const auto announced = [&](const std::string& quests) {
        server->raise(eventOf(EventCode::InformUpdateQuestList, R"({"quests":[)" + quests + "]}"));
        frames(2);
        return QuestNotice::Instance()->questList.size();
    };
    EXPECT_EQ(announced(R"({"id":1,"currentStep":1,"currentCount":2})"), 0u);
    EXPECT_EQ(announced(R"({"id":1,"currentStep":1,"currentCount":3})"), 1u);
}

TEST_F(NetworkTest, AControllerWithoutHandlersOnlyLogsWhatArrives) {
    connect();
    Lines heard;
    facade->informMsgHandlers.AddInformEventMsg(*facade,
                                                [&](EventCode, const std::string& body) { heard.push_back(body); });
    // Replaces the controller after connecting: the request still goes out, but neither its answer
    // nor the event is passed on.
    GameServerPhotonEngine::Instance()->Controller = std::make_shared<ViewController>(facade);
    ask(Protocol::GoodsInfo);
    server->raise(eventOf(EventCode::InformUpdateQuestList, "{}"));
    frames(3);
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_EQ(answers, Lines());
    EXPECT_EQ(heard, Lines());
}

TEST_F(NetworkTest, LogsNameOperationsButNeverWhatTheySay) {
    std::string log;
    const auto former = engine::setLogSink([&](engine::LogLevel, std::string_view line) { log += line; });
    connect();
    ask(Protocol::PlugLogIn, "secret");
    frames(3);
    // Put back before the checks, since the sink above writes to a local string.
    engine::setLogSink(former);
    EXPECT_NE(log.find("PlugLogIn"), std::string::npos);
    EXPECT_EQ(log.find("secret"), std::string::npos);
}

}  // namespace
}  // namespace zorvane
