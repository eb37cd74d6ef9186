/*
 * Checks what follows the end of a match: the rewards that are booked and listed, the result pages
 * with their buttons, level-ups, and how a repeat series goes on or stops. Most cases do not play
 * the match. They set up the account and, where needed, a series, then let Results::answer hand a
 * made-up server answer to the rule's own handler, and finally wait for popups and touch them as a
 * player would. State that the handler reads, such as earlier stars or the series flags, therefore
 * has to be set before the answer.
 */
#include "engine/app/looks.h"
#include "game/account/account_progress.h"
#include "game/account/account_steps.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/results/common/zv_in_game_ui_result_popup_object_4.h"
#include "game/match/results/popup_user_level_up.h"
#include "game/match/results/result_rules.h"
#include "game/match/results/zv_in_game_ui_result_popup_object_story.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/friend_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using enum eInGameRule;
using steps::header;
using Bar = ZVInGameLevelExpProgressBarAction;

// Writes the entries as one text in their order, so that a single comparison covers ids, counts,
// order and event marks: 100 of goods 1 from an event become "1x100!".
std::string listed(const RewardInfos& entries) {
    std::vector<std::string> texts;
    for (const RewardInfo& entry : entries)
        texts.push_back(engine::format("{0}x{1}{2}", entry.id, entry.count, entry.isEvent ? "!" : ""));
    return engine::join(texts, " ");
}

TEST(RewardEntries, LeaveOutWhatLevelsAndEventsGave) {
    // Goods 3 has a count of 0 and must not be listed. The character and the equipment carry no
    // count and are listed as one each.
    const RewardDatabase gains{.goodsList = {{1, 150}, {11, 25}, {3, 0}},
                               .characterList = {{.characterId = 7}},
                               .equipItemList = {{.itemId = 8}},
                               .subItemList = {{201, 2}}};
    EXPECT_EQ(listed(rewardEntries(gains)), "1x150 11x25 7x1 8x1 201x2");
    // What the levels gave is taken off and the stage's shoes are put back: 25 - 30 + 5 leaves 0
    // of goods 11, so its entry disappears.
    EXPECT_EQ(listed(rewardEntries(gains, {.levelRewards = {{{11, 30}}}, .stageShoes = 5})), "1x150 7x1 8x1 201x2");
    // Here something remains of both: 150 - 50 = 100 and 25 - 20 + 5 = 10.
    EXPECT_EQ(listed(rewardEntries(gains, {.levelRewards = {{{1, 50}, {11, 20}}}, .stageShoes = 5})),
              "1x100 11x10 7x1 8x1 201x2");
    // The event's share becomes an entry of its own at the front, and the plain entry keeps the
    // rest: 150 splits into 100 and 50. Both of the sub items came from the event, so no plain
    // entry is left for them.
    EXPECT_EQ(listed(rewardEntries(gains, {.eventGoods = {1, 100}, .eventSubItem = {201, 2}})),
              "1x100! 201x2! 1x50 11x25 7x1 8x1");
}

// Brings a match to its result without playing it. Helpers that change the account or the series
// work on the same state that the handlers use, so their order within a case matters.
class Results : public MatchTest {
protected:
    static ZVInGameUIManager& hud() { return *match().info.uiMgr; }
    static GameManager& series() { return steps::game(); }

    // The teams stand ready, and the server answers as if the match had ended so. JSON is written with ' for ".
    void answer(eInGameRule rule, BattleResult outcome, const std::string& keys, int result = 0) {
        lineUp(rule);
        // Leaves room for 100 of each kind, so that full slots do not get in the way of a replay.
        // A case that wants such a refusal lowers the number after the answer.
        header().CurrentCharacterSlot = header().CurrentInventorySlot = header().CurrentInvitationSlot = 100;
        match().info.resultType = outcome;
        // The popup's data is refreshed once the outcome is set and before the answer is handled.
        // resultRule gives the member function of the match that handles this rule's answer; its
        // last argument is the way out without a result.
        hud().UpdateGameResultPopupInfo();
        (match().*resultRule(rule).answer)(result, "{" + engine::replaceAll(keys, "'", "\"") + "}", [this] { ++left; });
    }
    // The account stands one point below level 3, and the answer brings exactly the points that
    // the level needs, so the raid ends with a rise from 2 to 3.
    void reachThirdLevelInRaid() {
        const int needed = TeamInfoData::GetAccountExpByLevel(3);
        header().Level = 2;
        header().Exp = needed - 1;
        answer(INGAME_RAID, BattleResult::WIN, engine::format("'userAccountExp':{'level':3,'exp':{0}}", needed));
    }
    // A failed ASSERT ends this helper but not the test that called it, so the caller's next lines
    // still run.
    void touchWhenThere(std::string_view path) {
        ASSERT_TRUE(player.waitFor([&] { return player.shown(path); }, 20)) << path;
        player.seconds(0.5f);
        ASSERT_TRUE(player.touch(path)) << path;
    }
    void look(const std::string& name) {
        picture("result_" + name);
        EXPECT_EQ(engine::flawsInSight(), std::vector<std::string>()) << name;
    }
    // Call it before answer, which handles the result according to these flags.
    static void runSeries(int length) {
        series().isRepeatBattle = true;
        series().maxRepeatBattleCount = length;
    }

