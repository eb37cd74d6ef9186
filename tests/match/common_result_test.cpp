/*
 * Opens the popup that ends a match under many rules and outcomes, and checks which button leads
 * on, what Escape does and what labels and sprites tell. A fixture test calls lineUp, fills
 * `record` and the global account, table or turn data, and calls open last, as the popup is built
 * from what stands there by then. The ways out append a word to `taken`, so one string shows which
 * of them ran and how often. Tests then let game time pass, since counts and buttons appear
 * gradually. Series of repeated matches live in singletons and are cleared between cases.
 */
#include "engine/app/looks.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/results/common/athletic_tally.h"
#include "game/match/results/common/zv_in_game_ui_result_popup_object_4.h"
#include "game/net/protocol/league_records.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using enum eInGameRule;
using Result = ZVInGameUIResultPopupObject_4;
constexpr BattleResult kWin = BattleResult::WIN, kLoss = BattleResult::LOSE, kDraw = BattleResult::DRAW;

UserGoods goods(GoodsId id, int count) { return {.goodsId = static_cast<int>(id), .goodsCount = count}; }

class CommonResult : public MatchTest {
protected:
    // With `record`, in place of the one before.
    void open(BattleResult outcome) {
        ZVInGameUIManager& hud = *match().info.uiMgr;
        // A test may open several popups in a row. The old one goes at once rather than at the end
        // of the frame, so that lookups by name meet the new one alone.
        if (hud.gameClearPopup) hud.gameClearPopup->object().destroyNow();
        taken.clear();
        record.resultType = outcome;
        // Fetched anew on each opening, because a test may have called lineUp for another rule
        // since the last one.
        record.stageData = match().info.stageData;
        record.onClickLobbyListener = [this] { taken += "lobby"; };
        record.onClickWorldMapListener = [this] { taken += "map"; };
        record.onClickReplayListener = [this] { taken += "replay"; };
        // The popup gets a copy of `record`, so later changes to the fixture's record do not reach
        // a popup that is already open. The way on is the one exit passed beside the record
        // instead of inside it.
        hud.gameClearPopup = Result::DoShowPopupAnimation(std::make_shared<Result::ObjectInfo>(record),
                                                          hud.uiInfo.UIPopupParentObject, [this] { taken += "next"; });
    }
    // Comparing with an empty list, not just testing for emptiness, makes a failure print the
    // flaws that were found.
    void look(const std::string& name) {
        picture("result_" + name);
        EXPECT_EQ(engine::flawsInSight(), std::vector<std::string>()) << name;
    }
    // A missing object gives an empty name, but an object that is found must carry a Sprite, as
    // the result is dereferenced unchecked.
    std::string spriteOf(std::string_view path) {
        const auto found = player.find(path);
        return found ? std::string(found->get<engine::Sprite>()->name()) : "";
    }
    // The state set here is global and outlives the case, so the caller clears it with
    // ClearRepeatBattle before the next one.
    static void runSeries(int played, int length, bool goesOnAfterLoss) {
        GameManager& game = *GameManager::ins();
        game.SetPowerSaveMode(false);
        game.SetRepeatResultLose(goesOnAfterLoss);
        TeamInfoData& room = account().userData.teamInfoData;
        room.CurrentCharacterSlot = room.CurrentInventorySlot = room.CurrentInvitationSlot = 99;
        match().SetRepeatBattle(true);
        game.RepeatBattleCount = played;
        game.maxRepeatBattleCount = length;
    }

    // Kept between openings within a test: rewards or scores set once hold for each later open
    // until they are overwritten.
    Result::ObjectInfo record;
    std::string taken;
};

