/*
 * Plays the repeat-battle popups through touches, keys and waiting, and checks what they show and
 * what they leave in the shared GameManager. A test stocks the account and opens the offer;
 * confirming starts a countdown that ends in the callback raising entered, unless Stop breaks it
 * off. Stock and series state must be set before the popup opens. The last test needs no window
 * and checks how rewards are added up.
 */
#include "engine/app/looks.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/results/series/popup_repeat_battle_info.h"
#include "game/match/results/series/popup_repeat_battle_ready.h"
#include "game/match/results/series/popup_story_repeat_battle.h"
#include "game/match/results/series/series_rules.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/entry_stage.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

class SeriesPopups : public MatchTest {
protected:
    SeriesPopups() {
        lineUp();
        engine::world().setTimeScale(1);
    }
    void offer(int cost, eStageType kind, int shoes) {
        account().userData.teamInfoData.SetGoodsData(GoodsId::SHOES, shoes);
        PopupStoryRepeatBattle::OfferSeries(cost, kind, [this] { ++entered; });
        player.seconds(0.3f);
    }
    std::string cost() { return player.textOf("consume/value"); }
    engine::Input& input() { return *player.find("m_inputCount")->get<engine::Input>(); }
    bool canStart() { return player.find("btn_Confirm")->get<engine::Button>()->isEnabled(); }

    GameManager& state = *GameManager::ins();
    int entered = 0;
};

// 27 shoes at 8 a match pay for three matches, as a fourth would cost 32. The offer opens at that
// limit with 24, so the right button changes nothing and the left one goes down to 16.
TEST_F(SeriesPopups, TheCountStaysWithinWhatCanBePaid) {
    offer(8, eStageType::Story, 27);
    EXPECT_EQ(cost(), "24");
    player.touch("btn_Right");
    EXPECT_EQ(cost(), "24");
    player.touch("btn_Left");
    EXPECT_EQ(cost(), "16");
    player.touch("m_inputCount");
    // Letters and kana leave the 2 as it is, and 12 is cut down to the 3 that can be paid.
    for (const auto& [typed, shown] : {std::pair{"a", "2"}, {"あ", "2"}, {"1", "1"}, {"12", "3"}}) {
        player.type(typed);
        EXPECT_EQ(input().value(), shown);
    }
    player.drag("shoesSlider", {-300, 0});
    EXPECT_EQ(cost(), "0");
    EXPECT_FALSE(canStart());
}

// The last cleared id 14 is floor 4, so the climb begins at floor 5. 25 shoes pay for two floors
// at 10 each, which ends it at floor 6 although the table goes on to 7. The counters therefore
// hold floor numbers, 4 and 6, and not a number of matches.
TEST_F(SeriesPopups, AClimbGoesFromTheNextFloorAsFarAsTheShoesLast) {
    std::vector<JUndergroundStadiumData> floors;
    for (int floor = 1; floor <= 7; ++floor) floors.push_back({.Id = 10 + floor, .FloorNum = floor, .EnergyCount = 10});
    tables().SetTableJsonData(TABLEDATA::JUndergroundStadium, R"({"array":)" + engine::toJson(floors) + "}");
    state.UnderGroundStadiumLastClearID = 14;
    offer(10, eStageType::UnderGround, 9);
    EXPECT_FALSE(canStart());
    offer(10, eStageType::UnderGround, 25);
    EXPECT_EQ(cost(), "10");
    for (int i = 0; i < 3; ++i) player.touch("btn_Right");
    EXPECT_EQ(cost(), "20");
    picture("series_climb");
    EXPECT_EQ(engine::flawsInSight(), std::vector<std::string>());
    player.touch("btn_Confirm");
    EXPECT_EQ(state.RepeatBattleCount, 4);
    EXPECT_EQ(state.maxRepeatBattleCount, 6);
    player.seconds(0.3f);
    player.touch("PopupRepeatBattleReady/Stop");
    player.seconds(0.3f);
    EXPECT_EQ(player.textOf("battleCountLabel"), "0 won 0 lost") << "the levels before are no wins of this climb";
}

