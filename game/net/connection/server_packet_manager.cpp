#include "game/net/connection/server_packet_manager.h"

#include "engine/widgets/widget.h"
#include "game/app/game_manager.h"
#include "game/app/zorvane_application.h"
#include "game/net/connection/test_photon_server.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
#include "game/ui/framework/zv_popup_base.h"

namespace zorvane {

namespace {

constexpr float kMostSilence = 10;
constexpr float kMostTimeOffline = 30;

// The only way on is a restart.
void ShowReconnection() {
    engine::hide(zvOutGameUIMng::Instance()->PopupLoading);
    const auto restart = [] {
        if (const auto facade = testPhotonServer::existing()) facade->packetManager.StopOfflineTimer();
        ZorvaneApplication::Instance()->isEscapeDisable = false;
        testPhotonServer::GoLogoScene(true);
    };
    const std::string& title = GetUIText("Commodity_Button_Confirm");
    const std::string& message = GetUIText("NetworkMsg_Reconnection");
    if (GameManager::ins()->SceneStatus == eScene_Status::None)
        ZorvaneApplication::Instance()->ShowNetReconnection(title, message, restart);
    else
        windows().ShowPopupConfirmMessage(title, message, restart);
}

}  // namespace

void cServerPacketManager::AddPacket(Protocol protocolType, std::string value, PhotonCallBack callBackMsg) {
    m_ServerPacketList.push_back({protocolType, std::move(value), std::move(callBackMsg)});
    RestartResponseTimer(true);
}

std::optional<ServerPacketMsg> cServerPacketManager::DelPacket(Protocol type) {
    const auto packet = std::ranges::find_if(m_ServerPacketList, [type](const ServerPacketMsg& waiting) {
        return waiting.m_ProtocalID == type && waiting.stage == ServerPacketMsg::Stage::Sent;
    });
    if (packet == m_ServerPacketList.end()) return std::nullopt;
    std::optional<ServerPacketMsg> answered = std::move(*packet);
    m_ServerPacketList.erase(packet);
    RestartResponseTimer(!m_ServerPacketList.empty());
    StopOfflineTimer();
    return answered;
}

void cServerPacketManager::SendHeld(const std::function<bool(const ServerPacketMsg&)>& send) {
    for (ServerPacketMsg& packet : m_ServerPacketList)
        if (packet.stage == ServerPacketMsg::Stage::Held && send(packet)) packet.stage = ServerPacketMsg::Stage::Sent;
}

void cServerPacketManager::Init() {
    RestartResponseTimer(false);
    StopOfflineTimer();
    // Nobody waits for a log-in whose connection is gone: the new connection brings its own.
    std::erase_if(m_ServerPacketList,
                  [](const ServerPacketMsg& packet) { return packet.m_ProtocalID == Protocol::PlugLogIn; });
    for (ServerPacketMsg& packet : m_ServerPacketList)
        if (packet.stage == ServerPacketMsg::Stage::Sent) packet.stage = ServerPacketMsg::Stage::Lost;
}

void cServerPacketManager::RestartResponseTimer(bool start) {
    isTimerStart = start;
    curTime = 0;
}

void cServerPacketManager::StopOfflineTimer() {
    isServerDisconnectTimeOutRaiting = false;
    curTimeOutDisconnectingTime = 0;
}

void cServerPacketManager::UpdateTimer() {
    if (!isTimerStart) return;
    if (curTime > kMostSilence) {
        RestartResponseTimer(false);
        return ShowReconnection();
    }
    curTime += engine::frameTime();
}

void cServerPacketManager::UpdateServerDisconnectTimer() {
    if (!isServerDisconnectTimeOutRaiting) return;
    if (curTimeOutDisconnectingTime > kMostTimeOffline) {
        StopOfflineTimer();
        return testPhotonServer::GoLogoScene(true);
    }
    curTimeOutDisconnectingTime += engine::unscaledFrameTime();
}

}  // namespace zorvane
