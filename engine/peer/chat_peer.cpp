#include "engine/peer/chat_peer.h"

namespace engine {

static void remember(std::vector<ChatMessage>& messages, const ChatMessage& message) {
    constexpr size_t kKept = 200;
    messages.push_back(message);
    if (messages.size() > kKept) messages.erase(messages.begin());
}

std::string ChatChannel::ToStringMessages() const {
    std::string lines;
    for (const auto& [sender, text] : Messages) lines += sender + ": " + text + "\n";
    return lines;
}

const std::shared_ptr<ChatHub>& ChatHub::shared() {
    static const auto hub = std::make_shared<ChatHub>();
    return hub;
}

std::vector<std::shared_ptr<ChatPeer>> ChatHub::connected() {
    std::erase_if(m_peers, [](const auto& peer) { return peer.expired(); });
    std::vector<std::shared_ptr<ChatPeer>> open;
    for (const auto& peer : m_peers) {
        if (auto held = peer.lock(); held->m_state == ChatState::Connected) open.push_back(std::move(held));
    }
    return open;
}

void ChatHub::publish(const std::string& channel, const ChatMessage& message) {
    if (lost > 0) {
        --lost;
        return;
    }
    remember(m_history[channel], message);
    for (const auto& peer : connected()) {
        if (peer->PublicChannels.contains(channel)) peer->receive(channel, {message});
    }
}

void ChatHub::drop() {
    for (const auto& peer : connected()) peer->Disconnect();
}

std::shared_ptr<ChatPeer> ChatPeer::create(ChatPeerListener& listener, std::shared_ptr<ChatHub> hub) {
    std::shared_ptr<ChatPeer> peer(new ChatPeer(listener, std::move(hub)));
    peer->m_hub->m_peers.push_back(peer);
    return peer;
}

void ChatPeer::Service() { m_reports.run(shared_from_this()); }

void ChatPeer::enter(ChatState state) {
    m_state = state;
    m_reports.add([this, state] { m_listener.OnChatStateChange(state); });
}

bool ChatPeer::Connect(const std::string& application, const std::string&, const std::string& user) {
    if (m_state != ChatState::Disconnected || application.empty() || user.empty()) return false;
    m_user = user;
    enter(ChatState::Connecting);
    m_reports.add([this] {
        if (m_hub->refusesConnections) return Disconnect();
        enter(ChatState::Connected);
        m_reports.add([this] { m_listener.OnConnected(); });
    });
    return true;
}

void ChatPeer::Disconnect() {
    if (m_state == ChatState::Disconnected) return;
    PublicChannels.clear();
    PrivateChannels.clear();
    m_reports.clear();
    enter(ChatState::Disconnected);
    m_reports.add([this] { m_listener.OnDisconnected(); });
}

bool ChatPeer::Subscribe(const std::vector<std::string>& channels, int history) {
    if (m_state != ChatState::Connected) return false;
    m_reports.add([this, channels, history] { join(channels, history); });
    return true;
}

void ChatPeer::join(const std::vector<std::string>& channels, int history) {
    const bool accepted = !m_hub->refusesSubscriptions;
    for (const std::string& name : channels) {
        if (!accepted || !PublicChannels.try_emplace(name, ChatChannel{name, {}}).second) continue;
        const auto& said = m_hub->m_history[name];
        const size_t count = std::min(said.size(), static_cast<size_t>(std::max(history, 0)));
        if (count > 0) receive(name, {said.end() - static_cast<ptrdiff_t>(count), said.end()});
    }
    m_listener.OnSubscribed(channels, std::vector<bool>(channels.size(), accepted));
}

bool ChatPeer::Unsubscribe(const std::vector<std::string>& channels) {
    if (m_state != ChatState::Connected) return false;
    m_reports.add([this, channels] {
        for (const std::string& name : channels) PublicChannels.erase(name);
        m_listener.OnUnsubscribed(channels);
    });
    return true;
}

bool ChatPeer::PublishMessage(const std::string& channel, const std::string& text) {
    if (m_state != ChatState::Connected) return false;
    m_hub->publish(channel, {m_user, text});
    return true;
}

bool ChatPeer::SendPrivateMessage(const std::string& user, const std::string& text) {
    if (m_state != ChatState::Connected) return false;
    const std::string channel = std::min(m_user, user) + ":" + std::max(m_user, user);
    for (const auto& peer : m_hub->connected()) {
        if (peer->m_user == user || peer->m_user == m_user) peer->receivePrivate(channel, {m_user, text});
    }
    return true;
}

void ChatPeer::receive(const std::string& channel, std::vector<ChatMessage> messages) {
    m_reports.add([this, channel, messages = std::move(messages)] {
        auto entry = PublicChannels.find(channel);
        if (entry == PublicChannels.end()) return;
        std::vector<std::string> senders, texts;
        for (const ChatMessage& message : messages) {
            remember(entry->second.Messages, message);
            senders.push_back(message.sender);
            texts.push_back(message.text);
        }
        m_listener.OnGetMessages(channel, senders, texts);
    });
}

void ChatPeer::receivePrivate(const std::string& channel, const ChatMessage& message) {
    m_reports.add([this, channel, message] {
        remember(PrivateChannels.try_emplace(channel, ChatChannel{channel, {}}).first->second.Messages, message);
        m_listener.OnPrivateMessage(message.sender, message.text, channel);
    });
}

ChatChannel* ChatPeer::FindChannel(const std::string& name) {
    for (auto* channels : {&PublicChannels, &PrivateChannels}) {
        if (auto entry = channels->find(name); entry != channels->end()) return &entry->second;
    }
    return nullptr;
}

}  // namespace engine
