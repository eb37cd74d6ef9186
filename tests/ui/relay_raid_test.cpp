/*
 * Plays the relay and raid windows through a simulated player against a local server, and checks
 * what the screen and the account's data show afterwards. Most tests walk there with the fixture's
 * helpers: touch() for taps, answer() to spoil a coming reply, openRaid() or openRelayWithASquad()
 * to reach a window, endStage() to settle a stage. A reply has to be spoiled before the step that
 * requests it. The Raid tests at the end check the list of boss skills and the raid marker on the
 * story map.
 */
#include <gmock/gmock.h>

#include "engine/widgets/progress.h"
#include "game/account/account_steps.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/character_records.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/relay_raid/raid/raid_rules.h"
#include "game/ui/relay_raid/raid/raid_window.h"
#include "game/ui/relay_raid/raid/zv_raid_info.h"
#include "game/ui/relay_raid/relay/cheer_cards.h"
#include "game/ui/relay_raid/relay/popup_relay_stage.h"
#include "game/ui/relay_raid/relay/relay_store.h"
#include "game/ui/stages/story/story_window.h"
#include "game/ui/stages/story/zv_character_moving_story.h"
#include "game/ui/stages/story/zv_map_info.h"
#include "server/local_server.h"
#include "tests/app/game_fixture.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

using steps::owned;
using testing::EndsWith;
using testing::HasSubstr;

class RelayAndRaid : public GameTest {
protected:
    void SetUp() override { ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran)); }
    // Some tests replace tables with rows of their own; this keeps those rows from reaching the
    // next test.
    void TearDown() override { tables().Init(); }

    bool appears(std::string_view path) {
        return player.waitFor([&] { return player.shown(path); }, 3);
    }
    void touch(std::initializer_list<std::string_view> paths) {
        for (const std::string_view path : paths) {
            // The order matters: the aim is read only once the path is shown. A target behind
            // something else is waited for as well, so a tap cannot land on a closing popup.
            const auto isInReach = [&] { return player.shown(path) && player.obstacle(*player.aim(path)).empty(); };
            // A failed ASSERT leaves just this helper; the calling test goes on with its next
            // line.
            ASSERT_TRUE(player.waitFor(isInReach, 5)) << path;
            player.touch(path);
            player.seconds(0.3f);
        }
    }
    // The tests count on a trouble being spent by one reply: after a refused list, the next
    // request succeeds without any clearing.
    void answer(server::Trouble trouble) { local.server().game.add(std::move(trouble)); }
    void openRaid() {
        windows().ShortCutWindow(EWINDOW_NAME::RaidWindow, "", "");
        player.seconds(0.5f);
    }
    void openRelayWithASquad() {
        touch({"btn_Challenge", "relayBtn", "m_BottomBar_Btn_Edit", "m_btnAutoJoin", "m_btnTeamConfirm",
               "PopupMessageLarge/m_btnConfirm"});
    }
    // By the developers' switch, without a match.
    void endStage(std::string_view ground, bool isClear) {
        // Holds the reply back, so that the stage popup is still open when the two test flags are
        // set on it below.
        answer({.protocol = "RelayGameStageBattleStart", .late = 1});
        touch({ground, "m_btnStageStart"});
        if (player.shown("PopupMessageLarge")) touch({"PopupMessageLarge/m_btnConfirm"});
        const auto popup = engine::world().first<PopupRelayStage>();
        popup->isTestCheat = true;
        popup->isTestClear = isClear;
        ASSERT_TRUE(player.waitFor([&] { return !popup; }));
        // While the run goes on, a cheer card has to be chosen before the map can be used again.
        // After a defeat or the last stage the state is no longer Play and no card is offered.
        if (relayRun().GetWorldState() == eRelayState::Play)
            touch({"m_listCard/Card1/m_Button", "PopupRelayCheerCardSelect/m_btnConfirm"});
    }
    void pickUp(std::string_view ground) {
        touch({ground});
        ASSERT_TRUE(appears("PopupReward"));
        player.seconds(2);
        player.key("Escape");
    }
};

