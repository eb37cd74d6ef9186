/*
 * Plays one account through missions, achievements, a guide, quests, a golden pass, attendance and
 * jobs, on a server whose rows are few enough to reckon each payment by hand. The fixture writes
 * the rows, starts the server over them and creates the account, so each test begins with one
 * log-in already counted. From there the tests send requests through ask and get and move the
 * shared clock, now. The day-based tasks move on at a log-in, which is why passDay pairs the step
 * of the clock with one.
 */
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

class TasksServerTest : public ServerTest {
protected:
    TasksServerTest() {
        const std::string login = R"("ConditionType":"Account_Count_Login","MissionUse":true,
                                     "RewardProductType1":1,"RewardItemId1":13,"RewardItemCount1":5)";
        // Creating the account logs it in once, so the daily mission with Count 1 is reached from
        // the start and the one with Count 2 is not.
        table("JDailyMission", R"({"Id":1,"Count":1,)" + login + R"(},{"Id":2,"Count":2,)" + login + "}");
        // Grade 2 asks for no more log-ins than grade 1, so a refusal of it can only come from the
        // order of the grades.
        table("JAchievement", R"({"Id":11,"AchievementGroup":1,"AchievementGrade":1,"Count":1,)" + login +
                                  R"(},{"Id":12,"AchievementGroup":1,"AchievementGrade":2,"Count":1,)" + login + "}");
        table("JWeeklyMission", R"({"Id":3,"Count":1,)" + login + "}");
        table("JQuest", R"({"Id":1,"StartTime":"2024-01-01 00:00:00","EndTime":"2025-01-01 00:00:00"})");
        table("JQuestMission", R"({"Id":1,"QuestId":1,"Step":1})");
        // The text breaks off after the StartTime key; each golden pass row below supplies its own
        // date and closes the object.
        const std::string season = R"("GoldenPassExp":10,"RewardGroupId":1,"MissionGroupId":1,"StartTime":)";
        table("JGoldenPass", R"({"Id":1,"EndTime":"2025-01-01 00:00:00",)" + season +
                                 R"("2024-01-01 00:00:00"},{"Id":2,)" + season + R"("2025-01-01 00:00:00"})");
        table("JGoldenPassReward", R"({"Id":1,"RewardGroupId":1,"RewardLevel":9})");
        table("JGoldenPassMission", R"({"Id":1,"MissionGroupId":1,"MissionType":"Monthly"})");
        table("JGuideMission", R"({"Id":1,"StartTime":"2024-01-01 00:00:00","EndTime":"2025-01-01 00:00:00",
                                   "CompleteRewardNeedCount":1,"CompleteRewardProductType":1,
                                   "CompleteRewardProductId":13,"CompleteRewardCount":7})");
        table("JGuideMissionList", R"({"Id":1,"GroupId":1,"Day":1},{"Id":2,"GroupId":1,"Day":2},
                                       {"Id":3,"GroupId":2,"Day":1})");
        // The row's Id differs from its GroupId on purpose of the check: requests name 1, so a
        // lookup by the wrong column finds nothing.
        table("JChoiceAttendanceInfo", R"({"Id":9,"GroupId":1,"BonusRewardMaxCount":2})");
        table("JChoiceAttendanceReward", R"({"Id":1,"GroupId":1,"ProductType":1,"ItemRewardId":1,"Count":5})");
        table("JArbeitSetting", R"({"ArbeitListDefaultCount":3,"ArbeitListDefaultGrade":[1],
                                    "ArbeitListDefaultProb":[1],"OpenListBlueGemCount":99999})");
        table("JArbeit", R"({"Id":1,"Grade":1,"AppearProb":1,"NeedSlotCount":1,"Time":60,"ArbeitExp":3})");
        table("JArbeitReward", R"({"Id":1,"RewardProductType":1,"RewardItemId":13,"RewardCount":4})");
        table("JGlobalData", R"({"StartCharacter":[1,2,3,4,5]})");
        // Character n has AttributeType n, so the attribute that a job needs is also the id of a
        // character who fits it.
        table("JCharacter", R"({"Id":1,"AttributeType":1},{"Id":2,"AttributeType":2},{"Id":3,"AttributeType":3},
                               {"Id":4,"AttributeType":4},{"Id":5,"AttributeType":5})");
        start();
        create("Worker");
    }
    void passDay() {
        now += engine::oneDay.count;
        logIn();
    }
};

