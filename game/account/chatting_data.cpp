/*
 * Resets a chat entry and builds its label.
 */
#include "game/account/chatting_data.h"

#include "engine/base/format.h"

namespace zorvane {

void ChattingData::ClearData() {
    m_DataName = m_FriendCode = m_NickName = m_Text = std::string();
    m_ChatType = eChatType::NONE;
    m_ChannelNo = 0;
    size = 0;
    m_IsMine = CheckFilter = false;
}

void ChattingData::UpdateName() {
    // Not kept up to date by itself: call again after changing kind, channel or text.
    m_DataName = engine::format("[{0}][{1}][{2}]", engine::enumName(m_ChatType), m_ChannelNo, *m_Text);
}

}  // namespace zorvane
