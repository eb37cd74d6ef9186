/*
 * Carries messages over one socket, in the clear until both ends have said `Encrypt` and through a
 * TLS channel from then on. Outgoing frames wait in `m_out` for the socket, or in `m_held` while
 * the encryption is being agreed. `move` shifts bytes both ways, and `next` takes messages from
 * the clear bytes in `m_in`, starting the encryption when its message comes up. The first `finish`
 * settles how the link ended; messages already received can still be read after it.
 */
#include "engine/peer/link.h"

#include <netinet/tcp.h>

#include <cerrno>
#include <system_error>

namespace engine {

constexpr size_t kMaxWaiting = 16 << 20;  // bytes that the other end has yet to take

static void setOption(int handle, int level, int name, int value) {
    setsockopt(handle, level, name, &value, sizeof value);
}

PeerLink::PeerLink(Socket socket, TlsContext answer)
    : m_socket(std::move(socket)), m_context(std::move(answer)), m_answers(m_context != nullptr) {
    // Requests are small and awaited; an end that vanished without a word is noticed within some 20 seconds.
    setOption(handle(), IPPROTO_TCP, TCP_NODELAY, 1);
    setOption(handle(), SOL_SOCKET, SO_KEEPALIVE, 1);
    // The first probe goes out after 10 idle seconds, and two that stay unanswered take 5 each: 10
    // + 2 * 5 = 20.
    setOption(handle(), IPPROTO_TCP, TCP_KEEPIDLE, 10);
    setOption(handle(), IPPROTO_TCP, TCP_KEEPINTVL, 5);
    setOption(handle(), IPPROTO_TCP, TCP_KEEPCNT, 2);
    // In milliseconds. Covers data that was sent but never acknowledged, when the idle probes
    // don't run.
    setOption(handle(), IPPROTO_TCP, TCP_USER_TIMEOUT, 20'000);
}

bool PeerLink::askForEncryption(TlsContext context, const std::string& host) {
    // Sent before `m_context` is set: after that the cover would be `Asked`, and this very message
    // would be held back. A link that has a context, because it answers or has already asked, is
    // refused.
    if (m_context || !send({MessageType::Encrypt})) return false;
    m_context = std::move(context);
    m_host = host;
    return true;
}

PeerLink::Cover PeerLink::cover() const {
    if (m_channel) return m_channel->state() == TlsChannel::State::Open ? Cover::Encrypted : Cover::Handshake;
    // The answering end has its context from the start but stays in the clear until it is asked.
    return m_context && !m_answers ? Cover::Asked : Cover::Clear;
}

bool PeerLink::send(const PeerMessage& message) {
    const std::string frame = frameOf(message);
    if (frame.empty() || m_end != End::None) return false;
    // Held frames count too, so an end that stops reading costs the link instead of ever more
    // memory.
    if (m_out.view().size() + m_held.size() + frame.size() > kMaxWaiting) {
        finish(End::Lost, "the other end takes nothing");
        return false;
    }
    switch (cover()) {
        case Cover::Clear:
            m_out.append(frame);
            break;
        case Cover::Asked:
        case Cover::Handshake:
            // Waits for `decrypt` to send it once the channel is open.
            m_held += frame;
            break;
        case Cover::Encrypted:
            m_channel->send(frame);
            m_out.append(m_channel->takeWire());
            break;
    }
    flush();
    return true;
}

void PeerLink::move() {
    // Comes first, so that handshake answers made while receiving leave in the same call.
    receive();
    flush();
}

void PeerLink::receive() {
    std::array<char, 65536> part;
    // Takes at most 4 * 64 KiB per call, so that a busy link returns to its caller. Leaving the
    // rest in the socket while a whole message is waiting also slows the sender down.
    for (int round = 0; round < 4 && m_end == End::None && !m_in.isFull(); ++round) {
        const ssize_t count = recv(handle(), part.data(), part.size(), 0);
        if (count > 0) {
            const std::string_view bytes(part.data(), static_cast<size_t>(count));
            m_channel ? decrypt(bytes) : m_in.append(bytes);
        } else if (count == 0) {
            finish(End::Closed, "the other end closed the connection");
        } else if (errno == EAGAIN) {
            return;
        } else if (errno != EINTR) {
            finish(errno == ETIMEDOUT ? End::TimedOut : End::Lost, std::generic_category().message(errno));
        }
    }
}

void PeerLink::flush() {
    while (hasToSend()) {
        const std::string_view bytes = m_out.view();
        // Without `MSG_NOSIGNAL`, writing to a closed connection would raise SIGPIPE, which ends
        // the process by default.
        const ssize_t count = ::send(handle(), bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (count < 0 && errno == EINTR) continue;
        // The rest stays in `m_out` for the next call.
        if (count < 0 && errno == EAGAIN) return;
        // A lost connection ends the link when everything that had still come is read.
        m_out.drop(count < 0 ? bytes.size() : static_cast<size_t>(count));
    }
}

std::optional<PeerMessage> PeerLink::next() {
    auto message = m_in.next();
    if (message && message->type == MessageType::Encrypt) {
        // The caller never sees an `Encrypt` message; it gets the one behind it, if that has come.
        if (startEncryption()) return next();
        finish(End::Malformed, "encryption at the wrong time");
        return {};
    }
    if (m_in.malformed()) finish(End::Malformed, "not a message");
    return message;
}

// The server answers in the clear; whatever follows the two `Encrypt` messages belongs to the channel.
bool PeerLink::startEncryption() {
    if (m_channel || !m_context) return false;
    // Has to be queued ahead of the channel's first bytes, which the other end can read only after
    // this.
    if (m_answers) m_out.append(frameOf({MessageType::Encrypt}));
    m_channel.emplace(m_context, m_host);
    // Bytes that arrived together with `Encrypt` are already TLS, so they leave `m_in` and come
    // back decrypted. The call also picks up what the channel has to send.
    decrypt(m_in.takeRest());
    flush();
    return true;
}

void PeerLink::decrypt(std::string_view wire) {
    // Noted before `receive` changes the state: a failure before the channel was open means
    // `NotEncrypted`, one after it `Lost`.
    const bool wasOpen = cover() == Cover::Encrypted;
    std::string clear;
    m_channel->receive(wire, clear);
    m_in.append(clear);
    // Comes before `takeWire`, so that the held frames go out with this batch; the exchange makes
    // sure they go only once.
    if (cover() == Cover::Encrypted) m_channel->send(std::exchange(m_held, {}));
    m_out.append(m_channel->takeWire());

    if (m_channel->state() == TlsChannel::State::Closed) finish(End::Closed, m_channel->fault());
    if (m_channel->state() == TlsChannel::State::Failed) {
        finish(wasOpen ? End::Lost : End::NotEncrypted, m_channel->fault());
    }
}

void PeerLink::finish(End end, std::string fault) {
    // The first reason stands: a malformed link that is then closed remains `Malformed`.
    if (m_end != End::None) return;
    m_end = end;
    m_fault = std::move(fault);
}

}  // namespace engine
