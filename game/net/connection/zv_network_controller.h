#pragma once

#include <string>

#include "engine/objects/ref.h"
#include "engine/peer/game_peer.h"

namespace zorvane {

class ZVNetworkMgr;
enum class Protocol : int;
enum class eServerType : int;

// Puts requests into the one operation that carries them, and hands what arrives to who waits for it. Its log names
// operations and sizes, never what they say.
class ZVNetworkController {
public:
    explicit ZVNetworkController(engine::Ref<ZVNetworkMgr> view) : _controllerView(view) {}

    // False when the request did not go out.
    bool SendRequest(Protocol protocolId, const std::string& json);
    bool SendOperation(const engine::PeerRequest& request, eServerType serverType);

    // These three are about the log-in server.
    bool IsConnected() const;
    void Connect();
    void Disconnect();
    void ApplicationQuit();

    void OnOperationResponse(const engine::PeerResponse& response);
    void OnEvent(const engine::PeerEvent& eventData);
    void OnConnected();
    void OnConnectedGameServer();
    void OnDisconnected(engine::StatusCode statusCode);
    void OnUnexpectedStatusCode(engine::StatusCode statusCode);
    void DebugReturn(engine::DebugLevel level, const std::string& message);

private:
    engine::Ref<ZVNetworkMgr> _controllerView;
};

}  // namespace zorvane
