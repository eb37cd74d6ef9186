/*
 * Turns club data into the texts, colours and order that the club screens share. The text helpers
 * build their strings from the arguments, the text table and, for member limits, the account's
 * club data. Grades go through one table of styles, which showGrade applies to whatever widgets it
 * is given. inMemberOrder sorts the copy it receives, so the caller's list keeps its order.
 */
#include "game/ui/community/club/club_looks.h"

#include "engine/base/format.h"
#include "game/account/areas/user_data_club.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/mission_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/widgets/kind_looks.h"

namespace zorvane {

using engine::format;
using engine::Ref;

std::string joinTypeText(int joinType) {
    if (joinType != 0 && joinType != 1) return {};
    return std::string(GetUIText(joinType == 1 ? "Club_Common_NeedApproval" : "Club_Common_Everybody"));
}

std::string clubLevelText(int level) { return format("LV.{0:00}", level); }

// The code is escaped so that brackets in it are not read as label markup.
std::string clubCodeText(std::string_view code) { return format("#{0}", engine::escapeMarkup(code)); }

std::string memberCountText(const GuildInfo& club) {
    return format("{0}/{1}", club.memberCount, account().club.GetMaxMember(club.level));
}

std::string memberNumberText(int count, int clubLevel) {
    return format(GetUIText("Club_MyClub_Btn_MemberNumber"), count, account().club.GetMaxMember(clubLevel));
}

std::string contributionText(int total, int week) {
    return format(GetUIText("Club_TotalWeekContribution"), engine::toText(total, "N0"), engine::toText(week, "N0"));
}

const GradeStyle& styleOf(GuildMemberLevel grade) {
    // Indexed by the grade's number, so the entries must follow the order of GuildMemberLevel. The
    // first has neither name nor icon and also serves as the fallback.
    static constexpr GradeStyle kStyles[] = {{"", "", "2F86FF"},
                                             {"Club_MyClub_Member", "Guild_Join_Player_Icon", "2F86FF"},
                                             {"Club_MyClub_SubOwner", "Guild_Join_Leader2", "F59D0F"},
                                             {"Club_MyClub_ClubOwner", "Guild_Join_Leader", "F55454"}};
    // A negative number becomes a huge one in this cast, so the single comparison below catches
    // both ends of the range.
    const auto index = static_cast<size_t>(grade);
    return kStyles[index < std::size(kStyles) ? index : 0];
}

void showGrade(GuildMemberLevel grade, const Ref<engine::Label>& name, const Ref<engine::Sprite>& icon,
               const Ref<engine::Sprite>& band) {
    const GradeStyle& style = styleOf(grade);
    setText(name, style.nameId.empty() ? std::string() : std::string(GetUIText(style.nameId)));
    setSprite(icon, style.icon);
    const engine::Colour colour = ZorvaneUtil::GetHexToColor(style.colour);
    // Both widgets are optional here; the band is left out by default.
    if (name) name->setColour(colour);
    if (band) band->setColour(colour);
}

std::vector<GuildMemberInfo> inMemberOrder(std::vector<GuildMemberInfo> members, bool ascending) {
    const auto rest = std::ranges::stable_partition(members, [](const GuildMemberInfo& member) {
        return GuildMemberLevel(member.memberLevel) >= GuildMemberLevel::SUB_OWNER;
    });
    const std::ranges::subrange leaders(members.begin(), rest.begin());
    // Reversed first, then sorted stably by grade, which keeps sub-owners from last to first.
    // Sub-owner A, owner C, sub-owner D turn into D, C, A and then C, D, A.
    std::ranges::reverse(leaders);
    std::ranges::stable_sort(leaders, std::greater(), &GuildMemberInfo::memberLevel);
    // Only the ordinary members obey the chosen direction; the leaders stay on top either way.
    std::ranges::stable_sort(rest, {},
                             [=](const GuildMemberInfo& one) { return one.userLevel * (ascending ? 1 : -1); });
    return members;
}

bool isOwnSerial(int64_t userSn) { return GameCommon::GetFriendCode(userSn) == ownFriendCode(); }

void showOrder(const Ref<engine::Label>& caption, const Ref<engine::Object>& arrow, bool ascending) {
    setText(caption, GetUIText(ascending ? "Club_MyClub_Btn_AscendingOrder" : "Club_MyClub_Btn_DescendingOrder"));
    arrow->setAngles({0, 0, ascending ? -90.f : 90.f});
}

}  // namespace zorvane
