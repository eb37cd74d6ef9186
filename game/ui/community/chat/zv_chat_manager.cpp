/*
 * Keeps the chat connection alive and decides which channels the player is in. Connect leads to
 * OnConnected, which subscribes to the notice, system and club channels and then to a public one.
 * Changing the public channel takes two steps: ChangeChannel only asks, and the current channel
 * changes when OnSubscribed brings the answer. After a lost connection OnDisconnected remembers
 * the channel and tries again later, and the messages are then kept. Views learn of changes
 * through ACT_CHAT_REFRESH and ACT_CHAT_CLUB_REFRESH.
 */
#include "game/ui/community/chat/zv_chat_manager.h"

#include "engine/device/device.h"
#include "game/account/areas/user_data_club.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/requests/friend_requests.h"
#include "game/ui/community/chat/chat_rules.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

COMPONENT(zvChatManager)

namespace {

using enum eServerIPType;

constexpr std::string_view FORMAT_CHANNEL_CLUB_NAME = "club_{0}";
constexpr float kReconnectSeconds = 3;

eServerIPType serverType() {
    const auto application = ZorvaneApplication::existing();
    return application ? application->ServerAddressType : SERVER_DEVELOPMENT;
}

// The chat is served beside the game.
engine::ChatPeer::Server chatServer() {
    const auto application = ZorvaneApplication::existing();
    return {application ? application->LoginServerAddress : "", ZVNetworkMgr::ApplicationName};
}

}  // namespace

void zvChatManager::created() {
    // The first one stays for good; a later one, for example from a scene loaded again, removes
    // itself.
    if (s_instance) return object().destroy();
    s_instance = this;
    object().keepOverScenes();
    engine::device().profile.runsInBackground = true;
}

void zvChatManager::update() {
    if (chatClient) chatClient->Service();
}

// The connection

const std::string& zvChatManager::GetServerID() const {
    // Server types not named here use the development chat.
    switch (serverType()) {
        case SERVER_QA:
            return chatID_QA;
        case SERVER_LIVE:
            return chatID_Live;
        case SERVER_LIVE_REVIEW:
            return chatID_Live_Review;
        default:
            return chatID_Dev;
    }
}

void zvChatManager::ConnectChat() {
    if (IsConnected) return;
    // A remembered channel means there was a connection before, so OnConnected returns there
    // instead of asking for a recommendation.
    m_isReconnecting = m_Channel_ID_Before != -1;
    Connect();
}

void zvChatManager::Connect() {
    if (!chatClient) {
        chatClient = engine::ChatPeer::create(*this, chatServer());
        chatClient->SetRegion("ASIA");
    }
    // IsConnected holds as soon as the attempt has started, not only at OnConnected. ConnectChat
    // therefore starts no second attempt meanwhile.
    IsConnected = chatClient->Connect(GetServerID(), "1.0", ownFriendCode(), *ReqBase().userToken);
    if (!IsConnected)
        windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Warning"),
                                          GetUIText("Commodity_Msg_ImpossibleChatting"));
}

void zvChatManager::TestDisConnect() {
    if (chatClient) chatClient->Disconnect();
}

void zvChatManager::OnConnected() {
    chatClient->Subscribe({kNoticeChannel});
    chatClient->Subscribe({kSystemChannel}, 1);
    SubscriptClubChannel();
    m_isReconnecting ? ChangeChannel(m_Channel_ID_Before) : RecommendChannel();
}

void zvChatManager::OnDisconnected() {
    IsConnected = false;
    // The check keeps the remembered channel if the connection drops again before a channel was
    // rejoined; -1 would overwrite it otherwise.
    if (m_CurChannel_ID != -1) m_Channel_ID_Before = std::exchange(m_CurChannel_ID, -1);
    // With the old names still set, SetCurrentChannel and SubscriptClubChannel would take the
    // channels for joined and do nothing after reconnecting.
    m_CurrentChannelName.clear();
    m_ClubChannelName.clear();
    m_coReconnectChat = run(coReconnectChat());
}

engine::Routine zvChatManager::coReconnectChat() {
    co_await engine::realSeconds(kReconnectSeconds);
    ConnectChat();
}

// The channels

void zvChatManager::RecommendChannel() {
    testPhotonServer::RequestChatChannelInfo(
        bound(this, [this](int, const std::vector<ChatChannelInfo>* channels) { RecommendChannelFinish(channels); }));
}

