/*
 * Checks how an account keeps its progress through story stages, missions, achievements, guide
 * missions, quests and timed jobs. The fixtures fill the tables with a few rows; the tests then
 * hand records to the account's data areas and read the answers back. An answer depends on the
 * rows, on the records given so far and, in places, on the held clock or on another area: a star
 * earned in the story meets an achievement, for example. Rows therefore come before records, and
 * records before the questions about them.
 */
#include "game/account/areas/user_data_achievement.h"
#include "game/account/areas/user_data_arbeit.h"
#include "game/account/areas/user_data_guide_mission.h"
#include "game/account/areas/user_data_quest.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/mission_condition_type.h"
#include "game/account/zv_user_data.h"
#include "game/net/protocol/mission_records.h"
#include "game/tables/mission_records.h"
#include "game/tables/stage_records.h"
#include "tests/account/area_fixture.h"

namespace zorvane {
namespace {

using T = TABLEDATA;

// The three stages form one chain through PrevStoryId: 1011001, 1011002, 1021001. The last link
// crosses from the world of Difficulty 1 into the one of Difficulty 2.
struct StoryTest : AreaTest {
    StoryTest() {
        setTable(T::JStoryWorld, R"({"Id":1011,"Difficulty":1},{"Id":1021,"Difficulty":2})");
        setTable(T::JStoryStage, R"({"Id":1011001,"WorldId":1011,"StageNum":1},
            {"Id":1011002,"WorldId":1011,"StageNum":2,"PrevStoryId":1011001},
            {"Id":1021001,"WorldId":1021,"StageNum":1,"PrevStoryId":1011002})");
    }
    zvUserData_Story& story = account().storyData;
};

TEST_F(StoryTest, TheLoginLeadsToTheNextStage) {
    // The first star decides whether a stage lets the player go on: {0, 1, 1} stays at 1011001,
    // while {1, 0, 0} leads to 1011002. No stage follows 1021001, so it stays the current one even
    // when cleared.
    const struct {
        std::vector<UserStage> cleared;
        int current;
    } cases[] = {{{}, 1011001},
                 {{{1011001, {1, 0, 0}}}, 1011002},
                 {{{1011001, {0, 1, 1}}}, 1011001},
                 {{{1011001, {}}}, 1011001},
                 {{{1011001, {1}}, {1011002, {1}}}, 1021001},
                 {{{1021001, {1, 1, 1}}}, 1021001}};
    for (const auto& [cleared, current] : cases) {
        // Each call replaces the stars of the call before it. If they were kept, the third case
        // would still find 1011001 cleared by the second and answer 1011002.
        story.ResStageInfo(cleared);
        EXPECT_EQ(story.curStoryStageData->Id, current);
        EXPECT_EQ(story.tryStageData(), story.curStoryStageData);
    }
    EXPECT_TRUE(story.IsWorldDifficult(2));
    EXPECT_FALSE(story.IS_CLEAR_EASY_1_5);
    // Neither stage has a row in the table, so the flags must come from the reported ids. Stage 5
    // of world 1021 does not count as the easy one, and clearing stage 10 does not imply stage 5.
    story.ResStageInfo({{1021005, {1}}, {1011010, {1}}});
    EXPECT_FALSE(story.IS_CLEAR_EASY_1_5);
    EXPECT_TRUE(story.IS_CLEAR_EASY_1_10);
}

TEST_F(StoryTest, EarnedStarsStayAndCountForTheWorld) {
    story.ResStageInfo({{1011001, {1, 0, 0}}});
    const auto stage = tables().GetStoryStageData(1011001);
    // New stars are merged into the earned ones: {1, 0, 0}, then {0, 1, 0}, then {0, 0, 0} leaves
    // {1, 1, 0}, and so 2 stars for the world.
    story.SetStoryStageClearStar(stage, {0, 1, 0});
    story.SetStoryStageClearStar(stage, {0, 0, 0});
    EXPECT_EQ(story.GetStoryStageClearStar(1011, 1), (StageStars{1, 1, 0}));
    EXPECT_EQ(story.GetClearStarNumOfWorld(1011), 2);
    EXPECT_EQ(story.tryStageData()->Id, 1011002);
    EXPECT_EQ(story.GetStoryStageClearStar(1011, 2), StageStars{});
    EXPECT_TRUE(story.IsStageClear(1, 1, 1));
    EXPECT_FALSE(story.IsStageClear(1, 1, 2));
    // World 1099 has no row, yet the result can be read and gives difficulty 1.
    EXPECT_EQ(story.GetWorldInfo(1099).worldDifficult, 1);
}

// Group 1 has two grades, with targets 10 and 20. Groups 2 and 3 have one grade each, and its
// ConditionValue names a row of JChallengeTower or JStoryStage.
struct MissionTest : AreaTest {
    MissionTest() {
        setTable(T::JDailyMission, R"({"Id":1,"Count":3})");
        setTable(T::JWeeklyMission, R"({"Id":1,"Count":5})");
        setTable(T::JAchievement, R"({"Id":11,"AchievementGroup":1,"AchievementGrade":1,"Count":10},
            {"Id":12,"AchievementGroup":1,"AchievementGrade":2,"Count":20},
            {"Id":21,"AchievementGroup":2,"AchievementGrade":1,"Count":1,
             "ConditionType":"ChallengeTower_ClearAchieve","ConditionValue":7},
            {"Id":31,"AchievementGroup":3,"AchievementGrade":1,"Count":1,"ConditionType":"Story_ClearAchieve",
             "ConditionValue":1011001})");
        setTable(T::JChallengeTower, R"({"Id":7})");
        setTable(T::JStoryStage, R"({"Id":1011001,"WorldId":1011,"StageNum":1})");
    }
    zvUserData_Mission& missions = account().missionData;
};

TEST_F(MissionTest, ARewardWaitsAtEachMissionsOwnTarget) {
    // A mission here is type, id, count and whether its reward was taken. Type 1 is met at 3 and
    // type 2 at 5, so a count of 4 is still short for the weekly one. Id 9, which has no row, and
    // type 12 raise no icon even at 99.
    const struct {
        MissionInfo mission;
        bool waits;
    } cases[] = {{{1, 1, 2, 0}, false}, {{1, 1, 3, 0}, true},   {{1, 1, 3, 1}, false},  {{2, 1, 4, 0}, false},
                 {{2, 1, 5, 0}, true},  {{1, 9, 99, 0}, false}, {{12, 1, 99, 0}, false}};
    for (const auto& [mission, waits] : cases) {
        // Starts each case empty, because the icon answers for all missions held and one left
        // waiting would hide a wrong answer.
        missions.m_clientMissionData.Init();
        missions.SetMission(std::vector{mission});
        EXPECT_EQ(missions.isNewIcon(), waits) << mission.missionType << " " << mission.count;
    }
}

TEST_F(MissionTest, AchievementsGoGradeByGrade) {
    // The numbers are the group, the count and the last rewarded grade. With no grade rewarded, 15
    // is measured against the 10 of grade 1.
    missions.SetMission(std::vector<AchievementInfo>{{1, 15, 0}});
    EXPECT_TRUE(missions.isNewIcon());
    // Once grade 1 is rewarded, the same 15 is measured against the 20 of grade 2 and falls short.
    // Group 2 was not in the first list and an update does not add it, so the size stays 1.
    missions.SetUpdate(std::vector<AchievementInfo>{{1, 15, 1}, {2, 1, 0}});
    EXPECT_FALSE(missions.isNewIcon());
    EXPECT_EQ(missions.m_clientMissionData.m_DicMission[MissionType::ACHIEVEMENT].size(), 1u);
    // Group 1 ends with grade 2. After that reward nothing waits, however high the count, and the
    // entry reads as completed.
    missions.SetUpdate(std::vector<AchievementInfo>{{1, 99, 2}});
    EXPECT_EQ(missions.m_clientMissionData.m_DicMission[MissionType::ACHIEVEMENT][0].rewardCompleted, 1);
    EXPECT_FALSE(missions.isNewIcon());
}

TEST_F(MissionTest, BattleAchievementsAreMetByTheClearedStage) {
    // The count of 5 is above the target of 1 but does not help: this condition looks at the last
    // cleared tower id, which has to reach the ConditionValue 7.
    missions.SetMission(std::vector<AchievementInfo>{{2, 5, 0}});
    EXPECT_FALSE(missions.isNewIcon());
    GameManager::ins()->ChallengeTowerLastClearID = 7;
    EXPECT_TRUE(missions.isNewIcon());
    EXPECT_TRUE(missions.isBattleMode(3, 0));
    EXPECT_FALSE(missions.isClear(3, 0));
    // The third star alone is enough here, although the story needs the first one to go on to the
    // next stage.
    account().storyData.SetStoryStageClearStar(tables().GetStoryStageData(1011001), {0, 0, 1});
    EXPECT_TRUE(missions.isClear(3, 0));
}

TEST_F(MissionTest, MissionsOfADayAreReplacedTogether) {
    EXPECT_TRUE(missions.m_clientMissionData.TimeCheck());
    // SetMission() leaves TimeCheck() true; it turns false only after Refresh() below.
    missions.SetMission(std::vector<MissionInfo>{{1, 1, 0, 0}, {1, 2, 0, 0}, {3, 1, 0, 0}});
    EXPECT_TRUE(missions.m_clientMissionData.TimeCheck());
    // The one new daily mission pushes out both old ones, while type 3, the monthly mission, is
    // not in the list and stays as it was.
    missions.Refresh({{1, 5, 0, 0}});
    EXPECT_EQ(missions.m_clientMissionData.m_DicMission[MissionType::DAILY].size(), 1u);
    EXPECT_EQ(missions.m_clientMissionData.m_DicMission[MissionType::MONTHLY].size(), 1u);
    EXPECT_FALSE(missions.m_clientMissionData.TimeCheck());
    // Twelve hours after noon a new day begins, and the missions are due again.
    device.clock.hold(noon + engine::oneHour * 12);
    EXPECT_TRUE(missions.m_clientMissionData.TimeCheck());
}

TEST_F(MissionTest, EveryPassedTargetIsReportedToTheGameService) {
    setTable(T::JSocialAchievement, R"({"Id":1,"ConditionType":"Account_LevelUp","AOSKey":"five","Count":5},
        {"Id":2,"ConditionType":"Account_LevelUp","AOSKey":"six","Count":6},
        {"Id":3,"ConditionType":"Account_LevelUp","AOSKey":"nine","Count":9},
        {"Id":4,"ConditionType":"Story_Clear","AOSKey":"second","Count":2})");
    UserData_Achievement& achievement = account().achievement;
    // A reference, so the later checks see what is reported after this line.
    const auto& reported = device.services.playGames.achievements();
    account().userData.teamInfoData.Level = 6;
    // The level itself is compared with the targets: 6 passes both 5 and 6 in a single check, and
    // 9 stays open.
    achievement.SetCheck(MissionConditionType::Account_LevelUp);
    EXPECT_EQ(reported, (std::set<std::string>{"five", "six"}));
    // This condition counts its checks instead. One check makes 1 of the 2 needed.
    achievement.SetCheck(MissionConditionType::Story_Clear);
    EXPECT_EQ(reported.size(), 2u);
    // Init() starts the count again. Without that, the next check would be the second one and
    // would already report the achievement.
    achievement.Init();
    achievement.SetCheck(MissionConditionType::Story_Clear);
    EXPECT_EQ(reported.size(), 2u);
    achievement.SetCheck(MissionConditionType::Story_Clear);
    EXPECT_TRUE(reported.contains("second"));
    // No row uses this condition, so no progress is stored for it.
    achievement.SetCheck(MissionConditionType::AwayGame_Play);
    EXPECT_FALSE(device.settings.has("Google_Achievement_AwayGame_Play_Key"));
}

// Mission 3 has a condition name that no type matches; its row must still load and be usable.
struct GuideTest : AreaTest {
    GuideTest() {
        setTable(T::JGuideMission, R"({"Id":1,"DayType":2,"CompleteRewardNeedCount":3,"EndTime":"2024-05-10 12:01"})");
        setTable(T::JGuideMissionList,
                 R"({"Id":1,"Day":1,"Order":1,"ConditionType":"Account_Count_Login","Count":1},
                    {"Id":2,"Day":1,"Order":2,"ConditionType":"Story_Clear","Count":5},
                    {"Id":3,"Day":2,"Order":1,"ConditionType":"Unheard_Of","Count":1})");
    }
    static ResGetGuideMission reply(GuideMissionInfo event, std::vector<GuideMissionListInfo> missions) {
        return {event, std::move(missions)};
    }
    UserData_GuideMission& guide = account().guideMissionData;
};

TEST_F(GuideTest, TheLobbyIsToldOfRewards) {
    EXPECT_FALSE(guide.CheckIsThereNew());
    // The event's last number is the day reached. Mission 1 is done and rewarded, mission 2 stands
    // at 4 of 5, and mission 3 is met but belongs to day 2.
    guide.ConvertData(reply({1, 0, false, 1}, {{1, 1, 1, true}, {2, 1, 4, false}, {3, 2, 1, false}}));
    EXPECT_FALSE(guide.CheckIsThereNew());  // the second day has not come
    EXPECT_FALSE(guide.UpdateList({1, 1, 1, true}));
    // Going from 4 to 5 meets the target, so the mission is handed back. The update before it, for
    // a mission already rewarded, gave nothing.
    const auto reached = guide.UpdateList({2, 1, 5, false});
    EXPECT_TRUE(guide.CheckIsThereNew());
    EXPECT_TRUE(reached && reached->ID == 2);
    // Only rewarded missions are counted: missions 2 and 3 have met their targets but are left
    // out.
    EXPECT_EQ(guide.GetClearCount(), 1);

    // All three rewards are taken, which meets CompleteRewardNeedCount 3. What is new now is the
    // reward for the whole event, and until that is taken the event is not all clear.
    guide.ConvertData(reply({1, 3, false, 2}, {{1, 1, 1, true}, {2, 1, 5, true}, {3, 2, 1, true}}));
    EXPECT_EQ(guide.GetMissionList(1).size(), 2u);
    EXPECT_TRUE(guide.CheckIsThereNew());
    EXPECT_FALSE(guide.IsAllClear(guide.currentGuideMissionData));
    guide.isAlreadyGetReward = true;
    EXPECT_FALSE(guide.CheckIsThereNew());
    EXPECT_TRUE(guide.IsAllClear(guide.currentGuideMissionData));
}

TEST_F(GuideTest, AStepCountsOnlyForItsCondition) {
    guide.ConvertData(reply({1, 0, false, 1}, {{1, 1, 1, true}, {2, 1, 4, false}}));
    // Raises the Story_Clear mission from 4 to 5 and leaves the login mission at 1.
    guide.SetCheck(MissionConditionType::Story_Clear);
    EXPECT_EQ(guide.GetMissionList(1)[0].curCount, 1);
    EXPECT_EQ(guide.GetMissionList(1)[1].curCount, 5);
}

TEST_F(GuideTest, EventsEndByTheDevicesClock) {
    setTable(T::JQuest, R"({"Id":1,"EndTime":"2024-05-10 12:01"},{"Id":2,"EndTime":""})");
    UserData_Quest& quests = account().questData;
    quests.SetData({{1, 1, 0}, {2, 1, 0}});
    // The end time is one minute after noon and still belongs to the event, so 60 seconds is open
    // and 61 is over. The two methods of the same name answer in opposite senses: true means
    // running for the guide and ended for quests.
    for (const auto& [seconds, ended] : {std::pair{0, false}, {60, false}, {61, true}}) {
        device.clock.hold(noon + engine::oneSecond * seconds);
        EXPECT_EQ(guide.isEventTimeCheck(), !ended) << seconds;
        EXPECT_EQ(quests.isEventTimeCheck(), ended) << seconds;
        EXPECT_FALSE(quests.isEventTimeCheck(tables().GetQuestData(2)));
    }
}

TEST_F(GuideTest, AQuestChangesOnlyAtItsStep) {
    setTable(T::JQuestMission, R"({"Id":1,"QuestId":1,"Step":2,"Count":3})");
    UserData_Quest& quests = account().questData;
    EXPECT_TRUE(quests.UpdateList({{1, 2, 3}}).empty());
    EXPECT_FALSE(quests.GetData());
    quests.SetData({{1, 1, 0}});
    // The reported step 2 meets its target of 3 and is returned, but the quest is at step 1, so
    // its stored step does not change.
    EXPECT_EQ(quests.UpdateList({{1, 2, 3}}).size(), 1u);
    EXPECT_EQ(quests.GetData()->front().currentStep, 1);
    // Step 1 is the current one, so its count is stored. It has no row with a target, so nothing
    // is returned as reached.
    EXPECT_TRUE(quests.UpdateList({{1, 1, 9}}).empty());
    EXPECT_EQ(quests.GetData()->front().currentCount, 9);
    // Going on to step 2 starts its count at 0; the 9 belonged to step 1.
    quests.GoOnFrom({.QuestId = 1, .Step = 1});
    EXPECT_EQ(quests.GetData()->front().currentStep, 2);
    EXPECT_EQ(quests.GetData()->front().currentCount, 0);
}

TEST_F(AreaTest, AJobIsDoneWhenItsTimeIsOver) {
    UserData_Arbeit& jobs = account().arbeit;
    EXPECT_TRUE(jobs.GetWorkingChar().empty());
    EXPECT_FALSE(jobs.isArbeitComplete());
    // A job whose end is exactly now is not complete yet; the one below, ending a tick earlier,
    // is.
    jobs.ArbeitInfoList = {{.index = 1, .place2 = 70, .status = 1, .endTime = noon.count}, {.index = 2}};
    EXPECT_FALSE(jobs.isArbeitComplete());
    // Replaces the entry with the same index. Index 3 is not in the list and is ignored, so two
    // entries remain.
    jobs.SetArbeitInfo({.index = 2, .status = 1, .endTime = noon.count - 1});
    jobs.SetArbeitInfo({.index = 3, .status = 2});
    EXPECT_EQ(jobs.ArbeitInfoList.size(), 2u);
    EXPECT_TRUE(jobs.isArbeitComplete());
    EXPECT_TRUE(jobs.IsArbeitChar(70));
    EXPECT_TRUE(jobs.GetWorkingChar().empty());  // the character was sold
}

}  // namespace
}  // namespace zorvane
