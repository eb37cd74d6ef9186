#include "engine/peer/chat_peer.h"

#include <gtest/gtest.h>

namespace {

using namespace engine;
using Lines = std::vector<std::string>;

struct User : ChatPeerListener {
    std::shared_ptr<ChatPeer> peer;
    Lines heard;

    User(const std::shared_ptr<ChatHub>& hub, const std::string& name) : peer(ChatPeer::create(*this, hub)) {
        EXPECT_TRUE(peer->Connect("id", "1.0", name));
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

    Lines frames(int count = 3) {
        heard.clear();
        for (int i = 0; i < count && peer; ++i) peer->Service();
        return heard;
    }
};

TEST(ChatPeer, HearsItsChannelsAndTheirHistory) {
    auto hub = std::make_shared<ChatHub>();
    for (const char* text : {"1", "2", "3"}) hub->publish("system", {"server", text});
    User ann(hub, "ann"), bob(hub, "bob");
    EXPECT_FALSE(ann.peer->Subscribe({"notice"}));
    EXPECT_EQ(ann.frames(), Lines{"connected"});
    bob.frames();

    ann.peer->Subscribe({"notice", "system"}, 2);
    EXPECT_EQ(ann.heard, Lines{"connected"});  // never told from inside a call
    EXPECT_EQ(ann.frames(), (Lines{"in notice", "in system", "system server:2", "system server:3"}));
    bob.peer->PublishMessage("notice", "hello");
    bob.peer->PublishMessage("other", "unheard");
    EXPECT_EQ(ann.frames(), Lines{"notice bob:hello"});
    EXPECT_EQ(ann.peer->FindChannel("notice")->ToStringMessages(), "bob: hello\n");

    bob.peer->SendPrivateMessage("ann", "psst");
    EXPECT_EQ(ann.frames(), Lines{"ann:bob bob:psst"});
    ann.peer->Unsubscribe({"notice"});
    bob.peer->PublishMessage("notice", "too late");
    EXPECT_EQ(ann.frames(), Lines{"left notice"});
    EXPECT_EQ(ann.peer->FindChannel("notice"), nullptr);
}

TEST(ChatPeer, ConnectsAgainAfterALoss) {
    auto hub = std::make_shared<ChatHub>();
    User ann(hub, "ann");
    ann.frames();
    hub->refusesSubscriptions = true;
    ann.peer->Subscribe({"club"});
    EXPECT_EQ(ann.frames(), Lines{"not in club"});

    hub->drop();
    hub->refusesConnections = true;
    EXPECT_EQ(ann.frames(), Lines{"disconnected"});
    EXPECT_TRUE(ann.peer->Connect("id", "1.0", "ann"));
    EXPECT_EQ(ann.frames(), Lines{"disconnected"});
    hub->refusesConnections = false;
    EXPECT_TRUE(ann.peer->Connect("id", "1.0", "ann"));
    EXPECT_EQ(ann.frames(), Lines{"connected"});
}

}  // namespace
