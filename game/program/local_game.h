#pragma once

#include <memory>

#include "game/app/game.h"

namespace server {
class LocalServer;
}

// This folder puts the game and its server together; no other part of the game knows the server.
namespace zorvane {

// The game with a server of its own in the same process, which keeps its players in the device's folder.
class LocalGame {
public:
    // A seed other than 0 makes the server's luck repeat. With a local time both clocks begin there and go by the
    // frames.
    explicit LocalGame(engine::AppOptions options, uint32_t seed = 0, std::optional<engine::Ticks> time = {});
    ~LocalGame();

    server::LocalServer& server() { return *m_server; }

    enum class Sample { Newcomer, Veteran };
    // The device's next log-in is that sample player's.
    void signInAs(Sample player);
    // The content is read where it lies.
    void skipDownload();
    // Passes the log-in, without the logo, the download and the notices. False when it does not end in the lobby.
    bool enterAs(Sample player);

private:
    std::unique_ptr<server::LocalServer> m_server;  // outlives the game, which says good-bye to it

public:
    Game game;
};

// Makes the game ask a web server at this address where everything else is.
void lookUpServersAt(const std::string& url);
// Where a server on this machine keeps its files.
std::string serverFolder();

}  // namespace zorvane
