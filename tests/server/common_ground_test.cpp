/*
 * Tests rules that many requests share: paying, granting rewards, periods, task counting,
 * refilling shoes, attendance, and refusing bad input. Some tests call the rule functions on a
 * bare player through a Call, with no request involved; the others go through the fixture's server
 * and read replies and events. The events at hand are those of the latest request, so they must be
 * read before the next one is sent. Time passes only when a test adds to now.
 */
#include "engine/base/compare.h"
#include "server/rules/goods.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"
#include "tests/server/server_fixture.h"

namespace server {

namespace {

using enum ResponseResult;

// Also works on a player directly, as an operation would.
class CommonGround : public ServerTest {
protected:
    // The three requests have to come in this order; a start without the first is refused with
    // INVALID_BATTLE_SEQUENCE. A win costs 6 shoes.
    void winStage() {
        get<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 11});
        get<Protocol::StoryStageBattleStart>();
        get<Protocol::StoryStageBattleEnd>(won(11));
    }
    static ReqStoryStageBattleEnd won(int stageId) {
        ReqStoryStageBattleEnd end{.stageId = stageId};
        end.battleResult = static_cast<int>(BattleResult::WIN);
        return end;
    }
    // Sends a request itself, so it can set off a new day and replaces the events of the request
    // before. Weekly missions come before daily ones.
    std::vector<int> missionCounts() {
        std::vector<int> counts;
        for (const MissionInfo& mission : get<Protocol::MissionList>().missionList) counts.push_back(mission.count);
        return counts;
    }

    Player player;
    // The bundle test writes its tables after this is built and still has them found.
    Tables tables{(folder / "tables").string()};
    engine::Random random{1};
    // Has to stay below the members it is built from, since members are initialised in the order
    // of their declaration.
    Call call{player, tables, random, now};
};

TEST_F(CommonGround, GemsArePaidWithTheFreeOnesFirst) {
    struct Case {
        int price;
        ResponseResult result;
        int paid, free;
    };
    // Goods 2 are the paid gems and 3 the free ones. A price of 70 takes the 30 free ones and 40
    // of the 50 paid, leaving 10 and 0. A price of 81 is one more than both hold together and
    // takes nothing.
    for (const Case& c : {Case{20, OK, 50, 10}, Case{70, OK, 10, 0}, Case{81, NOT_ENOUGH_BLUE_COIN, 50, 30},
                          Case{-1, INVALID_PACKET_DATA, 50, 30}}) {
        player.goods = {{2, 50}, {3, 30}};
        std::vector<UserGoods> totals;
        EXPECT_EQ(pay(call, 2, c.price, totals), c.result) << c.price;
        EXPECT_EQ(std::pair(player.purse(2).goodsCount, player.purse(3).goodsCount), std::pair(c.paid, c.free));
        // One total for each purse that changed: one for a price of 20, two for 70, none for a
        // refusal.
        EXPECT_EQ(totals.size(), size_t((c.paid != 50) + (c.free != 30)));
    }
    engine::Nested<UserGoods> total;
    // The last case was refused, so the purses still hold 50 and 30. A price in free gems also
    // falls back on the paid ones: 30 and 10 make the 40. With room for one total, the purse
    // touched last is told.
    EXPECT_EQ(pay(call, 3, 40, total), OK);
    EXPECT_EQ(std::pair(total->goodsId, total->goodsCount), std::pair(2, 40));
    EXPECT_EQ(player.purse(3).goodsCount, 0);
    EXPECT_EQ(pay(call, 1, 1, total), NOT_ENOUGH_GOLD);
}

