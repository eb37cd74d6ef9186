#pragma once

#include <vector>

#include "engine/peer/game_peer.h"

namespace engine {

class LoopbackPeer;

// A server inside the same process, for tests: connecting, encrypting and every answer take frames, counted in
// calls of `Service`, and things go wrong on demand. Make it with `std::make_shared`.
class LoopbackServer : public std::enable_shared_from_this<LoopbackServer> {
public:
    // What a request is answered with; none keeps silent.
    using Script = std::function<std::optional<PeerResponse>(const PeerRequest&)>;
    explicit LoopbackServer(Script script) : m_script(std::move(script)) {}

    // For `GamePeer::setMaker`.
    GamePeer::Maker maker();

    void raise(const PeerEvent& event);
    void drop(StatusCode status = StatusCode::DisconnectByServerReasonUnknown);

    int delay = 1;  // frames until an answer or event arrives
    int lost = 0;   // so many of the next requests never reach the script
    bool refusesConnections = false;
    bool refusesEncryption = false;

private:
    friend LoopbackPeer;
    std::vector<std::shared_ptr<LoopbackPeer>> connected();

    Script m_script;
    std::vector<std::weak_ptr<LoopbackPeer>> m_peers;
};

}  // namespace engine
