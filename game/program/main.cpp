#include <exception>
#include <iostream>
#include <optional>

#include "engine/peer/tcp_peer.h"
#include "game/program/journey.h"

using namespace zorvane;

namespace {

constexpr const char* kUsage =
    "  --veteran         play a sample account that has everything; your own stays as it is\n"
    "  --server URL      play on another server than the one in this program, such as http://127.0.0.1:3080\n"
    "  --certificate FILE its certificate, where it does not run on this machine\n";

// Whose account is played, and where it lives: in this program, unless another server is named.
struct AccountOptions {
    bool isVeteran = false;
    std::string url;
    std::string certificate;

    static std::optional<AccountOptions> parse(const std::vector<std::string>& words) {
        AccountOptions options;
        for (size_t i = 0; i < words.size(); ++i) {
            const bool hasValue = i + 1 < words.size();
            if (words[i] == "--veteran")
                options.isVeteran = true;
            else if (words[i] == "--server" && hasValue)
                options.url = words[++i];
            else if (words[i] == "--certificate" && hasValue)
                options.certificate = words[++i];
            else
                return std::nullopt;
        }
        return options;
    }
};

int playOn(const AccountOptions& server, const engine::AppOptions& options) {
    Game game(options);
    const std::string certificate = server.certificate.empty() ? serverFolder() + "/server.crt" : server.certificate;
    engine::GamePeer::setMaker(engine::tcpPeers(certificate));
    lookUpServersAt(server.url);
    return game.app.run();
}

// On a device of the veteran's own, beside the player's.
int playVeteran(engine::AppOptions options) {
    if (options.settings.empty())
        options.settings = engine::loadProfile(options.data + "/device.json").dataFolder + "/veteran";
    LocalGame local(options);
    if (options.open.empty())
        local.signInAs(LocalGame::Sample::Veteran);
    else if (!local.enterAs(LocalGame::Sample::Veteran))
        throw std::runtime_error("the veteran's log-in does not reach the lobby");
    return local.game.app.run();
}

}  // namespace

int main(int count, char** words) {
    try {
        const engine::AppOptions options = engine::AppOptions::parse(count, words);
        const auto account = AccountOptions::parse(options.rest);
        if (!account) {
            std::cout << engine::AppOptions::usage() << kUsage;
            return options.rest[0] == "--help" ? 0 : 2;
        }
        if (!options.script.empty()) return Journey(options).run();
        if (!account->url.empty()) return playOn(*account, options);
        if (account->isVeteran || !options.open.empty()) return playVeteran(options);
        return LocalGame(options).game.app.run();
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << "\n";
        return 1;
    }
}