TEST_F(TasksServerTest, AClaimPaysOnceAndOnlyWhatIsReached) {
    EXPECT_EQ(ask<Protocol::MissionReward>({.missionId = 2}), UNDER_COUNT_MISSION_REWARD);
    EXPECT_EQ(ask<Protocol::MissionReward>({.missionId = 1}), OK);
    EXPECT_EQ(ask<Protocol::MissionReward>({.missionId = 1}), ALREADY_GET_MISSION_REWARD);
    EXPECT_EQ(ask<Protocol::AchievementReward>({.achievementId = 12}), UNDER_COUNT_ACHIEVEMENT_REWARD);
    EXPECT_EQ(ask<Protocol::AchievementReward>({.achievementId = 11}), OK);
    EXPECT_EQ(ask<Protocol::AchievementReward>({.achievementId = 11}), ALREADY_GET_ACHIEVEMENT_REWARD);
    EXPECT_EQ(ask<Protocol::CompleteRewardGuide>({}), NOT_COMPLETE_MISSION_LIST);
    // Guide mission 2 belongs to day 2, and 3 to a group that no JGuideMission row has, so on the
    // first day only 1 can be claimed.
    EXPECT_EQ(ask<Protocol::RewardGuide>({.guideMissionId = 2}), NOT_INVAILD_USER_GUIDE_MISSION_LIST);
    EXPECT_EQ(ask<Protocol::RewardGuide>({.guideMissionId = 3}), NOT_INVAILD_USER_GUIDE_MISSION_LIST);
    EXPECT_EQ(ask<Protocol::RewardGuide>({.guideMissionId = 1}), OK);
    EXPECT_EQ(ask<Protocol::CompleteRewardGuide>({}), OK);
    EXPECT_EQ(ask<Protocol::CompleteRewardGuide>({}), ALREADY_GET_MISSION_REWARD);
    // Mission 1 and achievement 11 pay 5 each and the completed guide pays 7, which makes 17. A
    // refused claim that paid anyway would show here.
    EXPECT_EQ(goods(GoodsId::SKILL_POINT), 17);
    passDay();
    EXPECT_EQ(ask<Protocol::MissionReward>({.missionId = 1}), OK);
}

// Claims one task of each longer period, then logs in on a wrong day and back on the right one.
// Neither log-in may reset a claim or count a day again.
TEST_F(TasksServerTest, AClockThatIsWrongForOneLogInTakesNoProgress) {
    const auto claim = [&] {
        return std::vector{ask<Protocol::QuestReward>({.questId = 1, .questMissionId = 1}),
                           ask<Protocol::RewardGuide>({.guideMissionId = 1}),
                           ask<Protocol::MissionReward>({.missionId = 3}),
                           ask<Protocol::GoldenPassMissionReward>({.goldenPassId = 1, .missionIds = {1}})};
    };
    EXPECT_EQ(claim(), std::vector(4, OK));
    int daysCounted = 1;
    for (const int days : {1, -1, 31, -31, 3650, -8000}) {
        SCOPED_TRACE(days);
        // The exchange stores the moved time and hands back the right one, so every trip starts
        // from the same day.
        const int64_t today = std::exchange(now, now + days * engine::oneDay.count);
        logIn();
        // The quest runs through 2024 and the clock stands at 1 May, so 31 days either way stay
        // inside it, while 3650 and -8000 fall outside and list no quest.
        EXPECT_EQ(get<Protocol::QuestList>().quests.empty(), std::abs(days) > 300);
        now = today;
        logIn();
        EXPECT_EQ(get<Protocol::QuestList>().quests.at(0).currentStep, 2);
        // A trip has two log-ins but visits one new day, so the count goes up by one: 2 after the
        // first trip, 7 after the sixth.
        EXPECT_EQ(get<Protocol::AchievementList>().achieveList.at(0).count, ++daysCounted) << "no day counts twice";
        // The quest has moved on to step 2, so claiming step 1 is a wrong step rather than a
        // repeated reward; the other three remember that they were paid.
        EXPECT_EQ(claim(), (std::vector{INVALID_QUEST_STEP, ALREADY_GET_MISSION_REWARD, ALREADY_GET_MISSION_REWARD,
                                        ALREADY_RECEIVE_GOLDENPASS_REWARD}));
    }
}

