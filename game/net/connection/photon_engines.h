#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/objects/callbacks.h"
#include "engine/objects/world.h"
#include "engine/peer/game_peer.h"

namespace zorvane {

class ViewController;

// How far a connection is. Requests go out, and frames move data, in every state but the first.
struct GameState {
    std::string_view name;
    bool isOpen = false;
};

// One connection to a server: serves its peer once a frame, follows its status and hands all that arrives to the
// controller. It outlives its scene.
class ServerConnection : public engine::Component, public engine::GamePeerListener {
    FIELDS(ServerConnection, engine::Component)
public:
    std::shared_ptr<engine::GamePeer> Peer;  // none before the first connection and after the last one
    const GameState* State;
    std::shared_ptr<ViewController> Controller;
    std::string ServerAddress;
    std::string ApplicationName;
    // The peer's state at the end of the last frame that had one. It stays as it was after a `Disconnect`.
    engine::PeerState curStatus = engine::PeerState::InitializingApplication;

    // Begins to connect, with a new peer.
    void Initialize();
    void Disconnect();
    // False when the request did not go out.
    bool SendOp(const engine::PeerRequest& request);

    void created() override;
    void update() override;
    void destroyed() override { Disconnect(); }

    void DebugReturn(engine::DebugLevel level, const std::string& message) override;
    void OnOperationResponse(const engine::PeerResponse& response) override;
    void OnStatusChanged(engine::StatusCode statusCode) override;
    void OnEvent(const engine::PeerEvent& eventData) override;

protected:
    struct Kind {
        engine::PeerTransport transport;
        GameState disconnected, waiting, connected;
    };
    explicit ServerConnection(const Kind& kind) : State(&kind.disconnected), m_kind(kind) {}

    virtual void OnEncryptionEstablished() {}

private:
    const Kind& m_kind;
};

// What every kind of connection has: one of it, on an object of its own.
template <class T>
class SingleServerConnection : public ServerConnection {
    FIELDS(SingleServerConnection, ServerConnection)
public:
    // None until somebody asked for it below.
    static const engine::Ref<T>& Instance() { return s_instance; }
    static void DisconnectIfAny() {
        if (s_instance) s_instance->Disconnect();
    }

    // Only names the server; connecting is another step.
    static engine::Ref<T> UseExistingOrCreateNewPhotonEngine(std::string serverAddress, std::string applicationName) {
        if (!s_instance) s_instance = engine::world().make("_" + std::string(engine::typeName<T>()))->template add<T>();
        s_instance->ServerAddress = std::move(serverAddress);
        s_instance->ApplicationName = std::move(applicationName);
        return s_instance;
    }

protected:
    SingleServerConnection() : ServerConnection(T::kind) {}

private:
    inline static engine::Ref<T> s_instance;
};

// The game server: it keeps everything that lasts, and answers every request.
class GameServerPhotonEngine : public SingleServerConnection<GameServerPhotonEngine> {
    FIELDS(GameServerPhotonEngine, SingleServerConnection<GameServerPhotonEngine>)
public:
    static const Kind kind;

    // Restarts the game at its title.
    void GoLogoScene(engine::StatusCode statusCode, bool isDisconnect, bool isLogOut);
    // Connects anew, without logging in.
    void CallReconnectedGameServer();

protected:
    void OnEncryptionEstablished() override;
};

// The log-in and the raid server. The game has them ready and connects to neither.
class PhotonEngine : public SingleServerConnection<PhotonEngine> {
    FIELDS(PhotonEngine, SingleServerConnection<PhotonEngine>)
public:
    static const Kind kind;

protected:
    void OnEncryptionEstablished() override;
};

class RaidServerPhotonEngine : public SingleServerConnection<RaidServerPhotonEngine> {
    FIELDS(RaidServerPhotonEngine, SingleServerConnection<RaidServerPhotonEngine>)
public:
    static const Kind kind;
    engine::Action<> serverDisconnectListener;  // hears of a plain disconnection, which changes nothing else

    void OnStatusChanged(engine::StatusCode statusCode) override;
};

}  // namespace zorvane
