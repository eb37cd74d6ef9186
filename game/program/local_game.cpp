#include "game/program/local_game.h"

#include "game/app/zorvane_application.h"
#include "server/local_server.h"

namespace zorvane {

LocalGame::LocalGame(engine::AppOptions options, uint32_t seed) : game(std::move(options)) {
    const std::string& content = game.app.options.data;
    m_server = std::make_unique<server::LocalServer>(
        server::GameServer::Settings{.folder = serverFolder(),
                                     .tables = content + "/tables",
                                     .now = [] { return engine::device().clock.local().count; },
                                     .seed = seed},
        content);
    engine::GamePeer::setMaker(m_server->peers());
    lookUpServersAt(m_server->web.address());
    game.app.device.web.waitsForAnswers = game.app.options.headless;
}

LocalGame::~LocalGame() {
    engine::GamePeer::setMaker({});
    ZorvaneApplication::addresses = {};
}

void lookUpServersAt(const std::string& url) {
    ServerAddresses& addresses = ZorvaneApplication::addresses;
    addresses.downloads = url + "/ZorvaneGlobal/";
    addresses.patches = url + "/patch/ZorvaneTaiwan/";
    for (auto& [server, gateway] : addresses.maintenance) gateway = url + "/maintenance/checkmaintenance";
}

std::string serverFolder() { return engine::device().profile.dataFolder + "/server"; }

}  // namespace zorvane
