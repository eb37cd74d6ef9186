#include <exception>
#include <iostream>
#include <optional>

#include "engine/peer/tcp_peer.h"
#include "game/program/journey.h"

using namespace zorvane;

namespace {

constexpr const char* kUsage =
    "  --server URL      play on another server than the one in this program, such as http://127.0.0.1:3080\n"
    "  --certificate FILE its certificate, where it does not run on this machine\n";

// Where the player's account lives: in this program, unless another server is named.
struct ServerOptions {
    std::string url;
    std::string certificate;

    static std::optional<ServerOptions> parse(const std::vector<std::string>& words) {
        ServerOptions options;
        for (size_t i = 0; i < words.size(); i += 2) {
            if (i + 1 == words.size() || (words[i] != "--server" && words[i] != "--certificate")) return std::nullopt;
            (words[i] == "--server" ? options.url : options.certificate) = words[i + 1];
        }
        return options;
    }
};

int playOn(const ServerOptions& server, const engine::AppOptions& options) {
    Game game(options);
    const std::string certificate = server.certificate.empty() ? serverFolder() + "/server.crt" : server.certificate;
    engine::GamePeer::setMaker(engine::tcpPeers(certificate));
    lookUpServersAt(server.url);
    return game.app.run();
}

}  // namespace

int main(int count, char** words) {
    try {
        const engine::AppOptions options = engine::AppOptions::parse(count, words);
        const auto server = ServerOptions::parse(options.rest);
        if (!server) {
            std::cout << engine::AppOptions::usage() << kUsage;
            return options.rest[0] == "--help" ? 0 : 2;
        }
        if (!options.script.empty()) return Journey(options).run();
        return server->url.empty() ? LocalGame(options).game.app.run() : playOn(*server, options);
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << "\n";
        return 1;
    }
}
