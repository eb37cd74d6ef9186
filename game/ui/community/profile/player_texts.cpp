#include "game/ui/community/profile/player_texts.h"

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "game/app/state/user_info.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

const std::string& ownFriendCode() { return account().userData.teamInfoData.friendCode; }

std::string levelNameText(int level, std::string_view name) {
    return engine::format(GetUIText("Friends_LevelName"), level, engine::escapeMarkup(name));
}

void showLastSeen(const engine::Ref<engine::Label>& label, int64_t loginTime) {
    const engine::TimeSpan past = engine::device().clock.local() - engine::Ticks(loginTime);
    setText(label, past.totalMinutes() <= -1 ? "" : lastSeenText(past));
}

}  // namespace zorvane
