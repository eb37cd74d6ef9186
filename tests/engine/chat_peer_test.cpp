/*
 * Runs chat clients against a ChatHub in the same process, over loopback lines. A User owns a
 * ChatPeer and is also its listener, and writes what it is told into heard. Nothing is told until
 * Service() runs, so a test acts, calls frames() and compares the lines. rules() decides who may
 * sign in, listen and speak. The hub is declared before the users in each test, so it is destroyed
 * after them.
 */
#include "engine/peer/chat_peer.h"

#include <gtest/gtest.h>

#include "engine/peer/chat_hub.h"
#include "engine/peer/loopback.h"

namespace {

using namespace engine;
using Lines = std::vector<std::string>;

// Everybody's proof is their name with a "!". Nobody may listen on "club", or speak on "system".
ChatHub::Rules rules() {
    return {[](const std::string& user, const std::string& proof) { return proof == user + "!"; },
            [](const std::string&, const std::string& channel) { return channel != "club"; },
            [](const std::string&, const std::string& channel, const std::string&) { return channel != "system"; }};
}

struct User : ChatPeerListener {
    std::shared_ptr<LoopbackServer> line;
    std::shared_ptr<ChatPeer> peer;
    Lines heard;

    User(ChatHub& hub, ConnectionId connection, const std::string& name, const std::string& proof)
        : line(hub.loopback(connection)) {
        // The maker is shared by all peers and used by create(), so it is set for this one peer
        // and cleared again. Each user thus gets a line of its own.
        ChatPeer::setMaker(line->maker());
        peer = ChatPeer::create(*this, {"local:0", "test"});
        ChatPeer::setMaker({});
        // True only means that the attempt has begun. A wrong proof passes here too and shows up
        // later as "disconnected".
        EXPECT_TRUE(peer->Connect("id", "1.0", name, proof));
    }
    void OnConnected() override { heard.emplace_back("connected"); }
    void OnDisconnected() override { heard.emplace_back("disconnected"); }
    void OnChatStateChange(ChatState) override {}
    void OnGetMessages(const std::string& channel, const Lines& senders, const Lines& messages) override {
        for (size_t i = 0; i < senders.size(); ++i) heard.push_back(channel + " " + senders[i] + ":" + messages[i]);
    }
    void OnPrivateMessage(const std::string& sender, const std::string& message, const std::string& channel) override {
        heard.push_back(channel + " " + sender + ":" + message);
    }
    void OnSubscribed(const Lines& channels, const std::vector<bool>& results) override {
        for (size_t i = 0; i < channels.size(); ++i) heard.push_back((results[i] ? "in " : "not in ") + channels[i]);
    }
    void OnUnsubscribed(const Lines& channels) override { heard.push_back("left " + channels[0]); }
    void OnStatusUpdate(const std::string& user, int status, const std::string& message) override {
        heard.push_back(user + " is " + std::to_string(status) + ":" + message);
    }

