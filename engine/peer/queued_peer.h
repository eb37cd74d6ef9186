#pragma once

#include "engine/peer/game_peer.h"
#include "engine/peer/report_queue.h"

namespace engine {

// What every transport shares: reports wait in their order until `Service` delivers them. The state follows the
// reports, so that a handler sees the one that held when its message arrived.
class QueuedPeer : public GamePeer, public std::enable_shared_from_this<QueuedPeer> {
public:
    void Service() final;
    PeerState State() const final { return m_state; }
    void Disconnect() final;

protected:
    explicit QueuedPeer(GamePeerListener& listener) : m_listener(listener) {}

    // One frame's worth of sending and receiving.
    virtual void work() = 0;
    virtual void hangUp() = 0;

    struct Status {
        StatusCode code;
        PeerState state;
    };
    struct Debug {
        DebugLevel level;
        std::string text;
    };
    using Report = std::variant<Status, Debug, PeerResponse, PeerEvent>;
    void report(Report report);
    void setState(PeerState state) { m_state = state; }

private:
    void deliver(const Report& report);

    GamePeerListener& m_listener;
    ReportQueue m_reports;
    PeerState m_state = PeerState::Disconnected;
    bool m_serving = false;
    bool m_silent = false;
};

}  // namespace engine
