/*
 * Connects to three kinds of server through one shared base. Initialize makes a peer and starts
 * connecting, update serves it once a frame, and OnStatusChanged moves State on to connected once
 * encryption stands. Answers and events go on to the controller, which must be set before
 * Initialize because it is used without a null test.
 */
#include "game/net/connection/photon_engines.h"

#include "engine/device/device.h"
#include "game/login/zorvane_google_login_manager.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/connection/view_controller.h"

namespace zorvane {

using engine::PeerState;
using engine::PeerTransport;
using engine::StatusCode;

// Connections point into these objects instead of copying them, so they must outlive each
// connection. The waiting state is already open because update has to serve the peer while it
// connects.
const ServerConnection::Kind GameServerPhotonEngine::kind{PeerTransport::Tcp,
                                                          {"GameServerDisconnected", false},
                                                          {"WaitingForGameServerConnection", true},
                                                          {"GameServerConnected", true}};
const ServerConnection::Kind PhotonEngine::kind{
    PeerTransport::Udp, {"Disconnected", false}, {"WaitingForConnection", true}, {"Connected", true}};
const ServerConnection::Kind RaidServerPhotonEngine::kind{PeerTransport::Udp,
                                                          {"RaidServerDisconnected", false},
                                                          {"WaitingForRaidServerConnection", true},
                                                          {"RaidServerConnected", true}};

void ServerConnection::created() {
    object().keepOverScenes();
    // Frames must go on in the background, as the peer is served only from update.
    engine::device().profile.runsInBackground = true;
}

void ServerConnection::Initialize() {
    const auto peer = engine::GamePeer::create(*this, m_kind.transport);
    // Without a new peer, the former Peer and State stay as they are.
    if (!peer) return;
    Peer = peer;
    Peer->WarningSize = 512;
    if (Peer->Connect(ServerAddress, ApplicationName)) State = &m_kind.waiting;
}

void ServerConnection::Disconnect() {
    if (Peer) {
        Peer->StopThread();
        Peer->Disconnect();
    }
    Peer = nullptr;
    State = &m_kind.disconnected;
}

bool ServerConnection::SendOp(const engine::PeerRequest& request) {
    return State->isOpen && Peer && Peer->Send(request, true, 0, true);
}

void ServerConnection::update() {
    if (Peer && State->isOpen) Peer->Service();
    // Peer is tested again because a status handled during Service may have set it to null.
    if (Peer) curStatus = Peer->State();
}

void ServerConnection::OnStatusChanged(StatusCode statusCode) {
    switch (statusCode) {
        case StatusCode::Connect:
            // State stays at waiting until encryption is established.
            Peer->EstablishEncryption();
            return;
        case StatusCode::EncryptionEstablished:
            State = &m_kind.connected;
            curStatus = PeerState::Connected;  // what is sent from here on relies on it
            return OnEncryptionEstablished();
        case StatusCode::EncryptionFailedToEstablish:
            return;
        case StatusCode::SecurityExceptionOnConnect:
        case StatusCode::SendError:
            Controller->OnUnexpectedStatusCode(statusCode);
            State = &m_kind.disconnected;
            return;
        default:
            // The remaining codes end the connection. Peer and State are cleared before the
            // controller hears of it, so a connection begun from that call is not wiped out
            // afterwards.
            Peer = nullptr;
            curStatus = PeerState::Disconnected;
            State = &m_kind.disconnected;
            Controller->OnDisconnected(statusCode);
    }
}

void ServerConnection::DebugReturn(engine::DebugLevel level, const std::string& message) {
    Controller->DebugReturn(level, message);
}
void ServerConnection::OnOperationResponse(const engine::PeerResponse& response) {
    Controller->OnOperationResponse(response);
}
void ServerConnection::OnEvent(const engine::PeerEvent& eventData) { Controller->OnEvent(eventData); }

void GameServerPhotonEngine::OnEncryptionEstablished() { Controller->OnConnectedGameServer(); }

void GameServerPhotonEngine::GoLogoScene(StatusCode statusCode, bool isDisconnect, bool isLogOut) {
    if (isLogOut) ZorvaneGoogleLoginManager::Instance()->SignOut();
    // With isLogOut alone, neither connection is touched here.
    if (isDisconnect) {
        RaidServerPhotonEngine::DisconnectIfAny();
        Controller->OnDisconnected(statusCode);
        State = &kind.disconnected;
    }
    testPhotonServer::GoLogoScene(isDisconnect);
}

void GameServerPhotonEngine::CallReconnectedGameServer() {
    const auto facade = testPhotonServer::Instance();
    // Emptied before connecting, so nothing of an earlier result is left when the new attempt
    // starts.
    facade->Result = {};
    facade->GameServerConnect(ServerAddress);
}

void PhotonEngine::OnEncryptionEstablished() { Controller->OnConnected(); }

void RaidServerPhotonEngine::OnStatusChanged(StatusCode statusCode) {
    // Peer and State keep their values and the controller is not told; other codes take the common
    // path.
    if (statusCode == StatusCode::Disconnect) return serverDisconnectListener();
    ServerConnection::OnStatusChanged(statusCode);
}

}  // namespace zorvane
