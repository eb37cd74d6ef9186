/*
 * Connects to a server over TCP without blocking the caller's frame. `Connect` starts a name
 * lookup on its own thread; from then on each `work` call checks the current step: the lookup, the
 * connection attempt, or the messages of the open link. The addresses found are tried one after
 * another, and the first that connects gets a hello and must answer with a welcome. `begin` starts
 * the clock for each step, and all steps but Idle, Open and Gone have ten seconds. Failures pass
 * through `lose`, which queues the reason before it hangs up; a peer that is Gone can't connect
 * again.
 */
#include "engine/peer/tcp_peer.h"

#include <poll.h>

#include <chrono>
#include <future>
#include <thread>

#include "engine/peer/link.h"
#include "engine/peer/queued_peer.h"

namespace engine {

namespace {

using Clock = std::chrono::steady_clock;

class TcpPeer final : public QueuedPeer {
public:
    TcpPeer(GamePeerListener& listener, std::string certificateFile)
        : QueuedPeer(listener), m_certificateFile(std::move(certificateFile)) {}

    bool Connect(const std::string& address, const std::string& application) override;
    bool EstablishEncryption() override;
    bool Send(const PeerRequest& request, bool reliable, uint8_t channel, bool encrypted) override;

private:
    enum class Step { Idle, LookUp, Connecting, Greeting, Open, Encrypting, Gone };

    void work() override;
    void hangUp() override;
    void begin(Step step);
    void tryNextAddress();
    void noticeConnection();
    void exchange();
    void noticeEncryption();
    void take(PeerMessage& message);
    void noticeEnd();
    void lose(StatusCode status, const std::string& why);