// Ground2 forks into Ground3 and Ground4. Taking Ground4 locks Ground3 for the rest of the run,
// and of the two lines leaving Ground2 just the one to Ground4 is lit.
TEST_F(RelayAndRaid, ACompletedRunIsResetUnaskedAndOnlyTheNewMapIsLeft) {
    openRelayWithASquad();
    endStage("Ground1", true);
    endStage("Ground2", true);
    pickUp("Ground4");
    EXPECT_TRUE(appears("Ground3/Lock"));
    endStage("Ground5", true);
    pickUp("Ground6");
    endStage("Ground7", true);
    EXPECT_TRUE(appears("m_View_All_Clear"));
    EXPECT_TRUE(player.shown("2-4/m_line_On"));
    EXPECT_FALSE(player.shown("2-3/m_line_On"));

    touch({"m_BottomBar_Btn_Reset"});
    EXPECT_TRUE(appears("m_BottomBar_Btn_Edit"));
    // A second Ground2 would mean that the old map was left in the scene beneath the new one.
    EXPECT_EQ(player.findAll("Ground2").size(), 1);
    EXPECT_TRUE(player.shown("Ground2/Lock"));
}

// The health is changed between two stages, so that the end of the second one carries it to the
// server. Two won stages also mean two cards.
TEST_F(RelayAndRaid, TheSquadComesBackFromTheServerWithTheHealthThatItHadLeft) {
    openRelayWithASquad();
    endStage("Ground1", true);
    relayRun().GetMember(0, 0)->m_Hp = 7;
    relayRun().GetMember(1, 0)->m_Hp = 0;
    endStage("Ground2", true);
    windows().PopWindow();
    // Drops the local copy of the run; the values checked below then have to come from the
    // server's answer.
    owned().RelayGameTeam.reset();

    touch({"relayBtn", "m_BottomBar_Btn_Team_Up"});
    EXPECT_EQ(relayRun().GetMember(0, 0)->m_Hp, 7);
    EXPECT_EQ(relayRun().LIST_BUFF_CARD.size(), 2);
    EXPECT_TRUE(player.shown("PopupRelayGameTeamSlider/Member10/m_State_Dead"));
    EXPECT_EQ(player.findAll("PopupRelayGameTeamSlider/m_State_Dead").size(), 1);
}

TEST_F(RelayAndRaid, ASquadsPowerCountsThoseWhoCanStillPlay) {
    touch({"btn_Challenge", "relayBtn", "m_BottomBar_Btn_Edit", "m_btnAutoJoin"});
    const std::string chosen = player.textOf("m_lblBattlePower");
    touch({"m_btnTeamConfirm", "PopupMessageLarge/m_btnConfirm", "Ground1"});
    // The leading space makes the whole number match: without it, a power of 345 would also fit a
    // text that ends in 12,345.
    EXPECT_THAT(chosen, EndsWith(" " + player.textOf("m_PlayerBP")));
    touch({"PopupRelayStage/m_btnClose"});
    endStage("Ground1", true);
    for (int line = 0; line < 4; ++line)
        for (int place = line == 0; place < 3; ++place) relayRun().GetMember(line, place)->m_Hp = 0;
    touch({"Ground2"});
    EXPECT_EQ(player.textOf("m_PlayerBP"), engine::toText(relayRun().GetMember(0, 0)->BATTLE_POWER(), "N0"));
}

// The same card taken twice has to appear as one sum, 10% for two cards of 5%.
TEST_F(RelayAndRaid, CheersOfOneKindAddUp) {
    touch({"btn_Challenge", "relayBtn"});
    for (int card = 0; card < 2; ++card) relayRun().AddBuffCardList(111);
    windows().ShowPopup<PopupRelayCheerCardInfo>();
    player.seconds(0.5f);
    EXPECT_THAT(player.textOf("m_CardBuffList"), HasSubstr("10%"));
}

