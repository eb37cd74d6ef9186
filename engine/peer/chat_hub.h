#pragma once

#include <deque>
#include <set>

#include "engine/peer/chat_wire.h"
#include "engine/peer/peer_server.h"

namespace engine {

class LoopbackServer;

// The chat service, whatever brings its requests: keeps the latest of what was said on each channel and passes it on
// under the name that its sender has proved. Belongs to one thread.
class ChatHub {
public:
    using Rule = std::function<bool(const std::string& user, const std::string&)>;
    struct Rules {
        Rule admits;     // with this proof
        Rule mayListen;  // on this channel
        // This text, on a channel that they listen on.
        std::function<bool(const std::string& user, const std::string& channel, const std::string& text)> maySpeak;
    };
    explicit ChatHub(Rules rules) : m_rules(std::move(rules)) {}

    using Send = std::function<void(const PeerEvent&)>;
    static bool serves(const PeerRequest& request) { return request.code >= static_cast<uint8_t>(ChatCode::Enter); }
    // `send` reaches that connection until it is closed.
    void take(ConnectionId connection, const PeerRequest& request, const Send& send);
    void closed(ConnectionId connection) { m_members.erase(connection); }
    // For a proof that has lost its worth: the user has to enter again.
    void expel(const std::string& user);
    // A connection from inside this process, which must not be used once the hub is gone.
    std::shared_ptr<LoopbackServer> loopback(ConnectionId connection);

    // The service's own word, which no rule limits. Members who may no longer listen leave the channel and are told so.
    void publish(const std::string& channel, const std::string& sender, const std::string& text);
    std::map<std::string, int> listenersByChannel() const;

private:
    struct Member {
        std::string user;
        Send send;
        std::set<std::string> channels = {};
        std::set<std::string> friends = {};
    };

    void enter(ConnectionId connection, const ChatPacket& asked, const Send& send);
    void subscribe(Member& member, const ChatPacket& asked);
    void whisper(const Member& from, const ChatPacket& asked);

    Rules m_rules;
    std::map<ConnectionId, Member> m_members;
    std::map<std::string, std::deque<ChatPacket>> m_history;
};

}  // namespace engine
