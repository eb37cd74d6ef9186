/*
 * Tests daily goals, attendance boards, quests, jobs and the click game, partly through their
 * rules and partly through touches on a running game. Many tests replace a table with a few rows
 * of their own, so that the expected numbers follow from what stands in the test. State that has
 * to come from the server is changed before the log-in, while client tables and account data are
 * set afterwards and before the view that reads them is opened. The click game tests build their
 * slot by hand and collect its results through a callback.
 */
#include "engine/device/device.h"
#include "engine/layouts/template.h"
#include "engine/motion/animator.h"
#include "engine/widgets/view.h"
#include "game/account/areas/user_data_arbeit.h"
#include "game/account/areas/user_data_quest.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/item_records.h"
#include "game/ui/missions/arbeit/arbeit_views.h"
#include "game/ui/missions/attendance/attendance_item.h"
#include "game/ui/missions/attendance/popup_attendance.h"
#include "game/ui/missions/clickgame/zv_in_game_click_game_click_slot_object.h"
#include "game/ui/missions/guide_rules.h"
#include "game/ui/missions/mission_rules.h"
#include "game/ui/missions/popup_tutorial_quest.h"
#include "game/ui/missions/quest_notice.h"
#include "game/ui/missions/task_buttons.h"
#include "server/local_server.h"
#include "server/players/sample_players.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using engine::Ref;

// Replaces a whole table. The rows are JSON objects separated by commas, without the brackets, and
// an empty string leaves a table with no rows.
void setTable(TABLEDATA table, const std::string& rows) {
    tables().SetTableJsonData(table, R"({"array":[)" + rows + "]}");
}

// The veteran plays by touches, from a state that the server was given before the log-in.
class TasksByTouchTest : public GameTest {
protected:
    // The order matters: the player's record is changed first, and the log-in is tried only if
    // that worked, so the client receives the changed state.
    bool enterWith(const std::function<void(server::Call&)>& change) {
        return local.server().game.amend(server::kVeteranSerial, change) && local.enterAs(LocalGame::Sample::Veteran);
    }
    // Waits a second before the first touch and after each one, so that windows can open and
    // close. An assertion that fails here ends the helper but not the test that called it.
    void touch(std::initializer_list<const char*> paths) {
        player.seconds(1);
        for (const char* path : paths) {
            ASSERT_TRUE(player.touch(path)) << path;
            player.seconds(1);
        }
    }
};

// Enters with the sample player as it is; tests that need a changed record use the base class and
// enter by themselves.
class MissionsTest : public TasksByTouchTest {
protected:
    void SetUp() override { ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran)); }
};

TEST_F(MissionsTest, GoalsAreListedByStateWithoutThoseThatNoTableKnows) {
    // Goal 77 is in no table and is dropped. The finished but unpaid 1002 comes first, then the
    // unfinished 1003, and last 1001, whose reward was taken.
    account().missionData.Refresh({{1, 1001, 1, 1}, {1, 77, 1, 0}, {1, 1003, 0, 0}, {1, 1002, 9, 0}});
    const std::vector<MissionUIData> missions = missionsOf(MissionType::DAILY);
    ASSERT_EQ(missions.size(), 3u);
    EXPECT_EQ((std::array{missions[0].m_id, missions[1].m_id, missions[2].m_id}), (std::array{1002, 1003, 1001}));
    // The count of 9 is shown as 3, because it stops at what the goal asks for.
    EXPECT_EQ(missions[0].shownCount(), 3);
    // A goal without data counts as complete instead of dividing by zero, and an end date that
    // cannot be read gives no text.
    EXPECT_EQ(Goal().share(), 1);
    EXPECT_EQ(endDateText(true, "soon"), "");

    // The guide sorts by the same idea: ready to collect, still open, already collected.
    const auto guide = inGuideOrder(
        {GuideMission({201, 1, 1, true}), GuideMission({202, 1, 0, false}), GuideMission({203, 1, 2, false})});
    EXPECT_EQ((std::array{guide[0].ID, guide[1].ID, guide[2].ID}), (std::array{203, 202, 201}));
}

