#pragma once

#include <string>

#include "game/account/chat_type.h"

namespace zorvane {

// An entry of the chat's lists, and as JSON what travels on every channel: there a missing text differs from an empty
// one, and the keys keep this order.
struct ChattingData {
    engine::Nested<std::string> m_DataName;
    engine::Nested<std::string> m_FriendCode;  // the sender's
    eChatType m_ChatType = eChatType::NONE;
    int m_ChannelNo = 0;
    engine::Nested<std::string> m_NickName;
    engine::Nested<std::string> m_Text;
    bool m_IsMine = false;
    int m_Char_ID = 0;       // the sender's main character
    int64_t m_Time = 0;      // of the arrival; a system message begins to show then, in universal time
    int achive_char_id = 0;  // whom the sender drew
    float size = 0;          // of its row; 0 until it is measured
    int64_t endTime = 0;     // of a system message; 0: never
    bool CheckFilter = false;
    FIELDS(ChattingData, void, m_DataName, m_FriendCode, m_ChatType, m_ChannelNo, m_NickName, m_Text, m_IsMine,
           m_Char_ID, m_Time, achive_char_id, size, endTime, CheckFilter)

    void ClearData();  // but the characters and the times
    void UpdateName();
    ChattingData Clone() const { return *this; }
};

}  // namespace zorvane
