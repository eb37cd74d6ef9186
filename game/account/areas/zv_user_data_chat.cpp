/*
 * Holds the messages of all chat types in a single list in order of arrival, but caps each type by
 * itself, so that a busy type can't push out another's. Reading by type returns a copy, while
 * clearing edits the list itself.
 */
#include "game/account/areas/zv_user_data_chat.h"

#include <algorithm>

namespace zorvane {

void zvUserData_Chat::PushMsgToChatDataList(ChattingData message) {
    const eChatType type = message.m_ChatType;
    if (type == eChatType::NONE) return;
    // With ten of a type held, the eleventh drops the oldest of that type. The count proves that
    // the search finds one to erase.
    if (std::ranges::count(ChatDataList, type, &ChattingData::m_ChatType) >= MAX_CHATTING_COUNT)
        ChatDataList.erase(std::ranges::find(ChatDataList, type, &ChattingData::m_ChatType));
    message.UpdateName();
    ChatDataList.push_back(std::move(message));
}

std::vector<ChattingData> zvUserData_Chat::GetChatMsgList_Type(eChatType type) const {
    std::vector<ChattingData> messages = ChatDataList;
    std::erase_if(messages, [&](const ChattingData& message) { return message.m_ChatType != type; });
    return messages;
}

void zvUserData_Chat::ClearChatMsg_Type(eChatType type) {
    std::erase_if(ChatDataList, [&](const ChattingData& message) { return message.m_ChatType == type; });
}

void zvUserData_Chat::ChangeChannelNo(int channelNo) {
    // While the held number is below 1, even the same number clears; later a repeat keeps the
    // messages.
    if (currentChatChannelNo >= 1 && channelNo == currentChatChannelNo) return;
    currentChatChannelNo = channelNo;
    ClearChatMsg_Type(eChatType::NORMAL);
    ClearChatMsg_Type(eChatType::SYSTEM);
}

}  // namespace zorvane
