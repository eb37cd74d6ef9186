#include "server/local_server.h"

namespace server {

namespace {

constexpr engine::ConnectionId kClient = 1;
constexpr float kFramesPerSecond = 60;

}  // namespace

LocalServer::LocalServer(const GameServer::Settings& settings, const std::string& content)
    : game(settings),
      m_peers(std::make_shared<engine::LoopbackServer>(
          [this](const engine::PeerRequest& request) { return answer(request); })),
      m_web({.gameServer = "local:0", .content = content, .bundles = settings.folder + "/bundles"},
            [this](Trouble trouble) { game.add(std::move(trouble)); }) {}

std::optional<engine::PeerResponse> LocalServer::answer(const engine::PeerRequest& request) {
    GameServer::Answer answer = game.answer(kClient, request);
    if (answer.hangUp) {
        game.closed(kClient);
        m_peers->drop();
    }
    m_peers->delay = 1 + static_cast<int>(answer.late * kFramesPerSecond);
    return std::move(answer.response);
}

}  // namespace server