TEST_F(CommonGround, MaterialsAreReportedAsLeftOrUsedUp) {
    player.subItems = {{1, 5}, {2, 3}};
    std::vector<UserSubItem> totals;
    std::vector<int> usedUp;
    constexpr ProductType item = ProductType::SUB_ITEM;
    // Of the first item 5 - 2 = 3 are left, the second is used up, and the entry with id 0 and
    // count 0 is passed over.
    EXPECT_EQ(payMaterials(call, {{item, 1, 2}, {item, 2, 3}, {item, 0, 0}}, totals, usedUp), OK);
    EXPECT_EQ(engine::toJson(totals), R"([{"itemId":1,"itemCount":3}])");
    // A stack that is used up is taken out of the player's list, not kept with a count of 0.
    EXPECT_EQ(engine::toJson(player.subItems), engine::toJson(totals));
    EXPECT_EQ(usedUp, std::vector{2});
    EXPECT_EQ(payMaterials(call, {{item, 1, 4}}, totals, usedUp), NOT_ENOUGH_SUB_ITEM);
    EXPECT_EQ(payMaterials(call, {{item, 1, -4}}, totals, usedUp), INVALID_PACKET_DATA);
}

TEST_F(CommonGround, ABundleNamesEachStackOnceWithItsTotal) {
    // The weights leave no room for chance. Group 1 is drawn twice, and each draw gives 3 of item
    // 9 at random, as item 8 has weight 0, and 1 as the fixed part. That makes 8, and with the 10
    // already there 18.
    table("JReward", R"({"Id":1,"RewardGroup1":1,"ItemCount1Min":2,"ItemCount1Max":2,"ItemRate1":1000,
                         "RewardGroup2":2,"ItemCount2Min":1,"ItemCount2Max":1,"ItemRate2":1000})");
    table("JRewardGroup", R"({"Id":1,"ProductType":3,"RandomItemId":[8,9],"RandomItemRatio":[0,5],
                              "RandomItemCount":[1,3],"FixItemId":[9],"FixitemCount":[1]},
                             {"Id":2,"ProductType":4,"ClassRarity":[0,100],"HighGrade":[0,0,100]})");
    // Character 2 alone has both rarity 2 and grade 3, which the weights of group 2 ask for.
    table("JCharacter", R"({"Id":1,"Rarity":2,"Grade":2},{"Id":2,"Rarity":2,"Grade":3},{"Id":3,"Rarity":1,"Grade":3})");
    player.subItems = {{9, 10}};
    RewardDatabase bundle;
    grant(call, 1, bundle);
    EXPECT_EQ(engine::toJson(bundle.subItemList), R"([{"itemId":9,"itemCount":18}])");
    ASSERT_EQ(bundle.characterList.size(), 1u);
    EXPECT_EQ(bundle.characterList[0].characterId, 2);
}

// The end of a period is the first moment of the next one. This Sunday still belongs to the week
// of Monday the 19th, and February 2024 has 29 days.
TEST(Periods, WeeksBeginOnMondayAndMonthsHaveTheirLength) {
    const int64_t sunday = engine::moment(2024, 2, 25, 23, 59).count;
    EXPECT_EQ(startOf(Period::Week, sunday), engine::moment(2024, 2, 19).count);
    EXPECT_EQ(endOf(Period::Week, sunday), engine::moment(2024, 2, 26).count);
    EXPECT_EQ(endOf(Period::Month, sunday), engine::moment(2024, 3, 1).count);
}