TEST_F(TasksServerTest, OneChoiceADayLeadsToTheBonusAndBeginsAgain) {
    const ReqChoiceAttendanceReward choice{.attendanceId = 1, .rewardId = 1};
    // BonusRewardMaxCount is 2, so every second choice brings the bonus and the third starts a new
    // round. The refused second request of a day must not count as a choice.
    for (const bool hasBonus : {false, true, false, true}) {
        EXPECT_EQ(get<Protocol::ChoiceAttendanceReward>(choice).recieveBonus, hasBonus);
        EXPECT_EQ(ask<Protocol::ChoiceAttendanceReward>(choice), ALEARDY_RECEIVED_ATTENDANCE);
        passDay();
    }
}

TEST_F(TasksServerTest, AJobTakesFittingPlayersAndEndsByTheClock) {
    const std::vector<ArbeitInfo> jobs = get<Protocol::ArbeitInfo>().arbeitList;
    ASSERT_EQ(jobs.size(), 3u);
    const int64_t fitting = jobs[0].needAttributes.at(0);  // the first characters have their ids as serials
    // Opening the third job costs 99999, more than a new account holds, so it stays closed for the
    // next request.
    EXPECT_NE(ask<Protocol::ArbeitOpen>({.index = 3}), OK);
    EXPECT_EQ(ask<Protocol::ArbeitApply>({.index = 3, .characterSns = {fitting}}), ARBEIT_NOT_OPEN);
    // The remainder picks another of the five characters, and so another attribute: 2 gives 3, and
    // 5 wraps round to 1.
    EXPECT_EQ(ask<Protocol::ArbeitApply>({.index = 1, .characterSns = {fitting % 5 + 1}}),
              INVALID_ARBEIT_CHARACTER_CONDITION);
    EXPECT_EQ(ask<Protocol::ArbeitApply>({.index = 1, .characterSns = {fitting}}), OK);
    EXPECT_EQ(ask<Protocol::ArbeitApply>({.index = 2, .characterSns = {fitting}}), IS_ARBEIT_CHARACTER);
    EXPECT_EQ(ask<Protocol::ArbeitReward>({.index = {1}}), INVALID_ARBEIT_STATUS);

    now += engine::oneMinute.count;
    // Naming the same job twice is refused as a whole. The job stays unclaimed, so the single
    // claim below still pays its 4.
    EXPECT_EQ(ask<Protocol::ArbeitReward>({.index = {1, 1}}), INVALID_ARBEIT_STATUS);
    EXPECT_EQ(get<Protocol::ArbeitReward>({.index = {1}}).arbeitExp, 3);
    EXPECT_EQ(goods(GoodsId::SKILL_POINT), 4);
}

TEST_F(TasksServerTest, APlayerAtWorkCannotBeSoldOrStored) {
    const int attribute = get<Protocol::ArbeitInfo>().arbeitList.at(0).needAttributes.at(0);
    int64_t worker = 0;
    // Adds a sixth character straight into the kept player. The sale at the end succeeds, so work
    // alone explains the refusals before it.
    game->amend(game->playerOn(connection)->serial,
                [&](Call& call) { worker = call.player.addCharacter(attribute).sn; });
    ASSERT_EQ(ask<Protocol::ArbeitApply>({.index = 1, .characterSns = {worker}}), OK);
    EXPECT_EQ(ask<Protocol::CharacterSell>({.sellCharacterSnList = {worker}}), IS_ARBEIT_CHARACTER);
    EXPECT_EQ(ask<Protocol::CharacterLockerIn>({.updateLockerCharacterSnList = {worker}}), IS_ARBEIT_CHARACTER);
    ASSERT_EQ(ask<Protocol::ArbeitCancel>({.index = 1}), OK);
    EXPECT_EQ(ask<Protocol::CharacterSell>({.sellCharacterSnList = {worker}}), OK);
}

}  // namespace
}  // namespace server
