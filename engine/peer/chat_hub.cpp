/*
 * Runs the service's side of the chat: requests come in through `take` with the connection they
 * arrived on, and answers go out through the `Send` kept with each member. A connection becomes a
 * member only by an `Enter` that the rules admit; until then its other requests are dropped
 * without an answer. Published messages go into a short history per channel, which a later
 * subscription can replay, and then to the members on that channel. Whether those may still listen
 * is asked again at each publish, so a withdrawn right shows with the next message.
 */
#include "engine/peer/chat_hub.h"

#include <algorithm>

#include "engine/peer/loopback.h"

namespace engine {

namespace {

constexpr size_t kKeptMessages = 20;
// In bytes; it bounds the name of a friend as well as a text.
constexpr size_t kLongestMessage = 4096;
constexpr size_t kMostChannels = 16;  // of one member
constexpr size_t kMostFriends = 100;

}  // namespace

void ChatHub::take(ConnectionId connection, const PeerRequest& request, const Send& send) {
    const ChatPacket asked = ChatPacket::read(request.code, request.table);
    if (asked.code == ChatCode::Enter) return enter(connection, asked, send);
    const auto found = m_members.find(connection);
    if (found == m_members.end() || asked.text.size() > kLongestMessage) return;

    Member& member = found->second;
    switch (asked.code) {
        case ChatCode::Subscribe:
            return subscribe(member, asked);
        case ChatCode::Unsubscribe:
            member.channels.erase(asked.channel);
            // Confirmed even when the channel wasn't subscribed, with the request's own fields
            // sent back.
            return member.send(asked.as<PeerEvent>());
        case ChatCode::Publish:
            // Membership is checked first, so `maySpeak` is asked only about channels that the
            // member listens on.
            if (member.channels.contains(asked.channel) && m_rules.maySpeak(member.user, asked.channel, asked.text))
                publish(asked.channel, member.user, asked.text);
            return;
        case ChatCode::Whisper:
            return whisper(member, asked);
        case ChatCode::Befriend:
            if (member.friends.size() < kMostFriends && asked.user.size() <= kLongestMessage)
                member.friends.insert(asked.user);
            return;
        case ChatCode::Status:
            // Goes to those who named the sender as a friend, not to the friends the sender named.
            // Nothing is stored, so whoever adds the friend later has to wait for the next change.
            for (const auto& [id, other] : m_members)
                if (other.friends.contains(member.user))
                    other.send(ChatPacket{ChatCode::Status, {}, member.user, asked.text, asked.number}.as<PeerEvent>());
            return;
        default:
            return;
    }
}

void ChatHub::enter(ConnectionId connection, const ChatPacket& asked, const Send& send) {
    // An entry that exists would make `emplace` do nothing. Entering again therefore starts
    // without channels or friends, and a refused attempt ends the earlier membership too.
    closed(connection);
    const bool admitted = m_rules.admits(asked.user, asked.text);
    if (admitted) m_members.emplace(connection, Member{asked.user, send});
    send(ChatPacket{.code = ChatCode::Enter, .number = admitted}.as<PeerEvent>());
}

void ChatHub::subscribe(Member& member, const ChatPacket& asked) {
    const bool granted = member.channels.size() < kMostChannels && m_rules.mayListen(member.user, asked.channel);
    // Must go out before the history: a chat peer ignores messages on a channel that it hasn't
    // been granted yet.
    member.send(ChatPacket{.code = ChatCode::Subscribe, .channel = asked.channel, .number = granted}.as<PeerEvent>());
    // Subscribing twice is answered twice but replays the history only once.
    if (!granted || !member.channels.insert(asked.channel).second) return;
    const std::deque<ChatPacket>& said = m_history[asked.channel];
    // With 20 messages kept, asking for 50 gives 20, asking for -1 gives none, and asking for 5
    // starts at index 15.
    const auto count = std::clamp<ptrdiff_t>(asked.number, 0, std::ssize(said));
    for (auto message = said.end() - count; message != said.end(); ++message) member.send(message->as<PeerEvent>());
}

void ChatHub::whisper(const Member& from, const ChatPacket& asked) {
    // Sorted, so that both directions share one channel name: alice to bob and bob to alice are
    // both "alice:bob".
    const auto [first, second] = std::minmax(from.user, asked.user);
    const auto event = ChatPacket{ChatCode::Whisper, first + ":" + second, from.user, asked.text}.as<PeerEvent>();
    // The sender hears the whisper too, and a user with several connections gets it on each.
    for (const auto& [connection, member] : m_members)
        if (member.user == first || member.user == second) member.send(event);
}

void ChatHub::publish(const std::string& channel, const std::string& sender, const std::string& text) {
    std::deque<ChatPacket>& said = m_history[channel];
    said.push_back({ChatCode::Publish, channel, sender, text});
    if (said.size() > kKeptMessages) said.pop_front();
    const auto event = said.back().as<PeerEvent>();
    // `number` stays 0, which the peer takes as a refusal.
    const auto refusal = ChatPacket{.code = ChatCode::Subscribe, .channel = channel}.as<PeerEvent>();
    for (auto& [connection, member] : m_members) {
        if (!member.channels.contains(channel)) continue;
        const bool mayListen = m_rules.mayListen(member.user, channel);
        if (!mayListen) member.channels.erase(channel);
        member.send(mayListen ? event : refusal);
    }
}

void ChatHub::expel(const std::string& user) {
    // The notice has to be sent from in here, because the member's `send` goes away with the
    // entry.
    std::erase_if(m_members, [&](const auto& entry) {
        const bool leaves = entry.second.user == user;
        if (leaves) entry.second.send(ChatPacket{.code = ChatCode::Enter}.as<PeerEvent>());
        return leaves;
    });
}

// Counts connections, so a user who is connected twice counts twice. A channel without listeners
// is missing, not 0.
std::map<std::string, int> ChatHub::listenersByChannel() const {
    std::map<std::string, int> counts;
    for (const auto& [connection, member] : m_members)
        for (const std::string& channel : member.channels) ++counts[channel];
    return counts;
}

std::shared_ptr<LoopbackServer> ChatHub::loopback(ConnectionId connection) {
    // Filled in below, since the line needs its handler first and the handler needs `send`. It is
    // weak because the line holds the handler, which holds this: a strong pointer would keep the
    // line alive forever. Events for a line that is gone are dropped.
    const auto self = std::make_shared<std::weak_ptr<LoopbackServer>>();
    const Send send = [self](const PeerEvent& event) {
        if (const auto line = self->lock()) line->raise(event);
    };
    const auto line = std::make_shared<LoopbackServer>([this, connection, send](const PeerRequest& request) {
        take(connection, request, send);
        return std::nullopt;
    });
    *self = line;
    return line;
}

}  // namespace engine
