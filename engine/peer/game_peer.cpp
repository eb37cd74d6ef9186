/*
 * Makes peers with the maker that was set last, or none while there isn't one.
 */
#include "engine/peer/game_peer.h"

namespace engine {

static GamePeer::Maker& maker() {
    // Made at first use, so it is ready even for a static initializer elsewhere.
    static GamePeer::Maker current;
    return current;
}

void GamePeer::setMaker(Maker made) { maker() = std::move(made); }

std::shared_ptr<GamePeer> GamePeer::create(GamePeerListener& listener, PeerTransport transport) {
    return maker() ? maker()(listener, transport) : nullptr;
}

}  // namespace engine
