/*
 * Separates what a transport finds out from when the listener hears of it. `Service` first lets
 * the transport work, which queues reports, and then runs them in order; a status report changes
 * the state just before its handler is called.
 */
#include "engine/peer/queued_peer.h"

namespace engine {

void QueuedPeer::Service() {
    // A handler that calls `Service` again gets nothing, so reports never nest.
    if (m_serving || m_silent) return;
    // Keeps the peer alive if a handler lets go of its last other reference.
    const auto self = shared_from_this();
    m_serving = true;
    work();
    if (m_reports.size() > static_cast<size_t>(WarningSize)) {
        report(Debug{DebugLevel::WARNING, std::to_string(m_reports.size()) + " messages were waiting"});
    }
    m_reports.run(self);
    m_serving = false;
}

void QueuedPeer::report(Report report) {
    m_reports.add([this, report = std::move(report)] { deliver(report); });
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