TEST_F(CommonResult, EveryRuleHasItsWayOnAndItsBackKey) {
    const struct {
        eInGameRule rule;
        // An empty button name means that no button is looked for, and an empty word means that
        // Escape must lead nowhere.
        std::string afterWin, backAfterWin, afterLoss, backAfterLoss;
    } cases[] = {{INGAME_STORY, "nextButton", "next", "replayButton", "map"},
                 {INGAME_SUB_STORY, "nextButton", "next", "replayButton", "map"},
                 {INGAME_TEAM_CHALLENGE, "nextButton", "", "RetryButton", ""},
                 {INGAME_CHALLENGE_TOWER, "nextButton", "next", "challengeReplayButton", "map"},
                 {INGAME_CHALLENGE_DailyBattle, "nextButton", "next", "challengeReplayButton", "map"},
                 {INGAME_CHALLENGE_UNDERGROUND, "nextButton", "", "replayButton", ""},
                 {INGAME_MAINLEAGUE, "m_BtnExit", "lobby", "m_BtnExit", "lobby"},
                 {INGAME_AWAYGAME, "", "", "m_ConfirmBtn", "lobby"},
                 {INGAME_FRIENDBATTLE, "m_BtnExit", "lobby", "m_BtnExit", "lobby"},
                 {INGAME_RELAYGAME, "m_BtnExit", "lobby", "m_BtnExit", "lobby"},
                 {INGAME_RAID, "m_BtnExit", "lobby", "m_BtnExit", "lobby"},
                 {INGAME_CLUBBATTLE, "m_BtnExit", "lobby", "m_BtnExit", "lobby"}};
    for (const auto& c : cases) {
        lineUp(c.rule);
        for (const bool won : {true, false}) {
            const std::string name = std::string(engine::enumName(c.rule)) + (won ? "_won" : "_lost");
            open(won ? kWin : kLoss);
            // This key comes straight after opening, with no time passed. Except after a loss
            // whose way back is the map, it must not lead out, which the empty `taken` proves
            // further down.
            player.key("Escape");
            player.seconds(3);
            look(name);
            if (const std::string& way = won ? c.afterWin : c.afterLoss; !way.empty()) {
                ASSERT_TRUE(player.shown(way)) << name;
                EXPECT_EQ(engine::Driver::obstacle(*player.find(way)), "") << name;
            }
            if (!won && c.backAfterLoss == "map") continue;  // the advice takes the first key already
            EXPECT_EQ(taken, "") << name;
            player.key("Escape");
            EXPECT_EQ(taken, won ? c.backAfterWin : c.backAfterLoss) << name;
        }
        // The loss was opened last, so `taken` still holds what its single Escape did. A second
        // call would have left "mapmap".
        if (c.backAfterLoss == "map") EXPECT_EQ(taken, "map");
        if (c.rule == INGAME_CHALLENGE_TOWER) EXPECT_TRUE(player.textOf("challengeTicketLabel").ends_with(" / 5"));
    }
}

TEST_F(CommonResult, StarsTellWhatIsNewAndTheWayOnIsTakenOnce) {
    lineUp();
    // Stars one and two are earned now and only the first was had before. So the first shows its
    // plain form, the second its value as something new, and the third the icon of a star not won.
    record.resultClearStar = {1, 1, 0};
    record.preClearStar = {1};
    open(kWin);
    player.seconds(3);
    look("stars");
    EXPECT_TRUE(player.shown("clearStarInfo/Star1/fg") && !player.shown("clearStarInfo/Star1/value"));
    EXPECT_TRUE(player.shown("clearStarInfo/Star2/value") && !player.shown("clearStarInfo/Star2/fg"));
    EXPECT_EQ(spriteOf("clearStarInfo/Star3/icon"), "Ingame_Result_Win_Info_Star2");
    // Both the button and the key could lead out. Only the first may count, so neither "nextnext"
    // nor "nextmap" is accepted.
    player.touch("nextButton");
    player.key("Escape");
    EXPECT_EQ(taken, "next");
}

TEST_F(CommonResult, TheLeagueShowsScoreAndStreak) {
    lineUp(INGAME_MAINLEAGUE);
    auto& standing = account().competitionData.LeagueData.UserInfo;
    standing.currentScore = 1200;
    // The label shows the sum of the standing and the change: 1200 + 25 gives "1,225".
    record.m_ChangeScore = 25;
    record.rewardData.goodsList = {goods(GoodsId::GOLD, 500), goods(GoodsId::SHOES, 2)};
    // A streak of 1 shows no digits. The others cover one, two and three places, and 105 makes
    // sure that a zero in the middle is still shown.
    for (const auto& [streak, shown] : {std::pair{1, ""}, {7, "7"}, {42, "42"}, {105, "105"}}) {
        standing.winningStreak = streak;
        open(kWin);
        player.seconds(1.5f);
        std::string digits;
        // The last character of a sprite's name is its digit, and hidden places add nothing: for
        // 42 the hundreds are skipped and "4" and "2" are joined.
        for (const char* place : {"Hundreds", "Tens", "Ones"})
            if (player.shown(place)) digits += spriteOf(place).back();
        EXPECT_EQ(digits, shown);
    }
    look("league");
    EXPECT_EQ(player.textOf("m_LeagueScoreLabel"), "1,225");
}