// The goods would allow more, but there is room for two more characters, so the Max button has to
// stop at 2.
TEST_F(RelayAndRaid, OnlyAsManyPiecesAreTradedAsThereIsRoomForPlayers) {
    owned().teamInfoData.SetGoodsData(GoodsId::NORMAL_PASSION, 100);
    owned().teamInfoData.CurrentCharacterSlot = static_cast<int>(owned().GetUserCharacterList().size()) + 2;
    windows().ShowPopup<PopupRelayGameGoodsUse>()->SetData(*tables().GetRelayGameShopData(1));
    player.seconds(0.5f);
    touch({"PopupRelayGameGoodsUse/m_btnMax"});
    EXPECT_EQ(player.textOf("PopupRelayGameGoodsUse/m_lblCount"), "2");
}

TEST_F(RelayAndRaid, AFailedRunTakesNoTaps) {
    openRelayWithASquad();
    endStage("Ground1", false);
    EXPECT_TRUE(appears("m_BottomBar_Lose"));
    // touch() requires that nothing covers the ground, so it is the lost run that swallows the tap
    // and not something in front of it.
    touch({"Ground1"});
    EXPECT_FALSE(player.shown("PopupRelayStage"));
}

// The refusal alone leaves the map as it was; the lock on the road not taken appears once the
// message is confirmed.
TEST_F(RelayAndRaid, ARefusedStartAtAForkLocksTheOtherRoad) {
    openRelayWithASquad();
    endStage("Ground1", true);
    endStage("Ground2", true);
    answer({.protocol = "RelayGameStageBattleIn", .result = 2802});
    touch({"Ground3", "m_btnStageStart"});
    EXPECT_FALSE(player.shown("Ground4/Lock"));
    touch({"PopupMessageLarge/m_btnConfirm"});
    EXPECT_TRUE(appears("Ground4/Lock"));
}

TEST_F(RelayAndRaid, TheLowerBarIsAsWideAsTheScreenHasBecome) {
    touch({"btn_Challenge", "relayBtn"});
    ASSERT_TRUE(appears("m_BottomBar_Frame"));
    // The size changes while the window is already open, so a width taken once at opening would
    // fail. The two frames let the layout follow.
    engine::world().part<engine::Screen>().setSize(1560, 720);
    player.frames(2);
    EXPECT_EQ(player.find("m_BottomBar_Frame")->get<engine::Sprite>()->width(), 1560);
}

// Ground2 is still locked, as Ground1 has not been won. Closing a popup on top must not unlock the
// start button; appears() waits its full time here, so a late message would be noticed too.
TEST_F(RelayAndRaid, ALockedStageStaysLockedAfterAPopupOverIt) {
    openRelayWithASquad();
    touch({"Ground2"});
    windows().ShowPopupConfirmMessage("", "");
    touch({"Popup_Message/m_btnConfirm"});
    ASSERT_TRUE(player.touch("m_btnStageStart"));
    EXPECT_FALSE(appears("PopupMessageLarge"));
}

// The retry comes after a pause, within the 11 seconds waited here. The second half does the same
// for a list that runs out while the window is open: its time stays in the past until the retry
// succeeds.
TEST_F(RelayAndRaid, ARefusedListIsAskedForAgain) {
    RaidGameTeamInfo& raid = owned().RaidGameTeam;
    answer({.protocol = "RaidStageList", .result = 509});
    openRaid();
    EXPECT_FALSE(player.shown("Stadium1"));
    player.seconds(11);
    EXPECT_TRUE(player.shown("Stadium1"));

    answer({.protocol = "RaidStageList", .result = 509});
    raid.RaidTime = serverNow() - engine::oneSecond;
    player.seconds(1);
    EXPECT_LT(raid.RaidTime, serverNow());
    player.seconds(11);
    EXPECT_GT(raid.RaidTime, serverNow());
}

TEST_F(RelayAndRaid, TheCountdownCountsBeyondADay) {
    openRaid();
    RaidGameTeamInfo& raid = owned().RaidGameTeam;
    player.key("Escape");
    player.seconds(1);

    raid.reinforceRaidOpen = 1;
    // This is 26 hours, 5 minutes and 30 seconds. The spare 30 seconds keep the minutes at 05
    // while the window opens, and a clock that wrapped at a day would show 02 hours.
    raid.RaidTime = serverNow() + engine::oneMinute * (26 * 60 + 5) + engine::oneSecond * 30;
    openRaid();
    EXPECT_THAT(player.textOf("m_RaidOpenLabel"), HasSubstr("26:05:"));
}

