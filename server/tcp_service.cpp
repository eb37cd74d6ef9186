/*
 * Passes requests from the network to the chat hub or the game server and sends their answers
 * back. Delayed answers wait in `m_late`, from which later calls of `service` send them as they
 * fall due.
 */
#include "server/tcp_service.h"

namespace server {

void TcpService::service(int waitMilliseconds) {
    // With an answer waiting, the wait is cut to 10 ms at most, so that it does not go out much
    // later than due.
    m_peers.service(m_late.empty() ? waitMilliseconds : std::min(waitMilliseconds, 10));
    std::erase_if(m_late, [this](const Late& late) {
        if (late.due > Clock::now()) return false;
        m_peers.respond(late.connection, late.response);
        return true;
    });
}

void TcpService::onRequest(engine::ConnectionId connection, const engine::PeerRequest& request, bool encrypted) {
    // What comes in the clear may have been read or written by anybody.
    if (!encrypted) return m_peers.drop(connection);
    if (engine::ChatHub::serves(request))
        return m_game.chat().take(connection, request, [this, connection](const engine::PeerEvent& event) {
            m_peers.raise(connection, event);
        });
    GameServer::Answer answer = m_game.answer(connection, request);
    if (answer.hangUp) return m_peers.drop(connection);
    if (!answer.response) return;
    // Events go out ahead of the answer and at once, even when the answer itself is late.
    for (const engine::PeerEvent& event : answer.events) m_peers.raise(connection, event);
    for (const auto& [other, event] : answer.elsewhere) m_peers.raise(other, event);
    if (answer.late <= 0) return void(m_peers.respond(connection, *answer.response));
    const auto delay = std::chrono::duration_cast<Clock::duration>(std::chrono::duration<float>(answer.late));
    m_late.push_back({Clock::now() + delay, connection, std::move(*answer.response)});
}

}  // namespace server
