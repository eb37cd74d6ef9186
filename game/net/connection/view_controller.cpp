/*
 * Routes requests to one of three server connections and passes what they report to ZVNetworkMgr.
 * A response goes through the operation handler first and then to the manager, which finds the
 * request it answers. Events go to the handler registered for them, and anything without a handler
 * is only logged. Connection changes are handed on to the manager, which decides whether to log
 * in, send or reconnect.
 */
#include "game/net/connection/view_controller.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/net/connection/photon_engines.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/protocol/parameters.h"

namespace zorvane {

using engine::enumName;
using engine::format;

// A handler given later is dropped, so actions already set on the first one stay in effect when
// registration is repeated.
void ViewController::RegisterHandler(std::shared_ptr<PhotonOperationHandler> handler) {
    if (!_operationHandler) _operationHandler = std::move(handler);
}

void ViewController::RegisterEventHandler(uint8_t eventCode, std::shared_ptr<PhotonEventHandler> handler) {
    _eventHandlers.try_emplace(eventCode, std::move(handler));
}

// The lambda is generic because the three connections are of different types. A connection that
// does not exist counts as not sent, just like a refused one.
bool ViewController::SendOperation(const engine::PeerRequest& request, eServerType serverType) {
    const auto sendTo = [&](const auto& server) { return server && server->SendOp(request); };
    switch (serverType) {
        case eServerType::Login:
            return sendTo(PhotonEngine::Instance());
        case eServerType::Game:
            return sendTo(GameServerPhotonEngine::Instance());
        case eServerType::Raid:
            return sendTo(RaidServerPhotonEngine::Instance());
        default:
            return false;
    }
}

// States are compared by address: each kind of state is one shared object.
bool ViewController::IsConnected() const {
    const auto server = PhotonEngine::Instance();
    return server && server->State == &PhotonEngine::kind.connected;
}

// Does nothing without a connection object, which is why LoginServerConnect prepares one first.
void ViewController::Connect() {
    if (const auto server = PhotonEngine::Instance(); server && !IsConnected()) server->Initialize();
}

void ViewController::Disconnect() {
    if (IsConnected()) PhotonEngine::DisconnectIfAny();
}

// Closes all three whatever their state, whereas Disconnect acts only on an established log-in
// connection.
void ViewController::ApplicationQuit() {
    PhotonEngine::DisconnectIfAny();
    GameServerPhotonEngine::DisconnectIfAny();
    RaidServerPhotonEngine::DisconnectIfAny();
}

// Both actions of the handler run before the request's own listener, so even afterResponseReceived
// comes ahead of it. Without a protocol id there is no request to match, and the response is only
// logged.
void ViewController::OnOperationResponse(const engine::PeerResponse& response) {
    const auto protocolId = parameter<int32_t>(response.table, ParameterCode::ProtocolId);
    if (!protocolId || !_operationHandler) return OnUnexpectedOperationResponse(response);
    _operationHandler->HandleResponse(response);
    const auto protocol = static_cast<Protocol>(*protocolId);
    // Keep-alive requests are not kept in the packet list, so there is nobody to hand their answer
    // to.
    if (protocol == Protocol::Live) return;

    // Stands in for a missing body, so the listener still gets its result code, with an empty
    // text. Being static, it can be bound by reference without a copy.
    static const std::string none;
    const auto found = parameter<std::string>(response.table, ParameterCode::ProtocolBody);
    const std::string& body = found ? *found : none;
    engine::logInfo(format("{0} answered {1}, {2} bytes", enumName(protocol), response.returnCode, body.size()));
    _controllerView->OnAnswered(protocol, response.returnCode, body);
}

// The code that tells events apart travels inside them.
void ViewController::OnEvent(const engine::PeerEvent& eventData) {
    // The lookup uses this fixed key and not the event's own code, so a handler registered under
    // another key is not reached from here.
    const auto handler = _eventHandlers.find(static_cast<uint8_t>(EventCode::InformEventData));
    handler == _eventHandlers.end() ? OnUnexpectedEvent(eventData) : handler->second->HandleEvent(eventData);
}

void ViewController::OnUnexpectedOperationResponse(const engine::PeerResponse& response) {
    engine::logWarning(format("an unexpected response came with the result {0}", response.returnCode));
}

void ViewController::OnUnexpectedEvent(const engine::PeerEvent& eventData) {
    engine::logWarning(format("an unexpected event came with {0} parameters", eventData.table.size()));
}

// Completes the pending Result of the manager, while the game server's own report below also
// handles the session and the held requests.
void ViewController::OnConnected() { _controllerView->OnConnected(); }
void ViewController::OnConnectedGameServer() { _controllerView->OnConnectedGameServer(); }

// The manager is not told which connection ended; it finds out by looking at the game connection's
// Peer.
void ViewController::OnDisconnected(engine::StatusCode statusCode) {
    engine::logWarning(format("the connection ended: {0}", enumName(statusCode)));
    _controllerView->OnDisconnected();
}

void ViewController::OnUnexpectedStatusCode(engine::StatusCode statusCode) {
    engine::logWarning(format("the connection is in trouble: {0}", enumName(statusCode)));
}

// Levels above WARNING are dropped, and whatever passes is logged as a warning, whichever level it
// came with.
void ViewController::DebugReturn(engine::DebugLevel level, const std::string& message) {
    if (level <= engine::DebugLevel::WARNING) engine::logWarning(message);
}

}  // namespace zorvane