TEST_F(CommonGround, OneWinCountsForEveryKindOfTask) {
    // Shared by several tables, so that one win moves them all from 0 to 1 of 2.
    const std::string clears = R"("ConditionType":"Story_Clear","Count":2,"MissionUse":true)";
    // The second mission asks for stage 12, so winning stage 11 must leave it at 0.
    table("JDailyMission", "{\"Id\":1," + clears + "},{\"Id\":2,\"ConditionValue\":12," + clears + "}");
    table("JAchievement", R"({"AchievementGroup":1,"AchievementGrade":1,)" + clears + R"(},
        {"AchievementGroup":2,"AchievementGrade":1,"ConditionType":"Account_LevelUp","MissionUse":true})");
    // The second quest ended long ago and must not show up in the list.
    table("JQuest", R"({"Id":1},{"Id":2,"EndTime":"2020-01-01"})");
    table("JQuestMission",
          R"({"QuestId":1,"Step":1,"ConditionType":"Story_ClearAchieve","ConditionValue":11,"Count":1})");
    table("JGuideMission", R"({"Id":1})");
    // The task of day 2 does not count yet on the first day, so the event names the first task
    // alone.
    table("JGuideMissionList",
          R"({"Id":1,"GroupId":1,"Day":1,)" + clears + R"(},{"Id":2,"GroupId":1,"Day":2,)" + clears + "}");
    table("JGoldenPass", R"({"Id":1})");
    table("JGoldenPassMission", R"({"Id":1,"MissionType":"Daily",)" + clears + "}");
    create("name");
    winStage();
    using enum EventCode;
    EXPECT_EQ(events[InformUpdateMissionList],
              R"({"updateList":[{"missionType":1,"missionId":1,"count":1,"rewardCompleted":0}]})");
    EXPECT_EQ(events[InformUpdateAchievementList], engine::toJson(ResAchievementUpdateList{{{1, 1}, {2, 2}}}));
    EXPECT_EQ(events[InformUpdateQuestList], engine::toJson(ResQuestUpdateList{{{1, 1, 1}}}));
    EXPECT_EQ(events[INformUpDateGuideMission], engine::toJson(ResGetGuideMission{{}, {{1, 1, 1}}}));
    EXPECT_EQ(events[InformUpdateGoldenPassMissionList], engine::toJson(ResGoldenPassMissionList{{{1, 1, 1, 1}}}));

    // The second win brings the missions to their goal of 2. The third finds them complete and has
    // nothing to tell about them.
    winStage();
    winStage();
    EXPECT_EQ(events.size(), 1u);  // only the achievement counts past its goal
    // The counts must come back from what was kept: missions stopped at 2, the achievement at 3.
    start();
    logIn();
    EXPECT_EQ(missionCounts(), (std::vector{2, 0}));
    EXPECT_EQ(get<Protocol::AchievementList>().achieveList[0].count, 3);
    EXPECT_EQ(get<Protocol::QuestList>().quests.size(), 1u);
}

TEST_F(CommonGround, LookingAtFullShoesWritesNothingAndBanksNoTime) {
    create("name");
    get<Protocol::GoodsInfo>();
    // A copy, as the comparison below would otherwise hold the player against itself.
    const Player before = *game->playerOn(connection);
    now += engine::oneHour.count;
    // While the shoes are full, the refill time moves along with the clock, so the idle hour gives
    // no credit after the win.
    EXPECT_EQ(get<Protocol::UserInfo>().shoesUpTime, now);
    EXPECT_EQ(goods(GoodsId::SHOES), 20);
    EXPECT_TRUE(engine::sameFields(before, *game->playerOn(connection)));
    winStage();
    EXPECT_EQ(goods(GoodsId::SHOES), 14);
    for (const int shoes : {15, 17}) {
        // One shoe comes back a minute. The first minute and a half gives one and leaves half a
        // minute; with the next, two more are due, so 14 becomes 15 and then 17.
        now += engine::oneMinute.count * 3 / 2;  // the odd half counts towards the next one
        EXPECT_EQ(goods(GoodsId::SHOES), shoes);
    }
}

TEST_F(CommonGround, DaysAndWeeksBeginAnew) {
    const std::string logIns = R"({"Id":1,"ConditionType":"Account_Count_Login","Count":9,"MissionUse":true})";
    table("JDailyMission", logIns);
    table("JWeeklyMission", logIns);
    create("name");  // on a Wednesday
    logIn();
    EXPECT_EQ(missionCounts(), (std::vector{1, 1}));
    now += engine::oneDay.count;
    // A refused request leaves the new day to the next one.
    EXPECT_EQ(ask<Protocol::StoryStageBattleStart>({}), INVALID_BATTLE_SEQUENCE);
    EXPECT_TRUE(events.empty());
    // The first request that succeeds opens the new day and brings the new mission list along.
    get<Protocol::GoodsInfo>();
    EXPECT_TRUE(events.contains(EventCode::InformMissionList));
    EXPECT_EQ(missionCounts(), (std::vector{2, 1}));  // the week's, then the day's
    // From Thursday to Monday, so the week begins anew together with the day. No log-in is needed
    // for the day to count.
    now += 4 * engine::oneDay.count;
    EXPECT_EQ(missionCounts(), (std::vector{1, 1}));
}

