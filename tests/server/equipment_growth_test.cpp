/*
 * Tests what can be done with a piece of equipment: feeding it others, composing, reinforcing and
 * opening nodes. The constructor writes small tables whose numbers leave little to chance, then
 * gives the player Smith four items through amend(), outside any request. The tests name the items
 * by their place in sn, so the order in which they were given matters.
 */
#include "game/net/protocol/equipment_operations.h"
#include "server/rules/rewards.h"
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

class EquipmentGrowth : public ServerTest {
protected:
    EquipmentGrowth() {
        table("JGlobalData", R"({"EquipMaxLevel":3,"EquipMaxReinforce":10})");
        table("JItem_Equip", R"({"Id":7,"AbleToGrow":true,"EquipExp":15,"RandomOptionCount":2,"ComposeGoldCost":5,
                                 "NodeType":"A"},{"Id":8})");
        // An item fed to another is worth 15, which covers the 10 for level 2 but not 10 more for
        // level 3.
        table("JEquipExp", R"({"CurrentLv":2,"RequireExp":10},{"CurrentLv":3,"RequireExp":10})");
        table("JEquipOption", R"({"Id":1,"GroupProb":1,"StartSetValue":4},{"Id":2,"GroupProb":1,"StartSetValue":4})");
        // The first step is certain to succeed. The second has no chance given and is there to
        // fail at a price of 30.
        table("JEquipReinforce", R"({"Reinforce":1,"ReinforceProb":100},{"Reinforce":2,"GoodsCost":30})");
        // No equipment 99 is in the tables, so producing it must end in TABLE_ERROR.
        table("JEquipProduction", R"({"Id":1,"ResultEquipmentId":99})");
        table("JEquipNodeMap", R"({"Id":1,"NodeType":"A","Num":1,"StartNum":true,"OpenNum":[2]},
                                  {"Id":2,"NodeType":"A","Num":2})");
        start();
        create("Smith");
        const int64_t serial = game->playerOn(connection)->serial;
        game->amend(serial, [this](Call& call) {
            RewardDatabase given;
            give(call, {{ProductType::EQUIP_ITEM, 7, 3}, {ProductType::EQUIP_ITEM, 8, 1}}, given);
            for (const UserEquipItem& item : given.equipItemList) sn.push_back(item.sn);
            // Locked after the serials are noted, as it is found by its serial.
            call.player.equipItem(sn[2])->isLock = true;
        });
    }

    std::vector<int64_t> sn;  // three of a kind, the last of them locked, and another
};

TEST_F(EquipmentGrowth, ARefusedMaterialCostsNothing) {
    const auto feed = [&](std::vector<int64_t> materials) {
        return ask<Protocol::EquipItemLevelUp>({.sn = sn[0], .materialSnList = materials});
    };
    EXPECT_EQ(feed({sn[1], sn[2]}), IS_LOCKED);
    // The second mention finds nothing, as one item cannot be used up twice.
    EXPECT_EQ(feed({sn[1], sn[1]}), NOT_FOUND_EQUIP_ITEM);
    EXPECT_EQ(feed({sn[0]}), INVALID_PACKET_DATA);
    EXPECT_EQ(ask<Protocol::EquipItemCompose>({.equipSnList = {sn[0], sn[3]}}), INVALID_EQUIPITEM_COMPOSE);
    EXPECT_EQ(ask<Protocol::EquipUpgrade>({.equipSn = sn[0], .materialSn = sn[1]}), CAN_NOT_BE_UPGRADE_EQUIP_ITEM);
    EXPECT_EQ(ask<Protocol::EquipItemProduction>({.productionId = 1, .materialEquipItemSn = sn[0]}), TABLE_ERROR);
    // In the requests above a good material often stands beside the bad one, so a loss would show
    // here. Feeding sn[1] afterwards proves it is still there.
    EXPECT_EQ(get<Protocol::EquipItemList>().equipItemList.size(), 4);
    EXPECT_EQ(get<Protocol::EquipItemLevelUp>({.sn = sn[0], .materialSnList = {sn[1]}}).updateEquipItem->level, 2);
}

TEST_F(EquipmentGrowth, ASuccessRaisesOneOptionAndAFailureIsPaidFor) {
    const UserEquipItem item = *get<Protocol::EquipItemReinforce>({.sn = sn[0]}).updateEquipItem;
    // Two options are drawn from a table of two without repeating, so only their order is open,
    // and so is which of them is raised.
    EXPECT_TRUE(item.equipOptionId == "1,2" || item.equipOptionId == "2,1") << item.equipOptionId;
    EXPECT_TRUE(item.optionReinforceValue == "1,0" || item.optionReinforceValue == "0,1");

    const int gold = goods(GoodsId::GOLD);
    const auto failed = get<Protocol::EquipItemReinforce>({.sn = sn[0]});
    EXPECT_FALSE(failed.success);
    EXPECT_EQ(failed.updateEquipItem->reinforceValue, 1);
    // The price is taken although the value stays at 1.
    EXPECT_EQ(goods(GoodsId::GOLD), gold - 30);
}

TEST_F(EquipmentGrowth, NodesOpenInTheirOrderAndOnce) {
    // Node 1 is the start and opens node 2, so the same choice of node 2 is refused first and
    // accepted last.
    for (const auto& [node, result] : {std::pair{2, INVALID_NODE_TYPE}, {1, OK}, {1, ALREADY_CHOICE_NODE}, {2, OK}})
        EXPECT_EQ(ask<Protocol::EquipNodeChoice>({.equipSn = sn[0], .nodeId = node}), result) << node;
}

TEST_F(EquipmentGrowth, ExperienceStopsAtTheGreatestNumber) {
    constexpr int kGreatest = std::numeric_limits<int>::max();
    // The material's 15 would carry this past the greatest int, so the sum has to stop there
    // instead of wrapping round. Smith is the only account and has serial 1.
    game->amend(1, [this](Call& call) { call.player.equipItem(sn[0])->exp = kGreatest - 1; });
    const auto reply = get<Protocol::EquipItemLevelUp>({.sn = sn[0], .materialSnList = {sn[1]}});
    EXPECT_EQ(reply.updateEquipItem->exp, kGreatest);
}

}  // namespace
}  // namespace server
