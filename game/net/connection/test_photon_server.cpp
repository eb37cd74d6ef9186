/*
 * Queues the game's requests, sends them when the session allows it, and brings back the internet,
 * the connection or the log-in when one is missing. New requests, connections and retries all lead
 * to SendHeldRequests, which checks the conditions and offers what is still held. Answers come
 * back through OnAnswered, which finds the waiting request and calls its listener. The session
 * state decides what may go out, while the wait object holds what the player is waiting for. After
 * a drop, the order is reconnecting, logging in again, and only then the held requests.
 */
#include "game/net/connection/test_photon_server.h"

#include "engine/base/encoding.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "engine/layouts/scene.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_application.h"
#include "game/net/connection/photon_engines.h"
#include "game/net/connection/zv_network_controller.h"
#include "game/net/protocol/account_records.h"
#include "game/net/protocol/vocabulary.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/server_errors.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::format;
using engine::PeerState;
using For = ConnectionWait::For;

// Seconds that held requests must have been stuck after a refused attempt before the next one
// starts.
constexpr float kPauseBetweenAttempts = 1;

void ZVNetworkMgr::created() {
    zvSingleTon::created();
    controller = std::make_shared<ZVNetworkController>(this);
}

void ZVNetworkMgr::quitting() { controller->ApplicationQuit(); }

// Gives the connection its controller and remembers its object in the given place. Nothing is
// connected until Initialize is called.
template <class T>
engine::Ref<T> ZVNetworkMgr::Prepare(const std::string& address, engine::Ref<engine::Object>& place) {
    const auto connection = T::UseExistingOrCreateNewPhotonEngine(address, ApplicationName);
    connection->Controller = controller;
    place = &connection->object();
    return connection;
}

// Safe to repeat as far as handlers go, since the controller keeps the first ones it was given.
void ZVNetworkMgr::CreateAndRegisterResponseHandler(const std::string& serverAddress, engine::Action<> endListener) {
    Prepare<PhotonEngine>(serverAddress, goLogin);
    Prepare<GameServerPhotonEngine>(serverAddress, goGame);
    Prepare<RaidServerPhotonEngine>(serverAddress, goRaid);
    controller->RegisterHandler();
    const auto events = std::make_shared<InformGameServerDataEventHandler>();
    controller->RegisterEventHandler(events->Code(), events);
    endListener();
}

// An existing Peer means that a connection is there or being made, so neither it nor the session
// state is touched. A wait already under way is kept rather than replaced.
void ZVNetworkMgr::GameServerConnect(const std::string& address) {
    const auto server = Prepare<GameServerPhotonEngine>(address, goGame);
    if (!server->Peer) {
        m_session = Session::Connecting;
        server->Initialize();
    }
    if (wait.what() == For::Nothing) wait.Begin(For::Connection);
}

void ZVNetworkMgr::LoginServerConnect(const std::string& address) {
    Prepare<PhotonEngine>(address, goLogin);
    controller->Connect();
}

void ZVNetworkMgr::RaidServerConnect(const std::string& address) {
    if (const auto server = Prepare<RaidServerPhotonEngine>(address, goRaid); !server->Peer) server->Initialize();
}

void ZVNetworkMgr::GameServerDisconnect() { GameServerPhotonEngine::DisconnectIfAny(); }
void ZVNetworkMgr::LoginServerDisconnect() { PhotonEngine::DisconnectIfAny(); }
void ZVNetworkMgr::RaidServerDisconnect() { RaidServerPhotonEngine::DisconnectIfAny(); }

void ZVNetworkMgr::ReqData_ToGame(Protocol protocolType, std::string value, PhotonCallBack callBackMsg) {
    packetManager.AddPacket(protocolType, std::move(value), std::move(callBackMsg));
    SendHeldRequests();
}

// Only the latest value is kept, so several calls made while nothing can go out end in a single
// request.
void ZVNetworkMgr::ReqData_ToLive(std::string value) {
    m_heldLive = std::move(value);
    SendHeldRequests();
}

// Whatever cannot go out now stays held for the next call. While the wait is for the player,
// nothing is sent at all.
void ZVNetworkMgr::SendHeldRequests() {
    if (packetManager.empty() && !m_heldLive) return;
    if (wait.what() == For::Player) return WaitForAnswers();
    if (!CheckCondition()) return;
    const auto send = [this](Protocol protocol, const std::string& body) {
        // While logging in again the log-in alone may pass: with A, B and the log-in held, A and B
        // are refused and stay, and the log-in goes.
        const bool mayGo =
            m_session == Session::Open || (m_session == Session::LoggingInAgain && protocol == Protocol::PlugLogIn);
        return mayGo && controller->SendRequest(protocol, body);
    };
    packetManager.SendHeld([&](const ServerPacketMsg& packet) { return send(packet.m_ProtocalID, packet.m_JsonData); });
    if (m_heldLive && send(Protocol::Live, *m_heldLive)) m_heldLive.reset();
}

