#include "game/net/connection/zv_network_controller.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/net/connection/photon_engines.h"
#include "game/net/connection/server_events.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/protocol/parameters.h"

namespace zorvane {

using engine::enumName;
using engine::format;

bool ZVNetworkController::SendRequest(Protocol protocolId, const std::string& json) {
    if (!SendOperation(requestOf(protocolId, json), eServerType::Game)) return false;
    engine::logInfo(format("{0} sent, {1} bytes", enumName(protocolId), json.size()));
    return true;
}

bool ZVNetworkController::SendOperation(const engine::PeerRequest& request, eServerType serverType) {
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

bool ZVNetworkController::IsConnected() const {
    const auto server = PhotonEngine::Instance();
    return server && server->State == &PhotonEngine::kind.connected;
}

void ZVNetworkController::Connect() {
    if (const auto server = PhotonEngine::Instance(); server && !IsConnected()) server->Initialize();
}

void ZVNetworkController::Disconnect() {
    if (IsConnected()) PhotonEngine::DisconnectIfAny();
}

void ZVNetworkController::ApplicationQuit() {
    PhotonEngine::DisconnectIfAny();
    GameServerPhotonEngine::DisconnectIfAny();
    RaidServerPhotonEngine::DisconnectIfAny();
}

void ZVNetworkController::OnOperationResponse(const engine::PeerResponse& response) {
    const auto protocolId = parameter<int32_t>(response.table, ParameterCode::ProtocolId);
    if (!protocolId) return engine::logWarning("a response names no operation");
    const auto protocol = static_cast<Protocol>(*protocolId);
    if (protocol == Protocol::Live) return;

    static const std::string none;
    const auto found = parameter<std::string>(response.table, ParameterCode::ProtocolBody);
    const std::string& body = found ? *found : none;
    engine::logInfo(format("{0} answered {1}, {2} bytes", enumName(protocol), response.returnCode, body.size()));
    _controllerView->OnAnswered(protocol, response.returnCode, body);
}

void ZVNetworkController::OnEvent(const engine::PeerEvent& eventData) {
    const auto code = parameter<int32_t>(eventData.table, ParameterCode::EventCode);
    const auto body = parameter<std::string>(eventData.table, ParameterCode::EventBody);
    if (!code || !body) return engine::logWarning("an event lacks its code or its body");
    ApplyServerEvent(static_cast<EventCode>(*code), *body);
    _controllerView->informMsgHandlers.Deliver(static_cast<EventCode>(*code), *body);
}

void ZVNetworkController::OnConnected() { _controllerView->OnConnected(); }
void ZVNetworkController::OnConnectedGameServer() { _controllerView->OnConnectedGameServer(); }

void ZVNetworkController::OnDisconnected(engine::StatusCode statusCode) {
    engine::logWarning(format("the connection ended: {0}", enumName(statusCode)));
    _controllerView->OnDisconnected();
}

void ZVNetworkController::OnUnexpectedStatusCode(engine::StatusCode statusCode) {
    engine::logWarning(format("the connection is in trouble: {0}", enumName(statusCode)));
}

void ZVNetworkController::DebugReturn(engine::DebugLevel level, const std::string& message) {
    if (level <= engine::DebugLevel::WARNING) engine::logWarning(message);
}

}  // namespace zorvane
