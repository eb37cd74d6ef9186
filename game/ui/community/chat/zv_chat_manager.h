#pragma once

#include <deque>

#include "engine/objects/world.h"
#include "engine/peer/chat_peer.h"
#include "game/account/chatting_data.h"
#include "game/net/protocol/friend_records.h"

namespace zorvane {

ENUM(eClubCommand, NONE = 0, BAN = 3)

// The game's client of the chat service. It stays on one public channel, the club's, "system" and "notice", returns to
// them after a loss, and keeps what the chat popup shows.
class zvChatManager : public engine::Component, public engine::ChatPeerListener {
    FIELDS(zvChatManager, engine::Component, chatID_Dev, chatID_QA, chatID_Live, chatID_Live_Review)
public:
    // A list only grows; an emptied one is a new list.
    using Messages = std::shared_ptr<std::deque<ChattingData>>;

    static constexpr int CHANNEL_MAX_PLAYER = 100;
    static constexpr int CHANNEL_MAX_PLAYER_TEST = 2;

    // None when no scene has brought one.
    static engine::Ref<zvChatManager> Instance() { return s_instance; }

    std::string chatID_Dev, chatID_QA, chatID_Live, chatID_Live_Review;  // the application's, by server

    // Connection and channels.
    void ConnectChat();
    void TestDisConnect();
    void ChangeChannel(int number);  // the old one stays until the new one is confirmed
    void SubscriptClubChannel();
    void UnSubscriptClubChannel();
    int CUR_CHANNEL_ID() const { return m_CurChannel_ID; }  // -1: none
    std::vector<ChatChannelInfo> CHANNEL_INFO;

    // A message is listed only when it has gone out.
    bool SendChatMessage(const ChattingData& data);
    bool SendChatClubMessage(const ChattingData& data);
    void SendChatMessageNotice(const ChattingData& data);
    void SendChatMessageAchieve(int characterId);
    void SendChatMessageSystem(std::string text, int64_t endTime);
    void SendClubCommand(eClubCommand command, int64_t userSn);

    void AddSystemMessage(const ChattingData& data);
    static void CheckFilter(ChattingData& data);
    const Messages& GetChatMessage() const { return m_listChatPublicMessage; }
    const Messages& GetChatClubMessage() const { return m_listChatClubMessage; }
    engine::Action<> ACT_CHAT_REFRESH, ACT_CHAT_CLUB_REFRESH;

    void OnConnected() override;
    void OnDisconnected() override;
    void OnChatStateChange(engine::ChatState) override {}
    void OnGetMessages(const std::string& channel, const std::vector<std::string>& senders,
                       const std::vector<std::string>& messages) override;
    void OnPrivateMessage(const std::string&, const std::string&, const std::string&) override {}
    void OnSubscribed(const std::vector<std::string>& channels, const std::vector<bool>& results) override;
    void OnUnsubscribed(const std::vector<std::string>&) override {}

    void created() override;
    void update() override;
    void destroyed() override { chatClient.reset(); }

private:
    static constexpr const char* kSystemChannel = "system";
    static constexpr const char* kNoticeChannel = "notice";
    static Messages emptyList() { return std::make_shared<Messages::element_type>(); }

    const std::string& GetServerID() const;
    void Connect();
    engine::Routine coReconnectChat();
    void RecommendChannel();
    void RecommendChannelFinish(const std::vector<ChatChannelInfo>* channels);
    void SetCurrentChannel(const std::string& name);
    void leaveClub();
    void leaveClubChannel();

    bool publish(const std::string& channel, const ChattingData& data);
    void receive(const std::string& channel, const std::string& sender, const std::string& json);
    void AddChatMessage(ChattingData data);
    void AddChatClubMessage(ChattingData data);
    void AddAchiveCharMessage(const ChattingData& data);
    void ClubSystemAction(const ChattingData& data);
    void AddChannelEnterMessage();
    void AddClubChannelEnterMessage();
    void BeforeSystemMessage();
    void ClearChatMessage() { m_listChatPublicMessage = emptyList(); }
    void ClearChatClubMessage() { m_listChatClubMessage = emptyList(); }

    inline static engine::Ref<zvChatManager> s_instance;

    std::shared_ptr<engine::ChatPeer> chatClient;
    bool IsConnected = false;  // from the start of an attempt on
    bool m_isReconnecting = false;
    engine::RoutineSlot m_coReconnectChat;
    int m_CurChannel_ID = -1;
    int m_Channel_ID_Change = -1;  // being subscribed
    int m_Channel_ID_Before = -1;  // to leave after a change, or to return to after a loss
    std::string m_CurrentChannelName, m_ClubChannelName;

    Messages m_listChatPublicMessage = emptyList(), m_listChatClubMessage = emptyList();
    std::optional<ChattingData> m_BeforeSystemChat;
    std::string m_strBeforeEnterClubCode;
};

}  // namespace zorvane
