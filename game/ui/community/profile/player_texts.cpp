/*
 * Builds the texts that describe players. Both time labels go through one helper, which measures
 * against the server's clock and leaves the wording to the function it is given.
 */
#include "game/ui/community/profile/player_texts.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

namespace {

void showSince(const engine::Ref<engine::Label>& label, int64_t moment, std::string (*text)(engine::TimeSpan)) {
    const engine::TimeSpan past = serverNow() - engine::Ticks(moment);
    // A moment less than a minute ahead still gets its text; from a full minute on the label is
    // blank.
    setText(label, past.totalMinutes() <= -1 ? "" : text(past));
}

}  // namespace

const std::string& ownFriendCode() { return account().userData.teamInfoData.friendCode; }

std::string levelNameText(int level, std::string_view name) {
    // Escaped, so that markup within a name is shown as plain characters.
    return engine::format(GetUIText("Friends_LevelName"), level, engine::escapeMarkup(name));
}

void showTimeAgo(const engine::Ref<engine::Label>& label, int64_t moment) { showSince(label, moment, timeAgoText); }

void showLastSeen(const engine::Ref<engine::Label>& label, int64_t loginTime) {
    showSince(label, loginTime, lastSeenText);
}

}  // namespace zorvane
