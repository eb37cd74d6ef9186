#pragma once

#include <string>

#include "game/account/chat_type.h"
#include "game/standins/singletons.h"

namespace zorvane {

struct ChattingData {
    std::string m_FriendCode;  // the sender's
    eChatType m_ChatType = eChatType::NONE;
    std::string m_NickName;
    std::string m_Text;
    int achive_char_id = 0;  // whom the sender drew
};

}  // namespace zorvane
