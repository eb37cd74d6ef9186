#include "game/net/connection/test_photon_server.h"

#include "engine/base/encoding.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "engine/layouts/scene.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_time_manager.h"
#include "game/net/connection/photon_engines.h"
#include "game/net/connection/zv_network_controller.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"

namespace zorvane {

using engine::format;
using engine::PeerState;

void ZVNetworkMgr::created() {
    zvSingleTon::created();
    controller = std::make_shared<ZVNetworkController>(this);
}

void ZVNetworkMgr::update() {
    packetManager.UpdateTimer();
    packetManager.UpdateServerDisconnectTimer();
}

void ZVNetworkMgr::CreateAndRegisterResponseHandler(const std::string& serverAddress, engine::Action<> endListener) {
    const auto make = [&]<class T>(engine::Ref<engine::Object>& place) {
        const auto connection = T::UseExistingOrCreateNewPhotonEngine(serverAddress, ApplicationName);
        connection->Controller = controller;
        place = &connection->object();
    };
    make.operator()<PhotonEngine>(goLogin);
    make.operator()<GameServerPhotonEngine>(goGame);
    make.operator()<RaidServerPhotonEngine>(goRaid);
    endListener();
}

void ZVNetworkMgr::GameServerConnect(const std::string& address) {
    const auto server = GameServerPhotonEngine::UseExistingOrCreateNewPhotonEngine(address, ApplicationName);
    server->Controller = controller;
    goGame = &server->object();
    if (!server->Peer) server->Initialize();
    packetManager.StartResponseTimer();
}

void ZVNetworkMgr::GameServerDisconnect() {
    if (const auto server = GameServerPhotonEngine::Instance()) server->Disconnect();
}

void ZVNetworkMgr::ReqData_ToGame(Protocol protocolType, std::string value, PhotonCallBack callBackMsg) {
    packetManager.AddPacket(protocolType, std::move(value), std::move(callBackMsg));
    zvOutGameUIMng::Instance()->ShowLoadingPopup(false);
    SendHeldRequests();
}

void ZVNetworkMgr::SendHeldRequests() {
    if (!CheckCondition_ToInternet()) return AskForInternet();
    const auto server = GameServerPhotonEngine::Instance();
    if (!server) return engine::logError("there is no connection to a game server");
    if (server->curStatus == PeerState::Disconnected && !m_isLoggingInAgain) return CallReconnectedGameServer();
    packetManager.SendHeld([this](const ServerPacketMsg& packet) {
        if (m_isLoggingInAgain && packet.m_ProtocalID != Protocol::PlugLogIn) return false;
        return controller->SendRequest(packet.m_ProtocalID, packet.m_JsonData);
    });
}

bool ZVNetworkMgr::CheckCondition_ToInternet() const {
    return engine::device().profile.online() && ZorvaneApplication::Instance()->isServerEnable;
}

void ZVNetworkMgr::AskForInternet() {
    packetManager.StartOfflineTimer();
    windows().ShowPopupConfirmMessage("경고", "인터넷을 확인 후 확인 버튼을 눌러 주세요.", engine::bound(this, [this] {
                                          packetManager.StopOfflineTimer();
                                          SendHeldRequests();
                                      }));
}

void ZVNetworkMgr::OnConnectedGameServer() {
    if (!Result) return;
    packetManager.Init();
    std::exchange(Result, {})(true);
    SendHeldRequests();
}

void ZVNetworkMgr::CallReconnectedGameServer() {
    m_isLoggingInAgain = true;
    Result = engine::bound(this, [this](bool) { LogInAgain(); });
    GameServerConnect(ZorvaneApplication::Instance()->LoginServerAddress);
}

void ZVNetworkMgr::LogInAgain() {
    const auto application = ZorvaneApplication::Instance();
    ReqPlugLogIn request;
    request.accountType = static_cast<int>(application->userAccountType());
    request.userKey = application->UserKey();
    request.providerType = static_cast<int>(application->userMarketType);
    ReqData_ToGame(Protocol::PlugLogIn, engine::toJson(request),
                   engine::bound(this, [this](int result, int, const std::string& value) {
                       const auto reply = engine::fromJson<ResPlugLogIn>(value, engine::Keys::IgnoreCase);
                       if (result != 0 || !reply) return testPhotonServer::GoLogoScene(true);
                       OnLoggedInAgain(*reply);
                   }));
}

void ZVNetworkMgr::OnLoggedInAgain(const ResPlugLogIn& reply) {
    if (reply.banReason > 0) return ShowBanPopup(reply.friendCode);
    ZorvaneTimeManager::Instance()->InitSCTimeDifference(reply.serverNowTime ? *reply.serverNowTime
                                                                             : engine::device().clock.local().count);
    m_isLoggingInAgain = false;
    SendHeldRequests();
}

void ZVNetworkMgr::ShowBanPopup(const std::string& friendCode) {
    const auto writeMail = [friendCode] {
        const auto application = ZorvaneApplication::Instance();
        const engine::DeviceProfile& phone = engine::device().profile;
        const std::string facts = format(
            "\n\n\n\n-------------\nBuild : {0} \nFriendCode : {1} \nDevice Model : {2} \nDevice OS : {3} \n"
            "AccessType : {4} \n-------------",
            "versino_" + phone.applicationVersion, friendCode, phone.model, phone.systemText,
            engine::enumName(application->userAccountType()));
        engine::device().outside.open(
            format("mailto:{0}?subject={1}&body={2}", application->QuestionMailAddress(),
                   engine::percentEscaped(GetUIText("Option_Inquiry_Title")),
                   engine::percentEscaped(GetUIText("Option_Inquiry_Contents") + "\n" + facts)));
        engine::world().quit();
    };
    windows().ShowPopupConfirmMessage(
        GetUIText("Commodity_Msg_Notice"), GetUIText("SERVER_ERROR_0401"), writeMail, [] { engine::world().quit(); },
        GetUIText("Option_Btn_Inquiry"), GetUIText("Commodity_PopupTop_Finish"));
}

std::string_view testPhotonServer::gameServerStatus() {
    const auto server = GameServerPhotonEngine::Instance();
    return server ? server->State->name : "Disconnected";
}

void testPhotonServer::GoLogoScene(bool) { engine::loadScene("Logo"); }

}  // namespace zorvane
