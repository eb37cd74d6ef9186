/*
 * Keeps one user's chat connection on top of a `GamePeer` and turns the hub's packets into
 * listener callbacks. After `Connect`, the line's statuses drive the steps in order: connected,
 * encrypted, then an `Enter` packet with the proof; the hub's grant makes the state Connected.
 * State changes and packets wait in a report queue, which `Service` runs after it has served the
 * line. Requests are refused until the entry is granted.
 */
#include "engine/peer/chat_peer.h"

#include <algorithm>
#include <utility>

namespace engine {

static GamePeer::Maker s_maker;

// Keeps the latest 200: the 201st message pushes out the first.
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

void ChatPeer::setMaker(GamePeer::Maker maker) { s_maker = std::move(maker); }

std::shared_ptr<ChatPeer> ChatPeer::create(ChatPeerListener& listener, Server server) {
    return std::shared_ptr<ChatPeer>(new ChatPeer(listener, std::move(server)));
}

// The server's own maker comes first, then the one set for all chat peers, then
// `GamePeer::create`, so `m_maker` is never empty. It has to read `m_server`, since `server` has
// been moved from by then.
ChatPeer::ChatPeer(ChatPeerListener& listener, Server server)
    : m_listener(listener),
      m_server(std::move(server)),
      m_maker(m_server.maker ? m_server.maker
              : s_maker      ? s_maker
                             : GamePeer::create) {}

ChatPeer::~ChatPeer() { Disconnect(); }

void ChatPeer::Service() {
    // Goes first, so that what the line brings is told in the same call. A status may make
    // `Disconnect` let go of `m_line` in the middle of this, which `GamePeer` permits.
    if (m_line) m_line->Service();
    m_reports.run(shared_from_this());
}

void ChatPeer::enter(ChatState state) {
    // Changes at once, while the listener hears of it later. The report keeps its own copy of the
    // state, so two quick changes are told as two.
    m_state = state;
    m_reports.add([this, state] { m_listener.OnChatStateChange(state); });
}

bool ChatPeer::Connect(const std::string& applicationId, const std::string&, const std::string& user,
                       const std::string& proof) {
    // The application id only has to be present; the name that the server gets is
    // `m_server.application`.
    if (m_state != ChatState::Disconnected || applicationId.empty() || user.empty()) return false;
    const auto line = m_maker(*this, PeerTransport::Tcp);
    // `m_line` is set only after this succeeds, so a failed attempt leaves the peer disconnected
    // and free to try again.
    if (!line || !line->Connect(m_server.address, m_server.application)) return false;
    m_line = line;
    m_user = user;
    m_proof = proof;
    enter(ChatState::Connecting);
    return true;
}

void ChatPeer::Disconnect() {
    if (m_state == ChatState::Disconnected) return;
    // `m_line` is set in every state but Disconnected. The pointer returned here keeps the old
    // line alive until its `Disconnect` is done.
    std::exchange(m_line, nullptr)->Disconnect();
    PublicChannels.clear();
    PrivateChannels.clear();
    // Reports still waiting belong to the connection that ended. This must come before the two
    // below, or they would be lost as well.
    m_reports.clear();
    enter(ChatState::Disconnected);
    m_reports.add([this] { m_listener.OnDisconnected(); });
}

void ChatPeer::OnStatusChanged(StatusCode statusCode) {
    const ChatPacket entry{.code = ChatCode::Enter, .user = m_user, .text = m_proof};
    if (statusCode == StatusCode::Connect && m_line->EstablishEncryption()) return;
    // Uses the line directly, because `send` works only once the entry is granted. The proof waits
    // for the encryption. Any other status, or a step that fails, falls through to `Disconnect`.
    if (statusCode == StatusCode::EncryptionEstablished && m_line->Send(entry.as<PeerRequest>(), true, 0, true)) return;
    Disconnect();
}

void ChatPeer::OnEvent(const PeerEvent& eventData) {
    // The packet is read now and held by value, so the report doesn't depend on `eventData` still
    // being there.
    m_reports.add([this, packet = ChatPacket::read(eventData.code, eventData.table)] { hear(packet); });
}

// Runs from inside the report queue, which is why it may call the listener directly.
void ChatPeer::hear(const ChatPacket& packet) {
    const std::string& name = packet.channel;
    const bool granted = packet.number != 0;
    switch (packet.code) {
        case ChatCode::Enter:
            // Also ends a connection that was granted before, as when the hub expels the user.
            if (!granted) return Disconnect();
            enter(ChatState::Connected);
            // Queued behind the state change, so `OnChatStateChange` comes before `OnConnected`.
            return m_reports.add([this] { m_listener.OnConnected(); });
        case ChatCode::Subscribe:
            // A repeated grant keeps the messages that the channel already has.
            if (granted)
                PublicChannels.try_emplace(name, ChatChannel{name, {}});
            else
                PublicChannels.erase(name);
            return m_listener.OnSubscribed({name}, {granted});
        case ChatCode::Unsubscribe:
            PublicChannels.erase(name);
            return m_listener.OnUnsubscribed({name});
        case ChatCode::Publish:
            // A message may still be waiting when its channel has gone; without this check
            // `operator[]` would bring the channel back.
            if (!PublicChannels.contains(name)) return;
            remember(PublicChannels[name].Messages, {packet.user, packet.text});
            return m_listener.OnGetMessages(name, {packet.user}, {packet.text});
        case ChatCode::Befriend:
            return;
        case ChatCode::Status:
            return m_listener.OnStatusUpdate(packet.user, packet.number, packet.text);
        case ChatCode::Whisper:
            // Private channels need no subscription: the first whisper makes one. The user's own
            // whispers come back from the hub, so both sides of the talk end up here.
            PrivateChannels.try_emplace(name, ChatChannel{name, {}});
            remember(PrivateChannels[name].Messages, {packet.user, packet.text});
            return m_listener.OnPrivateMessage(packet.user, packet.text, name);
    }
}

bool ChatPeer::send(const ChatPacket& packet) {
    // The state is checked first because `m_line` is null while disconnected.
    return m_state == ChatState::Connected && m_line->Send(packet.as<PeerRequest>(), true, 0, true);
}

bool ChatPeer::Subscribe(const std::vector<std::string>& channels, int history) {
    // Stops at the first request that can't go out; those before it stay sent.
    return std::ranges::all_of(channels, [&](const std::string& name) {
        return send({.code = ChatCode::Subscribe, .channel = name, .number = history});
    });
}

bool ChatPeer::Unsubscribe(const std::vector<std::string>& channels) {
    return std::ranges::all_of(channels, [&](const std::string& name) { return send({ChatCode::Unsubscribe, name}); });
}

bool ChatPeer::PublishMessage(const std::string& channel, const std::string& text) {
    // The channel is listed once the hub's grant has been heard in `Service`, so publishing right
    // after `Subscribe` still gives false.
    return PublicChannels.contains(channel) && send({.code = ChatCode::Publish, .channel = channel, .text = text});
}

bool ChatPeer::SendPrivateMessage(const std::string& user, const std::string& text) {
    return send({.code = ChatCode::Whisper, .user = user, .text = text});
}

bool ChatPeer::AddFriends(const std::vector<std::string>& users) {
    return std::ranges::all_of(
        users, [&](const std::string& user) { return send({.code = ChatCode::Befriend, .user = user}); });
}

bool ChatPeer::SetOnlineStatus(int status, const std::string& message) {
    return send({.code = ChatCode::Status, .text = message, .number = status});
}

// The pointer stays good while other channels come and go, but not past the removal of its own by
// an unsubscription, a refusal or `Disconnect`.
ChatChannel* ChatPeer::FindChannel(const std::string& name) {
    for (auto* channels : {&PublicChannels, &PrivateChannels}) {
        if (auto entry = channels->find(name); entry != channels->end()) return &entry->second;
    }
    return nullptr;
}

}  // namespace engine
