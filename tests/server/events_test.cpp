/*
 * Checks that events which run on certain days change what a story win pays and what reinforcing
 * costs. The tables set up a weekly buff for Thursdays and a drop lasting one day, and at() moves
 * the clock into and out of them. Amounts are measured as the difference in gold before and after
 * a request. Boosts a player has bought are put straight into the player's buffs.
 */
#include "tests/server/server_fixture.h"

namespace server {
namespace {

// On the second of May, a Thursday, gold from the story is up by 20%, reinforcing costs less, and the story drops more.
class EventsTest : public ServerTest {
protected:
    EventsTest() {
        table("GlobalBuff", R"({"Id":8,"PackageBuffId":1,"FirstDay":4,"LastDay":4},
                               {"Id":9,"PackageBuffId":2,"FirstDay":4,"LastDay":4})");
        // The global buffs use packages 1 and 2. The other three wait for the test that gives them
        // to the player as bought boosts.
        table("JPackageBuff", R"({"Id":1,"PackageBuffName":"Name","PackageBuffType":"Gold_Get_Story","Value":20},
                                 {"Id":2,"PackageBuffType":"Gold_Reduce_Equip_ReinForce","Value":10},
                                 {"Id":3,"PackageBuffType":"Gold_Get_Story","Value":50},
                                 {"Id":4,"PackageBuffType":"AccountExp_Get_Story","Value":50},
                                 {"Id":5,"PackageBuffType":"Gold_Get_ChallengeTower","Value":50})");
        table("JItem_Equip", R"({"Id":7,"AbleToGrow":true})");
        table("JEquipReinforce", R"({"Reinforce":1,"GoodsCost":1000})");
        // In each list of the drop, the one entry with a weight is the 7 gold or the 3 pieces of
        // item 9, so the drop is certain.
        table("JGlobalData", R"({"StartCharacter":[1],"DefaultMaxShoes":99,"EquipMaxReinforce":9,
                                 "GlobalDropStartDay":"2024-05-02 00:00:00",
                                 "GlobalDropEndDay":"2024-05-03 00:00:00","GlobalDropGoodsId":1,
                                 "GlobalDropGoodsCount":[0,7],"GlobalDropGoodsRate":[0,1],"GlobalDropSubItemId":9,
                                 "GlobalDropSubItemCount":[3],"GlobalDropSubItemRate":[1]})");
        start();
        create("Guest");
    }
    // Noon, well away from the midnights at which the events begin and end.
    void at(int day) { now = engine::moment(2024, 5, day, 12).count; }
    ResStoryStageBattleEnd win() {
        get<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 11});
        get<Protocol::StoryStageBattleStart>();
        ReqStoryStageBattleEnd end{.stageId = 11};
        end.battleResult = static_cast<int>(BattleResult::WIN);
        return get<Protocol::StoryStageBattleEnd>(end);
    }
    // Includes the gold that was dropped as well as the stage's own.
    int goldOfAWin() {
        const int before = goods(GoodsId::GOLD);
        win();
        return goods(GoodsId::GOLD) - before;
    }
};

TEST_F(EventsTest, TheStoryDropsAndPaysMoreWhileTheyRun) {
    EXPECT_EQ(goldOfAWin(), 100);
    at(2);
    // The stage's 100 are raised by 20%, while the 7 dropped come on top and are not raised.
    EXPECT_EQ(goldOfAWin(), 120 + 7);
    const ResStoryStageBattleEnd reply = win();
    EXPECT_EQ(std::pair(reply.globalDropGoods->goodsId, reply.globalDropGoods->goodsCount), std::pair(1, 7));
    EXPECT_EQ(std::pair(reply.globalDropSubItem->itemId, reply.globalDropSubItem->itemCount), std::pair(9, 3));
    // Both wins of this day dropped 3.
    EXPECT_EQ(reply.rewardDatabase.subItemList.at(0).itemCount, 6);  // a total
    at(3);
    EXPECT_EQ(goldOfAWin(), 100);
    EXPECT_EQ(win().globalDropGoods->goodsCount, 0);
}

TEST_F(EventsTest, BoughtBoostsCountOnTopAndForTheirOwnMode) {
    at(2);
    game->amend(game->playerOn(connection)->serial, [this](Call& call) {
        // The boosts last for a single tick, which is enough because the clock stands still during
        // the win.
        for (const int id : {3, 4, 5}) call.player.buffs.push_back({id, now, now + 1});
    });
    const int exp = game->playerOn(connection)->info.exp;
    // The boosts multiply: 100 becomes 120 and then 180, not the 170 that adding 20% and 50% would
    // give. The boost for the tower has no part in it.
    EXPECT_EQ(goldOfAWin(), 180 + 7);
    // Half as much again on 6.
    EXPECT_EQ(game->playerOn(connection)->info.exp - exp, 9);
}

TEST_F(EventsTest, PricesFollowWhatTheClientWasTold) {
    get<Protocol::UserBuffList>();
    const auto told = engine::fromJson<ResGlobalBuffList>(events[EventCode::InformGlobalBuffList]);
    ASSERT_EQ(told->buffList.size(), 2u);  // they are yet to begin
    EXPECT_EQ(told->buffList[0].title, "Name");
    EXPECT_EQ(told->buffList[0].buffSn, 8);
    for (const int day : {1, 2}) {
        at(day);
        int64_t sn = 0;
        // A new item for each day, since the table has a price for the first step alone.
        game->amend(game->playerOn(connection)->serial, [&](Call& call) { sn = call.player.addEquipItem(7).sn; });
        const int before = goods(GoodsId::GOLD);
        get<Protocol::EquipItemReinforce>({.sn = sn});
        // The list was sent on the day before the buff and names its start in advance, so the
        // price falls by 10% on the 2nd and not earlier.
        EXPECT_EQ(before - goods(GoodsId::GOLD), day == 1 ? 1000 : 900);
    }
    at(3);
    get<Protocol::GoodsInfo>();  // as a client asks at midnight
    const auto next = engine::fromJson<ResGlobalBuffList>(events[EventCode::InformGlobalBuffList]);
    // With Thursday over, the list already tells of the next one, a week later.
    EXPECT_EQ(next->buffList[0].startTime, engine::moment(2024, 5, 9).count);
}

}  // namespace
}  // namespace server
