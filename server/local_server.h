#pragma once

#include "engine/peer/loopback.h"
#include "server/game_server.h"
#include "server/web_server.h"

namespace server {

// The whole server inside the game's own process. Requests reach it within the frame that sends them and are answered
// on a later one, so that a run without a window plays the same each time; only its web side uses the network.
class LocalServer {
public:
    // `content` is the folder whose bundles it offers.
    LocalServer(const GameServer::Settings& settings, const std::string& content);

    // For `GamePeer::setMaker`.
    engine::GamePeer::Maker peers() { return m_peers->maker(); }
    // For `ChatPeer::setMaker`.
    engine::GamePeer::Maker chatPeers() { return m_chatPeers->maker(); }
    // Who has logged in last; none for nobody.
    const Player* player() const { return game.playerOn(kClient); }
    std::optional<Player> restedPlayer() { return game.restedPlayerOn(kClient); }

    // While it is out of reach, no connection is made and no request arrives.
    void setReachable(bool reachable);
    void cutConnection();
    void cutChat();

    GameServer game;
    WebServer web;

private:
    static constexpr engine::ConnectionId kClient = 1, kChatClient = 2;

    std::optional<engine::PeerResponse> answer(const engine::PeerRequest& request);

    std::shared_ptr<engine::LoopbackServer> m_peers, m_chatPeers;
};

}  // namespace server
