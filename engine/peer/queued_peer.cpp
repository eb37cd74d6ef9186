#include "engine/peer/queued_peer.h"

namespace engine {

void QueuedPeer::Service() {
    if (m_serving || m_silent) return;
    // A handler may let go of the peer, or throw: what it left undelivered then comes with the next call.
    auto self = shared_from_this();
    struct Serving {
        bool& flag;
        explicit Serving(bool& f) : flag(f) { flag = true; }
        ~Serving() { flag = false; }
    } serving(m_serving);

    work();
    if (m_reports.size() > static_cast<size_t>(WarningSize)) {
        m_reports.push_front(Debug{DebugLevel::WARNING, std::to_string(m_reports.size()) + " messages are waiting"});
    }
    while (!m_reports.empty() && self.use_count() > 1) {
        const Report report = std::move(m_reports.front());
        m_reports.pop_front();
        deliver(report);
    }
}

void QueuedPeer::deliver(const Report& report) {
    if (auto* status = std::get_if<Status>(&report)) {
        m_state = status->state;
        m_listener.OnStatusChanged(status->code);
    } else if (auto* debug = std::get_if<Debug>(&report)) {
        m_listener.DebugReturn(debug->level, debug->text);
    } else if (auto* response = std::get_if<PeerResponse>(&report)) {
        m_listener.OnOperationResponse(*response);
    } else {
        m_listener.OnEvent(std::get<PeerEvent>(report));
    }
}

void QueuedPeer::Disconnect() {
    m_silent = true;
    m_reports.clear();
    m_state = PeerState::Disconnected;
    hangUp();
}

}  // namespace engine
