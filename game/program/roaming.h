#pragma once

#include <set>
#include <string>

#include "engine/base/random.h"
#include "engine/objects/callbacks.h"
#include "game/net/protocol/vocabulary.h"

namespace server {
class LocalServer;
}

// What a monkey's long way through the game needs beside the monkey.
namespace zorvane {

// Makes the server answer late, wrongly or not at all, and the network come and go.
class Storm {
public:
    explicit Storm(uint32_t seed) : m_random(seed) {}

    // Before each deed; most of the time nothing happens.
    void blow(server::LocalServer& server);
    bool isOnline() const { return m_deedsOffline == 0; }

private:
    engine::Random m_random;
    int m_deedsOffline = 0;
};

// Where a player has been: the windows and popups seen and the operations sent.
class Tracks {
public:
    void noteScreens();
    void noteRequest(Protocol protocol);
    engine::Action<std::string> onNews;  // "window LobbyWindow", the first time
    // A line for each that there is: "reached window LobbyWindow", "missed operation Coupon".
    std::string report() const;

private:
    void note(std::string place);

    std::set<std::string> m_reached;
};

// The lobby is in sight, and no popup lies over it.
bool isInLobby();

}  // namespace zorvane
