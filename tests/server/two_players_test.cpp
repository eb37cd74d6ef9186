// Whole games, each in a process and on a device of its own, on one server.

#include <gtest/gtest.h>

#include "engine/app/driver.h"
#include "engine/peer/tcp_peer.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_scene.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/operations.h"
#include "game/net/requests/request.h"
#include "game/program/local_game.h"
#include "tests/server/real_time.h"
#include "tests/server/server_process.h"

namespace zorvane {
namespace {

// FriendRequest and FriendAccept both take this request, and both name the other player by the
// code computed from the serial number.
ReqFriendCode codeOf(int64_t serial) {
    ReqFriendCode request;
    request.friendCode = GameCommon::GetFriendCode(serial);
    return request;
}

// A headless game with a Driver that plays it through the screen, while ask() talks to the server
// directly. The peer maker and the server address are set outside m_game, so two of these in one
// process would share them.
class Person {
public:
    Person(const ServerProcess& server, const std::string& device)
        : m_game({.headless = true, .open = std::string(ZorvaneScene::SceneName_Login), .settings = device}) {
        engine::GamePeer::setMaker(engine::tcpPeers(server.certificate));
        lookUpServersAt(server.web);
        // Connected before open() below, so that the first scene loaded is caught as well.
        m_game.app.world.sceneLoaded.connect([] {
            if (const auto application = ZorvaneApplication::existing()) application->EnableBundle = false;
        });
        m_game.app.open(m_game.app.options.open);
    }

    // The first time the game asks what the team shall be called.
    void signIn(const char* name) {
        touch("btnLudoviaLogin");
        // A null name stands for an account that already has one: PopupNickName is then not
        // awaited.
        if (name) {
            touch("PopupNickName/inputNickName");
            m_player.type(name);
            touch("PopupNickName/btnOk");
            touch("Popup_Message/m_btnYes");
        }
        awaitSight("btnTouchLogin");
    }
    void awaitSight(const std::string& path) {
        // The order matters: find() is dereferenced only once the path is shown.
        until([&] { return m_player.shown(path) && m_player.obstacle(*m_player.find(path)).empty(); });
    }
    std::string read(const std::string& path) { return m_player.textOf(path); }

    void until(const std::function<bool()>& test) {
        // In a child process this exception ends in the noexcept lambda of begin(), which
        // terminates the child, and awaitEnd() sees a status other than 0.
        if (!server::framesUntil(m_game.app, kFrame, test)) throw std::runtime_error("a player waits in vain");
    }
    template <Protocol protocol>
    ReplyOf<protocol> ask(const RequestOf<protocol>& request = {}) {
        std::optional<ReplyOf<protocol>> answer;
        // Kept apart from answer because a null reply also ends the wait; value() then throws at
        // once instead of frames running until the time is up.
        bool isAnswered = false;
        sendQuietly<protocol>(request, [&](int, const ReplyOf<protocol>* reply) {
            if (reply) answer = *reply;
            isAnswered = true;
        });
        until([&] { return isAnswered; });
        return answer.value();
    }

private:
    static constexpr float kFrame = 0.01f;

    void touch(const std::string& path) {
        awaitSight(path);
        m_player.seconds(0.5f);  // until it rests
        m_player.touch(path);
    }

    Game m_game;
    engine::Driver m_player{m_game.app};
};

class TwoPlayers : public testing::Test {
protected:
    // Somebody who plays meanwhile.
    template <class Life>
    pid_t begin(Life live) {
        const pid_t process = fork();
        if (process != 0) return process;
        // noexcept keeps an exception from unwinding into the child's copy of the test runner.
        [&]() noexcept { live(); }();
        // _exit skips destructors, so the child does not tear down the server and folder that the
        // parent still uses. A failed EXPECT in the child becomes exit status 1.
        _exit(HasFailure());
    }
    static void awaitEnd(pid_t process) {
        int end = 0;
        waitpid(process, &end, 0);
        EXPECT_EQ(end, 0);
    }

    const server::OwnFolder own;
    // Only folder is a reference; annsPhone and annsTablet are strings of their own. All three
    // need own to be declared first.
    const std::string &folder = own.path, annsPhone = folder + "/ann", annsTablet = folder + "/tablet";
    ServerProcess server{folder + "/server"};
};

TEST_F(TwoPlayers, MeetInAClubAndAsFriendsAndPlayOnOneDeviceEach) {
    const pid_t ann = begin([&] {
        Person me(server, annsPhone);
        me.signIn("Ann");
        me.ask<Protocol::GuildCreate>({.name = "Meeting", .mark = 1});
        std::vector<FriendInfo> requests;
        // The processes run side by side, so Ann polls until Bob's request has arrived.
        me.until([&] { return !(requests = me.ask<Protocol::FriendRequestList>().requestList).empty(); });
        EXPECT_EQ(requests[0].name, "Bob");
        me.ask<Protocol::FriendAccept>(codeOf(requests[0].userSN));
        me.awaitSight("Popup_Message");
        EXPECT_EQ(me.read("Popup_Message/m_lblDesc"), "This account was used on another device.");
    });
    const pid_t bob = begin([&] {
        Person me(server, folder + "/bob");
        me.signIn("Bob");
        std::optional<GuildInfo> club;
        me.until([&] {
            for (const GuildInfo& one : me.ask<Protocol::GuildRecommendList>({.maxMemberCount = 99}).guildList)
                if (one.leaderName == "Ann") club = one;
            return club.has_value();
        });
        ReqGuildJoinRequest request;
        request.guildCode = club->guildCode;
        me.ask<Protocol::GuildJoinRequest>(request);
        const auto members = me.ask<Protocol::GuildMemberList>().memberList;
        // Guards the index below. ASSERT only leaves this lambda, and begin() still reports the
        // failure.
        ASSERT_EQ(members.size(), 2u);
        EXPECT_EQ(members[0].name, "Ann");
        me.ask<Protocol::FriendRequest>(codeOf(members[0].userSn));
        // The list fills once Ann has accepted, so Bob's end also proves that her account exists
        // and can be copied.
        me.until([&] { return !me.ask<Protocol::FriendList>().friendList.empty(); });
    });
    awaitEnd(bob);

    std::filesystem::create_directory(annsTablet);
    // The same identity makes the tablet sign in as Ann. The folder must exist already, or copy
    // would create a file of that name.
    std::filesystem::copy(annsPhone + "/identity.jsonl", annsTablet);
    awaitEnd(begin([&] {
        Person me(server, annsTablet);
        me.signIn(nullptr);
        EXPECT_EQ(account().userData.GetTeamName(), "Ann");
    }));
    // Ann is awaited last, because the popup she waits for comes only after the tablet has signed
    // in.
    awaitEnd(ann);
}

}  // namespace
}  // namespace zorvane