void zvChatManager::RecommendChannelFinish(const std::vector<ChatChannelInfo>* channels) {
    // Without a list of channels there is nothing to compare, so the first one has to do.
    if (!channels) return ChangeChannel(kFirstChatChannel);
    CHANNEL_INFO = *channels;
    const bool isTest = serverType() == SERVER_DEVELOPMENT || serverType() == SERVER_QA;
    ChangeChannel(recommendedChannel(CHANNEL_INFO, isTest ? CHANNEL_MAX_PLAYER_TEST : CHANNEL_MAX_PLAYER));
}

void zvChatManager::ChangeChannel(int number) {
    // Any number outside 1 to 100 leads to the first channel, so 250 becomes 1.
    if (!isPublicChannel(number)) number = kFirstChatChannel;
    if (number == m_CurChannel_ID || !chatClient || !chatClient->Subscribe({publicChannelName(number)})) return;
    // Remembers the latest wish, so that SetCurrentChannel can tell its answer from those to
    // earlier ones. A player who asks for 5 and then for 8 ends up in 8, whichever answer comes
    // first.
    m_Channel_ID_Change = number;
    if (m_CurChannel_ID != -1) m_Channel_ID_Before = m_CurChannel_ID;
}

void zvChatManager::OnSubscribed(const std::vector<std::string>& channels, const std::vector<bool>& results) {
    for (size_t i = 0; i < std::min(channels.size(), results.size()); ++i) {
        if (results[i] && channels[i].starts_with("channel_")) SetCurrentChannel(channels[i]);
        // A refusal by the club's channel is taken to mean that the player is no longer a member.
        // A refused public channel changes nothing, and the player stays in the current one.
        if (!results[i] && channels[i] == m_ClubChannelName) leaveClub();
    }
}

void zvChatManager::SetCurrentChannel(const std::string& name) {
    if (name == m_CurrentChannelName || !chatClient->FindChannel(name)) return;
    // The player has asked for another one since.
    if (name != publicChannelName(m_Channel_ID_Change)) return void(chatClient->Unsubscribe({name}));

    // The old channel is left only now that the new one is confirmed, so a failed change does not
    // leave the player without any.
    if (!m_CurrentChannelName.empty()) chatClient->Unsubscribe({m_CurrentChannelName});
    m_CurChannel_ID = m_Channel_ID_Change;
    m_CurrentChannelName = name;
    // The flag is used up here: returning after a lost connection keeps the messages, while the
    // next change of channel clears them.
    if (!std::exchange(m_isReconnecting, false)) {
        ClearChatMessage();
        AddChannelEnterMessage();
        BeforeSystemMessage();
    }
    ACT_CHAT_REFRESH();
}

void zvChatManager::SubscriptClubChannel() {
    const auto& club = account().club.Info();
    if (!IsConnected || !club) return;
    const std::string name = engine::format(FORMAT_CHANNEL_CLUB_NAME, club->guildCode);
    if (name == m_ClubChannelName || !chatClient->Subscribe({name})) return;
    // Set before the answer arrives, because OnSubscribed recognises a refusal by this name.
    m_ClubChannelName = name;
    AddClubChannelEnterMessage();
}

void zvChatManager::UnSubscriptClubChannel() {
    if (!IsConnected || m_ClubChannelName.empty()) return;
    chatClient->Unsubscribe({m_ClubChannelName});
    leaveClubChannel();
}

// The player has been expelled.
void zvChatManager::leaveClub() {
    // The club must be cleared first: leaving the channel calls ACT_CHAT_CLUB_REFRESH, and the
    // open chat then checks for the club to decide whether to go back to the public tab.
    account().club.SetInfo({});
    UnSubscriptClubChannel();
    // Not over a match that is being played.
    if (GameManager::ins()->SceneStatus == eScene_Status::OutGame || windows().GetCurrentPopup())
        toast("SERVER_ERROR_2606");
    windows().RefreshCurrentView();
}

void zvChatManager::leaveClubChannel() {
    m_ClubChannelName.clear();
    // Cleared before the action is called, so that the views do not read the old messages again.
    ClearChatClubMessage();
    ACT_CHAT_CLUB_REFRESH();
}

}  // namespace zorvane