TEST_F(MissionsTest, AFullBoardMarksItsLastDayOnlyOnThatDate) {
    const engine::Ticks now = engine::device().clock.local();
    const engine::Calendar today = engine::calendar(now);
    // The second date has the same month and day but another year, so comparing only those two
    // would mark it wrongly. Going back four years keeps a 29 February valid in ordinary leap
    // years.
    for (const engine::Ticks taken : {now, engine::moment(today.year - 4, today.month, today.day)}) {
        GameManager::ins()->AttendanceRewardInfo = {{2, 6, -1, taken.count}};
        windows().ShowPopup<PopupAttendance>()->UpdateView(0, false);
        player.seconds(0.5f);
        EXPECT_EQ(player.shown("m_RewardList/7/m_NowCheckIcon"), taken == now);
        // Closes the popup so that the next round opens a new one with its own date.
        player.key("Escape");
        player.seconds(0.5f);
        EXPECT_FALSE(player.shown("PopupAttendance"));
    }
}

TEST_F(MissionsTest, ASecondBoardOfChoicesMarksWhatWasChosen) {
    setTable(TABLEDATA::JChoiceAttendanceInfo, R"({"Id":2,"GroupId":2,"PrefabName":"Attendance_Choice"})");
    // Reward 5 is the second row of group 2 but the third of the whole table, so the mark is right
    // only if places are counted within the group.
    setTable(TABLEDATA::JChoiceAttendanceReward, R"({"Id":1,"GroupId":1},{"Id":4,"GroupId":2},{"Id":5,"GroupId":2})");
    // With no ordinary boards left, the board of choices is the one at index 0.
    GameManager::ins()->AttendanceRewardInfo.clear();
    GameManager::ins()->ChoiceAttendanceInfo = {{.attendanceId = 2, .lastRewardId = 5}};
    windows().ShowPopup<PopupAttendance>()->UpdateView(0, false);
    player.seconds(0.5f);
    EXPECT_FALSE(player.shown("m_RewardList/1/m_Complete"));
    EXPECT_TRUE(player.shown("m_RewardList/2/m_Complete"));
}

TEST_F(MissionsTest, AQuestThatIsDoneOrHasNoStepsOffersNothing) {
    const auto popup = windows().ShowPopup<PopupTutorialQuest>();
    // Step 6 is treated as finished: the text says so, the step's mark is on and the bar is full.
    popup->SetData({.id = 1, .currentStep = 6});
    player.seconds(0.5f);
    EXPECT_EQ(player.textOf("m_questMissionButton/m_Label"), "All done!");
    EXPECT_TRUE(player.shown("ParentTf/4/m_QuestDone"));
    EXPECT_EQ(player.find("m_questMissionButton/m_Slider")->get<engine::Progress>()->value(), 1);
    // With no steps in the table there is nothing to offer, so the button has to vanish even for a
    // quest at step 1.
    setTable(TABLEDATA::JQuestMission, "");
    popup->SetData({.id = 1, .currentStep = 1});
    player.seconds(0.5f);
    EXPECT_FALSE(player.shown("m_questMissionButton"));
}

TEST_F(MissionsTest, AStepIsAnnouncedOnceAndNeverForANewCharacter) {
    setTable(TABLEDATA::JQuestMission, R"({"Id":1,"QuestId":1,"Step":1,"ConditionType":"Character_Get_Grade"},
                                          {"Id":2,"QuestId":1,"Step":2,"MissionDesc":"GuideMission_Text_DayCount","Count":3})");
    // Step 1 has the condition Character_Get_Grade and is left out; step 2 is reported twice but
    // listed once, which leaves one entry.
    for (const int step : {1, 2, 2}) QuestNotice::Instance()->AddQuestComplete(Quest{1, step});
    EXPECT_EQ(QuestNotice::Instance()->questList.size(), 1u);
    player.frames(2);
    EXPECT_EQ(player.textOf("ToolTipQuestInfo/m_LbDesc"), "Day 3");
    engine::world().setTimeScale(6.6f);  // the next match of a series
    // At this speed 2.5 seconds would be 16.5 seconds of game time. The notice is still up then
    // and gone a second later, so its length must not follow the time scale.
    player.seconds(2.5f);
    EXPECT_TRUE(player.shown("ToolTipQuestInfo"));
    player.seconds(1);
    EXPECT_EQ(QuestNotice::Instance()->object().childCount(), 0u);
}

