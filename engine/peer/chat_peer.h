#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/fields.h"
#include "engine/peer/chat_wire.h"
#include "engine/peer/report_queue.h"

namespace engine {

ENUM(ChatState, Disconnected, Connecting, Connected)

struct ChatMessage {
    std::string sender;
    std::string text;
};

struct ChatChannel {
    std::string Name;
    std::vector<ChatMessage> Messages;

    void ClearMessages() { Messages.clear(); }
    std::string ToStringMessages() const;  // a line "sender: text" for each
};

// Hears what a chat peer has to tell, only from inside the peer's `Service`.
class ChatPeerListener {
public:
    virtual void OnConnected() = 0;
    virtual void OnDisconnected() = 0;
    virtual void OnChatStateChange(ChatState state) = 0;
    virtual void OnGetMessages(const std::string& channel, const std::vector<std::string>& senders,
                               const std::vector<std::string>& messages) = 0;
    virtual void OnPrivateMessage(const std::string& sender, const std::string& message,
                                  const std::string& channel) = 0;
    // A refusal may also come later, when the listener has lost the right to listen.
    virtual void OnSubscribed(const std::vector<std::string>& channels, const std::vector<bool>& results) = 0;
    virtual void OnUnsubscribed(const std::vector<std::string>& channels) = 0;
    virtual void OnStatusUpdate(const std::string& /*friendId*/, int /*status*/, const std::string& /*message*/) {}

protected:
    ~ChatPeerListener() = default;
};

// One user's encrypted connection to the chat service; may connect again after a loss.
class ChatPeer : public std::enable_shared_from_this<ChatPeer>, GamePeerListener {
public:
    struct Server {
        std::string address;         // "host:port"
        std::string application;     // as the server at that address knows it
        GamePeer::Maker maker = {};  // for a service that is reached in a way of its own
    };
    // Its connections are game peers, or what the maker at the time of this call makes.
    static std::shared_ptr<ChatPeer> create(ChatPeerListener& listener, Server server);
    static void setMaker(GamePeer::Maker maker);
    virtual ~ChatPeer();

    void SetRegion(const std::string&) {}  // there is one hub for all of them
    // True when the attempt has begun. `proof` shows the service that this is the user.
    bool Connect(const std::string& applicationId, const std::string& version, const std::string& user,
                 const std::string& proof);
    void Disconnect();
    // Once a frame: runs the listener's callbacks.
    void Service();

    // False without a connection. `history` is how many of the latest messages are delivered at once.
    bool Subscribe(const std::vector<std::string>& channels, int history = 0);
    bool Unsubscribe(const std::vector<std::string>& channels);
    bool PublishMessage(const std::string& channel, const std::string& text);  // on a subscribed one
    bool SendPrivateMessage(const std::string& user, const std::string& text);
    // A user hears of the status that their friends set from then on.
    bool AddFriends(const std::vector<std::string>& users);
    bool SetOnlineStatus(int status, const std::string& message = {});

    const std::string& UserId() const { return m_user; }
    // Among both kinds of channel; none when it is not subscribed.
    ChatChannel* FindChannel(const std::string& name);

    std::map<std::string, ChatChannel> PublicChannels;
    std::map<std::string, ChatChannel> PrivateChannels;  // named "user:user"

private:
    ChatPeer(ChatPeerListener& listener, Server server);

    void DebugReturn(DebugLevel, const std::string&) override {}
    void OnOperationResponse(const PeerResponse&) override {}
    void OnStatusChanged(StatusCode statusCode) override;
    void OnEvent(const PeerEvent& eventData) override;

    void enter(ChatState state);
    bool send(const ChatPacket& packet);
    void hear(const ChatPacket& packet);

    ChatPeerListener& m_listener;
    Server m_server;
    GamePeer::Maker m_maker;
    std::shared_ptr<GamePeer> m_line;
    std::string m_user, m_proof;
    ChatState m_state = ChatState::Disconnected;
    ReportQueue m_reports;
};

}  // namespace engine
