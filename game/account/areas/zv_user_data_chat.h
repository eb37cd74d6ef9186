#pragma once

#include <vector>

#include "game/account/chat_type.h"
#include "game/account/chatting_data.h"

namespace zorvane {

// The latest chat messages of each type.
class zvUserData_Chat {
public:
    static constexpr int MAX_CHATTING_COUNT = 10;  // of each type

    void PushMsgToChatDataList(ChattingData message);
    const std::vector<ChattingData>& GetChatMsgList_All() const { return ChatDataList; }  // the oldest first
    std::vector<ChattingData> GetChatMsgList_Type(eChatType type) const;
    void ClearChatMsg_Type(eChatType type);
    // What was said in the former channel goes; notices, whispers and the club's messages stay.
    void ChangeChannelNo(int channelNo);

    int currentChatChannelNo = 0;

private:
    std::vector<ChattingData> ChatDataList;
};

}  // namespace zorvane