    const std::string m_certificateFile;
    HostAndPort m_address;
    std::string m_application;
    Step m_step = Step::Idle;
    Clock::time_point m_since;
    std::future<std::vector<SocketAddress>> m_lookUp;
    std::vector<SocketAddress> m_candidates;
    Socket m_attempt;
    // Set exactly in the steps Greeting, Open and Encrypting; before that the socket belongs to
    // `m_attempt`.
    std::optional<PeerLink> m_link;
};

bool TcpPeer::Connect(const std::string& address, const std::string& application) {
    if (m_step != Step::Idle || !parseAddress(address, m_address)) return false;
    m_application = application;
    // Looking a name up can take seconds. The thread is left to itself: it outlives a peer that stops waiting.
    std::packaged_task<std::vector<SocketAddress>()> task([address = m_address] { return lookUp(address); });
    // The future of a packaged_task doesn't wait in its destructor, as one from std::async would,
    // so the peer can go while the lookup runs. The task has its own copy of the address for the
    // same reason.
    m_lookUp = task.get_future();
    std::thread(std::move(task)).detach();
    setState(PeerState::Connecting);
    begin(Step::LookUp);
    return true;
}

bool TcpPeer::EstablishEncryption() {
    if (m_step != Step::Open || m_link->cover() != PeerLink::Cover::Clear) return false;
    std::string why;
    TlsContext context = clientTls(m_certificateFile, why);
    if (!context) {
        lose(StatusCode::EncryptionFailedToEstablish, why);
        // True although it failed: the attempt was accepted, and its outcome arrives as a status
        // report like any other.
        return true;
    }
    begin(Step::Encrypting);
    return m_link->askForEncryption(std::move(context), m_address.host);
}

bool TcpPeer::Send(const PeerRequest& request, bool, uint8_t, bool encrypted) {
    if (m_step != Step::Open && m_step != Step::Encrypting) return false;
    m_link->move();  // its end may have come since the last frame, which can be long ago
    if (m_link->end() != PeerLink::End::None) return false;
    if (encrypted && m_link->cover() != PeerLink::Cover::Encrypted) return false;
    return m_link->send({MessageType::Request, request.code, 0, request.table});
}

void TcpPeer::begin(Step step) {
    m_step = step;
    m_since = Clock::now();
}

void TcpPeer::work() {
    if (m_step == Step::LookUp && m_lookUp.wait_for(std::chrono::seconds(0)) == std::future_status::ready) {
        // `get` may be called only once. `tryNextAddress` always leaves the LookUp step, so this
        // isn't reached again.
        m_candidates = m_lookUp.get();
        tryNextAddress();
    } else if (m_step == Step::Connecting) {
        noticeConnection();
    } else if (m_link) {
        exchange();
    }
    const bool waits = m_step != Step::Idle && m_step != Step::Open && m_step != Step::Gone;
    if (waits && Clock::now() - m_since > std::chrono::seconds(10)) {
        lose(StatusCode::TimeoutDisconnect, "the server does not answer");
    }
}

void TcpPeer::tryNextAddress() {
    while (!m_candidates.empty()) {
        SocketAddress address = m_candidates.front();
        // Taken off before the attempt, so that a later failure goes on with the next address
        // instead of repeating this one.
        m_candidates.erase(m_candidates.begin());
        m_attempt = openSocket(address);
        // A non-blocking connect normally reports EINPROGRESS, which means that it is under way;
        // `noticeConnection` learns how it ended.
        if (m_attempt && (connect(m_attempt.handle(), address.get(), address.length) == 0 || errno == EINPROGRESS)) {
            return begin(Step::Connecting);
        }
    }
    lose(StatusCode::ExceptionOnConnect, "no server at " + m_address.host + ":" + m_address.port);
}

void TcpPeer::noticeConnection() {
    pollfd ready{m_attempt.handle(), POLLOUT, 0};
    if (poll(&ready, 1, 0) <= 0) return;
    int error = 0;
    socklen_t size = sizeof error;
    // The socket also becomes ready when connecting failed, and only SO_ERROR tells the two apart.
    getsockopt(m_attempt.handle(), SOL_SOCKET, SO_ERROR, &error, &size);
    if (error != 0) return tryNextAddress();

    m_link.emplace(std::move(m_attempt));
    m_link->send({MessageType::Hello, 0, 0, {{0, m_application}}});
    setState(PeerState::InitializingApplication);
    begin(Step::Greeting);
}

void TcpPeer::exchange() {
    m_link->move();
    // `take` can lose the connection and destroy the link, so it is checked before each message.
    while (m_link) {
        auto message = m_link->next();
        // Comes before the message is taken, so that the listener hears of the encryption ahead of
        // anything that arrived through it.
        noticeEncryption();
        if (!message) break;
        take(*message);
    }
    // Looked at only once `next` has run dry: what the server sent before closing is still
    // delivered, ahead of the disconnect.
    if (m_link) noticeEnd();
}

void TcpPeer::noticeEncryption() {
    if (m_step != Step::Encrypting || m_link->cover() != PeerLink::Cover::Encrypted) return;
    begin(Step::Open);
    report(Status{StatusCode::EncryptionEstablished, PeerState::Connected});
}

void TcpPeer::take(PeerMessage& message) {
    if (m_step == Step::Greeting && message.type == MessageType::Welcome) {
        begin(Step::Open);
        report(Status{StatusCode::Connect, PeerState::Connected});
    } else if (m_step != Step::Greeting && message.type == MessageType::Response) {
        report(PeerResponse{message.code, message.returnCode, std::move(message.table)});
    } else if (m_step != Step::Greeting && message.type == MessageType::Event) {
        report(PeerEvent{message.code, std::move(message.table)});
    } else {
        // This covers a response or event before the welcome, a second welcome, and the types that
        // only a client sends.
        lose(StatusCode::Exception, "a message that no server sends now");
    }
}

void TcpPeer::noticeEnd() {
    const std::string why = m_link->fault();
    switch (m_link->end()) {
        case PeerLink::End::None:
            return;
        case PeerLink::End::NotEncrypted:
            return lose(StatusCode::EncryptionFailedToEstablish, why);
        case PeerLink::End::Malformed:
            return lose(StatusCode::Exception, why);
        case PeerLink::End::TimedOut:
            return lose(StatusCode::TimeoutDisconnect, why);
        case PeerLink::End::Lost:
            return lose(StatusCode::ExceptionOnReceive, why);
        case PeerLink::End::Closed:
            return lose(StatusCode::DisconnectByServerReasonUnknown, why);
    }
}

void TcpPeer::lose(StatusCode status, const std::string& why) {
    // The explanation is queued ahead of the status. Both survive `hangUp`, which leaves the
    // report queue alone, whereas `Disconnect` clears it and silences the peer.
    report(Debug{DebugLevel::ERROR, why});
    report(Status{status, PeerState::Disconnected});
    hangUp();
}

void TcpPeer::hangUp() {
    m_step = Step::Gone;
    m_link.reset();
    // The old handle moves into the temporary, which closes it at the end of the statement.
    m_attempt = Socket();
}

}  // namespace

GamePeer::Maker tcpPeers(std::string certificateFile) {
    return [file = std::move(certificateFile)](GamePeerListener& listener, PeerTransport transport) {
        return transport == PeerTransport::Tcp ? std::make_shared<TcpPeer>(listener, file) : nullptr;
    };
}

}  // namespace engine