TEST_F(CommonGround, AttendanceMailsOneRewardADay) {
    // Mail lasts 30 hours here, so after two days the first reward has expired while the second, a
    // day old, is still there.
    table("JGlobalData",
          R"({"PostExpiryHour":30,"PostHistoryExpiryHour":99,"PostDisplayLimitCount":9,"PostHistoryLimitCount":9})");
    table("JAttendanceInfo", R"({"Id":1,"ResetType":1})");
    table("JAttendanceReward",
          R"({"ProductType":1,"ItemRewardId":1,"Count":5},{"ProductType":1,"ItemRewardId":1,"Count":7})");
    create("name");
    const auto attend = [&] {
        const AttendanceInfo board = get<Protocol::AttendanceReward>().attendanceList.at(0);
        return std::pair(board.preRewardId, board.rewardId);
    };
    // The pair is the reward taken before and the one given now, counted from 0, with -1 for none.
    // A second look on the same day gives nothing, nor does the third day, as there are two
    // rewards.
    EXPECT_EQ(attend(), std::pair(-1, 0));
    EXPECT_EQ(attend(), std::pair(0, -1));
    now += engine::oneDay.count;
    EXPECT_EQ(attend(), std::pair(0, 1));
    now += engine::oneDay.count;
    EXPECT_EQ(attend(), std::pair(1, -1));

    const ResPostList mailbox = get<Protocol::PostList>();
    ASSERT_EQ(mailbox.postList.size(), 1u);  // the first has expired
    const int64_t sn = mailbox.postList[0].postSn;
    // A mail named twice spoils the whole request. Nothing is paid, so the mail can still be
    // received below, and the 7 gold arrive once.
    EXPECT_EQ(ask<Protocol::PostReceive>({.postSnList = {sn, sn}}), NOT_FOUND_POST);
    get<Protocol::PostReceive>({.postSnList = {sn}});
    EXPECT_EQ(goods(GoodsId::GOLD), 10'007);
    EXPECT_EQ(get<Protocol::PostHistory>().postHistoryList.size(), 2u);  // with the one that has expired
}

TEST_F(CommonGround, ANewWelcomeBoardLeavesOldPlayersTheirWeek) {
    // The second board opens a day after the first player is created, so that player ends up with
    // both, while the newcomer gets one.
    table("JAttendanceInfo", R"({"Id":2,"ResetType":2,"GroupId":2},
                                {"Id":3,"ResetType":1,"GroupId":3,"StartTime":"2024-05-02 00:00:00"})");
    // Group 2 holds a single reward, so its board is through after one day.
    table("JAttendanceReward", R"({"GroupId":2},{"GroupId":3},{"GroupId":3})");
    create("name");
    const auto boards = [&] { return get<Protocol::AttendanceReward>().attendanceList.size(); };
    EXPECT_EQ(boards(), 1u);
    now += engine::oneDay.count;
    const std::vector<AttendanceInfo> both = get<Protocol::AttendanceReward>().attendanceList;
    ASSERT_EQ(both.size(), 2u);
    EXPECT_EQ(both[0].rewardId, 0) << "the week begins again";
    create("newcomer");
    EXPECT_EQ(boards(), 1u);
}

TEST_F(CommonGround, ListsTellWhatWasClearedAndCollected) {
    table("JSubStoryStage", R"({"Id":5})");
    table("JCollectionTeam", R"({"TeamId":1})");
    table("JCollectionData", R"({"Id":1,"TeamId":1,"CollectionSlot":[3,4]})");
    create("name");
    winStage();
    EXPECT_EQ(engine::toJson(get<Protocol::UserStoryWorldList>().userWorldList),
              engine::toJson(std::vector{UserWorld{1, 0, 2}}));
    get<Protocol::SubStoryStageBattleIn>({.selectTeamNo = 1, .stageId = 5});
    get<Protocol::SubStoryStageBattleStart>();
    get<Protocol::SubStoryStageBattleEnd>(won(5));
    EXPECT_EQ(get<Protocol::SubStoryStageList>().userStageList.at(0).stageId, 5);

    // Serial 1 stays alone in the team, so serial 3 is in no place of it when it is sold.
    get<Protocol::TeamEdit>({.teamNo = 1, .leaderSn = 1, .teamCharacterSnList = {1, 0, 0, 0, 0}});
    get<Protocol::CharacterSell>({.sellCharacterSnList = {3}});
    // One flag for each slot, each with a comma behind it. The sold character still counts as
    // collected.
    EXPECT_EQ(get<Protocol::CollectionList>().characterCollectionList.at(0).hasCharacterList, "1,0,");
}

TEST_F(CommonGround, EveryListOfTheLogInIsAnswered) {
    // These are the real tables, found relative to the working directory, and the folder is a new
    // one, so the account has to be created again.
    game.emplace(GameServer::Settings{.folder = (folder / "sample").string(), .tables = "data/tables"});
    create("name");
    // Each of these must be answered for a new account from a body with nothing but the token.
    for (const int id : {301,  400,  600,  9000, 500,  700,  800,  4001, 1000, 1001, 4600, 1200, 1100, 6500,
                         1502, 2000, 1600, 303,  1400, 1405, 902,  206,  208,  1700, 1402, 9100, 4502, 1800,
                         312,  5100, 5000, 1300, 1350, 1916, 7500, 1906, 4900, 4901, 308,  315})
        EXPECT_EQ(send(Protocol(id), R"({"userToken":")" + token + "\"}"), OK) << id;
    EXPECT_GT(get<Protocol::ChallengeTowerClearList>().towerTicket, 0);
    EXPECT_FALSE(get<Protocol::ShopList>().shopList.empty());
    EXPECT_FALSE(get<Protocol::PreSetList>().preSetInfos.empty());
}

