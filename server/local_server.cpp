/*
 * Joins a game server and a client in one process: requests go in as those of connection kClient,
 * and what the server answers goes out through a loopback peer.
 */
#include "server/local_server.h"

namespace server {

namespace {

constexpr float kFramesPerSecond = 60;

}  // namespace

LocalServer::LocalServer(const GameServer::Settings& settings, const std::string& content)
    : game(settings),
      web({.gameServer = "local:0", .content = content, .bundles = settings.folder + "/bundles"}),
      m_peers(std::make_shared<engine::LoopbackServer>(
          [this](const engine::PeerRequest& request) { return answer(request); })),
      m_chatPeers(game.chat().loopback(kChatClient)) {}

void LocalServer::setReachable(bool reachable) {
    m_peers->refusesConnections = m_chatPeers->refusesConnections = !reachable;
}

void LocalServer::cutChat() {
    game.closed(kChatClient);
    m_chatPeers->drop();
}

void LocalServer::cutConnection() {
    // The session has to go too, since the next connection has the same id and would otherwise
    // inherit the log-in.
    game.closed(kClient);
    m_peers->drop();
}

std::optional<engine::PeerResponse> LocalServer::answer(const engine::PeerRequest& request) {
    if (m_peers->refusesConnections) return std::nullopt;
    GameServer::Answer answer = game.answer(kClient, request);
    if (answer.hangUp) cutConnection();
    // At least one frame: an answer 0.5 seconds late waits 1 + 30 = 31.
    m_peers->delay = 1 + static_cast<int>(answer.late * kFramesPerSecond);
    for (const engine::PeerEvent& event : answer.events) m_peers->raise(event);
    return std::move(answer.response);
}

}  // namespace server
