/*
 * Plays both ends of a connection in memory, so that code using a game peer can run without a
 * network. A peer takes at most one step towards being connected or encrypted per `Service` call,
 * while answers and events wait in `m_underway` with the frame at which they are due. `work`
 * counts the frame, takes the step and then passes what is due to the base class's report queue.
 * The peers share the server's script and switches; the server refers to them weakly and so keeps
 * none of them alive.
 */
#include "engine/peer/loopback.h"

#include "engine/peer/queued_peer.h"

namespace engine {

class LoopbackPeer final : public QueuedPeer {
public:
    LoopbackPeer(GamePeerListener& listener, std::shared_ptr<LoopbackServer> server)
        : QueuedPeer(listener), m_server(std::move(server)) {}

    bool Connect(const std::string& address, const std::string&) override {
        if (m_step != Step::Idle || address.empty()) return false;
        m_step = Step::Connecting;
        setState(PeerState::Connecting);
        return true;
    }

    bool EstablishEncryption() override {
        if (m_step != Step::Open || m_encrypted) return false;
        m_step = Step::Encrypting;
        return true;
    }

    bool Send(const PeerRequest& request, bool, uint8_t, bool encrypted) override {
        if (m_step < Step::Open || (encrypted && !m_encrypted)) return false;
        // A lost request still counts as sent: the result is true, but the script never sees it
        // and no answer follows.
        if (m_server->lost > 0) {
            --m_server->lost;
        } else if (auto response = m_server->m_script(request)) {
            arrive(*std::move(response));
        }
        return true;
    }

    // Takes at least one frame even when `delay` is 0. Sent in frame 5 with a delay of 3, an
    // answer arrives in frame 8.
    void arrive(Report report) { m_underway.push_back({m_frame + std::max(m_server->delay, 1), std::move(report)}); }

    void drop(StatusCode status) {
        m_underway.clear();
        report(Status{status, PeerState::Disconnected});
        m_step = Step::Gone;
    }

    bool isOpen() const { return m_step >= Step::Open; }

private:
    // The order matters: `>= Open` means usable, which also covers Encrypting and leaves out Gone.
    enum class Step { Gone, Idle, Connecting, Initializing, Open, Encrypting };

    void work() override {
        ++m_frame;
        takeStep();
        // Looks only at the front, so order holds even if `delay` was lowered in between: an entry
        // due in frame 6 waits behind one due in frame 9.
        while (!m_underway.empty() && m_underway.front().frame <= m_frame) {
            report(std::move(m_underway.front().report));
            m_underway.pop_front();
        }
    }

    void takeStep() {
        if (m_step == Step::Connecting) {
            if (m_server->refusesConnections) return drop(StatusCode::ExceptionOnConnect);
            m_step = Step::Initializing;
            setState(PeerState::InitializingApplication);
        } else if (m_step == Step::Initializing) {
            m_step = Step::Open;
            report(Status{StatusCode::Connect, PeerState::Connected});
        } else if (m_step == Step::Encrypting) {
            m_encrypted = !m_server->refusesEncryption;
            if (!m_encrypted) return drop(StatusCode::EncryptionFailedToEstablish);
            m_step = Step::Open;
            report(Status{StatusCode::EncryptionEstablished, PeerState::Connected});
        }
    }

    void hangUp() override {
        m_underway.clear();
        m_step = Step::Gone;
    }

    struct Underway {
        int frame;
        Report report;
    };
    std::shared_ptr<LoopbackServer> m_server;
    std::deque<Underway> m_underway;
    Step m_step = Step::Idle;
    int m_frame = 0;
    bool m_encrypted = false;
};

GamePeer::Maker LoopbackServer::maker() {
    return [server = shared_from_this()](GamePeerListener& listener, PeerTransport) {
        auto peer = std::make_shared<LoopbackPeer>(listener, server);
        server->m_peers.push_back(peer);
        return peer;
    };
}

std::vector<std::shared_ptr<LoopbackPeer>> LoopbackServer::connected() {
    std::erase_if(m_peers, [](const auto& peer) { return peer.expired(); });
    std::vector<std::shared_ptr<LoopbackPeer>> open;
    for (const auto& peer : m_peers) {
        if (auto held = peer.lock(); held && held->isOpen()) open.push_back(held);
    }
    return open;
}

void LoopbackServer::raise(const PeerEvent& event) {
    for (const auto& peer : connected()) peer->arrive(event);
}

void LoopbackServer::drop(StatusCode status) {
    for (const auto& peer : connected()) peer->drop(status);
}

}  // namespace engine