TEST_F(CommonGround, RefusesEmptyKeysControlCharactersAndNegativeCounts) {
    const int guest = static_cast<int>(AccountType::DEVELOPER), signedIn = static_cast<int>(AccountType::LUDOVIA);
    EXPECT_EQ(ask<Protocol::AccountCreate>({.accountType = signedIn, .userId = "id", .name = "name"}),
              INVALID_PACKET_DATA);
    // The last name holds U+0085, a control character that takes two bytes in UTF-8, so looking
    // for low bytes alone would miss it.
    for (const char* name : {"", " ", "a\nb", "a\x7F", "a\u0085"})
        EXPECT_EQ(ask<Protocol::AccountCreate>({.accountType = guest, .name = name}), INVALID_PACKET_DATA) << name;
    create("なまえ");
    EXPECT_EQ(ask<Protocol::TutorialInfoSave>({.tutorialStep = -1}), INVALID_TUTORIAL_STEP);
    // A lower step is accepted but does not take the player back.
    for (const int step : {3, 1}) get<Protocol::TutorialInfoSave>({.tutorialStep = step});
    EXPECT_EQ(get<Protocol::UserInfo>().tutorialStep, 3);
    get<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 11});
    get<Protocol::StoryStageBattleStart>();
    // Two copies, so that each negative number is refused on its own account.
    ReqStoryStageBattleEnd actions = won(11), conditions = won(11);
    actions.battleCount[4] = conditions.conditionValue[1] = -1;
    EXPECT_EQ(ask<Protocol::StoryStageBattleEnd>(actions), INVALID_PACKET_DATA);
    EXPECT_EQ(ask<Protocol::StoryStageBattleEnd>(conditions), INVALID_PACKET_DATA);
    // The refusals have left the battle open, so an honest end is still accepted.
    EXPECT_EQ(ask<Protocol::StoryStageBattleEnd>(won(11)), OK);
}

}  // namespace

}  // namespace server
