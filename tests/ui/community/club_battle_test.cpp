/*
 * Checks the rules of the club battle and the views that show them. The tests of plain rules need
 * no game; the others enter with a sample account, and some then overwrite parts of account()
 * before the code under test reads it. Where a view is already open, it is refreshed by hand after
 * such a change.
 */
#include "engine/layouts/template.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/user_data_club.h"
#include "game/app/state/user_info.h"
#include "game/ui/community/club_battle/club_battle_popups.h"
#include "game/ui/community/club_battle/club_battle_results.h"
#include "game/ui/community/club_battle/club_battle_view_ready.h"
#include "game/ui/community/club_battle/popup_club_cheer.h"
#include "game/ui/framework/window_names.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using enum eGUILD_MATCH_STATUS;

class ClubBattleTest : public GameTest {
protected:
    void SetUp() override {
        ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
        player.seconds(1);
    }
};

TEST(ClubBattleRules, TheStrongestTwentyDefendInFourZones) {
    std::vector<GuildMemberInfo> members;
    for (int power = 1; power <= 23; ++power) members.push_back({.battlePower = power});
    const auto rows = LoadMemberListData(members);
    // Rows run from the strongest down, so row 5 has power 23 - 5 = 18. A zone holds five, which
    // makes this row the first of zone 2 and row 19 the fifth of zone 4.
    EXPECT_EQ(std::tuple(rows[5].m_Info.battlePower, rows[5].m_area, rows[5].m_areaIdx), std::tuple(18, 2, 1));
    EXPECT_EQ(std::pair(rows[19].m_area, rows[19].m_areaIdx), std::pair(4, 5));
    EXPECT_TRUE(rows[20].IsNotDefTeam());
}

TEST(ClubBattleRules, AStakeIsWholeStepsWithinPurseAndCap) {
    // The smaller of the two limits is cut down to whole steps of 10000: 35000 gives 30000 and
    // 55000 gives 50000. A limit below one step still gives one step.
    EXPECT_EQ(mostStake(10000, 100000, 35000), 30000);
    EXPECT_EQ(mostStake(10000, 55000, 900000), 50000);
    EXPECT_EQ(mostStake(10000, 100000, 5000), 10000);
}

TEST_F(ClubBattleTest, TheApplicationTellsWhereTheClubStands) {
    // Cases without texts expect both of them to be empty. In a break the coming round is named
    // without dashes; while a round is open for entry, prepared or played, it stands between
    // dashes.
    const struct {
        eGUILD_MATCH_STATUS now, next;
        bool applied, matched;
        std::string_view state, match;
    } cases[] = {
        {BREAK_TIME, FIRST_BATTLE, true, true, "Commodity_CompleteApplication", "Preliminary round"},
        {BREAK_TIME, SECOND_BATTLE, true, false, "ClubBattle_Lobby_NoMatching", "Preliminary round"},
        {BREAK_TIME, FIRST_BATTLE, false, false, "Commodity_NonApplication", "Preliminary round"},
        {BREAK_TIME, FIRST_BATTLE_APPLY, true, true},
        {SECOND_BATTLE_APPLY, BREAK_TIME, false, false, "Commodity_Application", "- Preliminary round -"},
        {FIRST_BATTLE, BREAK_TIME, true, false, "ClubBattle_Lobby_NoMatching", "- Preliminary round -"},
        {FIRST_BATTLE, BREAK_TIME, false, false},
        {FINAL_CHEER, FINAL, true, true, "Commodity_Preparing", "- Final -"},
        {SEMI_FINAL, FINAL_CHEER, true, false},
        {NO_FINAL_MATCH, FIRST_BATTLE, true, true},
    };
    for (const auto& one : cases) {
        ClubBattleInfo& battle = account().CLUB_BATTLE;
        std::tie(battle.MATCH_STATE, battle.MATCH_STATE_NEXT, battle.STATE_APPLY, battle.STATE_MATCH) =
            std::tie(one.now, one.next, one.applied, one.matched);
        const BattleEntry entry = battleEntry();
        // The difference of the pointers is the index of the case, for the failure message.
        EXPECT_EQ(entry.stateId, one.state) << &one - cases;
        EXPECT_EQ(entry.match, one.match) << &one - cases;
        EXPECT_EQ(entry.isOpen, one.state == "Commodity_Application") << &one - cases;
    }
}

TEST_F(ClubBattleTest, AClubsPowerIsThatOfItsDefenders) {
    windows().PushWindow(EWINDOW_NAME::ClubBattleWindow);
    player.seconds(1);
    account().club.MEMBER.clear();
    for (int power = 1; power <= 23; ++power) account().club.MEMBER.push_back({.battlePower = power});
    engine::world().first<ClubBattleView_Ready>()->RefreshScrollList();
    // The twenty strongest have 4 to 23, which makes 270; all 23 members would make 276.
    EXPECT_EQ(player.textOf("m_lblClubBattlePower"), "270");
}

TEST_F(ClubBattleTest, ADefenderShowsTheAttacksThatAreLeft) {
    const auto slot = engine::instantiate("ClubBattleAreaInfoSlot", windows().popupParent());
    ClubBattleTeamInfo defender;
    defender.attackCount = 1;
    slot->get<ClubBattleAreaInfoSlot>()->SetData(defender, {});
    std::vector<std::string_view> chances;
    for (const auto& ball : slot->find("m_View_Active/m_listAttackBall")->allBelow<engine::Sprite>())
        chances.push_back(ball->name());
    // The names are compared in order, so the lit ball has to come first, and no other sprite may
    // lie below the list.
    EXPECT_EQ(chances, (std::vector<std::string_view>{"ClubBattle_Atk_Chance_On", "ClubBattle_Atk_Chance_Off"}));
}

TEST_F(ClubBattleTest, AResultThatIsClosedFromOutsideGivesTheBackKeyBack) {
    int finished = 0;
    windows().CloseAllPopup(true);
    windows().ShowPopup<PopupClubBattleResult>()->SetData({.BattlePoint = 9, .Status = 2}, true, [&] { ++finished; });
    player.seconds(1);
    windows().OnClickBackKey();
    player.seconds(1);
    ASSERT_TRUE(player.shown("PopupClubBattleResult"));
    windows().CloseAllPopup(true);
    player.seconds(1);
    EXPECT_EQ(finished, 1);

    // A second popup shows whether the back key works again: had the result popup kept hold of it,
    // this one would stay open.
    windows().ShowPopup(ePopup::PopupClubBattleInfo);
    player.seconds(1);
    windows().OnClickBackKey();
    player.seconds(1);
    EXPECT_FALSE(player.shown("PopupClubBattleInfo"));
}

}  // namespace
}  // namespace zorvane
