#pragma once

#include "engine/base/dates.h"
#include "game/account/chatting_data.h"
#include "game/ui/widgets/lists/list_view.h"

namespace zorvane {

// A message as a row of the chat's list shows it.
struct ChatItemInfo : ListItemData {
    enum class eChatType { None = 0, Notice = 1, Message = 2, Achieve = 3, System = 4 };
    static constexpr float ACHIEVE_HEIGHT = 90;

    std::string friendCode;
    int main_char_id = 0;
    eChatType Type = eChatType::None;
    std::string name;
    engine::Ticks time;
    engine::Nested<std::string> message;
    int achive_char_id = 0;

    ChatItemInfo() = default;
    ChatItemInfo(int index, const ChattingData& data);  // stays empty for a kind that is not shown
    // What the player says or announces now; none without a main character.
    static std::optional<ChatItemInfo> fromPlayer(eChatType type);
    ChattingData Convert() const;
};

}  // namespace zorvane
