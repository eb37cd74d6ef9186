#pragma once

#include <chrono>
#include <vector>

#include "server/game_server.h"

namespace server {

// Lets clients reach the game server and its chat over the network. Belongs to one thread, which calls `service` over
// and over.
class TcpService : engine::PeerServerListener {
public:
    TcpService(GameServer& game, const engine::PeerServer::Settings& settings)
        : m_game(game), m_peers(settings, *this) {}

    int port() const { return m_peers.port(); }
    void service(int waitMilliseconds);

private:
    using Clock = std::chrono::steady_clock;
    struct Late {
        Clock::time_point due;
        engine::ConnectionId connection;
        engine::PeerResponse response;
    };

    void onRequest(engine::ConnectionId connection, const engine::PeerRequest& request, bool encrypted) override;
    void onClosed(engine::ConnectionId connection) override { m_game.closed(connection); }

    GameServer& m_game;
    std::vector<Late> m_late;
    engine::PeerServer m_peers;
};

}  // namespace server
