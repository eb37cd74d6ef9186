/*
 * Checks three rules of the club screens without a game: how members are ordered, how long the
 * missions still run and what a member's row offers to the viewer. The tests share no state and
 * build their own input.
 */
#include <gtest/gtest.h>

#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/club/club_members.h"
#include "game/ui/community/club/club_mission_window.h"

namespace zorvane {
namespace {

using enum GuildMemberLevel;

TEST(ClubRules, LeadersStandFirstWhicheverWayTheOthersAreSorted) {
    const auto member = [](const char* name, GuildMemberLevel grade, int level) {
        return GuildMemberInfo{.name = name, .userLevel = level, .memberLevel = static_cast<int>(grade)};
    };
    const std::vector members = {member("3", NORMAL, 30), member("O", OWNER, 1),     member("A", SUB_OWNER, 9),
                                 member("5", NORMAL, 50), member("B", SUB_OWNER, 2), member("4", NORMAL, 40)};
    // The flag turns only the normal members round, from 543 to 345. The owner and both sub-owners
    // keep their places, with B before A although the input has A first.
    for (const auto& [ascending, expected] : {std::pair{false, "OBA543"}, {true, "OBA345"}}) {
        std::string names;
        for (const GuildMemberInfo& one : inMemberOrder(members, ascending)) names += one.name;
        EXPECT_EQ(names, expected);
    }
}

TEST(ClubRules, MissionsCountDownToMondayInTrueHoursAndMinutes) {
    using engine::moment;
    // 4 March 2024 is a Monday, and at its midnight a full week is left, not zero. A started
    // minute counts as a whole one: 30 seconds before the end show as 1 minute.
    const std::pair<engine::Ticks, std::array<int, 3>> cases[] = {{moment(2024, 3, 4), {7, 0, 0}},
                                                                  {moment(2024, 3, 4, 10), {6, 14, 0}},
                                                                  {moment(2024, 3, 4, 10, 1), {6, 13, 59}},
                                                                  {moment(2024, 3, 10, 23, 59, 30), {0, 0, 1}}};
    for (const auto& [now, expected] : cases) {
        const engine::TimeSpan left = untilMissionRenewal(now);
        EXPECT_EQ((std::array<int, 3>{left.days(), left.hours(), left.minutes()}), expected);
    }
}

TEST(ClubRules, ARowOffersWhatTheViewerMayDo) {
    using enum MemberOffer;
    // An owner's own row offers Dispersal with one member left and nothing with two. Management
    // needs a lower grade in the row, so a sub-owner can manage neither the owner nor another
    // sub-owner.
    const struct {
        GuildMemberLevel viewer, row;
        bool isOwn;
        int members;
        MemberOffer offer;
    } cases[] = {{OWNER, OWNER, true, 1, Dispersal},        {OWNER, OWNER, true, 2, Nothing},
                 {OWNER, SUB_OWNER, false, 2, Management},  {SUB_OWNER, SUB_OWNER, true, 3, Withdraw},
                 {SUB_OWNER, SUB_OWNER, false, 3, Nothing}, {SUB_OWNER, OWNER, false, 3, Nothing},
                 {SUB_OWNER, NORMAL, false, 3, Management}, {NORMAL, NORMAL, true, 3, Withdraw},
                 {NORMAL, NORMAL, false, 3, Nothing}};
    for (const auto& one : cases)
        EXPECT_EQ(offerFor(one.viewer, one.row, one.isOwn, one.members), one.offer) << &one - cases;
}

}  // namespace
}  // namespace zorvane
