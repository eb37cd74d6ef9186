#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/objects/ref.h"
#include "game/net/connection/photon_handlers.h"

namespace zorvane {

class ZVNetworkMgr;
enum class eServerType : int;

// Stands between the connections and the facade: passes operations to the right server, and hands what arrives to who
// waits for it. Its log names operations and sizes, never what they say.
class ViewController {
public:
    explicit ViewController(engine::Ref<ZVNetworkMgr> controlledView) : _controllerView(controlledView) {}

    // Until it has its handlers, all that arrives is unexpected. The first one under a key stays.
    void RegisterHandler(std::shared_ptr<PhotonOperationHandler> handler = std::make_shared<ServerResponseHandler>());
    void RegisterEventHandler(uint8_t eventCode, std::shared_ptr<PhotonEventHandler> handler);

    // False when the request did not go out.
    bool SendOperation(const engine::PeerRequest& request, eServerType serverType);

    // These three are about the log-in server.
    bool IsConnected() const;
    void Connect();
    void Disconnect();
    void ApplicationQuit();

    // From the connections.
    void OnOperationResponse(const engine::PeerResponse& response);
    void OnEvent(const engine::PeerEvent& eventData);
    void OnConnected();
    void OnConnectedGameServer();
    void OnDisconnected(engine::StatusCode statusCode);
    void OnUnexpectedStatusCode(engine::StatusCode statusCode);
    void DebugReturn(engine::DebugLevel level, const std::string& message);

private:
    void OnUnexpectedOperationResponse(const engine::PeerResponse& response);
    void OnUnexpectedEvent(const engine::PeerEvent& eventData);

    engine::Ref<ZVNetworkMgr> _controllerView;
    std::shared_ptr<PhotonOperationHandler> _operationHandler;
    std::map<uint8_t, std::shared_ptr<PhotonEventHandler>> _eventHandlers;
};

}  // namespace zorvane