TEST_F(MissionsTest, JobsCopeWithOddRows) {
    setTable(TABLEDATA::JArbeit, R"({"Id":1,"NeedSlotCount":3,"Time":5400},{"Id":2,"NeedSlotCount":1,"Time":30})");
    // Three slots are asked for but only two attributes are given, and the smaller number decides.
    const ArbeitJob job({.arbeitId = 1, .needAttributes = {2, 9}});
    EXPECT_EQ(job.places(), 2);
    EXPECT_EQ(job.durationText(), "1 h 30 min");
    // Times are in seconds: 5400 make 1 h 30 min, while 30 do not fill a minute and give an empty
    // text.
    EXPECT_EQ(ArbeitJob({.arbeitId = 2}).durationText(), "");
    UserCharacters team;
    fillTeam(job, team, idleCharacters());
    // No idle character has attribute 9, so the second place stays unmatched without spoiling the
    // first.
    EXPECT_EQ(ArbeitFit(job, team).matched, (std::vector{true, false}));

    // Level 2 has no row and counts as needing nothing. At level 3 with 20 points, 10 were spent
    // on level 1, so 10 of 40 make 0.25; level 4 has no row either and is therefore the highest.
    setTable(TABLEDATA::JArbeitLevel, R"({"Id":1,"RequireExp":10},{"Id":3,"RequireExp":40})");
    EXPECT_EQ(ArbeitProgress(3, 20).GetExpPercent(), 0.25f);
    EXPECT_TRUE(ArbeitProgress(4, 50).isMax);

    // An animator without the named state can never finish it, so the routine has to end by itself
    // instead of waiting forever.
    const auto stateless = engine::world().make("Stateless")->add<engine::Animator>();
    const engine::RoutineHandle waiting = windows().run(playThrough(stateless, "never", "Never"));
    player.seconds(1);
    EXPECT_FALSE(waiting.running());
}

TEST_F(MissionsTest, ATeamIsFilledAtOnceThoughOnlyALaterPlaceHasItsLegend) {
    setTable(TABLEDATA::JArbeit,
             R"({"Id":1,"NeedSlotCount":2,"NeedRarity":4,"NeedRarityCount":1,"NeedCharacterLv":40})");
    const ArbeitJob job({.arbeitId = 1, .needAttributes = {1, 2}});
    UserCharacters team, candidates = idleCharacters();
    // Removes those who could meet the rarity in the first place, so only the second place can
    // supply it. Filling place by place without looking ahead could use that one up on someone of
    // lower rarity and miss the condition.
    std::erase_if(candidates, [](const UserCharacterPtr& character) {
        const JCharacterData& row = *character->m_refCharacterTableData;
        return static_cast<int>(row.AttributeType) == 1 && row.Rarity >= 4;
    });
    fillTeam(job, team, candidates);
    EXPECT_TRUE(ArbeitFit(job, team).holds());
}

TEST_F(MissionsTest, TheInformationPanelShowsAsManyRewardsAsItsBoardHas) {
    setTable(TABLEDATA::JAttendanceReward, R"({"Id":1,"GroupId":4,"ProductType":1,"ItemRewardId":1,"Count":3000},
                                              {"Id":2,"GroupId":4,"ProductType":1,"ItemRewardId":3,"Count":50})");
    engine::instantiate("PopupAttendanceInfo", windows().popupSystemParent())
        ->get<PopupAttendanceInfo>()
        ->UpdateView(4);
    player.seconds(0.5f);
    // The second entry shows the count of the second row, and a third entry must not appear for a
    // board of two.
    EXPECT_EQ(player.textOf("m_RewardList/2/m_lblCount"), "50");
    EXPECT_FALSE(player.shown("m_RewardList/3"));
}

TEST_F(MissionsTest, SixTasksCanBeDraggedAndAnEndedQuestOnlySaysSo) {
    // Only the first quest has an end date; the others have none and therefore stay when the clock
    // is moved past it.
    std::string rows = R"({"Id":1,"QuestIcon":"Quest_1","DeleteType":1,"EndTime":"2200-01-01 00:00:00"})";
    for (int id = 2; id <= 4; ++id) rows += R"(,{"QuestIcon":"Quest_1","Id":)" + std::to_string(id) + "}";
    setTable(TABLEDATA::JQuest, rows);
    account().questData.SetData({{1, 1}, {2, 1}, {3, 1}, {4, 1}});
    touch({"btn_Mission", "btnBack"});
    // The obstacle text is empty when an object can be touched. Here the last button is out of
    // reach until the strip is dragged.
    EXPECT_NE(engine::Driver::obstacle(*player.find("AthleticButton")), "");
    player.drag("QuestMission_3", {-200, 0});
    player.seconds(1);
    EXPECT_EQ(engine::Driver::obstacle(*player.find("AthleticButton")), "");

    // Two days after the end, the quest is still on screen until it is touched; the touch gives
    // the message and removes it without opening the popup.
    engine::device().clock.hold(engine::moment(2200, 1, 3));
    touch({"QuestMission_1"});
    EXPECT_EQ(player.textOf("PopupSystemToast"), "This quest is over.");
    EXPECT_FALSE(player.shown("PopupTutorialQuest"));
    EXPECT_FALSE(player.shown("QuestMission_1"));
    EXPECT_EQ(engine::Driver::obstacle(*player.find("GuideMission_1")), "");

    // Lets the first message disappear, so that the next check cannot read the old one.
    player.seconds(5);
    engine::world().all<QuestMission>().front()->OnClickBannerQuest(1);
    player.frames(2);
    EXPECT_EQ(player.textOf("PopupSystemToast"), "This quest is over.") << "its banner says so too";
}

