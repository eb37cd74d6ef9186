/*
 * Drives the real client code against a server in a process of its own, over an encrypted
 * connection. The fixture starts that process on a private folder, points the client at its
 * address and certificate, and turns frames until callbacks have arrived, since nothing is
 * answered between frames. One test plays a stage and then loses the connection and the server;
 * the other splits into two clients that meet in the chat. Restarts reuse the folder, which is how
 * accounts outlive a server.
 */
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/app/app.h"
#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/peer/tcp_peer.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/net/connection/photon_engines.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/protocol/account_operations.h"
#include "game/net/protocol/character_operations.h"
#include "game/net/protocol/friend_operations.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/mission_operations.h"
#include "game/net/protocol/stage_records.h"
#include "game/net/requests/request.h"
#include "game/net/requests/story_requests.h"
#include "game/ui/community/chat/zv_chat_manager.h"
#include "tests/server/real_time.h"
#include "tests/server/server_process.h"

namespace zorvane {
namespace {

class Road : public testing::Test {
protected:
    Road() { begin(); }
    ~Road() override { engine::GamePeer::setMaker({}); }

    // Also serves as a restart: the old process goes first, because the new one works on the same
    // folder. Certificate and address are taken from the new process each time.
    void begin() {
        server.reset();
        server.emplace(folder);
        engine::GamePeer::setMaker(engine::tcpPeers(server->certificate));
        ZorvaneApplication::Instance()->LoginServerAddress = server->address;
    }
    // Each turn advances the client by only two milliseconds of its own time, so its time limits
    // pass slowly while the other process works.
    bool until(const std::function<bool()>& test) { return server::framesUntil(app, 0.002f, test); }
    // What the server answers to a request.
    template <Protocol protocol>
    typename Operation<protocol>::Response ask(const typename Operation<protocol>::Request& request) {
        using Response = typename Operation<protocol>::Response;
        std::optional<Response> answer;
        // A success without a body still sets the answer, to a default response, so the wait below
        // ends for it as well.
        send<protocol>(request, [&](int result, const Response* reply) {
            EXPECT_EQ(result, 0) << engine::enumName(protocol);
            answer = reply ? *reply : Response();
        });
        EXPECT_TRUE(until([&] { return answer.has_value(); })) << engine::enumName(protocol);
        return answer.value_or(Response());
    }
    void makeTrouble(const std::string& trouble) {
        const engine::WebCall call = engine::device().web.post(server->web + "/trouble", trouble);
        // A failed ASSERT leaves only this function; the calling test goes on and fails at its own
        // checks.
        ASSERT_TRUE(until([&] { return call.done(); }));
        ASSERT_EQ(call.error(), "");
    }
    int gold() {
        for (const UserGoods& goods : ask<Protocol::GoodsInfo>({}).goodsList)
            if (goods.goodsId == static_cast<int>(GoodsId::GOLD)) return goods.goodsCount;
        // Tells a purse without a gold entry from one that holds 0.
        return -1;
    }

