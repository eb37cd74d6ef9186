/*
 * Runs the server as a program: reads options, opens the folder, starts the game's port and the
 * web side, and serves until a signal asks it to stop. The order matters: the game comes first
 * because it locks the folder for which the certificate is then made, and the web side comes after
 * the service because it is given the port that the service reports.
 */
#include <csignal>
#include <cstdlib>
#include <iostream>

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "server/tcp_service.h"
#include "server/web_server.h"

namespace {

constexpr const char* kUsage =
    "zorvane_server [options]\n"
    "  --folder FOLDER   where it keeps players, secret and certificate (~/.local/share/zorvane/server)\n"
    "  --data FOLDER     the content (data)\n"
    "  --port N          for the game (4530)\n"
    "  --web N           for configuration and bundles (3080)\n"
    "  --commands on     runs as a development or QA server, which takes the cheat box's commands\n"
    "  --trouble on      lets programs on this machine make things go wrong, through POST /trouble\n";

// The one thing that the signal handler touches; the loop looks at it between calls of service().
volatile std::sig_atomic_t stopped = 0;

}  // namespace

int main(int count, char** words) {
    const char* home = std::getenv("HOME");
    const std::string device = std::string(home ? home : ".") + "/.local/share/zorvane";
    std::map<std::string, std::string> options = {{"--folder", device + "/server"},
                                                  {"--data", "data"},
                                                  {"--port", "4530"},
                                                  {"--web", "3080"},
                                                  {"--commands", "off"},
                                                  {"--trouble", "off"}};
    for (int i = 1; i < count; i += 2) {
        const auto option = options.find(words[i]);
        // Options come in pairs: "--port 5000 --web" fails at --web, which has no value, and an
        // unknown word fails too.
        if (option == options.end() || i + 1 >= count) {
            std::cout << kUsage;
            return 2;
        }
        option->second = words[i + 1];
    }
    for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { stopped = 1; });
    try {
        const std::string folder = options["--folder"];
        // Made before the service and the web server, and so destroyed after them, as the service
        // and the trouble function refer to it.
        server::GameServer game({.folder = folder,
                                 .tables = options["--data"] + "/tables",
                                 .hasSamplePlayers = true,
                                 .takesCommands = options["--commands"] == "on"});
        const engine::CertificateFiles files = engine::makeCertificate(folder);
        server::TcpService service(game, {.address = "127.0.0.1:" + options["--port"],
                                          .certificate = files.certificate,
                                          .key = files.key,
                                          .application = "Project_Zorvane"});
        // Stays empty unless asked for; the web server is given it either way.
        std::function<void(server::Trouble)> makeTrouble;
        if (options["--trouble"] == "on")
            makeTrouble = [&game](server::Trouble trouble) { game.add(std::move(trouble)); };
        // A web port that is no number becomes 0.
        const server::WebServer web({.port = engine::parseNumber<int>(options["--web"]).value_or(0),
                                     .gameServer = "127.0.0.1:" + std::to_string(service.port()),
                                     .content = options["--data"],
                                     .bundles = folder + "/bundles",
                                     .makeTrouble = makeTrouble});
        // Only now is the address known; until then a refused opener reads an empty one.
        game.announce(web.address());
        std::cout << "Game on port " << service.port() << ", web on " << web.address() << ", certificate in "
                  << files.certificate << std::endl;
        while (!stopped) service.service(100);
    } catch (const server::FolderInUse& fault) {
        // Has to be caught before std::exception, from which it derives and whose handler would
        // otherwise take it.
        std::cerr << fault.what() << "; --folder FOLDER opens one with players of its own.\n";
        return 1;
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << "\n";
        return 1;
    }
}