// A remaining time of 1 is long past, so the list counts as expired as soon as it arrives. Without
// a pause between requests, the next step would already have replaced the 1.
TEST_F(RelayAndRaid, AListWhoseTimeIsOverIsNotAskedForAgainAtEachStep) {
    answer({.protocol = "RaidStageList",
            .body = R"({"enhanceRaidRemainTimeTick":1,"raidStageList":[{"stageId":1,"rank":1}]})"});
    openRaid();
    player.seconds(1);
    EXPECT_EQ(owned().RaidGameTeam.RaidTime.count, 1) << "the next answer would have brought a time to come";
    player.seconds(10);
    EXPECT_GT(owned().RaidGameTeam.RaidTime, serverNow()) << "it is asked for again after a while";
}

// Stage 1 is not known to the tables, while 201 belongs to the second stadium. The unknown entry
// must leave its place empty and not move the second stadium's name or rank forward.
TEST_F(RelayAndRaid, AnUnknownStageShiftsNoStadium) {
    answer({.protocol = "RaidStageList",
            .body = R"({"raidStageList":[{"stageId":1,"rank":1},{"stageId":201,"rank":2}]})"});
    openRaid();
    EXPECT_FALSE(player.shown("Stadium1"));
    const std::string name = player.textOf("Stadium2/m_StadiumLable");
    touch({"Stadium2/m_BtnStadium"});
    EXPECT_EQ(player.textOf("m_StadiumLabel"), name);
    EXPECT_EQ(player.textOf("m_BtnCurRank"), "Rank 2");
}

// Rank 3 is remembered on the device for stadium 1, beyond what this account has reached, so the
// window has to open at rank 1.
TEST_F(RelayAndRaid, ARankThatOnlyAnotherPlayerOfThisDeviceHasReachedIsNotOffered) {
    rememberRaidRank(1, 3);
    openRaid();
    touch({"Stadium1/m_BtnStadium"});
    EXPECT_EQ(player.textOf("m_BtnCurRank"), "Rank 1");
}

// Rank 2 has skills through group 4, while group 999 has no rows. Stepping back to rank 1 must
// therefore empty the list and not leave the rows of rank 2 standing.
TEST_F(RelayAndRaid, ARankWithoutRulesShowsNoSkillsOfTheFormer) {
    tables().SetTableJsonData(TABLEDATA::JRaidRank, R"({"array":[
        {"Id":1,"RaidStageGroupId":1,"ElementalType":1,"RaidRank":1,"AiGroupId":999},
        {"Id":2,"RaidStageGroupId":1,"ElementalType":1,"RaidRank":2,"AiGroupId":4}]})");
    answer({.protocol = "RaidStageList", .body = R"({"raidStageList":[{"stageId":101,"rank":2}]})"});
    openRaid();
    touch({"Stadium1/m_BtnStadium"});
    EXPECT_TRUE(player.shown("m_StackSkillListView/m_SkillNameLabel"));
    touch({"m_BtnPrevRank"});
    EXPECT_FALSE(player.shown("m_StackSkillListView/m_SkillNameLabel"));
}

TEST_F(RelayAndRaid, SkillsOfDifferentHeightsFollowEachOtherEvenly) {
    openRaid();
    touch({"Stadium1/m_BtnStadium"});
    const auto rows = player.find("m_StackSkillListView")->allBelow<SkillViewItem>(engine::Search::ActiveOnly);
    ASSERT_GE(rows.size(), 3);
    // Each row has to start where the one before it ends: after a first row 60 high, the second is
    // expected at 160 - 60 = 100.
    for (float top = 160; const auto& row : rows) {
        EXPECT_NEAR(row->object().position().y + row->object().find("m_Texts")->position().y, top, 1);
        top -= row->HEIGHT();
    }
}