TEST_F(MissionsTest, TheQuestsCharacterIsSeenInANarrowerBandOnAWideScreen) {
    // The size is set before the popup opens, so the panel is laid out for the wide screen. The
    // tolerance of 0.0005 is 0.8 of 1600 units.
    engine::world().part<engine::Screen>().setSize(2400, 1080);
    touch({"QuestMission_1"});
    EXPECT_NEAR(player.find("Scenery/Stage")->get<engine::Panel>()->viewSize().x / 1600, 0.599f, 0.0005f);
}

TEST_F(MissionsTest, ALongDescriptionOfAJobScrolls) {
    touch({"btn_Mission", "m_ScrollView/3/m_BtnShortCut", "m_ScrollView/0/m_BtnStart"});
    const Ref<engine::Object> text = player.find("m_DescScroll/m_LbDesc");
    const float top = text->worldPosition().y;
    // The same drag is made with a short and with a long text. The short one must spring back to
    // where it was, which also keeps the starting height valid for the second round.
    for (const bool isLong : {false, true}) {
        if (isLong) text->get<engine::Label>()->setText("Wanted:\none\ntwo\nthree\nfour");
        player.drag("m_DescScroll", {0, 40});
        player.seconds(1);
        EXPECT_EQ(text->worldPosition().y > top, isLong);
    }
}

TEST_F(TasksByTouchTest, TheGuidesFinalRewardIsPaidAndItsButtonGoes) {
    ASSERT_TRUE(enterWith([](server::Call& call) {
        call.player.tasks.guide = {.guideLevelId = 1, .completeCount = 12, .curDay = 3};
        // Marks each mission's own reward as taken, which leaves only the final one to collect.
        for (const JGuideMissionListData& mission : call.tables.rows<TABLEDATA::JGuideMissionList>())
            call.player.tasks.guideMissions.push_back({.guideMissionId = mission.Id, .reward = true});
    }));
    const size_t characters = account().userData.GetUserCharacterList().size();
    touch({"GuideMission_1"});
    // The record says 12 completed, but the display must not go beyond its total of 9.
    EXPECT_EQ(player.textOf("ClearCount"), "9/9");
    touch({"Btn_GetReward", "PopupReward/m_btnConfirm", "btnBack"});
    // The final reward is a character, so the list grows by one; the guide's button then gives way
    // while the quest's remains.
    EXPECT_EQ(account().userData.GetUserCharacterList().size(), characters + 1);
    EXPECT_TRUE(player.shown("QuestMission_1"));
    EXPECT_FALSE(player.shown("GuideMission_1"));
}

TEST_F(TasksByTouchTest, TheTwentiethStepAsksForAReviewBehindItsReward) {
    ASSERT_TRUE(enterWith([](server::Call& call) { call.player.tasks.quests = {{1, 1, 1}}; }));
    // The table is replaced after the log-in so that the only step is the twentieth, with a reward
    // that can be collected at once.
    setTable(TABLEDATA::JQuestMission, R"({"Id":101,"QuestId":1,"Step":20,"Count":1,
                                           "RewardProductType1":1,"RewardItemId1":1,"RewardItemCount1":1000})");
    touch({"QuestMission_1", "m_questMissionButton/m_BtnConfirm"});
    // The review must not cover the reward, and opens only once that popup is confirmed.
    EXPECT_FALSE(player.shown("PopupReview"));
    touch({"PopupReward/m_btnConfirm"});
    EXPECT_FALSE(player.shown("PopupReward"));
    EXPECT_TRUE(player.shown("PopupReview"));
}

