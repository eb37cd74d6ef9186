/*
 * Puts a player's bag through the server's requests: exchanging pieces, using and selling items,
 * and opening and filling equipment presets. The fixture writes small tables, starts the server on
 * them, creates one player and edits the bag directly before logging in. Each test then compares
 * replies, error codes and the gold left with sums that follow from those tables.
 */
#include "server/rules/rewards.h"
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

class BagServer : public ServerTest {
protected:
    BagServer() {
        table("JItem_Sub",
              R"({"Id":1,"UseType":"CharacterPiece","Rarity":3},{"Id":2,"UseType":"CharacterPiece","Rarity":3},
                              {"Id":3,"UseType":"ChoiceItem"})");
        // One piece made costs 10 pieces of the same rarity and 7 gold.
        table("JCombineCharacterPiece", R"({"InputRarity":3,"InputCount":10,"OutputRarity":3,"GoodsCost":7})");
        table("JChoiceItem", R"({"Id":1,"GroupId":4,"Type":1,"ItemId":1,"ItemCount":999},
                                {"Id":2,"GroupId":3,"Type":2,"ItemId":7,"ItemCount":1,"EquipmentLv":3})");
        table("JEquipExp", R"({"CurrentLv":1},{"CurrentLv":2,"RequireExp":30},{"CurrentLv":3,"RequireExp":74})");
        table("JEquipmentPresetTab", R"({"GroupId":1},{"GroupId":2},{"GroupId":3})");
        table("JEquipmentPresetSlot", R"({"Id":11,"GroupId":1,"IsOpen":true},
            {"Id":12,"GroupId":1,"EquipmentPresetSlotUnlockItemId":1,"EquipmentPresetSlotUnlockItemCount":5},
            {"Id":13,"GroupId":1},{"Id":21,"GroupId":2,"IsOpen":true},{"Id":31,"GroupId":3,"IsOpen":true})");
        start();
        create("Packer");
        // The first player created has serial 1. The serial number of the new item is kept, as the
        // preset and sale requests name items by it.
        EXPECT_TRUE(game->amend(1, [this](Call& call) {
            call.player.subItem(1).itemCount = 30;
            call.player.subItem(3).itemCount = 1;
            gloves = call.player.addEquipItem(7).sn;
        }));
        logIn();
    }

    int64_t gloves = 0;
};

TEST_F(BagServer, PiecesAreExchangedForOthers) {
    const int gold = goods(GoodsId::GOLD);
    // Four would take 40 pieces of the 30 in the bag. The refusal must cost nothing: the gold at
    // the end is down by 3 * 7 = 21 only.
    EXPECT_EQ(ask<Protocol::CombineCharacterPiece>({.itemId = 1, .makeItemCount = 4}), NOT_ENOUGH_SUB_ITEM);
    const auto reply = get<Protocol::CombineCharacterPiece>({.itemId = 1, .makeItemCount = 3});
    EXPECT_EQ(engine::toJson(reply.updateSubItemList.at(0)), engine::toJson(UserSubItem{2, 3}));
    EXPECT_EQ(reply.delSubItemList.at(0).itemId, 1);
    EXPECT_EQ(goods(GoodsId::GOLD), gold - 21);
}

TEST_F(BagServer, NothingComesOfWrongCountsOrBoxes) {
    // The last count times 10 is 4,294,967,300, which wraps to 4 in 32 bits, so an unguarded
    // product would sell a huge number of pieces for four.
    for (const int count : {0, -1, 429'496'730})
        EXPECT_EQ(ask<Protocol::CombineCharacterPiece>({.itemId = 1, .makeItemCount = count}), INVALID_PACKET_DATA);
    EXPECT_EQ(ask<Protocol::SubItemSell>({.itemId = 1, .itemCount = 1}), NOT_SELLABLE);
    EXPECT_EQ(ask<Protocol::SubItemUse>({.itemId = 3, .itemCount = 1}), INVALID_ITEM_TYPE);
    // Choice 1 exists but belongs to group 4, so it must not be had through group 3.
    EXPECT_EQ(ask<Protocol::SubItemUseChoiceItem>({.groupId = 3, .ids = {1}}), INVALID_ITEM_TYPE);
}

TEST_F(BagServer, PresetsOpenInOrderAndAreKept) {
    const int gold = goods(GoodsId::GOLD);
    // Tab 2 is still closed, so tab 3 cannot be next; likewise slot 13 has to wait for slot 12.
    EXPECT_EQ(ask<Protocol::PreSetTapExpand>({.tabId = 3}), NOT_EXIST_PRESET);
    EXPECT_EQ(ask<Protocol::PreSetSlotExpand>({.tabId = 1, .slotId = 13}), NOT_EXIST_PRESET);
    get<Protocol::PreSetChangeTabName>({.tabId = 1, .changeTabName = "Cup"});
    get<Protocol::PreSetSlotExpand>({.tabId = 1, .slotId = 12});
    // A second start on the same folder shows that the changes were stored and not just held in
    // memory.
    start();
    logIn();
    const auto presets = get<Protocol::PreSetList>().preSetInfos;
    // The list has an entry for each open slot, here 11 and 12 of tab 1, and the second bears the
    // tab's name too.
    ASSERT_EQ(presets.size(), 2u);
    EXPECT_EQ(presets[1].tabName, "Cup");
    EXPECT_EQ(goods(GoodsId::GOLD), gold - 5);
}

TEST_F(BagServer, AnItemInAPresetIsCountedOnceAndNotSold) {
    // The gloves are refused in the first place for equipment and accepted in the second, which is
    // the one for their part.
    EXPECT_EQ(ask<Protocol::PreSetUpdate>({.preSetUpdateInfo = {1, 11, gloves}}), INVALID_EQUIP_PARTS);
    const ReqPreSetUpdate save{.preSetUpdateInfo = {1, 11, 0, gloves}};
    get<Protocol::PreSetUpdate>(save);
    // Saving the same preset again must first release what it held, or the count would be 2 and
    // the item could never be sold.
    EXPECT_EQ(get<Protocol::PreSetUpdate>(save).preSetUpdateEquipItemInfos.at(0).preSetCount, 1);
    EXPECT_EQ(ask<Protocol::EquipItemSell>({.snList = {gloves}}), CANT_SELL_PRESET_EQUIP);
    get<Protocol::PreSetALLRemove>({.tabId = 1, .slotId = 11});
    EXPECT_EQ(ask<Protocol::EquipItemSell>({.snList = {gloves}}), OK);
}

TEST_F(BagServer, AChosenItemHasTheExperienceOfItsLevel) {
    const auto reply = get<Protocol::SubItemUseChoiceItem>({.groupId = 3, .ids = {2}});
    EXPECT_EQ(reply.rewardDatabase.equipItemList.at(0).level, 3);
    // Experience is the sum over the levels passed: 30 for level 2 and 74 for level 3.
    EXPECT_EQ(reply.rewardDatabase.equipItemList.at(0).exp, 104);
}

}  // namespace
}  // namespace server
