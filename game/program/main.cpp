/*
 * Starts the game in one of four ways, chosen from the command line: a scripted journey, play on a
 * named server, the veteran's sample account or the player's own. The words are read in two
 * passes: AppOptions takes what it knows, and AccountOptions must understand all that is left in
 * rest. Both local ways go through openGame, which turns a failed start into a message in the
 * window and a null result, and their callers turn null into exit code 1. Other exceptions end in
 * main, on the error stream, with code 1 too.
 */
#include <exception>
#include <iostream>
#include <optional>

#include "engine/base/format.h"
#include "engine/peer/tcp_peer.h"
#include "game/program/journey.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "server/folder_lock.h"

using namespace zorvane;

namespace {

constexpr const char* kUsage =
    "  --veteran         play a sample account that has everything, as --open does; your own stays as it is\n"
    "  --server URL      play on another server than the one in this program, such as http://127.0.0.1:3080\n"
    "  --certificate FILE its certificate; needed with --settings, and for a server on another machine\n";

// Whose account is played, and where it lives: in this program, unless another server is named.
struct AccountOptions {
    bool isVeteran = false;
    std::string url;
    std::string certificate;

    // None for an unknown word, and for --server or --certificate as the last word, since their
    // value is missing. When an option is repeated, the later value replaces the earlier.
    static std::optional<AccountOptions> parse(const std::vector<std::string>& words) {
        AccountOptions options;
        for (size_t i = 0; i < words.size(); ++i) {
            // With the two words "--server" and a URL, i is 0 and 1 < 2 holds. The ++i below then
            // steps over the URL, which would otherwise be read as an option and refused.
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
        // Checked after the loop, so that the order of the two words does not matter. It throws
        // instead of returning none, so that main prints this reason and not the usage.
        if (options.isVeteran && !options.url.empty())
            throw std::invalid_argument(
                "--veteran and --server do not go together: the sample account lives in this program");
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

// A folder in use has a text of its own, with the address put in when the fault carries one. Other
// faults keep their what().
std::string reasonOf(const std::exception& fault) {
    // The cast of a pointer gives null for another kind of fault, where a cast of a reference
    // would throw.
    const auto inUse = dynamic_cast<const server::FolderInUse*>(&fault);
    if (!inUse) return fault.what();
    return inUse->address.empty() ? GetUIText("LogIn_FolderInUse")
                                  : engine::format(GetUIText("LogIn_ServerInUse"), inUse->address);
}

// In the game's window too: not every player has a terminal.
void tell(engine::AppOptions options, const std::exception& fault) {
    options.open = engine::enumName(ePopup::Popup_Message);
    Game game(options);
    const std::string reason = reasonOf(fault);
    std::cerr << reason << "\n";
    // The capture copies the app's own open before the assignment replaces it, so the wrapper can
    // still call it. The reason is captured by reference and has to outlive run() below.
    game.app.open = [&, open = game.app.open](const std::string& name) {
        // Opened first: the popup must exist before it can be given its text and its button.
        const bool isOpen = open(name);
        engine::hide(engine::world().find("OutGameTopBar"));
        if (const auto message = dynamic_cast<Popup_Message*>(windows().GetCurrentPopup().get()))
            message->SetData(GetUIText("Commodity_Msg_Notice"), reason, [] { engine::world().quit(); });
        return isOpen;
    };
    game.app.run();
}

// None when its server cannot work, which the player has been told then.
std::unique_ptr<LocalGame> openGame(const engine::AppOptions& options) {
    try {
        // Only the construction is guarded here. What is thrown later, while the game runs, goes
        // on to main.
        return std::make_unique<LocalGame>(options);
    } catch (const std::exception& fault) {
        tell(options, fault);
        return nullptr;
    }
}

// On a device of the veteran's own, beside the player's.
int playVeteran(engine::AppOptions options) {
    // Settings named on the command line are kept. Otherwise the veteran gets a subfolder of the
    // profile's data folder, set before openGame reads the options.
    if (options.settings.empty())
        options.settings = engine::loadProfile(options.data + "/device.json").dataFolder + "/veteran";
    const auto local = openGame(options);
    if (!local) return 1;
    // Without a screen to open, signing in is enough. With one, the log-in has to get as far as
    // the lobby first.
    if (options.open.empty())
        local->signInAs(LocalGame::Sample::Veteran);
    else if (!local->enterAs(LocalGame::Sample::Veteran))
        throw std::runtime_error("the veteran's log-in does not reach the lobby");
    return local->game.app.run();
}

}  // namespace

int main(int count, char** words) {
    try {
        const engine::AppOptions options = engine::AppOptions::parse(count, words);
        const auto account = AccountOptions::parse(options.rest);
        if (!account) {
            std::cout << engine::AppOptions::usage() << kUsage;
            // An empty rest parses well, so a failure means that there is at least one word and
            // rest[0] exists.
            return options.rest[0] == "--help" ? 0 : 2;
        }
        // A script comes before everything else: the account options are parsed by then, but have
        // no effect on the journey.
        if (!options.script.empty()) return Journey(options).run();
        if (!account->url.empty()) return playOn(*account, options);
        if (account->isVeteran || !options.open.empty()) return playVeteran(options);
        const auto local = openGame(options);
        return local ? local->game.app.run() : 1;
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << "\n";
        return 1;
    }
}