TEST_F(TasksByTouchTest, AFullBagKeepsAJobsEquipmentWaiting) {
    ASSERT_TRUE(enterWith([](server::Call& call) {
        server::crowdBag(call, 0);
        call.player.arbeit.jobs = {
            {.index = 1, .arbeitId = 1, .descriptionId = 1, .rewardId = 11, .isOpen = true, .status = 2}};
    }));
    // Takes an id from the loaded table, so the reward is certain to be equipment that exists.
    const int item = tables().GetTableData<TABLEDATA::JItem_Equip>().front()->Id;
    setTable(TABLEDATA::JArbeitReward,
             R"({"Id":11,"RewardProductType":2,"RewardItemId":)" + std::to_string(item) + "}");
    touch({"btn_Mission", "m_ScrollView/3/m_BtnShortCut"});
    // Both ways of collecting, one job or all at once, have to stop at the message. Escape closes
    // it before the second try.
    for (const char* collect : {"m_BtnReward", "m_BtnBatchReceipt"}) {
        touch({collect});
        EXPECT_TRUE(player.shown("Popup_Message")) << collect;
        player.key("Escape");
    }
    // No experience was added, so the refused job was not paid out in part.
    EXPECT_EQ(account().arbeit.Exp, 0);
}

// Builds a slot with a target but starts no round, so that each test decides when the time begins
// to run.
class ClickGameTest : public MissionsTest {
protected:
    using Result = eGameClickGameClickResultType;
    static constexpr const char* kGauge = "SystemParent/fg";

    // The log-in comes first, because the cameras and the popup parent are taken from the running
    // windows. The panel's sorting order puts the gauge in front, where it can be touched.
    void SetUp() override {
        MissionsTest::SetUp();
        slot = engine::world().make("Slot")->add<ZVInGameClickGameClickSlotObject>();
        slot->info.gameCamera = slot->info.uiCamera = windows().mUIRoot()->getBelow<engine::Camera>();
        const Ref<engine::Object> front = windows().popupSystemParent();
        front->getOrAdd<engine::Panel>()->setSortingOrder(10);
        slot->SetClickGaugeObjectParent(front);
        slot->DoActionClickObject(
            std::make_shared<ZVInGameClickGameClickObjectStruct>("flag", 1, eGameClickGameClickObjectType::Red), {});
    }
    // Starts a round and adds its result to the list when the callback comes, so the list keeps
    // the order of the rounds and stays empty if none is reported.
    void begin() {
        slot->DoActionClickObject(2, 1, [this](Result result) { results.push_back(result); });
    }

    Ref<ZVInGameClickGameClickSlotObject> slot;
    std::vector<Result> results;
};

TEST_F(ClickGameTest, TheMomentOfTheTapDecides) {
    // A tap after 0.5 seconds is too early, one after 1.5 hits, and after 2.5 the ring is gone and
    // the round has timed out. In fever mode the early tap succeeds too.
    for (const auto& [isFever, wait] : {std::pair{false, 0.5f}, {false, 1.5f}, {false, 2.5f}, {true, 0.5f}}) {
        slot->DoAction_FeverMode(isFever);
        begin();
        player.seconds(wait);
        if (player.shown(kGauge)) player.touch(kGauge);
        // Leaves time for the result to arrive and the ring to go before the next round starts.
        player.seconds(3);
    }
    EXPECT_EQ(results, (std::vector{Result::Fail, Result::Success, Result::TimeOver, Result::Success}));
}

TEST_F(ClickGameTest, PausesNestAndTheFinishTakesTheRingAway) {
    begin();
    player.seconds(0.5f);
    // Two pauses and one release leave one pause in force, so the ring outlasts the three seconds
    // in which a round would otherwise have timed out.
    for (const bool pause : {true, true, false}) slot->DoPauseCount(pause);
    player.seconds(3);
    EXPECT_TRUE(player.shown(kGauge));
    slot->DoPauseCount(false);
    // Finishing takes the ring away at once, and the callback must not come afterwards either.
    slot->DoAction_Finish();
    EXPECT_FALSE(player.shown(kGauge));
    player.seconds(3);
    EXPECT_TRUE(results.empty());
}

TEST_F(ClickGameTest, AMissedStoneLandsBesideTheTarget) {
    bool hasLanded = false;
    slot->DoActionShootBall(Result::Fail, 1, [&] { hasLanded = true; });
    // Just before the flight of one second ends, the stone must be almost at the miss point, hence
    // the tolerance of 0.05.
    player.seconds(0.95f);
    EXPECT_NEAR(slot->object().child(1)->position().x, slot->info.curClickObj->info.missPointPos.x, 0.05f);
    player.seconds(0.2f);
    EXPECT_TRUE(hasLanded);
    // The stone is removed on landing, so one child is left under the slot.
    EXPECT_EQ(slot->object().childCount(), 1u);
}

}  // namespace
}  // namespace zorvane
