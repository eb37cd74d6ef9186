/*
 * Checks what the request functions for mail, account, missions, jobs and friends send, report and
 * store. Each test hands check() a table of rows: the call, the request number with its body, the
 * fields of the answer, what the callback hears, and often a condition on the game's data
 * afterwards. The heard text has three parts divided by bars: the first is the failed request,
 * heard as 502 or false where a result is reported, and the last is the one with the row's answer.
 * Rows work on the same account data, so some build on what an earlier row stored.
 */
#include "game/net/requests/account_requests.h"
#include "engine/device/device.h"
#include "game/account/areas/user_data_arbeit.h"
#include "game/account/areas/user_data_guide_mission.h"
#include "game/account/areas/user_data_quest.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/net/requests/arbeit_requests.h"
#include "game/net/requests/friend_requests.h"
#include "game/net/requests/mission_requests.h"
#include "game/net/requests/post_requests.h"
#include "tests/net/requests_fixture.h"

namespace zorvane {

namespace {

using namespace steps;
using namespace testPhotonServer;

using AccountRequests = RequestsTest;

TEST_F(AccountRequests, Mail) {
    // A dash means that nothing is heard. Claiming mail reports only in the last part, so its
    // callback can't be relied on to run after a failure.
    check({
        {[&] { RequestPostList(hear); }, "900", "'canReceivePostCount':7", "!900 502 | 900 0 | 900 0",
         [&] { return game().PostCount == 7; }},
        {[&] { RequestPostHistory(hear); }, "902", "'postHistoryList':[{'postSn':9}]", "!902 502 | 902 0 | 902 0",
         [&] { return game().PostHistory.size() == 1; }},
        {[&] {
             // The set-up is inside the call, so the mail is put back whenever the call is made.
             // Mail 2 is claimed without being in the list, and the largest expireTime keeps mail
             // 1 from running out.
             game().SetPosts({{.postSn = 1, .expireTime = INT64_MAX}});
             RequestPostReceive({1, 2}, hear);
         },
         "901 {postSnList:[1,2]}", "'delPostList':[1,2]," + bundle, "!- | - | 901 0",
         [&] {
             // The count was 7 after the first row and falls by the two numbers in delPostList,
             // not by the one mail held: 7 - 2 = 5. The claimed mail must stand first in the
             // history, ahead of number 9 from the row before.
             return rewarded() && game().Posts().empty() && game().PostCount == 5 &&
                    game().PostHistory[0].postSn == 1 && game().PostHistory[0].status == 1 &&
                    game().PostHistory[0].updateTime != 0;
         }},
    });
}

TEST_F(AccountRequests, TheAccountItself) {
    setTable(TABLEDATA::JPackageBuff, "{'Id':1,'PackageBuffType':'Gold_Get_Story'}");
    // Linking hears empty texts and level 1 until an answer brings k, n and 8. The promotion
    // reward has no set-up of its own for CrossPromotionInfoList, which the row before it fills,
    // so the two should keep their order.
    check({
        {[&] { RequestUserInfo("77", hear); }, "1512 {friendCode:77}", "'any':1", "!none | none | *"},
        {[&] { RequestCoupon("A", hear); }, "307 {coupon:A}", "'any':1", "!false | true | true"},
        {[&] { RequestAccountLink(AccountType::APPLE_ID, "token", hear); }, "204 {accountType:10,ludoviaKey:,userId:}",
         "'userKey':'k','name':'n','level':8", "!false '' '' 1 | false '' '' 1 | false k n 8"},
        {[&] {
             // The old setting is there to be lost: unlinking must clear it and still end with the
             // new user key from the answer.
             engine::device().settings.setInt("old", 1);
             RequestAccountUnlink(hear);
         },
         "211", "'userKey':'k'", "!- | - | called",
         [&] { return application->UserKey() == "k" && !engine::device().settings.has("old"); }},
        {[&] { RequestPushTokenUpdate("t", hear); }, "206 {fcmToken:t}", "'any':1",
         "!false 206 502 | true 206 0 | true 206 0"},
        {[&] { RequestAdvIdUpdate("a", hear); }, "208 {advId:a}", "'any':1",
         "!false 208 502 | true 208 0 | true 208 0"},
        {[&] { RequestTutorialInfoSave(4, hear); }, "309 {tutorialStep:4}", "'any':1", "!309 502 | 309 0 | 309 0",
         [&] { return header().tutorialStep == 4; }},
        {[&] { RequestUserBuff(hear); }, "1800", "'buffList':[{'buffId':1,'endTime':3000000000000000000}]",
         "!1800 502 | 1800 0 | 1800 0", [&] { return game().ListGlobalBuff().size() == 1; }},
        {[&] { RequestGlobalDropEventInfo(hear); }, "312", "'dropGoodsId':5", "!312 502 | 312 0 | 312 0",
         [&] { return game().globalDropEventInfo().dropGoodsId == 5; }},
        {[&] { RequestCrossPromotionInfo(hear); }, "318", "'globalCrossPromotion':[{'promotionId':'p'}]",
         "!called | called | called", [&] { return game().CrossPromotionInfoList.size() == 1; }},
        {[&] { RequestCrossPromotionReward("p", hear); }, "319 {promotionId:p}",
         "'promotion':{'promotionId':'p','watchingCount':1}," + bundle, "!none | none | 50",
         [&] { return game().CrossPromotionInfoList[0].watchingCount == 1; }},
    });
}

TEST_F(AccountRequests, Missions) {
    setTable(TABLEDATA::JGuideMission, "{'Id':1}");
    // The reward request for mission 6 sends guideLevelId 9, though the GuideMission passed in
    // holds only the mission's id and day. The 9 is this record's GroupId, so changing one means
    // changing the other.
    setTable(TABLEDATA::JGuideMissionList, "{'Id':6,'GroupId':9,'Day':2}");
    // RequestCafeReward takes no callback, hence its three dashes. The two guide reward rows pass
    // the bundle's outcome to the callback and leave out the rewarded condition that the other
    // bundle rows have.
    check({
        {[&] { RequestMissionList(hear); }, "1300", "'any':1", "!1300 502 * | 1300 0 none | 1300 0 *"},
        {[&] { RequestAchievementList(hear); }, "1350", "'any':1", "!1350 502 * | 1350 0 none | 1350 0 *"},
        {[&] { RequestMissionReward(3, hear); }, "1301 {missionId:3}", bundle, "!false | true | true", rewarded},
        {[&] { RequestAchievementReward(3, hear); }, "1351 {achievementId:3}", bundle, "!false | true | true",
         rewarded},
        {[&] { RequestAttendance(hear); }, "308", "'attendanceList':[{}]", "!308 502 | 308 0 | 308 0",
         [&] { return game().AttendanceRewardInfo.size() == 1; }},
        {[&] { RequestChoiceAttendance(hear); }, "315", "'choiceAttendanceList':[{}]", "!315 502 | 315 0 | 315 0",
         [&] { return game().IsChoiceAttendanceReward(); }},
        {[&] { RequestChoiceAttendanceReward(1, 2, hear); }, "316 {attendanceId:1,rewardId:2}", "'any':1",
         "!false none | true none | true *"},
        {[&] { RequestQuestList(hear); }, "1700", "'any':1", "!1700 502 | 1700 0 | 1700 0",
         [&] { return account().questData.GetData().has_value(); }},
        {[&] { RequestQuestReward(1, 2, hear); }, "1701 {questId:1,questMissionId:2}", bundle,
         "!false none | true none | true 150", rewarded},
        {[&] { RequestGuideMissionList(hear); }, "9100", "'guideMissionInfo':{'guideLevelId':1,'curDay':2}",
         "!9100 502 | 9100 0 | 9100 0", [&] { return account().guideMissionData.CURRENTDAY == 2; }},
        {[&] { RequestCafeReward(CafeRewardType::Comment, 0, 5); }, "313 {cafeRewardType:2,menuId:0,articleId:5}",
         "'any':1", "!- | - | -"},
        {[&] { RequestGuideMissionCompleteReward(4, hear); }, "9102 {guideLevelId:4}", bundle,
         "!false none | true none | true 150"},
        {[&] { RequestGuideMissionReward(GuideMission({.guideMissionId = 6, .day = 2}), hear); },
         "9101 {guideLevelId:9,day:2,guideMissionId:6}", bundle, "!false none | true none | true 150"},
    });
    // This reads what the last row left behind, so a row that applies its bundle must not be added
    // after the guide rewards.
    EXPECT_EQ(gold(), 100);  // the guide's rewards are the caller's to apply
}

TEST_F(AccountRequests, Jobs) {
    const ArbeitInfo job{.index = 3};
    // The reference return type matters: with plain auto the rows would assign to a copy and the
    // account's list would stay as it was.
    const auto jobs = []() -> auto& { return account().arbeit.ArbeitInfoList; };
    check({
        {[&] { RequestArbeitInfo(hear); }, "5000", "'arbeitLevel':2,'arbeitList':[{}]", "!5000 502 | 5000 0 | 5000 0",
         [&] { return account().arbeit.Level == 2 && jobs().size() == 1; }},
        {[&] { RequestArbeitReset(GoodsId::GOLD, hear); }, "5001 {resetGoodsId:1}",
         "'arbeitList':[{}],'updateGoods':[" + price + "]", "!false | true | true",
         [&] { return paid() && jobs().size() == 1; }},
        {[&] {
             // The job has index 3 but sits at position 0, so the answer has to be matched by the
             // index field and not by place in the list.
             jobs() = {job};
             RequestArbeitOpen(3, hear);
         },
         "5002 {index:3}", "'arbeit':{'index':3,'isOpen':true},'updateGoods':[" + price + "]", "!false | true | true",
         [&] { return paid() && jobs()[0].isOpen; }},
        {[&] {
             // A refused apply or cancel still hands a job to the callback. On an empty answer
             // they part: apply hears a job, cancel hears none, and both hear true.
             jobs() = {job};
             RequestArbeitApply(job, {1}, hear);
         },
         "5003 {index:3,characterSns:[1]}", "'arbeit':{'index':3,'status':1}", "!* false | * true | * true",
         [&] { return jobs()[0].status == 1; }},
        {[&] { RequestArbeitCancel(job, hear); }, "5004 {index:3}", "'arbeit':{'index':3}",
         "!* false | none true | * true"},
        {[&] {
             // The first row left the level at 2, so finding 1 shows that this answer's level is
             // stored along with the rewards.
             RequestArbeitReward({1, 2}, hear);
         },
         "5005 {index:[1,2]}", "'arbeitLevel':1," + bundle, "!0 false | 0 true | 0 true",
         [&] { return rewarded() && account().arbeit.Level == 1; }},
    });
}

TEST_F(AccountRequests, Friends) {
    // Most friend callbacks hear the result before the request number, the reverse of the mail
    // rows: 502 1500 here, 900 502 there. The supporter reward is stricter than the rest, since an
    // empty answer is heard as false 0 and only a receiveCount makes it true. Its updateGoods is a
    // single object, where the job answers carry a list.
    check({
        {[&] { RequestFriendRecommond(hear); }, "1500", "'any':1", "502 1500 * | 0 1500 none | 0 1500 *"},
        {[&] { RequestFriendRequestList(hear); }, "1501", "'any':1", "502 1501 * | 0 1501 none | 0 1501 *"},
        {[&] { RequestFriendList(hear); }, "1502", "'any':1", "502 1502 * | 0 1502 none | 0 1502 *"},
        {[&] { RequestFriendRequest("7", hear); }, "1503 {friendCode:7}", "'any':1",
         "502 1503 * | 0 1503 none | 0 1503 *"},
        {[&] { RequestFriendAccept("7", hear); }, "1504 {friendCode:7}", "'any':1",
         "502 1504 * | 0 1504 none | 0 1504 *"},
        {[&] { RequestFriendReject("7", hear); }, "1505 {friendCode:7}", "'any':1",
         "502 1505 * | 0 1505 none | 0 1505 *"},
        {[&] { RequestFriendAllReject(hear); }, "1506", "'any':1", "502 1506 * | 0 1506 none | 0 1506 *"},
        {[&] { RequestFriendDelete("7", hear); }, "1507 {friendCode:7}", "'any':1",
         "502 1507 * | 0 1507 none | 0 1507 *"},
        {[&] { RequestFriendPoint("7", hear); }, "1508 {friendCode:7}", "'any':1",
         "502 1508 * | 0 1508 none | 0 1508 *"},
        {[&] { RequestFriendAllPoint(hear); }, "1509", "'any':1", "502 1509 * | 0 1509 none | 0 1509 *"},
        {[&] { RequestFriendSearch("7", hear); }, "1510 {friendCode:7}", "'any':1",
         "502 1510 * | 0 1510 none | 0 1510 *"},
        {[&] { RequestSupporterReward(hear); }, "1511", "'receiveCount':3,'updateGoods':" + price,
         "!false 0 | false 0 | true 3", paid},
        {[&] {
             // The team number isn't an argument of the call: selectTeamNo 2 in the body comes
             // from this index.
             owned().currentTeamIndex = 2;
             RequestFriendlyBattleIn("7", hear);
         },
         "1513 {selectTeamNo:2,friendCode:7}", "'any':1", "!502 | 0 | 0"},
        {[&] { RequestFriendlyBattleStart(hear); }, "1514", "'any':1", "!false | true | true"},
        {[&] {
             // The opponent is also taken from the account, and number 5 goes out as a friend
             // code. The expected body uses the same GetFriendCode, so this row doesn't pin down
             // the code's form. A draw is sent as 3.
             account().friendData.targetTeamInfoData.userSn = 5;
             RequestFriendlyBattleEnd(BattleResult::DRAW, hear);
         },
         "1515 {friendCode:" + GameCommon::GetFriendCode(5) + ",battleResult:3}", "'HeartCount':4,'IsReceivable':true",
         "!called | called | called",
         [&] { return account().friendData.friendMatchHeartCount == 4 && account().friendData.isfriendReceivable; }},
        {[&] { RequestFriendlyBattleReward(hear); }, "1516", "'any':1", "!none | none | *"},
        {[&] { RequestChatChannelInfo(hear); }, "210", "'any':1", "!502 none | 0 * | 0 *"},
    });
}

}  // namespace

}  // namespace zorvane