TEST_F(CommonResult, ARelayDrawShowsBothTeams) {
    lineUp(INGAME_RELAYGAME);
    open(kDraw);
    player.seconds(1.5f);
    look("relay_draw");
    EXPECT_EQ(player.findAll("Draw/Player/m_thumb").size(), 4);
    EXPECT_EQ(player.findAll("Draw/Enemy/m_thumb").size(), 4);
    EXPECT_EQ(player.find("Draw/Enemy/m_HP_Progress")->get<engine::Progress>()->value(), 1);
}

TEST_F(CommonResult, AClubWinLightsTheMedalsTakenSoFar) {
    lineUp(INGAME_CLUBBATTLE);
    // With one star of this match and a target count of two, the first medal is lit and the second
    // stays dark. The points and the gold are seen in the picture alone.
    account().CLUB_BATTLE.TargetStarCount = 2;
    record.starCount = 1;
    record.battlePoint = 140;
    record.rewardData.goodsList = {goods(GoodsId::GOLD, 500)};
    open(kWin);
    player.seconds(3);
    look("club");
    EXPECT_EQ(spriteOf("Medal1"), "ClubBattle_Icon_Medal");
    EXPECT_EQ(spriteOf("Medal2"), "ClubBattle_Icon_Medal_Off");
}

TEST_F(CommonResult, ARaidCountsExpUpAndTheTopLevelIsFull) {
    lineUp(INGAME_RAID);
    const int start = TeamInfoData::GetAccountExpByLevel(5), end = TeamInfoData::GetAccountExpByLevel(6);
    record.beforeExp = start;
    record.rewardData.goodsList = {goods(GoodsId::GOLD, 500), goods(GoodsId::SHOES, 2)};
    // Halfway between the levels, rounded up so that an odd span cannot fall to 49%. From 100 to
    // 201, for example, this gives 151, and 51 of 101 is just over half.
    account().userData.teamInfoData.Exp = (start + end + 1) / 2;
    open(kWin);
    // Read before any time passes: the bar still stands at `beforeExp`, the very start of the
    // level.
    EXPECT_EQ(player.textOf("ExpSlider/subValue"), "0%");
    ASSERT_TRUE(player.waitFor([&] { return player.shown("m_BtnExit"); }));
    look("raid");
    EXPECT_EQ(player.textOf("ExpSlider/subValue"), "50%");
    EXPECT_NEAR(player.find("ExpSlider")->get<engine::Progress>()->value(), 0.5f, 0.01f);
    EXPECT_EQ(player.textOf("labelRankAfter"), "-");

    // Far above the level table, yet within a 32-bit int. Before and after are equal, so there is
    // nothing to count and the exit must come within half a second.
    record.beforeExp = account().userData.teamInfoData.Exp = 2'000'000'000;
    open(kWin);
    EXPECT_EQ(player.textOf("ExpSlider/subValue"), "Max");
    EXPECT_TRUE(player.waitFor([&] { return player.shown("m_BtnExit"); }, 0.5f));
}

