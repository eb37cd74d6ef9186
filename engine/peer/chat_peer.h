#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/fields.h"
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
    virtual void OnSubscribed(const std::vector<std::string>& channels, const std::vector<bool>& results) = 0;
    virtual void OnUnsubscribed(const std::vector<std::string>& channels) = 0;

protected:
    ~ChatPeerListener() = default;
};

class ChatPeer;

// The chat service, inside this process: keeps what was said on each channel and passes it on. Belongs to the main
// thread.
class ChatHub : public std::enable_shared_from_this<ChatHub> {
public:
    // The one that peers join unless they are told another.
    static const std::shared_ptr<ChatHub>& shared();

    void publish(const std::string& channel, const ChatMessage& message);
    void drop();  // everybody's connection

    bool refusesConnections = false;
    bool refusesSubscriptions = false;
    int lost = 0;  // so many of the next messages reach nobody

private:
    friend ChatPeer;
    std::vector<std::shared_ptr<ChatPeer>> connected();

    std::map<std::string, std::vector<ChatMessage>> m_history;
    std::vector<std::weak_ptr<ChatPeer>> m_peers;
};

// One user's connection to the chat service; connects again after a loss.
class ChatPeer : public std::enable_shared_from_this<ChatPeer> {
public:
    static std::shared_ptr<ChatPeer> create(ChatPeerListener& listener,
                                            std::shared_ptr<ChatHub> hub = ChatHub::shared());

    void SetRegion(const std::string&) {}  // there is one hub for all of them
    // True when the attempt has begun.
    bool Connect(const std::string& application, const std::string& version, const std::string& user);
    void Disconnect();
    // Once a frame: runs the listener's callbacks.
    void Service();

    // False without a connection. `history` is how many of the latest messages are delivered at once.
    bool Subscribe(const std::vector<std::string>& channels, int history = 0);
    bool Unsubscribe(const std::vector<std::string>& channels);
    bool PublishMessage(const std::string& channel, const std::string& text);
    bool SendPrivateMessage(const std::string& user, const std::string& text);

    const std::string& UserId() const { return m_user; }
    // Among both kinds of channel; none when it is not subscribed.
    ChatChannel* FindChannel(const std::string& name);

    std::map<std::string, ChatChannel> PublicChannels;
    std::map<std::string, ChatChannel> PrivateChannels;  // named "user:user"

private:
    friend ChatHub;
    ChatPeer(ChatPeerListener& listener, std::shared_ptr<ChatHub> hub) : m_listener(listener), m_hub(std::move(hub)) {}

    void enter(ChatState state);
    void join(const std::vector<std::string>& channels, int history);
    void receive(const std::string& channel, std::vector<ChatMessage> messages);
    void receivePrivate(const std::string& channel, const ChatMessage& message);

    ChatPeerListener& m_listener;
    std::shared_ptr<ChatHub> m_hub;
    std::string m_user;
    ChatState m_state = ChatState::Disconnected;
    ReportQueue m_reports;
};

}  // namespace engine