TEST_F(RelayAndRaid, ARefusedStartEndsTheSeries) {
    openRaid();
    touch({"Stadium1/m_BtnStadium", "m_BtnCurRank", "m_btnAutoJoin"});
    for (const char* refused : {"RaidBattleIn", "RaidBattleStart"}) {
        // The delay leaves time to see the series running before the refusal ends it; an immediate
        // answer could switch the flag off unseen.
        answer({.protocol = refused, .result = 2902, .late = 1});
        touch({"m_BtnRepeat", "PopupStoryRepeatBattle/btn_Confirm"});
        ASSERT_TRUE(player.waitFor([] { return GameManager::ins()->isRepeatBattle; })) << refused;
        EXPECT_TRUE(player.waitFor([] { return !GameManager::ins()->isRepeatBattle; }, 3)) << refused;
    }
}

// Editing may reorder the thumbnails but must keep the same objects, hence the permutation. The
// stat sheets are compared by pointer, so one that was rebuilt with equal values would fail as
// well.
TEST_F(RelayAndRaid, AnEditKeepsTheListsCardsAndEverybodysPower) {
    openRaid();
    touch({"Stadium1/m_BtnStadium", "m_BtnCurRank"});
    const auto cards = [&] { return player.find("_ListView")->allBelow<PlayerThumbnail>(); };
    const auto sheets = [] {
        std::vector<StatGroupPtr> all;
        for (const UserCharacterPtr& one : owned().GetUserCharacterList()) {
            one->BATTLE_POWER();
            all.push_back(one->statData.curStat);
        }
        return all;
    };
    const auto cardsBefore = cards();
    const auto sheetsBefore = sheets();
    touch({"_ListView/View/0", "m_btnAutoJoin", "Place2", "Place4", "m_btnAllRemove"});
    EXPECT_TRUE(std::ranges::is_permutation(cards(), cardsBefore));
    EXPECT_TRUE(sheets() == sheetsBefore);
}

TEST_F(RelayAndRaid, OnlyHeroesAndLegendsAreListedForARaid) {
    openRaid();
    touch({"Stadium1/m_BtnStadium", "m_BtnCurRank"});
    // Choosing the same order a second time turns it round and brings the lowest rarity to the
    // front. A 3 there means that nothing lower is listed.
    for (const bool isUp : {false, true}) {
        SCOPED_TRACE(isUp);
        touch({"m_BtnOrder"});
        player.seconds(0.5f);
        touch({"m_btnRare"});
    }
    const auto cards = player.find("_ListView")->allBelow<PlayerThumbnail>();
    EXPECT_EQ(cards.at(0)->characterInfo()->m_refCharacterTableData->Rarity, 3);
}

TEST_F(RelayAndRaid, TheAthleticGaugeShowsTheMarksThatItsEventHas) {
    tables().SetTableJsonData(TABLEDATA::JAthletic, R"({"array":[{"Id":1,"EnterGuageValue":[10,20,30,40]},
        {"Id":2,"EnterGuageValue":[10,50]},{"Id":3}]})");
    // The fill is the goods used divided by the last value: 25 / 40 = 0.625 and 25 / 50 = 0.5.
    // Values up to 25 count as reached. Event 3 has no values and event 4 no row, and both must
    // give an empty gauge.
    const struct {
        int event;
        std::string markers;
        float fill;
    } cases[] = {{1, "On2 On Off ", 0.625f}, {2, "On2 Off ", 0.5f}, {3, "", 0}, {4, "", 0}};
    for (const auto& [event, markers, fill] : cases) {
        answer({.protocol = "AthleticInfo",
                .body = R"({"athleticInfo":{"useTicketCount":1,"useGoodsCount":25,"athleticId":)" +
                        std::to_string(event) + "}}"});
        windows().PushWindow(EWINDOW_NAME::AthleticWindow);
        player.seconds(0.5f);
        std::string shown;
        // Inactive sprites are found too and have to be left out. The part of the name after the
        // last underscore tells the marker's state.
        for (const auto& marker : player.find("m_ObjList")->allBelow<engine::Sprite>())
            if (marker->object().activeInScene()) shown += marker->name().substr(marker->name().rfind('_') + 1) + " ";
        EXPECT_EQ(shown, markers) << event;
        EXPECT_FLOAT_EQ(player.find("AthleticWindow/m_Slider")->get<engine::Progress>()->value(), fill) << event;
        windows().PopWindow();
        player.seconds(0.5f);
    }
}