    int left = 0;  // without a result
};

TEST_F(Results, TheAccountsProgressIsFullAtTheTop) {
    lineUp();
    const int second = TeamInfoData::GetAccountExpByLevel(2);
    // Level 1 starts at 0 points, so half of what level 2 needs fills half the bar. Reaching the
    // threshold exactly already counts as level 2 with an empty bar.
    EXPECT_EQ(accountProgress(second / 2).fraction, 0.5f);
    EXPECT_EQ(accountProgress(second).level, 2);
    EXPECT_EQ(accountProgress(second).fraction, 0);
    EXPECT_TRUE(accountProgress(2'000'000'000).isTop);
    EXPECT_EQ(accountProgress(2'000'000'000).fraction, 1);
}

TEST_F(Results, TheBarFillsOnceForEachLevel) {
    lineUp();
    const auto bar = std::make_shared<Bar>();
    // The last two numbers are the level's bounds: 140 between 100 and 200 starts the bar at 0.4,
    // and 320 between 300 and 400 ends it at 0.2.
    bar->beginExpData = {3, 140, 100, 200};
    bar->finishExpData = {5, 320, 300, 400};
    bar->time = 2;
    std::map<int, std::vector<float>> shown;
    // Collects the fractions by level, so that the first and last one of each level can be
    // checked.
    bar->onUpdateListener = [&] { shown[bar->curExpData.level].push_back(bar->curExpData.curExpPercent); };
    int ends = 0;
    bar->DoAction([&] { ++ends; });
    player.seconds(3);
    EXPECT_EQ(ends, 1);
    ASSERT_EQ(shown.size(), 3u);
    for (const auto& [level, from, to] : {std::tuple{3, 0.4f, 1.f}, {4, 0.f, 1.f}, {5, 0.f, 0.2f}}) {
        EXPECT_NEAR(shown[level].front(), from, 0.01f) << level;
        // The last update within a level may come a little before the bar is full, so the end gets
        // a wider tolerance than the start.
        EXPECT_NEAR(shown[level].back(), to, 0.1f) << level;
    }
}

TEST_F(Results, StarsThatWereEarnedStay) {
    zvUserData_Story& story = account().storyData;
    // The stage already has its first and third star. The answer adds the second, and the result
    // must join both instead of replacing the old stars, while preClearStar keeps what was there
    // before.
    story.SetStoryStageClearStar(story.curStoryStageData, {1, 0, 1});
    answer(INGAME_STORY, BattleResult::WIN, "'starClearId':[0,1,0,1,1]");
    EXPECT_EQ(match().info.preClearStar, (std::vector{1, 0, 1}));
    EXPECT_EQ(match().info.resultClearStar, (std::vector{1, 1, 1}));
    EXPECT_EQ(story.GetCurrentStoryStageClearStar(), (StageStars{1, 1, 1}));
}

TEST_F(Results, EveryRuleTakesItsRewardsAndShowsItsResult) {
    for (int number = 1; number <= 13; ++number) {
        const auto rule = eInGameRule(number);
        SCOPED_TRACE(engine::enumName(rule));
        // Puts the gold back for every rule, since the rounds share one account and the last
        // round's reward would hide a missing one.
        header().SetGoodsData(GoodsId::GOLD, 100);
        answer(rule, BattleResult::WIN, "'rewardDatabase':{'goodsList':[{'goodsId':1,'goodsCount':150}]}");
        // The answer carries the new total and not a gain, so 150 is expected and not 250. Friend
        // and relay matches leave the gold as it was.
        EXPECT_EQ(header().GetGoodsCount(GoodsId::GOLD),
                  rule == INGAME_FRIENDBATTLE || rule == INGAME_RELAYGAME ? 100 : 150);
        EXPECT_TRUE(player.waitFor([] { return bool(hud().gameClearPopup); }, 3));
    }
    EXPECT_EQ(left, 0);
}

TEST_F(Results, ABoostOfGoldMarksTheGoldAlone) {
    // The boost has to be running when the result is built, so its end lies far ahead.
    series().SetListGlobalBuff({{.buffInfo = {.buffSn = 1,
                                              .buffType = static_cast<int>(BuffType::Gold_Get_Story),
                                              .buffValue = 10,
                                              .endTime = engine::moment(2200, 1, 1).count}}});
    answer(INGAME_STORY, BattleResult::WIN,
           "'rewardDatabase':{'goodsList':[{'goodsId':1,'goodsCount':150},{'goodsId':3,'goodsCount':5}]}");
    touchWhenThere("nextButton");
    EXPECT_TRUE(player.waitFor([&] { return player.shown("rewardView/0/m_GlobalBuff"); }, 20));
    // The second entry must be in sight first; otherwise the missing mark below would prove
    // nothing.
    EXPECT_TRUE(player.shown("rewardView/1"));
    EXPECT_FALSE(player.shown("rewardView/1/m_GlobalBuff"));
}

TEST_F(Results, EachStagesPageHasItsOwnButtons) {
    const std::pair<eInGameRule, std::string> cases[] = {{INGAME_SUB_STORY, "WorldMapButton ReplayStageButton"},
                                                         {INGAME_TEAM_CHALLENGE, "WorldMapButton ReplayStageButton"},
                                                         {INGAME_CHALLENGE_TOWER, "NextButton"},
                                                         {INGAME_CHALLENGE_DailyBattle, "RetryButton NextButton"},
                                                         {INGAME_CHALLENGE_UNDERGROUND, "NextButton"},
                                                         {INGAME_AWAYGAME, "ConfirmButton"}};
    for (const auto& [rule, expected] : cases) {
        answer(rule, BattleResult::WIN, "'towerTicket':2,'dungeonTicket':1");
        // The away game opens its page directly, while the others show their rewards first and
        // wait for a touch.
        if (rule != INGAME_AWAYGAME) touchWhenThere("nextButton");
        ASSERT_TRUE(player.waitFor([&] { return player.shown("LobbyButton"); }, 20)) << expected;
        std::vector<std::string> buttons;
        // The names are tried in this fixed order, so the expected texts above have to list their
        // buttons in the same order.
        for (const std::string name :
             {"WorldMapButton", "ReplayStageButton", "NextStageButton", "RetryButton", "NextButton", "ConfirmButton"})
            if (player.find("ZVInGameUIResultPopup_Story/" + name)) buttons.push_back(name);
        EXPECT_EQ(engine::join(buttons, " "), expected);
        look("page_" + std::string(engine::enumName(rule)));
        if (rule != INGAME_CHALLENGE_DailyBattle) continue;
        touchWhenThere("RetryButton");
        // The answer left a single dungeon ticket. isClicked stays set when the retry is accepted,
        // whereas a refusal clears it.
        EXPECT_TRUE(hud().gameResultPopupInfo->isClicked) << "the last ticket is enough";
    }
    // The towerTicket of the answers has become the account's count.
    EXPECT_EQ(header().GetGoodsCount(GoodsId::TOWER_TICKET), 2);
}

TEST_F(Results, AnotherTeamChallengeNamesTheTicketThatItTakes) {
    // With one of goods 51 left the button shows that ticket; with none it falls back on goods 52,
    // of which there are five.
    for (const int free : {1, 0}) {
        answer(INGAME_TEAM_CHALLENGE, BattleResult::WIN,
               engine::format("'goodsList':[{'goodsId':51,'goodsCount':{0}},{'goodsId':52,'goodsCount':5}]", free));
        touchWhenThere("nextButton");
        ASSERT_TRUE(player.waitFor([&] { return player.shown("ReplayStageButton"); }, 20));
        EXPECT_EQ(player.find("ReplayStageButton/icon")->get<engine::Texture>()->name(),
                  free > 0 ? "Goods_51" : "Goods_52");
        // The value keeps its default colour in both rounds, because one of the two tickets is at
        // hand.
        EXPECT_EQ(player.find("ReplayStageButton/value")->get<engine::Label>()->colour(), engine::Colour()) << free;
    }
}

TEST_F(Results, ALostTeamChallengeNeedsAnotherTicket) {
    answer(INGAME_TEAM_CHALLENGE, BattleResult::LOSE, "");
    touchWhenThere("TeamChallenge/RetryButton");
    player.seconds(0.3f);
    // A name in quotes makes find look for a text in sight instead of an object's name.
    EXPECT_TRUE(player.find("\"" + GetUIText("ToastMsg_NotEnoughTeamChallengeTicket") + "\""));
}

TEST_F(Results, ARefusedReplayFreesTheButtons) {
    // The shoes given here do not last: the answer sets the count to 0, and so the replay is
    // refused with a popup.
    header().SetGoodsData(GoodsId::SHOES, 50);
    answer(INGAME_STORY, BattleResult::WIN, "'shoesCount':0");
    touchWhenThere("nextButton");
    touchWhenThere("ReplayStageButton");
    EXPECT_TRUE(hud().gameResultPopup->popupBase);
    player.key("Escape");
    player.seconds(0.5f);
    EXPECT_FALSE(hud().gameResultPopup->popupBase);
    // Another popup over the result takes the back key for itself, and the result's page must
    // still be there afterwards.
    ASSERT_TRUE(windows().ShowPopup(ePopup::PopupReview));
    player.key("Escape");
    player.seconds(0.5f);
    EXPECT_FALSE(windows().GetCurrentPopup());
    EXPECT_TRUE(player.shown("ReplayStageButton")) << "the back key has closed the popup, not the result";

    header().SetGoodsData(GoodsId::SHOES, 50);
    hud().RequestShopBuy();
    // Now there are shoes again but too few character slots, so the refusal comes with a different
    // text. It too has to clear isClicked, or the buttons would stay blocked.
    header().CurrentCharacterSlot = 1;
    touchWhenThere("ReplayStageButton");
    EXPECT_TRUE(player.find("\"" + GetUIText("SERVER_ERROR_0501") + "\""));
    EXPECT_FALSE(hud().gameResultPopupInfo->isClicked);
}

TEST_F(Results, AFailedAnswerLeavesAndEndsTheSeries) {
    header().SupporterInfo = std::make_shared<FriendInfo>();
    // A result other than 0 stands for a failure. Outside a series the match is left at once and
    // the supporter is dropped.
    answer(INGAME_STORY, BattleResult::WIN, "", 509);
    EXPECT_EQ(left, 1);
    EXPECT_FALSE(header().SupporterInfo) << "the next match may be of another rule";
    runSeries(3);
    answer(INGAME_STORY, BattleResult::WIN, "", 509);
    EXPECT_EQ(player.textOf("m_MsgLabel"), GetUIText("Story_Repeat_Popup_NotSaved"));
    // Within a series the failure also ends the repeating and the power saving, and no result
    // popup opens.
    EXPECT_FALSE(series().isRepeatBattle || series().bPowerSaveMode() || hud().gameClearPopup);
}

TEST_F(Results, ALossShowsWhenItsSeriesIsStoppedBeforeTheNextTry) {
    runSeries(3);
    series().SetRepeatResultLose(true);
    answer(INGAME_CHALLENGE_DailyBattle, BattleResult::LOSE, "'dungeonTicket':2");
    EXPECT_EQ(header().GetGoodsCount(GoodsId::WEEKLY_TICKET), 2) << "the series' record tells the tickets";
    player.seconds(1);
    // The loss was held back for the next try. Stopping the series in that pause must bring the
    // result up, or the player would be left without one.
    match().SetRepeatBattle(false);
    EXPECT_TRUE(player.waitFor([] { return bool(hud().gameClearPopup); }, 5));
}

TEST_F(Results, AnInvitationWonInASeriesStandsInItsRecord) {
    runSeries(3);
    answer(INGAME_STORY, BattleResult::WIN, "'ticket':{'ticketSn':7,'ticketId':1}");
    // The assertion guards the access to the first record on the next line.
    ASSERT_EQ(series().storyRepeatBattleRewardList.size(), 1u);
    EXPECT_EQ(series().storyRepeatBattleRewardList[0].ticketList.size(), 1u);
}

TEST_F(Results, ASeriesInTheUndergroundEndsOnItsLastFloor) {
    runSeries(5);
    answer(INGAME_CHALLENGE_UNDERGROUND, BattleResult::WIN, "");
    // Five rounds were asked for and one is played, yet a popup over the result ends the series.
    EXPECT_TRUE(player.waitFor([] { return hud().gameResultPopup && hud().gameResultPopup->popupBase; }, 20));
    EXPECT_FALSE(series().isRepeatBattle);
}

TEST_F(Results, GivingUpFromThePauseReleasesIt) {
    start();
    match().DoActionGamePause(true);
    match().DoActionGameGiveUp([this] { ++left; });
    EXPECT_EQ(match().info.resultType, BattleResult::LOSE);
    // The pause changes the time scale, so giving up has to set it back to 1 for whatever follows
    // the match.
    EXPECT_EQ(engine::world().time().scale, 1);
    EXPECT_FALSE(match().info.isGamePause || match().info.isGamePauseAble);
    EXPECT_EQ(left, 1);
}

TEST_F(Results, NewLevelsPresentWhatTheyOpenInOrder) {
    lineUp();
    int ends = 0;
    hud().DoShowUserLevelUpPopup(3, 10, {.goodsList = {{1, 500}}}, [&] { ++ends; });
    player.seconds(2);
    // The back key does not close the popup at this point: two seconds later it is still there and
    // shows the new level.
    player.key("Escape");
    player.seconds(2);
    EXPECT_EQ(player.textOf("levelObj/subValue"), "10");
    look("level_up_ten");
    // The rise from 3 to 10 passes three levels that open something. Each gets its own page after
    // a confirmation, and the callback has to wait until the last page is confirmed.
    for (const int level : {4, 6, 8}) {
        touchWhenThere("PopupUserLevelUp/btn_Confirm");
        player.seconds(0.5f);
        EXPECT_EQ(player.textOf("contentsLevelLabel"), engine::format(GetUIText("Commodity_AchievementLevel"), level));
    }
    look("opened");
    EXPECT_EQ(ends, 0);
    touchWhenThere("PopupUserLevelUp/btn_Confirm");
    EXPECT_EQ(ends, 1);

    // In a series nobody has to touch it.
    runSeries(2);
    hud().DoShowUserLevelUpPopup(2, 4, {}, [&] { ++ends; });
    // No touch follows: the popup has to run through and call back by itself within this time.
    player.seconds(9);
    EXPECT_EQ(ends, 2);
}

TEST_F(Results, TheBackKeyEndsARaidsLevelUpAsItsButtonDoes) {
    reachThirdLevelInRaid();
    ASSERT_TRUE(player.waitFor([&] { return player.shown("PopupUserLevelUp/btn_Confirm"); }, 20));
    // The first press goes on to the page of what the level opens, and the second closes the popup
    // and uncovers the raid's own result.
    player.key("Escape");
    player.seconds(1);
    EXPECT_TRUE(player.shown("contentsLevelLabel"));
    player.key("Escape");
    player.seconds(1);
    EXPECT_FALSE(windows().GetCurrentPopup());
    EXPECT_TRUE(player.shown("m_BtnExit"));
}

TEST_F(Results, ANewLevelIsSeenBeforeTheNextRaidOfASeries) {
    runSeries(2);
    series().SetPowerSaveMode(false);
    reachThirdLevelInRaid();
    ASSERT_TRUE(player.waitFor([&] { return player.shown("PopupUserLevelUp"); }, 5));
    // Nothing is touched here either, so the level-up has to close by itself before the next raid
    // is announced.
    ASSERT_TRUE(player.waitFor([&] { return player.shown("PopupRepeatBattleReady"); }, 20));
    EXPECT_FALSE(player.find("PopupUserLevelUp"));
}

TEST_F(Results, ASecondNoticeTakesThePlaceOfTheFirst) {
    lineUp();
    std::string ended;
    // The second notice comes while the first is still up. The first one's callback is dropped
    // with it, so ended holds the second alone.
    hud().DoShowPopupNotice("first", [&] { ended += "first"; });
    hud().DoShowPopupNotice("second", [&] { ended += "second"; });
    player.seconds(0.5f);
    EXPECT_FALSE(player.find("\"first\""));
    EXPECT_TRUE(player.find("\"second\""));
    player.seconds(1.5f);
    EXPECT_EQ(ended, "second");
}

}  // namespace
}  // namespace zorvane
