/*
 * Turns a stored chat message into a row of the list and back again. The constructor and Convert
 * both read kKinds, one by searching and the other by index, so its order must stay that of
 * ChatItemInfo::eChatType.
 */
#include "game/ui/community/chat/chat_item_info.h"

#include "game/account/main_character.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/ui/community/profile/player_texts.h"

namespace zorvane {

namespace {

// In the order of the rows' kinds.
constexpr eChatType kKinds[] = {eChatType::NONE, eChatType::NOTICE, eChatType::NORMAL, eChatType::ACHIEVE,
                                eChatType::SYSTEM};

}  // namespace

ChatItemInfo::ChatItemInfo(int inIndex, const ChattingData& data) {
    // The search starts behind NONE, so that NONE, like an unknown kind, leaves the row empty. The
    // place found is itself the row's kind: ACHIEVE stands at place 3, and 3 is Achieve.
    const auto kind = std::find(std::begin(kKinds) + 1, std::end(kKinds), data.m_ChatType);
    if (kind == std::end(kKinds)) return;
    index = inIndex;
    size = data.size;
    friendCode = *data.m_FriendCode;
    main_char_id = data.m_Char_ID;
    Type = static_cast<eChatType>(kind - kKinds);
    name = *data.m_NickName;
    time = engine::Ticks(data.m_Time);
    message = data.m_Text;
    achive_char_id = data.achive_char_id;
}

std::optional<ChatItemInfo> ChatItemInfo::fromPlayer(eChatType type) {
    const UserCharacterPtr main = mainCharacter();
    if (!main) return std::nullopt;
    ChatItemInfo row;
    row.friendCode = ownFriendCode();
    row.main_char_id = main->m_refCharacterTableData->Id;
    row.Type = type;
    row.name = account().userData.GetTeamName();
    row.time = serverNow();
    return row;
}

ChattingData ChatItemInfo::Convert() const {
    ChattingData data;
    data.ClearData();
    data.m_FriendCode = friendCode;
    data.m_ChatType = kKinds[static_cast<int>(Type)];
    data.m_NickName = name;
    data.m_Text = message;
    data.m_Char_ID = main_char_id;
    data.m_Time = time.count;
    data.achive_char_id = achive_char_id;
    // The height goes along, so that a row already measured need not be measured again.
    data.size = size;
    return data;
}

}  // namespace zorvane