    // The order of these members matters. The folder's name is needed by the app and the server,
    // and destruction runs backwards: server, app, and the folder last.
    const server::OwnFolder own;
    const std::string folder = own.path;
    engine::App app{{.headless = true, .settings = folder + "/device"}};
    std::optional<ServerProcess> server;
};

TEST_F(Road, FromTheFirstLogInThroughAStage) {
    const auto facade = testPhotonServer::Instance();
    facade->CreateAndRegisterResponseHandler(server->address);
    bool connected = false;
    facade->Result = [&](bool ok) { connected = ok; };
    facade->GameServerConnect(server->address);
    ASSERT_TRUE(until([&] { return connected; }));

    ask<Protocol::CheckVersion>({.protocolVersion = std::string(Variables::g_ProtocolVersion)});
    ReqAccountCreate newcomer;
    newcomer.accountType = static_cast<int>(AccountType::DEVELOPER);
    newcomer.name = "Newcomer";
    const auto application = ZorvaneApplication::Instance();
    application->SetUserAccountType(AccountType::DEVELOPER);
    // The key has to be stored before the next line reads it back. The test never logs in again
    // after the cuts further down, so the client must manage that with what it holds.
    application->SetUserKey(ask<Protocol::AccountCreate>(newcomer).userKey);
    application->SetAccountLoginInfo(ask<Protocol::AccountLogin>({.userKey = application->UserKey()}));
    ASSERT_EQ(ask<Protocol::TeamList>({}).teamList.size(), 3u);
    const int before = gold();
    // The client's missions are filled before the stage, so that the count checked afterwards can
    // only have come while it was played.
    account().missionData.SetMission(ask<Protocol::MissionList>({}).missionList);

    // A stage, from the team's choice to the rewards.
    std::string road;
    // Each step sends the next request from inside its callback, even after a refusal, and adds a
    // word to road. The text therefore names the step that failed, and the last word ends the
    // wait.
    testPhotonServer::RequestStoryStageBattleIn(1, GameCommon::FIRST_STAGE_ID, [&](bool entered) {
        road += entered ? "in " : "refused ";
        testPhotonServer::RequestStoryStageBattleStart([&](bool started) {
            road += started ? "begun " : "unpaid ";
            testPhotonServer::RequestStoryStageBattleEnd(
                GameCommon::FIRST_STAGE_ID, BattleResult::WIN, {}, {}, {},
                [&](int result, int, const std::string& body) {
                    road += result == 0 && engine::fromJson<ResStoryStageBattleEnd>(body) ? "won" : "lost";
                });
        });
    });
    ASSERT_TRUE(until([&] { return road.ends_with("won") || road.ends_with("lost"); })) << road;
    EXPECT_EQ(road, "in begun won");
    // Told by an event.
    const MissionInfo& clears = account().missionData.m_clientMissionData.m_DicMission[MissionType::DAILY].at(1);
    EXPECT_EQ(std::pair(clears.missionId, clears.count), std::pair(1002, 1));
    const int after = gold();
    EXPECT_GT(after, before);

    // A cut connection costs nothing but a log-in, and neither does a server that was killed.
    makeTrouble(R"({"protocol":"UserInfo","hangUp":true})");
    // The empty callback is enough because the server hangs up on this request; the wait below
    // looks at the connection instead.
    facade->ReqData_ToGame(Protocol::UserInfo, engine::toJson(ReqUserInfo()), {});
    const auto connection = GameServerPhotonEngine::Instance();
    ASSERT_TRUE(until([&] { return connection->curStatus == engine::PeerState::Disconnected; }));
    EXPECT_EQ(gold(), after);
    // The same gold from a new process shows that the reward had been written down. Waiting for
    // the disconnect first makes sure that the question does not go out on the old connection.
    begin();
    ASSERT_TRUE(until([&] { return connection->curStatus == engine::PeerState::Disconnected; }));
    EXPECT_EQ(gold(), after);
    engine::logInfo(engine::format("gold: {0}, after the stage {1}", before, after));
}

// Each of the two says hello, answers the other, and asks whom the service has named to be friends.
TEST_F(Road, TwoClientProcessesChatAndBecomeFriends) {
    // The fork comes after the fixture has started the server and before either side connects, so
    // both processes share one server and each opens its own connection.
    const pid_t child = fork();
    const std::string name = child == 0 ? "Bob" : "Ann";
    const auto meet = [&] {
        const auto facade = testPhotonServer::Instance();
        facade->CreateAndRegisterResponseHandler(server->address);
        bool connected = false;
        facade->Result = [&](bool ok) { connected = ok; };
        facade->GameServerConnect(server->address);
        ASSERT_TRUE(until([&] { return connected; }));
        ReqAccountCreate newcomer;
        newcomer.accountType = static_cast<int>(AccountType::DEVELOPER);
        newcomer.name = name;
        const auto entry = ask<Protocol::AccountLogin>({.userKey = ask<Protocol::AccountCreate>(newcomer).userKey});
        sessionToken = entry.userToken;
        // The other client must find this code in a greeting to ask for the friendship, so it is
        // set before the chat connects.
        account().userData.teamInfoData.friendCode = entry.friendCode;

        const auto chat = app.world.make("Chat")->add<zvChatManager>();
        chat->chatID_Dev = "test";
        chat->ConnectChat();
        ASSERT_TRUE(until([&] { return chat->CUR_CHANNEL_ID() == 1; }));
        // Looks the line up anew at each call, since a pointer into the list might not outlast new
        // messages. Names serve as texts, so a line that differs from the own name is the other's.
        const auto greeting = [&]() -> const ChattingData* {
            for (const ChattingData& line : *chat->GetChatMessage())
                if (line.m_ChatType == eChatType::NORMAL && *line.m_Text != name) return &line;
            return nullptr;
        };
        const auto greet = [&] { chat->SendChatMessage({.m_ChatType = eChatType::NORMAL, .m_Text = name}); };
        greet();
        ASSERT_TRUE(until(greeting));
        // The first hello may have gone out before the other had joined. Having heard from the
        // other, this one knows that a second will reach it.
        greet();

        ReqFriendRequest request;
        request.friendCode = *greeting()->m_FriendCode;
        ask<Protocol::FriendRequest>(request);
        std::vector<FriendInfo> friends;
        // Asks again until the list fills, because the other process may not have sent its own
        // request yet.
        ASSERT_TRUE(until([&] { return !(friends = ask<Protocol::FriendList>({}).friendList).empty(); }));
        EXPECT_EQ(friends[0].name, *greeting()->m_Text);
    };
    // An exception in the child must not escape, or it would run on into the test runner as a
    // second copy of it.
    EXPECT_NO_THROW(meet());
    // Leaves without destructors, which would otherwise stop the server and delete the folder that
    // the parent still uses. A failed check becomes exit code 1.
    if (child == 0) _exit(HasFailure());
    int status = -1;
    waitpid(child, &status, 0);
    // Zero means a normal exit with code 0; a crash or a failed check in the child gives another
    // value.
    EXPECT_EQ(status, 0);
}

}  // namespace
}  // namespace zorvane