class Raid : public WidgetsTest {};

// Health conditions come first, from 70.5 down to 30, then turns from 2 up to 5. The default row
// is left out, which makes four of five, and " Health" counts in spite of its space and capital.
TEST_F(Raid, ABosssSkillsGoByFallingHealthAndThenByTurn) {
    tables().SetTableJsonData(TABLEDATA::JAi, R"({"array":[
        {"Id":1,"AIGroupId":1,"ConditionType":"turn","TurnValue":5,"SkillGroupId":[9502]},
        {"Id":2,"AIGroupId":1,"ConditionType":" Health","HealthPercent":30,"SkillGroupId":[9502]},
        {"Id":3,"AIGroupId":1,"ConditionType":"default","SkillGroupId":[9502]},
        {"Id":4,"AIGroupId":1,"ConditionType":"turn","TurnValue":2,"SkillGroupId":[9502]},
        {"Id":5,"AIGroupId":1,"ConditionType":"health","HealthPercent":70.5,"SkillGroupId":[9502]}]})");
    const std::vector<BossSkill> skills = bossSkills(tables().GetAiDataList(1));
    ASSERT_EQ(skills.size(), 4);
    EXPECT_EQ(std::ranges::count(skills[0].description, '\n'), 0) << "seven rows, one description";
    for (int i = 0; const char* number : {"70.5", "30", "2", "5"}) EXPECT_THAT(skills[i++].heading, HasSubstr(number));
}

TEST_F(Raid, AMarkerShowsTheLaterOfTwoBossesAndCallsTheRunner) {
    user().teamInfoData.tutorialStep = 3;
    windows().PushWindow<StoryWindow>();
    player.seconds(0.5f);
    const auto marker = place<zvRaidInfo>("RelayRaid/zvRaidInfo", {0, 120});
    marker->parentObj = engine::world().first<zvMapInfo>();
    marker->DisplayRaid(1, 4, true);
    EXPECT_FALSE(player.shown("ParentOpenEffect"));
    marker->OpenRaid(1, true);
    EXPECT_TRUE(player.shown("ParentOpenEffect"));
    EXPECT_EQ(marker->raidClearCount, 0);

    marker->SetCharacter("Common_Cha_Tall_Female");
    // Follows at once on the first choice, so the earlier character must not turn up beside or
    // instead of this one.
    marker->SetCharacter("Common_Cha_Boss_Tide");
    look("raid_marker");
    ASSERT_TRUE(player.shown("ParentCharacterPos/Common_Cha_Boss_Tide"));
    EXPECT_FALSE(player.shown("ParentCharacterPos/Common_Cha_Tall_Female"));
    EXPECT_FLOAT_EQ(marker->bossCharObject->scale().y, 70);

    int calls = 0;
    marker->DoShowAniBattleOn([&] { ++calls; });
    EXPECT_EQ(calls, 1);
    const auto runner = engine::world().first<zvCharacterMoving_Story>();
    marker->SetUserCharObject(runner);
    // With a runner set, the callback waits until he has arrived: at 0.4 seconds he stands 0.1
    // left of the marker and the count is still 1, and by 0.6 it is 2. Without a runner it was
    // called at once.
    marker->DoShowAniBattleOn([&] { ++calls; });
    player.seconds(0.4f);
    EXPECT_EQ(calls, 1);
    EXPECT_NEAR(runner->CharacterObj->worldPosition().x, marker->object().worldPosition().x - 0.1f, 0.001f);
    player.seconds(0.2f);
    EXPECT_EQ(calls, 2);
}

}  // namespace
}  // namespace zorvane
