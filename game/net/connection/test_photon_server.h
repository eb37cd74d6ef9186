#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/app/common/singletons.h"
#include "game/net/connection/connection_wait.h"
#include "game/net/connection/server_events.h"
#include "game/net/connection/server_packet_manager.h"

namespace zorvane {

class ZVNetworkController;
struct ResPlugLogIn;

// The game's line to its server. Requests wait here until they can go out: while the device is offline, while the
// connection is made again, and until the account is logged in over it. Each goes out once.
class ZVNetworkMgr : public zvSingleTon<ZVNetworkMgr> {
    FIELDS(ZVNetworkMgr, zvSingleTon<ZVNetworkMgr>)
public:
    static constexpr const char* ApplicationName = "Project_Zorvane";

    // Makes the connections and what hears their answers, without connecting.
    void CreateAndRegisterResponseHandler(const std::string& serverAddress, engine::Action<> endListener = {});
    // `Result` tells when it is done; a server that does not answer ends in the reconnection popup.
    void GameServerConnect(const std::string& address);
    void GameServerDisconnect();
    void LoginServerConnect(const std::string& address);
    void LoginServerDisconnect();
    void RaidServerConnect(const std::string& address);
    void RaidServerDisconnect();

    void ReqData_ToGame(Protocol protocolType, std::string value, PhotonCallBack callBackMsg);
    // Keeps the connection alive, unseen by the player. Nobody hears the answer.
    void ReqData_ToLive(std::string value);
    // Tries again what could not go out.
    void CallFirstPacket() { SendHeldRequests(); }

    // The server no longer takes what this player sends: the game begins anew once the player has read why.
    void EndSession(std::string_view why);
    bool hasEnded() const { return m_session == Session::Over; }
    // Offers a mail to the customer service; either way the game ends.
    void ShowBanPopup(const std::string& friendCode);

    // Called once with true when the connection to the game server is up; never with false.
    engine::Action<bool> Result;
    engine::Ref<engine::Object> goLogin, goGame, goRaid;
    std::shared_ptr<ZVNetworkController> controller;
    ConnectionWait wait;
    InformMsgHandlerList informMsgHandlers;

    void created() override;
    void update() override;
    void quitting() override;

    // From the controller.
    void OnConnected() { std::exchange(Result, {})(true); }
    void OnConnectedGameServer();
    void OnDisconnected();
    void OnAnswered(Protocol protocol, int result, const std::string& body);

private:
    void SendHeldRequests();
    // Requests go out only in the first; while logging in again, only the log-in does.
    enum class Session { Open, Connecting, Reconnecting, LoggingInAgain, Over };

    template <class T>
    engine::Ref<T> Prepare(const std::string& address, engine::Ref<engine::Object>& place);
    void WaitForAnswers();
    // Whether requests can go out. If not, it begins what brings the internet or the connection back.
    bool CheckCondition();
    bool CheckCondition_ToInternet() const;
    void AskForInternet();
    void TryAgain();
    void CallReconnectedGameServer();
    void TryRefusedConnectionAgain();
    void LogInAgain();
    void OnLoggedInAgain(const ResPlugLogIn& reply);

    Session m_session = Session::Open;
    bool m_isRefused = false;              // the last attempt to connect again
    float m_stuck = 0;                     // seconds that requests have waited since then
    std::optional<std::string> m_whyOver;  // until the player is told
    cServerPacketManager packetManager;
    std::optional<std::string> m_heldLive;
};

// What the rest of the game calls. Each family of requests adds its own to this namespace: see game/net/requests/.
namespace testPhotonServer {

inline engine::Ref<ZVNetworkMgr> Instance() { return ZVNetworkMgr::Instance(); }
inline engine::Ref<ZVNetworkMgr> existing() { return ZVNetworkMgr::existing(); }
// The state of the connection to the game server, for reports.
std::string_view gameServerStatus();
// Restarts the game at its title.
void GoLogoScene(bool isDisconnect);

}  // namespace testPhotonServer

}  // namespace zorvane
