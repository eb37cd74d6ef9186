#pragma once

#include "engine/peer/frames.h"
#include "engine/peer/socket.h"
#include "engine/peer/tls.h"

namespace engine {

// One end of a connection: messages over a non-blocking socket. Both ends begin in the clear; from the moment the
// client asks for encryption nothing else of either side's leaves in the clear, and it waits until the channel is up.
class PeerLink {
public:
    // A server passes what it answers a wish for encryption with.
    explicit PeerLink(Socket socket, TlsContext answer = nullptr);

    // The client's wish. False when it was made before.
    bool askForEncryption(TlsContext context, const std::string& host);

    enum class Cover { Clear, Asked, Handshake, Encrypted };
    Cover cover() const;

    // False when the message is too large, or the link has ended.
    bool send(const PeerMessage& message);

    // Moves what the socket has and takes, up to a bound, so that one link can't hold up the others.
    void move();
    std::optional<PeerMessage> next();

    enum class End { None, Closed, Lost, TimedOut, Malformed, NotEncrypted };
    // Why the link has ended. What came before is still to be had from `next`.
    End end() const { return m_end; }
    const std::string& fault() const { return m_fault; }

    bool hasToSend() const { return !m_out.view().empty(); }
    int handle() const { return m_socket.handle(); }

private:
    void receive();
    void flush();
    void decrypt(std::string_view wire);
    bool startEncryption();
    void finish(End end, std::string fault);

    Socket m_socket;
    TlsContext m_context;
    const bool m_answers;
    std::string m_host;
    std::optional<TlsChannel> m_channel;
    std::string m_held;  // frames that wait for the channel
    FrameReader m_in;
    ByteQueue m_out;
    End m_end = End::None;
    std::string m_fault;
};

}  // namespace engine
