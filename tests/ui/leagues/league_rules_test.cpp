/*
 * Checks the league rules in two ways: as plain functions and value types fed with literal
 * numbers, and as popups built from their templates. The popup tests hand data to an update method
 * and then read the resulting labels back by object name. Each test builds its own data, so they
 * can run in any order.
 */
#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "game/ui/leagues/away/tickets.h"
#include "game/ui/leagues/league_standing.h"
#include "game/ui/leagues/main/popup_league_reward.h"
#include "game/ui/leagues/main/popup_main_league_info.h"
#include "game/ui/leagues/popup_league_battle_info.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

using engine::moment;
using Leagues = WidgetsTest;

UserInvitationPtr ticket(int64_t sn, int id) {
    return std::make_shared<UserInvitationInfoData>(AwayGameTicket{.ticketSn = sn, .ticketId = id});
}

TEST_F(Leagues, ASeasonEndsWithTheNextMondayAndItsCountdownAtZero) {
    // These are a Monday at midnight, a Wednesday afternoon and a late Sunday, so Monday's
    // midnight already counts towards the new week.
    for (const auto now : {moment(2026, 3, 2), moment(2026, 3, 4, 15), moment(2026, 3, 8, 23, 30)})
        EXPECT_EQ(seasonEnd(now), moment(2026, 3, 9));
    EXPECT_EQ(seasonLeftText(engine::oneMinute * 306), "5 h 6 min");
    EXPECT_EQ(seasonLeftText(engine::oneMinute * -7), "0 min");
}

TEST_F(Leagues, RatesRoundDownAndAStreakTakesTheLastBonusItReaches) {
    // Two wins and one loss make 66.67 percent, given as 66; no games at all must yield 0 rather
    // than a division by zero.
    EXPECT_EQ(winRate(2, 1), 66);
    EXPECT_EQ(winRate(0, 0), 0);
    EXPECT_FALSE(streakBonus(2));
    EXPECT_EQ(streakBonus(3)->WinningStreak, 3);
    EXPECT_EQ(streakBonus(9)->WinningStreak, 5);
}

TEST_F(Leagues, AnExchangeTakesFiveOfOneGradeOrTwoOfTheTopOne) {
    for (const auto& [id, limit, after, chance] : {std::tuple{101, 5, 2, "100% chance of a better one"},
                                                   {105, 2, 5, "Gives an invitation of the same grade."}}) {
        TicketExchange exchange;
        for (int sn = 1; sn <= limit; ++sn) EXPECT_EQ(exchange.toggle(ticket(sn, id)), "");
        EXPECT_EQ(exchange.toggle(ticket(8, id)), "ToastMsg_AwayTicket_Exchange_InputFull");
        // The wrong grade is reported although the exchange is already full, so the grade has to
        // be checked before the room.
        EXPECT_EQ(exchange.toggle(ticket(9, 103)), "ToastMsg_AwayTicket_Exchange_NotSameGrade");
        EXPECT_EQ(exchange.gradeAfter(), after);
        EXPECT_EQ(exchange.chanceText(), chance);
        // A new object with serial 1 takes the earlier one out, so tickets are matched by their
        // serial and not by pointer.
        exchange.toggle(ticket(1, id));
        EXPECT_EQ(exchange.count(), limit - 1);
    }
}

TEST_F(Leagues, APromotionLeadsFromTheFormerTierToTheNewOne) {
    const auto popup = engine::instantiate("PopupLeagueReward")->get<PopupLeagueReward>();
    popup->Init();
    popup->UpdateLeagueTierReward(4, 3);
    const auto page = popup->object().find("m_LeagueTierUpObj");
    for (const auto& [name, tier] :
         {std::pair("m_LeaguePrevLabel", "MainLeague_Tier_4"), {"m_LeagueCurLabel", "MainLeague_Tier_3"}})
        EXPECT_EQ(page->find(name)->get<engine::Label>()->text(), GetUIText(tier));
}

TEST_F(Leagues, AClubBattleCountsMoreAttacksThanItHasRowsFor) {
    const auto popup = engine::instantiate("PopupLeagueBattleInfo")->get<PopupLeagueBattleInfo>();
    ResGuildBattleIn battle;
    // Three equal attacks must add up to 3 * 2 = 6 stars and 3 * 500 = 1,500 points, however many
    // rows are drawn.
    battle.myAttackHistory.assign(3, {.name = "Owlets", .state = 1, .starCount = 2, .battlePoint = 500});
    popup->UpdateClubBattleView({}, battle);
    const auto record = popup->object().getBelow<ClubBattleMemberInfo>();
    EXPECT_EQ(record->object().find("m_StarLabel")->get<engine::Label>()->text(), "6");
    EXPECT_EQ(record->object().find("m_PointLabel")->get<engine::Label>()->text(), "1,500");
}

}  // namespace
}  // namespace zorvane
