/*
 * Checks, request by request, what the game sends for the player's belongings, what the caller's
 * callback hears and how the held records change. Most tests are tables handed to check: a row has
 * the call, the expected "id body" text, the reply body, the expected hearing in three cases split
 * by bars, and often a predicate over the records. Rows don't build on each other, so each one's
 * numbers count from the same starting records. The remaining tests use attempt to send one call
 * with one chosen reply and then inspect the records directly.
 */
#include "game/account/areas/equip_presets.h"
#include "game/net/requests/character_requests.h"
#include "game/net/requests/equipment_requests.h"
#include "game/net/requests/preset_requests.h"
#include "game/net/requests/sub_item_requests.h"
#include "game/net/requests/team_requests.h"
#include "tests/net/requests_fixture.h"

namespace zorvane {

namespace {

using namespace steps;
using namespace testPhotonServer;

using OwnedRequests = RequestsTest;

TEST_F(OwnedRequests, Characters) {
    // One reply serves the level, lock and main rows, and each predicate looks only at the field
    // its call is about.
    const std::string grown = "'updateCharacter':{'sn':2,'characterId':1010311,'level':9,'isLock':true,'isMain':true}";
    // Counts in a reply are new totals, not differences: 201 goes to 4 and 202 to 1. Stack 221 is
    // deleted, and 999 is an extra id in the delete list that must not disturb the rest.
    const std::string grownAndPaid =
        grown + ",'updateGoods':" + price +
        ",'updateSubItemList':[{'itemId':201,'itemCount':4},{'itemId':202,'itemCount':1}],'delSubItemList':[221,999]";
    // Looks the record up again at each use, because a reply may remove it or put another object
    // in its place.
    const auto held = [](int64_t serial) { return owned().GetUserCharacter(serial); };
    // Asks for the same object as well as the new level: the pointer the caller already holds must
    // see the change. A stack that is gone reads as -1, which sets it apart from a count of zero.
    const auto isGrownAndPaid = [&] {
        return character->Level == 9 && held(2) == character && paid() && stack(201) == 4 && stack(202) == 1 &&
               stack(221) == -1;
    };
    // Level-up differs from the calls after it: the held record 2 reaches level 9 while the old
    // pointer stays at level 1, so the record is replaced instead of updated in place. Some
    // effects are worked out by the game, since the reply doesn't carry them: making 2 the main
    // character clears the flag on 1, clearing skills puts the special skill at 1, and moving 2 to
    // the locker takes it off the held list. A slotCount of 3 becomes a size of 75 for characters
    // but is stored as 3 for the locker.
    check({
        {[&] { RequestCharacterLevelUp(character, {1}, hear); }, "502 {characterSn:2,materialSnList:[1]}",
         "'delCharacterList':[1],'updateGoodsList':[" + price + "]," + grown, "!false none | true none | true *",
         [&] { return paid() && !held(1) && held(2)->Level == 9 && character->Level == 1; }},
        {[&] {
             // Spending 6 of the 10 held in stack 201 agrees with the total of 4 in the reply.
             RequestCharacterUpGrade(character, {1, 60}, {{201, 6}}, hear);
         },
         "505 "
         "{characterSn:2,goodsList:{goodsId:1,goodsCount:60,lastUpdateTime:0},subItemList:[{itemId:201,itemCount:6}]}",
         grownAndPaid, "!false none | true none | true *", [&] { return isGrownAndPaid(); }},
        {[&] { RequestCharacterTrencend(character, 1, {}, {}, hear); },
         "506 {characterSn:2,materialSn:1,goodsList:{goodsId:0,goodsCount:0,lastUpdateTime:0},subItemList:[]}",
         "'delCharacterSn':1," + grownAndPaid, "!false | true | true", [&] { return isGrownAndPaid() && !held(1); }},
        {[&] { RequestCharacterAwaken(character, 3, hear); }, "511 {characterSn:2,awakenSlot:3}", grownAndPaid,
         "!false | true | true", [&] { return isGrownAndPaid(); }},
        {[&] { RequestCharacterSKillReinforce(2, eSkillType::PowerSkill, hear); }, "504 {characterSn:2,skillType:7}",
         "'powerShootLevel':3,'defenceSkillLevel':2,'updateGoods':" + price, "!false | true | true",
         [&] { return paid() && character->PowerSkillLevel == 3 && character->DefenceSkillLevel == 2; }},
        {[&] { RequestCharacterSKillClear(2, hear); }, "510 {characterSn:2}", "'updateGoods':[" + price + "]",
         "!false | true | true", [&] { return paid() && character->SpecialSkillLevel == 1; }},
        {[&] { RequestCharacterLock(character, true, hear); }, "507 {characterSn:2,isLock:true}", grown,
         "!false none | true none | true *", [&] { return character->IsLock; }},
        {[&] { RequestCharacterMain(character, hear); }, "509 {beforeCharacterSn:1,selectedCharacterSn:2}", grown,
         "!false | true | true", [&] { return character->IsMain && !held(1)->IsMain; }},
        {[&] {
             // The repeated serial is sent once and the order is kept, so 2, 7, 2 goes out as
             // [2,7]. Serial 7 isn't held, and its presence in the reply's delete list must not
             // keep 2 from being removed.
             RequestCharacterSellItem({2, 7, 2}, hear);
         },
         "508 {sellCharacterSnList:[2,7]}", "'delCharacterSnList':[2,7]," + bundle,
         "!false none | false none | true 50", [&] { return rewarded() && !held(2); }},
        {[&] { RequestCharacterExtract(2, hear); }, "512 {characterSn:2}",
         "'delCharacterSn':2,'updateSubItemList':[{'itemId':202,'itemCount':5}]", "!none | none | *",
         [&] { return !held(2) && stack(202) == 5; }},
        {[&] { RequestCharacterPieceCombine(pieces, 1, 6, hear); }, "704 {itemId:221,makeItemCount:1}",
         "'updateSubItemList':[{'itemId':201,'itemCount':12}],'goodsList':[" + price + "]",
         "!false none | true * | true *", [&] { return paid() && stack(221) == 4 && stack(201) == 12; }},
        {[&] { RequestCharacterSlotExpand(hear); }, "304", "'slotCount':3,'goodsList':[" + price + "]",
         "!304 502 | 304 0 | 304 0", [&] { return paid() && header().CurrentCharacterSlot == 75; }},
        {[&] { RequestLockerCharacterSlotExpand(hear); }, "8005", "'slotCount':3", "!8005 502 | 8005 0 | 8005 0",
         [&] { return header().lockerCharSlotExpandCount == 3; }},
        {[&] { RequestLockerCharIn(2, hear); }, "8002 {updateLockerCharacterSnList:[2]}", "'any':1", "!502 | 0 | 0",
         [&] { return !held(2) && owned().GetUserLockerRommCharList().size() == 1; }},
        {[&] { RequestLockerCharOut(2, hear); }, "8000 {updateCharacterSnList:[2]}", "'any':1", "!502 | 0 | 0"},
    });
}

// A successful reply may leave a record out or send it as null. Neither may be read as a record
// full of defaults, which would overwrite the character's serial 2, add a third character or
// create a goods entry under NONE.
TEST_F(OwnedRequests, AnAbsentRecordIsNoEmptyOne) {
    attempt([&] { RequestCharacterUpGrade(character, {}, {}, hear); }, ResponseResult::OK, "'updateGoods':null");
    EXPECT_EQ(character->Sn, 2);
    EXPECT_EQ(owned().GetUserCharacterList().size(), 2u);
    EXPECT_FALSE(header().DicGoods.contains(GoodsId::NONE));
    // Here the reply has a delete list, though an empty one, and no updated item, so the item must
    // keep its level of 1.
    attempt([&] { RequestEquipItemLevel(item, {}, hear); }, ResponseResult::OK, "'delEquipItemList':[]");
    EXPECT_EQ(item->level, 1);
}

// The gains given to the callback are differences, while the reply holds totals. Stack 201 goes
// from 10 to 12 and counts as 2, and 202 was not held and counts as its full 5. Stack 221 falls
// from 10 to 3, so it is left out even though the reply lists it.
TEST_F(OwnedRequests, CombinedPiecesCountOnlyWhatGrew) {
    std::vector<UserSubItem> gained;
    // Copies the list out of the callback, so the comparison below doesn't depend on how long the
    // reward object lives.
    const auto keep = [&](bool, const RewardDatabase* gains) { gained = gains->subItemList; };
    attempt([&] { RequestCharacterPieceCombine(pieces, 1, 6, keep); }, ResponseResult::OK,
            "'updateSubItemList':[{'itemId':201,'itemCount':12},{'itemId':221,'itemCount':3},{'itemId':202,'itemCount':"
            "5}]");
    // Comparing the JSON text makes the order of the entries matter as well as their ids and
    // counts.
    EXPECT_EQ(engine::toJson(gained), engine::toJson(std::vector<UserSubItem>{{201, 2}, {202, 5}}));
}

TEST_F(OwnedRequests, Teams) {
    // The default slots are the base for the expansion row: 3 from this table plus a slotCount of
    // 2 makes 5, the team number the callback hears and the team that must then exist.
    setTable(TABLEDATA::JGlobalData, "{'DefaultTeamSlot':3}");
    // Gives the team skill table its single entry, so the newly opened team 5 must end up with
    // skill 8.
    setTable(TABLEDATA::JSKill_Team, "{'Id':8}");
    // The mark and name replies don't repeat the chosen value, so 7 and "n" have to be kept from
    // the request once it succeeds. The team reward row needs two effects from one reply: mark 4
    // is added at the end of the list, and the collection entry for team 1 is marked as rewarded.
    check({
        {[&] {
             // The second argument is 0 but leaderSn goes out as 2, the serial at place 0 of the
             // list. Empty places are sent as zeros, so the five positions keep their meaning.
             RequestTeamEdit(1, 0, {2, 0, 1, 0, 0}, hear);
         },
         "801 {teamNo:1,leaderSn:2,teamCharacterSnList:[2,0,1,0,0]}", "'userTeam':{'teamNo':1,'placeNo1':2}",
         "!false none | true none | true *", [&] { return owned().GetUserTeamCount() == 1; }},
        {[&] { RequestTeamSlotExpand(hear); }, "311", "'slotCount':2,'goodsList':[" + price + "]",
         "!false 0 | true 0 | true 5",
         [&] { return paid() && owned().GetUserTeamInfo(5) && application->GetTeamSkill_ID(5) == 8; }},
        {[&] { RequestTeamMarkList(hear); }, "303", "'teamMarkList':[1]", "!303 502 | 303 0 | 303 0",
         [&] { return game().TeamMark.size() == 1; }},
        {[&] { RequestChangeTeamMark(7, hear); }, "306 {teamMarkId:7}", "'any':1", "!306 502 | 306 0 | 306 0",
         [&] { return header().TeamMark == 7; }},
        {[&] { RequestChangeTeamName("n", hear); }, "314 {newTeamName:n}",
         "'changeCount':2,'goodsList':[" + price + "]", "!false | true | true",
         [&] { return paid() && header().Name == "n" && header().changeNameCount == 2; }},
        {[&] { RequestCollectionList(hear); }, "1600", "'teamCollectionList':[{'teamId':1}]",
         "!1600 502 | 1600 0 | 1600 0", [&] { return game().getCollectionTeamData(1) != nullptr; }},
        {[&] {
             // The nested braces pair a collection id with its character ids, and each pair
             // becomes one object in the sent list.
             RequestCollectionCharacterReward({{1, {5}}}, hear);
         },
         "1601 {collectionList:[{collectionId:1,characterId:[5]}]}", "'updateGoodsList':[" + price + "]",
         "!1601 502 none | 1601 0 * | 1601 0 *", paid},
        {[&] { RequestCollectionTeamReward(1, hear); }, "1602 {teamId:1}", "'teamMarkId':4",
         "!1602 502 | 1602 0 | 1602 0",
         [&] { return game().TeamMark.back() == 4 && game().getCollectionTeamData(1)->reward == 1; }},
    });
}

TEST_F(OwnedRequests, Equipment) {
    // Carries a new level, reinforce value and lock together, so the rows can show which of them a
    // call takes over. The level row expects level 4 with the reinforce value still 0, while the
    // reinforce row expects the value 2.
    const std::string grown =
        "'updateEquipItem':{'sn':11,'itemId':11101,'level':4,'reinforceValue':2,'isLock':true,'equipCharacterSn':1}";
    // Starts with a comma because it is appended to another reply body.
    const std::string materials =
        ",'updateGoods':" + price +
        ",'updateSubItemList':[{'itemId':201,'itemCount':4},{'itemId':202,'itemCount':1}],'delSubItemList':[221,999]";
    // This and the next string are the two sides of one link: character 2 names armor 12, and item
    // 12 names character 2.
    const std::string wearer = "{'sn':2,'characterId':1010311,'level':1,'armorSn':12}";
    const std::string worn = "{'sn':12,'itemId':11101,'equipCharacterSn':2}";
    const auto held = [](int64_t serial) { return owned().GetUserEquipmentItem(serial); };
    // Both sides are checked, since updating only one would leave an item that is equipped on
    // nobody, or a character wearing an item that counts as free.
    const auto isWorn = [&] { return held(12)->IsEquiped() && owned().GetUserCharacter(2)->ArmorSn == 12; };
    // Unlike the character calls, these leave stack 202 at -1 although the reply gives it a count
    // of 1: totals change stacks already held, but a missing stack isn't added.
    const auto usedMaterials = [] { return stack(201) == 4 && stack(202) == -1 && stack(221) == -1; };
    // The sell reply lists the unheld serial 99 before 12, so an unknown entry must not end the
    // removal early. Composing consumes item 11 while character 1 wears it, so that character must
    // be left with no equipment. The two node rows differ in what is heard: node 2 gives true and
    // 2, while node 999 gives false and 0 in all three cases, yet its price is still paid.
    check({
        {[&] { RequestInventorySlotExpand(hear); }, "305", "'slotCount':3", "!305 502 | 305 0 | 305 0",
         [&] { return header().CurrentInventorySlot == 115; }},
        {[&] { RequestSaveDropLockOption(true, false, hear); }, "317 {characterLock:true,equipLock:false}", "'any':1",
         "!false | true | true"},
        {[&] { RequestEquipItemEquip(2, 12, PARTS::ARMOR, hear); }, "602 {characterSn:2,itemSn:12,equipParts:1}",
         "'updateCharacter':" + wearer + ",'updateEquipItemList':[" + worn + "]", "!false | false | true",
         [&] { return isWorn(); }},
        {[&] { RequestEquipItemMultiEquip(2, {12}, hear); }, "607 {characterSn:2,equipItemSns:[12]}",
         "'updateCharacterList':[" + wearer + "],'updateEquipItemList':[" + worn + "]", "!false | true | true",
         [&] { return isWorn(); }},
        {[&] { RequestPresetEquip(1, 11, 2, hear); }, "9007 {tabId:1,slotId:11,characterSn:2}",
         "'beforeEquipItemList':[{'sn':12,'itemId':11101}],'updateCharacterList':[" + wearer +
             "],'updateEquipItemList':[" + worn + "]",
         "!false | true | true", [&] { return isWorn(); }},
        {[&] { RequestEquipItemLock(item, hear); }, "603 {sn:11,isLock:true}", grown, "!false | true | true",
         [&] { return item->IsLock; }},
        {[&] { RequestSellEquipItem({12}, hear); }, "604 {snList:[12]}", "'delEquipItemList':[99,12]," + bundle,
         "!false none | false none | true 50", [&] { return rewarded() && !held(12); }},
        {[&] { RequestEquipItemLevel(item, {12}, hear); }, "605 {sn:11,materialSnList:[12]}",
         "'delEquipItemList':[12]," + grown, "!false | false | true",
         [&] { return !held(12) && item->level == 4 && item->reinforceValue == 0; }},
        {[&] { RequestEquipItemReinforce(item, hear); }, "606 {sn:11}", grown + materials,
         "!false false | false false | true false", [&] { return item->reinforceValue == 2 && usedMaterials(); }},
        {[&] { RequestEquipItemProduct(3, 12, hear); }, "608 {productionId:3,materialEquipItemSn:12}",
         "'deleteEquipItemSn':12,'productionEquipItem':{'sn':13,'itemId':11101}" + materials,
         "!false none | false none | true *", [&] { return paid() && held(13) && !held(12) && usedMaterials(); }},
        {[&] { RequestEquipItemCompose(11, 12, hear); }, "609 {equipSnList:[11,12]}",
         "'delEquipItemSnList':[11,12],'updateEquipItem':{'sn':13,'itemId':11101}", "!false none | false none | true *",
         [&] { return held(13) && !held(11) && !owned().GetUserCharacter(1)->IsHasEquipItem(); }},
        {[&] { RequestEquipNodeChoice(11, 2, hear); }, "7000 {equipSn:11,nodeId:2}",
         "'equipSn':99,'nodeId':2" + materials, "!false 0 | false 0 | true 2", [&] { return usedMaterials(); }},
        {[&] { RequestEquipNodeChoice(11, 999, hear); }, "7000 {equipSn:11,nodeId:999}",
         "'equipSn':11,'nodeId':999" + materials, "!false 0 | false 0 | false 0", paid},
        {[&] { RequestEquipUpgrade(11, 0, hear); }, "7001 {equipSn:11,materialSn:0}", grown,
         "!false none | false none | true *",
         [&] {
             // The worn slot must lead to the very record held under 11. If the update replaced
             // the record without relinking the wearer, the character would keep pointing at the
             // old one.
             return held(11)->level == 4 &&
                    owned().GetUserCharacter(1)->GetUserEquipmentInfoData(PARTS::ARMOR) == held(11);
         }},
    });
}

TEST_F(OwnedRequests, SubItems) {
    // Names a stack the player doesn't hold, which tells apart calls that add new stacks from
    // calls that only change existing ones.
    const std::string another = "'updateSubItemList':[{'itemId':202,'itemCount':1}]";
    // Stack 221 starts at 10, and where the reply doesn't mention it the game subtracts by itself:
    // selling 3 leaves 7, combining 5 leaves 5 and combining 4 leaves 6. Choosing a character
    // leaves all 10, as neither the request nor the reply gives an amount. The same reply leaves
    // 202 missing after a sale but adds it with a count of 1 after a badge is combined.
    check({
        {[&] { RequestSellSubItem(pieces, 3, hear); }, "702 {itemId:221,itemCount:3}",
         "'updateGoodsList':[" + price + "]," + another, "!false | true | true",
         [&] { return paid() && stack(221) == 7 && stack(202) == -1; }},
        {[&] { RequestSubItemUse(pieces, 10, hear); }, "701 {itemId:221,itemCount:10}",
         "'delSubItemList':[221]," + bundle, "!false none | true none | true 50", [&] { return stack(221) == -1; }},
        {[&] { RequestSubItemUseChoiceCharacter(221, 5, hear); }, "705 {itemId:221,characterId:5}",
         "'character':{'sn':3,'characterId':1010311}", "!false none | false none | true *",
         [&] { return owned().GetUserCharacter(3) && stack(221) == 10; }},
        {[&] { RequestSubItemUseChoiceItem(4, 5, hear); }, "706 {groupId:4,ids:[5]}", bundle,
         "!false none | false none | true 50", rewarded},
        {[&] { RequestSubItemCombineBadge(pieces, 1, 5, hear); }, "703 {itemId:221,targetItemCount:1}", another,
         "!false | true | true", [&] { return stack(221) == 5 && stack(202) == 1; }},
        {[&] { RequestSubItemCombineItem(pieces, 1, 4, hear); }, "707 {useItemId:1,makeItemCount:1}",
         "'goodsList':[" + price + "]," + bundle, "!false none | true none | true 110",
         [&] { return stack(221) == 6; }},
    });
}

TEST_F(OwnedRequests, Presets) {
    // Has two independent parts: the slot's new contents, and how many presets now use item 11.
    // The removal rows check the second part, so the item's own count must follow the reply.
    const std::string changed =
        "'preSetInfos':[{'tabId':1,'slotId':11,'armorSn':11}],'preSetUpdateEquipItemInfos':[{'equipSn':11,'preSetCount'"
        ":2}]";
    // Gives a pointer that is null while the slot doesn't exist, so the expansion rows can use it
    // as their test.
    const auto slot = [] { return account().presets.GetPresetInfo(1, 11); };
    // Puts in an otherwise empty slot 11 on tab 1, for the calls that change a slot instead of
    // adding one.
    const auto openSlot = [] { account().presets.SetPresetInfo({PreSetInfo{{1, 11}}}); };
    // Both expansion rows start without the slot, and the record in the reply is what creates it.
    check({
        {[&] { RequestPresetTabExpand(1, hear); }, "9001 {tabId:1}",
         "'addPreSetInfo':{'tabId':1,'slotId':11},'goodsList':[" + price + "]", "!false | false | true",
         [&] { return paid() && slot(); }},
        {[&] { RequestPresetSlotExpand(1, 11, hear); }, "9002 {tabId:1,slotId:11}",
         "'addPreSetInfo':{'tabId':1,'slotId':11}", "!false | false | true", [&] { return slot() != nullptr; }},
        {[&] {
             // Opened inside the call itself, so the slot is there whenever the row makes its
             // request. The reply holds no name, so "t" must be taken from the request.
             openSlot();
             RequestPresetChangeTabName(1, "t", hear);
         },
         "9005 {tabId:1,changeTabName:t}", "'any':1", "!false | true | true", [&] { return slot()->tabName == "t"; }},
        {[&] {
             // The slot name is separate from the tab name above and is stored for this one tab
             // and slot pair.
             openSlot();
             RequestPresetChangeSlotName(1, 11, "s", hear);
         },
         "9006 {tabId:1,slotId:11,changeSlotName:s}", "'any':1", "!false | true | true",
         [&] { return slot()->slotName == "s"; }},
        {[&] {
             // The three values are tab, slot and armor. The parts not given are sent as 0 and not
             // left out, so the request describes the whole slot.
             openSlot();
             RequestPresetUpdate({1, 11, 11}, hear);
         },
         "9003 {preSetUpdateInfo:{tabId:1,slotId:11,armorSn:11,gloveSn:0,beltSn:0,headbandSn:0,shoesSn:0}}", changed,
         "!false | false | true", [&] { return slot()->armorSn == 11 && item->presetCount == 2; }},
        {[&] {
             // The tab is paired with a list of its slots, so one request can cover several, and
             // Belt is sent as the number 3.
             RequestPresetRemove({{1, {11}}}, EquipParts::Belt, 5, hear);
         },
         "9004 {preSetTabSlotInfos:[{tabId:1,slotIds:[11]}],equipParts:3,equipItemSn:5}", changed,
         "!false | false | true", [&] { return item->presetCount == 2; }},
        {[&] { RequestPresetRemoveAll(1, 11, hear); }, "9008 {tabId:1,slotId:11}", changed, "!false | false | true",
         [&] { return item->presetCount == 2; }},
        {[&] { RequestLockerEquipIn(12, hear); }, "8003 {updateLockerEquipSnList:[12]}", "'any':1", "!502 | 0 | 0"},
        {[&] { RequestLockerEquipOut(12, hear); }, "8004 {updateEquipSnList:[12]}", "'any':1", "!502 | 0 | 0"},
        {[&] { RequestLockerEquipSlotExpand(hear); }, "8006", "'slotCount':3", "!8006 502 | 8006 0 | 8006 0",
         [&] { return header().lockerEquipSlotExpandCount == 3; }},
    });
}

}  // namespace

}  // namespace zorvane