// True does not mean that the session is open. During connecting or logging in it also returns
// true, and the send callback then holds back what may not go yet.
bool ZVNetworkMgr::CheckCondition() {
    if (!CheckCondition_ToInternet()) {
        AskForInternet();
        return false;
    }
    // A keep-alive request on its own starts no wait, so the player does not notice it.
    if (!packetManager.empty()) WaitForAnswers();

    const auto server = GameServerPhotonEngine::Instance();
    if (!server) {
        engine::logError("there is no connection to a game server");
        return false;
    }
    // Only an open session counts as dropped; in the other states a disconnected status must not
    // start a second attempt.
    const bool hasDropped = m_session == Session::Open && server->curStatus == PeerState::Disconnected;
    if (hasDropped) CallReconnectedGameServer();
    return !hasDropped;
}

// Lost requests still count as waiting, so the wait goes on for them even though no answer will be
// matched.
void ZVNetworkMgr::WaitForAnswers() { wait.Begin(packetManager.empty() ? For::Nothing : For::Answer); }

// The request is taken out first, so the wait reflects what is left, and the listener runs last,
// so a request it makes can begin a wait of its own. An answer that matches no sent request is
// ignored.
void ZVNetworkMgr::OnAnswered(Protocol protocol, int result, const std::string& body) {
    const auto packet = packetManager.DelPacket(protocol);
    if (!packet) return;
    wait.what() == For::Internet ? wait.StopOfflineCount() : WaitForAnswers();
    packet->m_Listener(result, static_cast<int>(protocol), body);
}

bool ZVNetworkMgr::CheckCondition_ToInternet() const {
    return engine::device().profile.online() && ZorvaneApplication::Instance()->isServerEnable;
}

void ZVNetworkMgr::AskForInternet() {
    wait.BeginForInternet(windows().ShowPopupConfirmMessage(GetUIText("BUNDLE_MESSAGE_ALERT"),
                                                            GetUIText("BUNDLE_MESSAGE_INTERNET_CHECK"),
                                                            engine::bound(this, [this] { TryAgain(); })));
}

// Leaves the internet wait before sending. If the device is still offline and something is held,
// CheckCondition asks again.
void ZVNetworkMgr::TryAgain() {
    WaitForAnswers();
    CallFirstPacket();
}

void ZVNetworkMgr::OnConnectedGameServer() {
    // Must precede any sending here, or requests sent over the new connection would be marked Lost
    // along with the old ones.
    packetManager.Init();
    if (m_session == Session::Reconnecting) return LogInAgain();
    m_session = Session::Open;
    WaitForAnswers();
    OnConnected();
    SendHeldRequests();
}

// Returns early while the game connection still has its Peer, since the report then concerns
// another connection, and after the session is over, when nothing should reconnect.
void ZVNetworkMgr::OnDisconnected() {
    const auto server = GameServerPhotonEngine::Instance();
    if ((server && server->Peer) || m_session == Session::Over) return;
    m_isRefused = m_session == Session::Reconnecting;
    // The next connection brings a log-in of its own.
    if (m_session == Session::LoggingInAgain) packetManager.Forget(Protocol::PlugLogIn);
    // What did not go out any more, since the connection had ended while the device slept, goes over the next one.
    const bool hasDropped = std::exchange(m_session, Session::Open) == Session::Open;
    // The state is Open again by now, which together with the disconnected status is what
    // CheckCondition takes for a drop. A refused attempt came from Reconnecting, so it is not
    // repeated here but after the pause in TryRefusedConnectionAgain.
    if (hasDropped && packetManager.holdsAny()) SendHeldRequests();
}

// Clears Result so that its former listener is not called for this connection. The state is set
// last because GameServerConnect may set it to Connecting, and then the log-in would be left out.
void ZVNetworkMgr::CallReconnectedGameServer() {
    Result = {};
    m_isRefused = false;
    GameServerConnect(ZorvaneApplication::Instance()->LoginServerAddress);
    m_session = Session::Reconnecting;
}

