#pragma once

#include "engine/peer/game_peer.h"

namespace engine {

// For `GamePeer::setMaker`: peers over TCP that encrypt only towards a server whose certificate is in the file, or
// was issued for the server's name by an authority in it.
GamePeer::Maker tcpPeers(std::string certificateFile);

}  // namespace engine