// The countdown runs for 3 seconds, stands still for the next 6, then runs for 1.5 and 1 more.
// Entry falls between 4.5 and 5.5 seconds of running time; one begun afresh would not be over
// after the last 2.5.
TEST_F(SeriesPopups, TheCountdownWaitsForTheAnswerAndGoesOnWhereItStood) {
    offer(8, eStageType::Story, 27);
    player.touch("btn_Confirm");
    player.seconds(3);
    player.key("Escape");
    player.seconds(6);
    EXPECT_EQ(entered, 0);
    player.key("Escape");
    player.seconds(1.5f);
    EXPECT_EQ(entered, 0);
    player.seconds(1);
    EXPECT_EQ(entered, 1);
    EXPECT_TRUE(state.isRepeatBattle);
    EXPECT_EQ(windows().GetPopupCount(), 0);
}

TEST_F(SeriesPopups, TheQuestionBeforeTheFirstMatchCountsWhatThisSeriesTakes) {
    for (const auto& [kind, stock] :
         {std::pair{eStageType::Weekly, "RetentionWeeklyTickesLabel"}, {eStageType::Story, "RetentionShoesLabel"}}) {
        account().userData.teamInfoData.SetGoodsData(GoodsId::WEEKLY_TICKET, 3);
        // Wins and rewards lie in the shared state before the offer, so the zeros and NoRewards
        // below show that a new series starts from nothing.
        state.RepeatBattleWinCount = 2;  // of the last series
        state.storyRepeatBattleRewardList.push_back({.subItemList = {{201, 1}}});
        offer(1, kind, 27);
        player.touch("PopupStoryRepeatBattle/btn_Confirm");
        player.seconds(0.3f);
        player.touch("PopupRepeatBattleReady/Stop");
        player.seconds(0.3f);
        EXPECT_TRUE(player.shown(stock));
        EXPECT_EQ(player.textOf("battleCountLabel"), "0 won 0 lost");
        EXPECT_TRUE(player.shown("NoRewards"));
        player.touch("PopupRepeatBattleInfo/btn_Confirm");
        player.seconds(0.3f);
    }
}

TEST_F(SeriesPopups, AStoppedCountdownEntersNothing) {
    offer(8, eStageType::Story, 27);
    player.touch("btn_Confirm");
    player.seconds(1);
    player.touch("PopupRepeatBattleReady/Stop");
    player.seconds(0.3f);
    player.touch("PopupRepeatBattleInfo/btn_Confirm");
    player.seconds(6);
    EXPECT_EQ(entered, 0);
    EXPECT_FALSE(state.isRepeatBattle);
    EXPECT_EQ(windows().GetPopupCount(), 0);
    EXPECT_FALSE(windows().isEscapeDisableUseWindow());
}

// Character, item and ticket share the number 7, so entries are told apart by kind too. The item's
// 3 + 3 go into the row of the first win, while characters and tickets get a row for each win, the
// tickets with a count of 0.
TEST(SeriesHaul, GoldStandsApartAndOnlyWhatStacksIsAddedUp) {
    const RewardDatabase win{.goodsList = {{.goodsId = 1, .goodsCount = 100}},
                             .characterList = {{.characterId = 7}},
                             .subItemList = {{.itemId = 7, .itemCount = 3}},
                             .ticketList = {{.ticketSn = 7}}};
    const SeriesHaul haul = seriesHaul({win, win});
    EXPECT_EQ(haul.gold, 200);
    std::vector<std::pair<ProductType, int>> rows;
    for (const RewardInfo& reward : haul.rewards) rows.emplace_back(reward.type, reward.count);
    using enum ProductType;
    EXPECT_EQ(rows, (decltype(rows){
                        {CHARACTER, 1}, {SUB_ITEM, 6}, {AWAY_GAME_TICKET, 0}, {CHARACTER, 1}, {AWAY_GAME_TICKET, 0}}));
}

}  // namespace
}  // namespace zorvane
