/*
 * Starts the game and decides which server it plays on. Words that AppOptions leaves over are read
 * as ServerOptions; without a URL a LocalServer is started in this process, otherwise peers are
 * made for the named address. Either way the peer maker and the web addresses are set before the
 * game runs.
 */
#include <exception>
#include <iostream>
#include <memory>
#include <optional>

#include "engine/peer/tcp_peer.h"
#include "game/app/game.h"
#include "game/app/zorvane_application.h"
#include "server/local_server.h"

namespace {

constexpr const char* kUsage =
    "  --server URL      play on another server than the one in this program, such as http://127.0.0.1:3080\n"
    "  --certificate FILE its certificate, where it does not run on this machine\n";

// Where the player's account lives: in this program, unless another server is named.
struct ServerOptions {
    std::string url;
    std::string certificate;

    // Words are read in pairs, and a repeated option keeps its last value. An unknown option or
    // one without a value gives nullopt: with three words, the third stands at i = 2, and i + 1
    // equals the size. No words at all give empty options, which mean the local server.
    static std::optional<ServerOptions> parse(const std::vector<std::string>& words) {
        ServerOptions options;
        for (size_t i = 0; i < words.size(); i += 2) {
            if (i + 1 == words.size() || (words[i] != "--server" && words[i] != "--certificate")) return std::nullopt;
            (words[i] == "--server" ? options.url : options.certificate) = words[i + 1];
        }
        return options;
    }
};

void lookUpServersAt(const std::string& url) {
    zorvane::ServerAddresses& addresses = zorvane::ZorvaneApplication::addresses;
    addresses.downloads = url + "/ZorvaneGlobal/";
    addresses.patches = url + "/patch/ZorvaneTaiwan/";
    for (auto& [server, gateway] : addresses.maintenance) gateway = url + "/maintenance/checkmaintenance";
}

std::string serverFolder() { return engine::device().profile.dataFolder + "/server"; }

std::unique_ptr<server::LocalServer> startServer(const std::string& content) {
    auto local = std::make_unique<server::LocalServer>(
        server::GameServer::Settings{.folder = serverFolder(),
                                     .tables = content + "/tables",
                                     .now = [] { return engine::device().clock.local().count; }},
        content);
    engine::GamePeer::setMaker(local->peers());
    lookUpServersAt(local->webAddress());
    return local;
}

// Without a named certificate, the one in this machine's own server folder is used.
void joinServer(const ServerOptions& server) {
    const std::string certificate = server.certificate.empty() ? serverFolder() + "/server.crt" : server.certificate;
    engine::GamePeer::setMaker(engine::tcpPeers(certificate));
    lookUpServersAt(server.url);
}

}  // namespace

int main(int count, char** words) {
    try {
        const engine::AppOptions options = engine::AppOptions::parse(count, words);
        const auto server = ServerOptions::parse(options.rest);
        if (!server) {
            std::cout << engine::AppOptions::usage() << kUsage;
            // rest[0] exists here, because parse accepts an empty list and fails only on a word.
            return options.rest[0] == "--help" ? 0 : 2;
        }
        // Declared before the game, so it is destroyed after it: the game never outlives the
        // server it plays on.
        std::unique_ptr<server::LocalServer> local;
        zorvane::Game game(options);
        if (server->url.empty())
            local = startServer(options.data);
        else
            joinServer(*server);
        return game.app.run();
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << "\n";
        return 1;
    }
}