    // Old lines are cleared first, so the result holds only what these frames brought. Several
    // rounds leave time for a request and its answer to cross.
    Lines frames(int count = 10) {
        heard.clear();
        for (int i = 0; i < count && peer; ++i) peer->Service();
        return heard;
    }
};

TEST(ChatPeer, HearsOnlyOfItsFriendsStatus) {
    ChatHub hub(rules());
    User ann(hub, 1, "ann", "ann!"), bob(hub, 2, "bob", "bob!");
    ann.frames();
    bob.frames();
    ann.peer->AddFriends({"bob"});
    ann.peer->SetOnlineStatus(2);
    ann.frames();
    bob.peer->SetOnlineStatus(3, "away");
    // Bob is told neither of his own change nor of Ann's status 2, since he has not added her as a
    // friend.
    EXPECT_EQ(bob.frames(), Lines{});
    EXPECT_EQ(ann.frames(), Lines{"bob is 3:away"});
}

TEST(ChatPeer, HearsItsChannelsAndTheirHistory) {
    ChatHub hub(rules());
    // Published before anybody listens, so these can reach Ann only as history. She asks for two
    // and gets "2" and "3", oldest first.
    for (const char* text : {"1", "2", "3"}) hub.publish("system", "server", text);
    User ann(hub, 1, "ann", "ann!"), bob(hub, 2, "bob", "bob!");
    // No frame has run since Connect, so the peer is not connected yet. The request is refused,
    // not kept for later: the next frames bring no "in notice".
    EXPECT_FALSE(ann.peer->Subscribe({"notice"}));
    EXPECT_EQ(ann.frames(), Lines{"connected"});
    bob.frames();
    bob.peer->Subscribe({"notice", "system", "other"});
    bob.frames();

    ann.peer->Subscribe({"notice", "system"}, 2);
    EXPECT_EQ(ann.heard, Lines{"connected"});  // never told from inside a call
    EXPECT_EQ(ann.frames(), (Lines{"in notice", "in system", "system server:2", "system server:3"}));
    bob.peer->PublishMessage("notice", "hello");
    // Ann is not on "other", and the rules let nobody speak on "system", so of these three
    // messages only "hello" reaches her.
    bob.peer->PublishMessage("other", "unheard");
    bob.peer->PublishMessage("system", "forbidden");
    EXPECT_EQ(ann.frames(), Lines{"notice bob:hello"});
    EXPECT_EQ(ann.peer->FindChannel("notice")->ToStringMessages(), "bob: hello\n");

    bob.peer->SendPrivateMessage("ann", "psst");
    EXPECT_EQ(ann.frames(), Lines{"ann:bob bob:psst"});
    ann.peer->Unsubscribe({"notice"});
    bob.peer->PublishMessage("notice", "too late");
    EXPECT_EQ(ann.frames(), Lines{"left notice"});
    EXPECT_EQ(ann.peer->FindChannel("notice"), nullptr);
}

TEST(ChatPeer, NobodySpeaksUnderAnothersName) {
    ChatHub hub(rules());
    // Eve claims the name bob, whose proof would be "bob!", so the hub turns connection 3 away.
    User ann(hub, 1, "ann", "ann!"), bob(hub, 2, "bob", "bob!"), eve(hub, 3, "bob", "eve!");
    EXPECT_EQ(eve.frames(), Lines{"disconnected"});
    for (User* user : {&ann, &bob}) {
        user->frames();
        user->peer->Subscribe({"notice"});
        user->frames();
    }
    // The packet names ann as its sender and is handed straight to the hub, past any peer. From
    // connection 3, which never signed in, it is dropped. From connection 2 it goes out under bob,
    // the name that connection signed in with.
    const auto forged = ChatPacket{ChatCode::Publish, "notice", "ann", "it is me"}.as<PeerRequest>();
    hub.take(3, forged, {});
    hub.take(2, forged, {});
    EXPECT_EQ(ann.frames(), Lines{"notice bob:it is me"});
}

TEST(ChatPeer, ConnectsAgainAfterALoss) {
    ChatHub hub(rules());
    User ann(hub, 1, "ann", "ann!");
    ann.frames();
    ann.peer->Subscribe({"club", "notice"});
    // One refused channel does not spoil the others in the same request, as each has its own
    // result.
    EXPECT_EQ(ann.frames(), (Lines{"not in club", "in notice"}));

    ann.line->drop();
    ann.line->refusesConnections = true;
    EXPECT_EQ(ann.frames(), Lines{"disconnected"});
    // A loss also forgets the channels. After the last Connect only "connected" is heard, so a
    // client has to subscribe again.
    EXPECT_FALSE(ann.peer->FindChannel("notice"));
    EXPECT_TRUE(ann.peer->Connect("id", "1.0", "ann", "ann!"));
    // The refused line is reported by callback, as Connect has already returned true. The same
    // peer can then try again.
    EXPECT_EQ(ann.frames(), Lines{"disconnected"});
    ann.line->refusesConnections = false;
    EXPECT_TRUE(ann.peer->Connect("id", "1.0", "ann", "ann!"));
    EXPECT_EQ(ann.frames(), Lines{"connected"});
}

}  // namespace