TEST_F(CommonResult, AnAthleticCountPaysEachLevelOnceAndSkipsWhatTheTablesLack) {
    lineUp(INGAME_ATHLETIC);
    // The table knows reward 1 alone, in group 3. That is why Marble3 opens below while Marble1
    // stays closed, and why reward 99 finds no row.
    tables().SetTableJsonData(TABLEDATA::JAthleticReward, R"({"array": [{"Id": 1, "GroupId": 3}]})");
    const int shoes = static_cast<int>(GoodsId::SHOES);
    const AthleticReward known{1, 1, shoes, 2}, unknown{99, 1, shoes, 10};
    // Only levels 1 and 5 have entries, so the levels between pay nothing. The shoes add up to 2 +
    // 10 from level 1 and 2 from level 5, which is 14. The other figure is level 5's 900, not 100
    // + 900.
    GameManager::ins()->AthleticRewardList = {{1, 100, {known, unknown}}, {5, 900, {known}}};
    turns().info.athleticTotalDamage = 1e6f;  // far beyond the five levels
    open(kWin);
    ASSERT_TRUE(player.waitFor([&] { return player.shown("m_BtnExit"); }));
    look("athletic");
    EXPECT_EQ(player.textOf("m_Athletic/labelLevel"), "5");
    EXPECT_EQ(spriteOf("Marble3"), "Ingame_Athletic_Capsule_Hero_Open");
    EXPECT_EQ(spriteOf("Marble1"), "Ingame_Athletic_Capsule_Normal");
    const RewardInfos& rewards = engine::world().first<AthleticTally>()->rewards();
    ASSERT_EQ(rewards.size(), 2);
    EXPECT_EQ(rewards[0].count, 14);
    EXPECT_EQ(rewards[1].count, 900);
}

TEST(AthleticTally, RewardsWrapAfterFourteen) {
    // Fourteen places of width 86 are centred on zero, so the first lies 6.5 widths to the left:
    // -6.5 * 86 = -559. The fifteenth is alone in the second row and therefore stands in the
    // middle, one width down.
    EXPECT_EQ(AthleticTally::placeOf(0, 15, 86), (engine::Vec3{-559, 0, 0}));
    EXPECT_EQ(AthleticTally::placeOf(14, 15, 86), (engine::Vec3{0, -86, 0}));
}

TEST_F(CommonResult, ALossEndsASeriesUnlessItIsToGoOn) {
    // A lost match is repeated only when the series goes on after losses, and a story series of
    // three still ends after its third. The underground rule differs: there the third loss is
    // replayed too if the series goes on, and otherwise has a message of its own.
    const struct {
        eInGameRule rule;
        int played;  // of three
        bool goesOn;
        std::string_view told;  // none: the match is played again
    } cases[] = {{INGAME_STORY, 1, false, "Story_Repeat_Ingame_Lose"},
                 {INGAME_STORY, 1, true, {}},
                 {INGAME_STORY, 3, true, "Commodity_PopupText_EndRepeatMatch"},
                 {INGAME_CHALLENGE_DailyBattle, 1, false, "Story_Repeat_Ingame_Lose"},
                 {INGAME_CHALLENGE_UNDERGROUND, 1, false, "AutoMatch_Popup_Info_AutoQuit_Defeat"},
                 {INGAME_CHALLENGE_UNDERGROUND, 3, false, "AutoMatch_Popup_Info_AutoQuit_LastStageClear"},
                 {INGAME_CHALLENGE_UNDERGROUND, 3, true, {}},
                 {INGAME_RAID, 1, false, "Story_Repeat_Ingame_Lose"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(engine::enumName(c.rule)) + " " + std::string(c.told));
        // Cases that play on leave their series running in the singleton, so it is cleared before
        // the next line-up.
        GameManager::ins()->ClearRepeatBattle();
        lineUp(c.rule);
        runSeries(c.played, 3, c.goesOn);
        open(kLoss);
        // Nothing is pressed in this time, so a "replay" in `taken` comes from the popup itself.
        player.seconds(7);
        EXPECT_EQ(match().IsRepeatBattle(), c.told.empty());
        EXPECT_EQ(taken, c.told.empty() ? "replay" : "");
        if (c.told.empty()) continue;
        EXPECT_TRUE(player.shown('"' + GetUIText(c.told) + '"'));
        // Checked before Escape: the message alone must not have marked the popup as answered.
        EXPECT_FALSE(match().info.uiMgr->gameClearPopup->info->isClicked);
        player.key("Escape");
        player.seconds(0.5f);
        look("lost_series_" + std::string(engine::enumName(c.rule)));
    }
}

}  // namespace
}  // namespace zorvane
