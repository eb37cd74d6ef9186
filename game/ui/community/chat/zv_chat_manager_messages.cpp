/*
 * Publishes chat messages as JSON and sorts the incoming ones into the public and the club list.
 * What a player sends is listed here as soon as it has gone out, because receive() drops the
 * player's own messages when they come back. Incoming batches run through receive(), which routes
 * by channel and kind to the Add methods; these append to a list and then raise its refresh
 * action. System messages take a path of their own, with a start, an end and a remembered last
 * one.
 */
#include "engine/base/compare.h"
#include "engine/device/device.h"
#include "game/account/areas/user_data_club.h"
#include "game/account/areas/zv_user_data_contents.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/forbidden_words.h"
#include "game/ui/community/chat/chat_item_info.h"
#include "game/ui/community/chat/chat_rules.h"
#include "game/ui/community/chat/zv_chat_manager.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"

namespace zorvane {

using engine::format;

namespace {

// The command's name and the user's number, as in BAN-42. ClubSystemAction() takes it apart at the
// hyphen.
constexpr std::string_view FORMAT_CLUB_SYSTEM = "{0}-{1}";

// ClearData() comes first, so that it cannot wipe the fields set here.
ChattingData messageOf(eChatType type, std::string text, float size = 0) {
    ChattingData data;
    data.ClearData();
    data.m_ChatType = type;
    data.m_Text = std::move(text);
    data.size = size;
    return data;
}

// Three rows: a blank one, the general notice and the line naming the channel. The channel goes
// into a colour format, so a caller must escape a name that players can choose.
std::vector<ChattingData> entryNotices(const std::string& channel) {
    constexpr float kLine = 40;
    const std::string entered =
        format(GetUIText("Chat_Changed_Channel"), format(Constants::COLOR_TEXT_GREEN_CODE, channel));
    return {messageOf(eChatType::NOTICE, std::string(19, ' '), kLine),
            messageOf(eChatType::NOTICE, GetUIText("Chat_Notice")), messageOf(eChatType::NOTICE, entered, kLine)};
}

// Brings a universal time to the zone serverNow() is compared in. With a zone of +9 hours, an end
// at 03:00 counts as 12:00.
engine::Ticks localTime(int64_t universal) { return engine::Ticks(universal) + engine::device().clock.zone(); }
// 0 means no end, and a message still runs at the very moment of its end.
bool hasEnded(const ChattingData& data) { return data.endTime != 0 && localTime(data.endTime) < serverNow(); }
bool hasBegun(const ChattingData& data) { return data.m_Time == 0 || localTime(data.m_Time) <= serverNow(); }

// Works on a copy, so the caller's message keeps its time and text. The time becomes that of
// arrival here, whatever the sender wrote.
ChattingData arrived(ChattingData data) {
    data.m_Time = serverNow().count;
    if (data.m_ChatType == eChatType::NORMAL) zvChatManager::CheckFilter(data);
    return data;
}

}  // namespace

// Sending

bool zvChatManager::publish(const std::string& channel, const ChattingData& data) {
    // Without a client this is false, so the senders below list nothing.
    return chatClient && chatClient->PublishMessage(channel, engine::toJson(data));
}

// The text goes out as given; the filter runs in arrived(), on the copy that is listed.
bool zvChatManager::SendChatMessage(const ChattingData& data) {
    const bool isSent = publish(m_CurrentChannelName, data);
    if (isSent) AddChatMessage(data);
    return isSent;
}

bool zvChatManager::SendChatClubMessage(const ChattingData& data) {
    const bool isSent = publish(m_ClubChannelName, data);
    if (isSent) AddChatClubMessage(data);
    return isSent;
}

void zvChatManager::SendChatMessageNotice(const ChattingData& data) {
    if (publish(kNoticeChannel, data)) AddChatMessage(data);
}

// The character and the height must be set before Convert() makes the message, since receivers
// look the character up by achive_char_id.
void zvChatManager::SendChatMessageAchieve(int characterId) {
    auto row = ChatItemInfo::fromPlayer(ChatItemInfo::eChatType::Achieve);
    if (!row || TutorialManager::ins()->IsTutorialRunning()) return;
    row->achive_char_id = characterId;
    row->size = ChatItemInfo::ACHIEVE_HEIGHT;
    SendChatMessageNotice(row->Convert());
}

// Lists nothing itself: receive() handles the system channel before it drops the player's own
// messages, so the sender gets this one back from the service.
void zvChatManager::SendChatMessageSystem(std::string text, int64_t endTime) {
    ChattingData data = messageOf(eChatType::SYSTEM, std::move(text));
    data.endTime = endTime;
    publish(kSystemChannel, data);
}

void zvChatManager::SendClubCommand(eClubCommand command, int64_t userSn) {
    ChattingData data =
        messageOf(eChatType::GUILDSYSTEM, format(FORMAT_CLUB_SYSTEM, engine::enumName(command), userSn));
    data.m_FriendCode = ownFriendCode();
    data.m_Time = serverNow().count;
    publish(m_ClubChannelName, data);
}

// Receiving

void zvChatManager::OnGetMessages(const std::string& channel, const std::vector<std::string>& senders,
                                  const std::vector<std::string>& messages) {
    // The two lists run in parallel and the shorter one sets the end: 3 senders with 2 messages
    // give 2 calls.
    for (size_t i = 0; i < std::min(senders.size(), messages.size()); ++i) receive(channel, senders[i], messages[i]);
}

// Each channel takes its own kinds only, so that no player's words look like the game's.
void zvChatManager::receive(const std::string& channel, const std::string& sender, const std::string& json) {
    // Ignored senders are dropped before their JSON is read, on the system channel too.
    if (account().contentsData.userChatDataInfo.isIgnoreUser(sender)) return;
    const std::optional<ChattingData> data = receivedMessage(sender, json);
    if (!data) return;
    if (channel == kSystemChannel) return AddSystemMessage(*data);
    // These were listed when they were sent and would show twice.
    if (sender == ownFriendCode()) return;

    // A message that fits none of the four cases vanishes, such as a NORMAL one on the notice
    // channel.
    const eChatType type = data->m_ChatType;
    if (channel == kNoticeChannel && type == eChatType::ACHIEVE) AddAchiveCharMessage(*data);
    if (channel == m_CurrentChannelName && type == eChatType::NORMAL) AddChatMessage(*data);
    if (channel == m_ClubChannelName && type == eChatType::NORMAL) AddChatClubMessage(*data);
    if (channel == m_ClubChannelName && type == eChatType::GUILDSYSTEM) ClubSystemAction(*data);
}

void zvChatManager::AddChatMessage(ChattingData data) {
    m_listChatPublicMessage->push_back(arrived(std::move(data)));
    ACT_CHAT_REFRESH();
}

void zvChatManager::AddChatClubMessage(ChattingData data) {
    m_listChatClubMessage->push_back(arrived(std::move(data)));
    ACT_CHAT_CLUB_REFRESH();
}

// A character missing from this client's tables has no toast and no row.
void zvChatManager::AddAchiveCharMessage(const ChattingData& data) {
    if (!tables().GetCharacterData(data.achive_char_id)) return;
    windows().ShowToastAchiveChar(data);
    AddChatMessage(data);
}

void zvChatManager::AddSystemMessage(const ChattingData& data) {
    // A message still to begin is handed over to wait, and is neither listed nor remembered yet.
    if (data.m_ChatType != eChatType::SYSTEM || hasEnded(data)) return;
    if (!hasBegun(data)) return windows().SetSystemMessgeWait(data);
    // One that came during a match, or is delivered again after a loss, is listed already.
    if (!m_BeforeSystemChat || !engine::sameFields(*m_BeforeSystemChat, data)) {
        m_BeforeSystemChat = data;
        // Pushed directly, since arrived() would replace its start with the time of arrival.
        m_listChatPublicMessage->push_back(data);
        m_listChatClubMessage->push_back(data);
    }
    // A repeat adds no row, but its toast is shown again.
    windows().ShowToastSystemChat(data);
    ACT_CHAT_REFRESH();
    ACT_CHAT_CLUB_REFRESH();
}

// Does not look for a row already there, so it suits a list just emptied. It raises no refresh;
// that is left to the caller.
void zvChatManager::BeforeSystemMessage() {
    if (m_BeforeSystemChat && hasBegun(*m_BeforeSystemChat) && !hasEnded(*m_BeforeSystemChat))
        m_listChatPublicMessage->push_back(*m_BeforeSystemChat);
}

// m_CurChannel_ID must already be the new channel's.
void zvChatManager::AddChannelEnterMessage() {
    for (const ChattingData& notice : entryNotices(std::to_string(m_CurChannel_ID))) AddChatMessage(notice);
}

void zvChatManager::AddClubChannelEnterMessage() {
    const auto& club = account().club.Info();
    // The exchange stores the new code and yields the old one. Coming back to the same club keeps
    // its messages; going from A1 to B2 clears them. Without a club the remembered code stays.
    if (!club || std::exchange(m_strBeforeEnterClubCode, club->guildCode) == club->guildCode) return;
    ClearChatClubMessage();
    for (const ChattingData& notice : entryNotices(engine::escapeMarkup(club->name))) AddChatClubMessage(notice);
}

void zvChatManager::CheckFilter(ChattingData& data) {
    // The flag keeps a text from being filtered twice.
    if (data.CheckFilter || data.m_Text->empty()) return;
    data.m_Text = ZorvaneUtil::TextFilterChange(*data.m_Text);
    data.CheckFilter = true;
}

void zvChatManager::ClubSystemAction(const ChattingData& data) {
    const std::vector<std::string> parts = engine::split(*data.m_Text, "-");
    if (parts.size() < 2 || parts[0] != engine::enumName(eClubCommand::BAN)) return;
    // From BAN-42 this reads 42. The number is turned into a friend code to compare it with the
    // player's own, so the rest of the club ignores the command.
    const auto banned = engine::parseNumber<int64_t>(parts[1]);
    if (banned && GameCommon::GetFriendCode(*banned) == ownFriendCode()) leaveClub();
}

}  // namespace zorvane
