#pragma once

#include "game/net/connection/view_controller.h"

namespace zorvane {

enum class Protocol : int;

// The game's controller: it puts each request into the one operation that carries them all.
class ZVNetworkController : public ViewController {
public:
    using ViewController::ViewController;

    // False when the request did not go out.
    bool SendRequest(Protocol protocolId, const std::string& json);
};

}  // namespace zorvane
