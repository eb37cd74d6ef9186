#pragma once

// Clubs and their members, as every screen of the clubs shows them.

#include <string>
#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/club_records.h"
#include "game/net/protocol/enums.h"
#include "game/ui/widgets/club_mark.h"

namespace zorvane {

std::string joinTypeText(int joinType);  // of an `eClubEntryState`; empty for any other value
std::string clubLevelText(int level);    // "LV.05"
std::string clubCodeText(std::string_view code);
std::string memberCountText(const GuildInfo& club);      // "12/20"
std::string memberNumberText(int count, int clubLevel);  // the same, with its caption
std::string contributionText(int total, int week);

// All that differs by a member's grade.
struct GradeStyle {
    std::string_view nameId, icon;
    std::string_view colour;  // of the grade's name, and of the band on rows and memos
};
const GradeStyle& styleOf(GuildMemberLevel grade);
void showGrade(GuildMemberLevel grade, const engine::Ref<engine::Label>& name, const engine::Ref<engine::Sprite>& icon,
               const engine::Ref<engine::Sprite>& band = {});

// The owner, the sub-owners from the last to the first, then the others by level.
std::vector<GuildMemberInfo> inMemberOrder(std::vector<GuildMemberInfo> members, bool ascending);
bool isOwnSerial(int64_t userSn);

// On a button that turns a list's order round.
void showOrder(const engine::Ref<engine::Label>& caption, const engine::Ref<engine::Object>& arrow, bool ascending);

}  // namespace zorvane