void ZVNetworkMgr::LogInAgain() {
    // Has to be set before the request is made, since ReqData_ToGame tries to send at once and
    // only this state lets the log-in through.
    m_session = Session::LoggingInAgain;
    const auto application = ZorvaneApplication::Instance();
    ReqPlugLogIn request;
    request.accountType = static_cast<int>(application->userAccountType());
    request.userKey = application->UserKey();
    request.providerType = static_cast<int>(application->userMarketType);
    ReqData_ToGame(Protocol::PlugLogIn, engine::toJson(request),
                   engine::bound(this, [this](int result, int, const std::string& value) {
                       const auto reply = engine::fromJson<ResPlugLogIn>(value, engine::Keys::IgnoreCase);
                       // A result of 0 with an unreadable body also ends the session, with the
                       // text for an invalid token.
                       if (result != 0 || !reply)
                           return EndSession(serverErrorText(
                               result == 0 ? static_cast<int>(ResponseResult::INVALID_USER_TOKEN) : result));
                       OnLoggedInAgain(*reply);
                   }));
}

// A banned account never reaches the open state, so its held requests stay unsent. Otherwise the
// time difference is set before they go out, from the device's local clock if the reply has no
// server time.
void ZVNetworkMgr::OnLoggedInAgain(const ResPlugLogIn& reply) {
    if (reply.banReason > 0) return ShowBanPopup(reply.friendCode);
    ZorvaneTimeManager::Instance()->InitSCTimeDifference(reply.serverNowTime ? *reply.serverNowTime
                                                                             : engine::device().clock.local().count);
    m_session = Session::Open;
    SendHeldRequests();
}

// The first reason wins, as later calls return at once. Over is set before disconnecting so that
// OnDisconnected does not try to reconnect.
void ZVNetworkMgr::EndSession(std::string_view why) {
    if (hasEnded()) return;
    m_session = Session::Over;
    m_whyOver = why;
    RaidServerDisconnect();
    GameServerDisconnect();
}

// The message waits until the screens that were refused have closed what they close then.
void ZVNetworkMgr::update() {
    // Taking the reason out of m_whyOver makes the popup appear once and not in every frame.
    if (const auto why = std::exchange(m_whyOver, {}))
        wait.BeginForPlayer(windows().ShowPopupConfirmMessage(numberedText(990009), *why,
                                                              [] { testPhotonServer::GoLogoScene(false); }));
    // When the internet is back and no popup is open, the requests go on without the player having
    // to confirm.
    if (wait.what() == For::Internet && !wait.hasPopup() && CheckCondition_ToInternet()) TryAgain();
    TryRefusedConnectionAgain();
    wait.Update();
}

// An attempt that is refused is over at once, and the player waits ten seconds.
void ZVNetworkMgr::TryRefusedConnectionAgain() {
    const bool isStuck =
        m_isRefused && m_session == Session::Open && wait.what() == For::Answer && packetManager.holdsAny();
    // With frames of 0.25 seconds the sum reaches 1.25 at the fifth and a new attempt starts. That
    // changes the session state, so the sum is back at 0 in the next frame.
    m_stuck = isStuck ? m_stuck + engine::unscaledFrameTime() : 0;
    if (m_stuck > kPauseBetweenAttempts) CallReconnectedGameServer();
}

void ZVNetworkMgr::ShowBanPopup(const std::string& friendCode) {
    // The code is captured by copy because the button is pressed long after this call has
    // returned.
    const auto writeMail = [friendCode] {
        const auto application = ZorvaneApplication::Instance();
        const engine::DeviceProfile& phone = engine::device().profile;
        const std::string facts = format(
            "\n\n\n\n-------------\nBuild : {0} \nFriendCode : {1} \nDevice Model : {2} \nDevice OS : {3} \n"
            "AccessType : {4} \n-------------",
            "versino_" + phone.applicationVersion, friendCode, phone.model, phone.systemText,
            engine::enumName(application->userAccountType()));
        // Subject and body are escaped because line breaks, spaces or an ampersand would otherwise
        // break up the mailto address.
        engine::device().outside.open(
            format("mailto:{0}?subject={1}&body={2}", application->QuestionMailAddress(),
                   engine::percentEscaped(GetUIText("Option_Inquiry_Title")),
                   engine::percentEscaped(GetUIText("Option_Inquiry_Contents") + "\n" + facts)));
        engine::world().quit();
    };
    // Stops further requests and keeps a later disconnect from starting a new connection.
    m_session = Session::Over;
    wait.BeginForPlayer(windows().ShowPopupConfirmMessage(
        GetUIText("Commodity_Msg_Notice"), GetUIText("SERVER_ERROR_0401"), writeMail, [] { engine::world().quit(); },
        GetUIText("Option_Btn_Inquiry"), GetUIText("Commodity_PopupTop_Finish")));
}

// Gives "Disconnected" also when no connection object exists yet.
std::string_view testPhotonServer::gameServerStatus() {
    const auto server = GameServerPhotonEngine::Instance();
    return server ? server->State->name : "Disconnected";
}

void testPhotonServer::GoLogoScene(bool) { engine::loadScene("Logo"); }

}  // namespace zorvane
