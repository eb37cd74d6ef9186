/*
 * Tests how the account turns the server's records into characters, equipment, goods, invitations
 * and buffs, and how levels, stats and battle power follow from them. The fixture fills the design
 * tables with a few small rows, from which the expected numbers are worked out. Tests feed records
 * in through calls such as `character`, `CreateEquipment` or `UpdateRewardData` and then ask the
 * account's objects for the results. The tables are shared between tests, so the fixture resets
 * them at the end of each.
 */
#include <gtest/gtest.h>

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "engine/objects/world.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/account_records.h"
#include "game/net/protocol/character_records.h"
#include "game/net/protocol/equipment_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {
namespace {

using enum eCharacterStat;
using T = TABLEDATA;

// The sums expected further down rest on these rows. Character levels 2 and 3 take 50 and 70
// experience, item 200 has a main stat of 5 and then 7 Attack, and item 600 has nodes of type N.
struct Account : testing::Test {
    Account() {
        set(T::JGlobalData, R"({"DefaultCharSlot":50,"BuyCharSlot":5,"EquipMaxLevel":10,"EquipMaxReinforce":5})");
        set(T::JAccountInfo, R"({"Id":1,"CurrentLv":1},{"Id":2,"CurrentLv":2,"RequireExp":100,"MaxShoes":30},
            {"Id":3,"CurrentLv":3,"RequireExp":200})");
        set(T::JGameFormula, R"({"CriProbMax":70,"CriDmgMax":300})");
        set(T::JCharacter, R"({"Id":1,"Rarity":5,"Grade":3,"MaxLv":30,"MaxTranscendGrade":5,"TranscendMaxLv":[40,50],
            "MaxAwakenGrade":5,"AwakenMaxLv":[60,70],"Attack":[100,110],"Defence":[50],"Health":[1000],
            "SkillGroupId":12,"TeamId":7},{"Id":2,"Rarity":1,"Attack":[10]})");
        set(T::JCharacterExp, R"({"Id":1,"Rarity":5,"Grade":3,"CurrentLv":2,"RequireExp":50},
            {"Id":2,"Rarity":5,"Grade":3,"CurrentLv":3,"RequireExp":70})");
        set(T::JCharacterAwaken, R"({"Id":31,"StatName":"Attack","StatValue":40},{"Id":32,"StatName":"Strength"})");
        set(T::JItem_Equip, R"({"Id":200,"Parts":2,"Rarity":3,"Grade":2,"MainStatType":"Attack","MainStat":[5,7]},
            {"Id":600,"Parts":6,"Rarity":3,"Grade":2,"MainStatType":"Health","MainStat":[9],"NodeType":"N"})");
        set(T::JEquipOption, R"({"Id":101,"StatType":"Attack","ReinforceAddValue":[1,2.5,4]},
            {"Id":205,"StatType":"CriticalProb"})");
        set(T::JEquipExp, R"({"Id":3202,"RequireExp":10},{"Id":3203,"RequireExp":20},{"Id":3206,"RequireExp":60})");
        std::string nodes;
        // Node `i` gives `i` points, odd ones of Attack and even ones of Defence, so nodes 1 and 3
        // together add 4 to Attack.
        for (int i = 1; i <= 10; ++i)
            nodes += (i > 1 ? "," : "") + std::string(R"({"Id":)") + std::to_string(i) + R"(,"NodeType":"N","Num":)" +
                     std::to_string(i) + R"(,"StatName":")" + (i % 2 ? "Attack" : "Defence") + R"(","StatValue":)" +
                     std::to_string(i) + "}";
        set(T::JEquipNodeMap, nodes);
    }
    // The tables do not belong to the fixture and outlive it, so they are reset here for the next
    // test.
    ~Account() override { tables().Init(); }

    static void set(T table, const std::string& rows) {
        tables().SetTableJsonData(table, R"({"array":[)" + rows + "]}");
    }
    static UserEquipmentPtr item(int64_t sn) { return user().GetUserEquipmentItem(sn); }
    static zvUserData& user() { return account().userData; }
    static TeamInfoData& header() { return user().teamInfoData; }
    // Hands the character to the account and returns the same shared object, so that a test can go
    // on changing it.
    static UserCharacterPtr character(const UserCharacter& record) {
        const auto made = std::make_shared<UserCharacterInfo>();
        made->ConvertUserCharacterData(record);
        user().SetUserCharacterData(made);
        return made;
    }

    engine::Device device;
    engine::World world;
};

TEST_F(Account, TheHeaderAnswersBeforeAnyReply) {
    EXPECT_EQ(user().GetTeamLevel(), 1);
    EXPECT_EQ(header().GetGoodsCount(GoodsId::BLUE_GEM), 0);
    EXPECT_FALSE(header().UserSkillPoint(1));
    EXPECT_TRUE(header().isOptionCharLock);
    // With no characters and no slots yet, 0 of 0 counts as full.
    EXPECT_TRUE(user().IsFullCharacterSlot());
    EXPECT_FALSE(user().GetCurUCData());
}

// What the account shows of itself, a line for each thing.
std::string shown(const zvUserData& user) {
    const TeamInfoData& header = user.teamInfoData;
    std::string text =
        engine::format("{0}, level {1}, {2} slots\n", header.Name, header.Level, header.CurrentCharacterSlot);
    for (const auto& [id, held] : header.DicGoods)
        text += engine::format("{0} {1:N0}\n", engine::enumName(id), held.goodsCount);
    for (const UserCharacterPtr& one : user.GetUserCharacterList())
        text += engine::format("{0} level {1}, power {2:N0}\n", one->name(), one->Level, one->BATTLE_POWER());
    return text;
}

TEST_F(Account, RepliesOfALogInFillIt) {
    // `record` is a reference, so its type is stripped before `fromJson` is asked for it. The
    // result is used without a check: the JSON given here has to parse.
    const auto received = [](const char* reply, auto& record) {
        record = *engine::fromJson<std::decay_t<decltype(record)>>(reply);
    };
    ResUserInfo info;
    received(R"({"name":"Comets","level":12,"characterSlotExpandCount":2,"friendCode":"12"})", info);
    header().ConvertUserInfo(info);
    ResGoodsInfo goods;
    received(R"({"goodsList":[{"goodsId":1,"goodsCount":12500},{"goodsId":3,"goodsCount":50}]})", goods);
    for (const UserGoods& total : goods.goodsList) header().ConvertGoodsInfo(total);
    ResEquipItemList items;
    received(R"({"equipItemList":[{"sn":4,"itemId":200,"level":1,"equipCharacterSn":1}]})", items);
    for (const UserEquipItem& record : items.equipItemList) user().CreateEquipment(record);
    ResCharacterList characters;
    received(R"({"characterList":[
        {"sn":1,"characterId":1,"level":1,"offenceSkillLevel":1,"powerShootLevel":1,"defenceSkillLevel":1,"gloveSn":4},
        {"sn":2,"characterId":1,"level":1,"transcendSkillLevel":2,"awaken":null}]})",
             characters);
    for (const UserCharacter& record : characters.characterList) character(record);
    user().UpdateData();
    // With the gloves 105 + 6.75 and 10 + 0.21; without skills 100, 10 and 693 for the transcend skill.
    EXPECT_EQ(shown(user()),
              "Comets, level 12, 60 slots\n"
              "GOLD 12,500\n"
              "FREE_BLUE_GEM 50\n"
              "1_1 level 1, power 121\n"
              "2_1 level 1, power 803\n");
}

TEST_F(Account, GoodsArriveAsTotals) {
    EXPECT_EQ(header().ConvertGoodsInfo({2, 300, 9}), 300);
    EXPECT_EQ(header().ConvertGoodsInfo({3, 50, 0}), 50);
    // Both kinds of gem answer with their sum, 300 + 50; `GetRealGoodsCount` tells one kind alone.
    EXPECT_EQ(header().GetGoodsCount(GoodsId::BLUE_GEM), 350);
    EXPECT_EQ(header().GetGoodsCount(GoodsId::FREE_BLUE_GEM), 350);
    EXPECT_EQ(header().GetRealGoodsCount(GoodsId::FREE_BLUE_GEM), 50);
    // The result is the change, 280 less 300. `SetGoodsData` leaves the update time at 9, whereas
    // `ConvertGoodsInfo` below takes the record's 0 although the count stays the same.
    EXPECT_EQ(header().SetGoodsData({2, 280, 0}), -20);
    EXPECT_EQ(header().DicGoods[GoodsId::BLUE_GEM].lastUpdateTime, 9);
    EXPECT_EQ(header().ConvertGoodsInfo({2, 280, 0}), 0);
    EXPECT_EQ(header().DicGoods[GoodsId::BLUE_GEM].lastUpdateTime, 0);
    // With `false` the counts are replaced, and fields left out become 0: the 280 gems are gone
    // and the single free one remains. With `true` the 4 shoes are added to the 4 held.
    header().SetGoodsData(zvGoods{.Shoes = 4, .ShoesUpTime = 77, .FreeBludGem = 1}, false);
    EXPECT_EQ(header().GetGoodsCount(GoodsId::BLUE_GEM), 1);
    EXPECT_EQ(header().DicGoods[GoodsId::SHOES].lastUpdateTime, 77);
    header().SetGoodsData(zvGoods{.Shoes = 4}, true);
    EXPECT_EQ(header().GetGoodsCount(GoodsId::SHOES), 8);
}

TEST_F(Account, ExperienceMakesLevels) {
    // RequireExp is the step from the level before: 100 for level 2 and 200 more for level 3 make
    // 300. Beyond the last row the level stays 3.
    EXPECT_EQ(TeamInfoData::GetAccountExpByLevel(3), 300);
    for (const auto& [exp, level] : {std::pair(50, 1), {100, 2}, {299, 2}, {300, 3}, {9000, 3}})
        EXPECT_EQ(TeamInfoData::GetAccountLevelByExp(exp), level) << exp;
    header().Level = 2;
    header().UpdateMaxShoes();
    EXPECT_EQ(header().MaxShoes, 30);
}

TEST_F(Account, SlotsGrowWithExpansionsAndAreFullAtTheirCount) {
    // 50 by default and 2 times 5 from expansions.
    EXPECT_EQ(header().UpdateExpandCharSlot(2), 60);
    header().CurrentCharacterSlot = 3;
    character({.sn = 1, .characterId = 1});
    // One character is held, in 3 slots. Two more fill them exactly, which does not count here,
    // and three more would make 4. `IsFullCharacterSlot`, however, holds as soon as the count is
    // reached.
    EXPECT_FALSE(user().WillFullCharacterSlot(2));
    EXPECT_TRUE(user().WillFullCharacterSlot(3));
    character({.sn = 2, .characterId = 1});
    EXPECT_FALSE(user().IsFullCharacterSlot());
    character({.sn = 3, .characterId = 1});
    EXPECT_TRUE(user().IsFullCharacterSlot());

    header().CurrentInvitationSlot = 2;
    user().CrateInvitation({.ticketSn = 1});
    EXPECT_FALSE(user().IsFullInvitationTicketInventory());
    user().CrateInvitation({.ticketSn = 2});
    EXPECT_TRUE(user().IsFullInvitationTicketInventory());
}

TEST_F(Account, AThingWithAKnownSerialTakesThePlaceOfTheFormer) {
    const UserCharacterPtr shown = character({.sn = 1, .characterId = 1});
    character({.sn = 2, .characterId = 1});
    const UserCharacterPtr later = character({.sn = 1, .characterId = 2});
    // Serial 1 keeps its place at the front of the list but leads to a new object; `shown`, the
    // former one, is left as it was.
    EXPECT_EQ(user().GetUserCharacterList(), (UserCharacters{later, user().GetUserCharacter(2)}));
    EXPECT_EQ(shown->CharacterId, 1);
    user().SetUserCharacterSortList(user().GetUserCharacterList());
    // Hands the sort list to its own setter, which must not lose the entries.
    user().SetUserCharacterSortList(user().GetUserCharacterSortList());
    EXPECT_EQ(user().GetUserCharacterSortList().size(), 2u);
    user().DelUserCharacterData(1);
    user().DelUserCharacterData(1);
    EXPECT_FALSE(user().GetUserCharacter(1));

    // Invitations with the same ticket number are kept side by side, and the first is the one
    // found. Removing 5 takes away one of them, so that the second shows up; 8 names none and
    // changes nothing.
    for (const int battlePower : {1, 2}) user().CrateInvitation({.ticketSn = 5, .battlePower = battlePower});
    EXPECT_EQ(user().GetUserInvitation(5)->battlePower, 1);
    user().DeleteEquipItemList({5, 8});
    EXPECT_EQ(user().GetUserInvitation(5)->battlePower, 2);

    user().CreateEquipment({.sn = 4, .itemId = 200, .level = 1});
    // The call returns an item made from the new record, yet serial 4 still leads to the former
    // one.
    EXPECT_EQ(user().CreateEquipment({.sn = 4, .itemId = 600})->Id, 600);
    EXPECT_EQ(item(4)->ItemId, 200);
    user().AddUserSubItem({7, 9});
    user().AddUserSubItem({7, 3});
    EXPECT_EQ(user().GetUserItem(7)->Count, 3);
}

TEST_F(Account, OptionsOfEquipmentAddUpWithTheirReinforcement) {
    const auto options = [](const std::string& ids, const std::string& bases, const std::string& steps) {
        UserEquipmentInfoData made;
        made.ConvertUserEquipmentItemInfoData(UserEquipItem{
            .itemId = 200, .equipOptionId = ids, .optionBaseValue = bases, .optionReinforceValue = steps});
        return made;
    };
    // The step picks one entry of ReinforceAddValue and is no sum over them: step 2 adds 2.5 to
    // 12.5. Blanks around the list of ids do not matter.
    const UserEquipmentInfoData both = options(" 101,205 ", "12.5,3", "2,0");
    EXPECT_EQ(both.GetSubStat(Attack)->GetValue(), 15);
    EXPECT_EQ(both.GetSubStat(CriticalProb)->GetValue(), 3);
    // Steps that name no entry leave the base of 10: zero, negative, empty, not a number, or 4
    // where the list has three. Step 3 adds the 4 at its end.
    for (const auto& [steps, value] :
         {std::pair("0", 10.f), {"-1", 10.f}, {"", 10.f}, {"x", 10.f}, {"4", 10.f}, {"3", 14.f}})
        EXPECT_EQ(options("101", "10", steps).GetSubStat(Attack)->GetValue(), value) << steps;
    // Two ids with one value do not fit together, and no option is taken. In the next line the
    // lengths agree, so just the entries without a usable id are left out.
    EXPECT_TRUE(options("101,205", "10", "1").m_DicSubStat_New.empty());
    EXPECT_EQ(options("101,x,999", "10,1,1", "0,0,0").m_DicSubStat_New.size(), 1u);
    EXPECT_EQ(options("101", "2.3", "0").STAT_OPTION()[0].Value, 2.3f);
    // Shown values are cut to two decimals, not rounded, which would give 15.68.
    EXPECT_EQ(options("101", "15.678", "0").STAT_OPTION()[0].Value, 15.67f);
    EXPECT_TRUE(options("101", "5", "").STAT_OPTION().empty());
}

TEST_F(Account, OpenNodesOfARingCountAlsoAfterAReinforcement) {
    UserEquipmentInfoData ring;
    UserEquipItem record{
        .itemId = 600, .equipOptionId = "101", .optionBaseValue = "10", .optionReinforceValue = "0", .nodeMap = "BQ=="};
    ring.ConvertUserEquipmentItemInfoData(record);
    // The two open nodes are 1 and 3, which add their points to the option's 10. `GetNodeSelect`
    // counts from 0, so 2 asks for node 3.
    EXPECT_EQ(ring.NodeMapCount(), 2);
    EXPECT_TRUE(ring.GetNodeSelect(2));
    EXPECT_FALSE(ring.GetNodeSelect(200));
    EXPECT_EQ(ring.GetSubStat(Attack)->GetValue(), 10 + 1 + 3);
    // Choosing node 5 twice counts once, and there is no node 99 to add anything.
    for (int i = 0; i < 2; ++i) ring.AddNodeChioce(5);
    ring.AddNodeChioce(99);
    EXPECT_EQ(ring.GetSubStat(Attack)->GetValue(), 10 + 1 + 3 + 5);
    // Step 1 raises the option from 10 to 11; rebuilding the stats has to add the open nodes
    // again.
    ring.equipOptionReinforceValue = "1";
    ring.UpdateSubStatData();
    EXPECT_EQ(ring.GetSubStat(Attack)->GetValue(), 11 + 1 + 3 + 5);
    UserEquipmentInfoData copy;
    copy.ConvertUserEquipmentItemInfoData(ring);
    EXPECT_EQ(copy.GetSubStat(Attack)->GetValue(), 11 + 1 + 3 + 5);
    record.nodeMap = "no Base64";
    ring.ConvertUserEquipmentItemInfoData(record);
    EXPECT_EQ(ring.GetSubStat(Attack)->GetValue(), 10);

    UserEquipmentInfoData gloves;
    // Item 200 has no NodeType, so the map that opened two nodes of the ring opens none here.
    gloves.ConvertUserEquipmentItemInfoData(UserEquipItem{.itemId = 200, .nodeMap = "BQ=="});
    EXPECT_EQ(gloves.NodeMapCount(), 0);
}

TEST_F(Account, EquipmentKnowsItsLevelAndItsMainStat) {
    UserEquipmentInfoData gloves;
    gloves.ConvertUserEquipmentItemInfoData(UserEquipItem{.itemId = 200, .level = 3, .exp = 35});
    // 35 less the 10 and 20 of the first two rows in JEquipExp leaves 5. Level 5 asks for the 60
    // of row 3206, and for level 7 there is no row.
    EXPECT_EQ(gloves.EXP_CURRENT(), 5);
    EXPECT_EQ(gloves.GetRequireExp(5), 60);
    EXPECT_EQ(gloves.GetRequireExp(7), 0);
    EXPECT_EQ(gloves.GetStatGroup()->GetStatValue(Attack), 7);  // the last of the list
    EXPECT_EQ(gloves.STAT_MAIN().Value, 0);                     // what is shown knows no level 3
    gloves.level = 11;
    EXPECT_FALSE(gloves.IsLevelMax());
    UserEquipmentInfoData before;
    before.ConvertUserEquipmentItemInfoData(gloves);
    EXPECT_EQ(before.level, 11);
    EXPECT_FALSE(before.IsEquiped());
    const auto first = std::make_shared<UserEquipmentInfoData>(), second = std::make_shared<UserEquipmentInfoData>();
    first->reinforceValue = 3;
    second->reinforceValue = 5;
    using By = UserEquipmentInfoData::eEquipItemSortType;
    EXPECT_EQ(UserEquipmentInfoData::GetSortList({first, second}, By::Enchant), (UserEquipments{second, first}));
    EXPECT_EQ(UserEquipmentInfoData::GetSortList({first, second}, By::None), (UserEquipments{first, second}));
    first->AddOptionSubStat(30);
    EXPECT_EQ(first->m_DicSubStat_New.size(), 19u);
    UserEquipmentInfoData unknown;
    // Item 1 has no row, so nothing is taken off and the 8 remain.
    unknown.ConvertUserEquipmentItemInfoData(UserEquipItem{.itemId = 1, .level = 3});
    EXPECT_EQ(unknown.GetCurrentExp(8), 8);
}

TEST_F(Account, BattlePowerFollowsEveryChange) {
    user().CreateEquipment({.sn = 4, .itemId = 200, .level = 1, .equipCharacterSn = 1});
    const UserCharacterPtr one = character({.sn = 1, .characterId = 1, .level = 1, .gloveSn = 4});
    // Works the power out anew on a copy, so that the expected value does not depend on what `one`
    // has stored.
    const auto fresh = [&] {
        UserCharacterInfo copy(*one);
        copy.UpdateStatData();
        return copy.battlePower;
    };
    // Two readings without a change have to agree. After the change the power has to differ and to
    // equal the one worked out anew, so a stored value that was not renewed fails.
    const auto expectChange = [&](const char* what, auto change) {
        const int before = one->BATTLE_POWER();
        EXPECT_EQ(one->BATTLE_POWER(), before) << what;
        change();
        EXPECT_NE(one->BATTLE_POWER(), before) << what;
        EXPECT_EQ(one->BATTLE_POWER(), fresh()) << what;
    };
    EXPECT_EQ(one->statData.curStat->GetStatValue(Attack), 105);
    expectChange("level", [&] { one->Level = 2; });
    // 31 adds 40 Attack, while 33 has no row.
    expectChange("awakening", [&] { one->AwakenSlot = {0, 31, 32, 33}; });
    expectChange("skill", [&] { one->SpecialSkillLevel = 20; });
    expectChange("transcend skill", [&] { one->TranscendSkillLevel = 2; });
    // At level 2 the main stat is 7 instead of 5.
    expectChange("item", [&] {
        item(4)->level = 2;
        item(4)->UpdateData();
    });
    expectChange("part", [&] { one->RelaseUserEquipmentInfoData(int64_t{4}); });
    EXPECT_FALSE(item(4)->IsEquiped());
    expectChange("part", [&] { one->SetEquipment(4); });
    EXPECT_EQ(item(4)->GetEquipmentCharracterData(), one);
    expectChange("all parts", [&] { one->ResetUserEquipmentAll(); });
    EXPECT_FALSE(one->IsHasEquipItem());
}

TEST_F(Account, ACopyOfARecordWearsWhatTheCharacterWears) {
    user().CreateEquipment({.sn = 4, .itemId = 200, .level = 1});
    character({.sn = 1, .characterId = 1, .gloveSn = 4});
    UserCharacterInfo copy;
    copy.ConvertUserCharacterData(UserCharacterData{.Sn = 1, .CharacterId = 1, .ArmorSn = 9});
    // Serial 1 is the character made above, and the copy has its gloves from there; the ArmorSn of
    // the record itself is not used.
    EXPECT_EQ(copy.GetUserEquipmentInfoSn(PARTS::GLOVES), 4);
    EXPECT_EQ(copy.GetUserEquipmentInfoSn(PARTS::ARMOR), 0);
    // Does not take the gloves off: the list still has item 4.
    copy.SetEquipmentSN(PARTS::GLOVES, 0);
    EXPECT_EQ(copy.GetUserEquipmentInfoDataList(), UserEquipments{item(4)});
}

TEST_F(Account, ARelayMemberKeepsItsItemsAsTheyWereUntilItIsRefreshed) {
    user().CreateEquipment({.sn = 4, .itemId = 200, .level = 1, .equipCharacterSn = 1});
    // The member holds items of its own, so the new level of item 4 does not reach it until the
    // refresh, when the main stat goes from 5 to 7.
    RelayGameTeamIMember member(0, *character({.sn = 1, .characterId = 1, .level = 1, .gloveSn = 4}));
    const int attack = member.GetEquipStat(Attack);
    item(4)->ConvertUserEquipmentItemInfoData(UserEquipItem{.sn = 4, .itemId = 200, .level = 2, .equipCharacterSn = 1});
    EXPECT_EQ(member.GetEquipStat(Attack), attack);
    member.RefreshEnalbeEquip();
    EXPECT_GT(member.GetEquipStat(Attack), attack);
    EXPECT_EQ(member.EquipList().size(), 1u);
    EXPECT_NE(member.GetEquipmentData(PARTS::GLOVES), item(4));
}

TEST_F(Account, GrowthHasItsLimits) {
    const UserCharacterPtr one = character({.sn = 1, .characterId = 1, .level = 3, .exp = 130});
    // 130 less 50 and 70, the steps to levels 2 and 3.
    EXPECT_EQ(one->GetCurrentExp(), 10);
    EXPECT_EQ(one->GetCurrentMaxExp(2), 70);
    EXPECT_EQ(one->GetCurrentMaxExp(30), 0);
    // Two places are filled, but without transcendence the limit stays at MaxLv. With grade 1 they
    // give the second entry of AwakenMaxLv, 70; once the places are empty, it is the first of
    // TranscendMaxLv, 40.
    one->AwakenSlot = {31, 0, 32, 0, 0};
    EXPECT_EQ(one->GetLevelMax(), 30);
    one->TranscendGrade = 1;
    EXPECT_EQ(one->GetLevelMax(), 70);
    // The grade of transcendence shows as hundredths: 3 and 1 give 3.01.
    EXPECT_FLOAT_EQ((one->Grade = 3, one->GetCurGrade()), 3.01f);
    EXPECT_FALSE(one->IsAwakenSlot(0));
    one->AwakenSlot.clear();
    EXPECT_EQ(one->GetLevelMax(), 40);
    one->Level = 40;
    EXPECT_TRUE(one->IsAbleTranscendence());
    EXPECT_EQ(UserCharacterInfo(99).GetLevelMax(), 1);
}

TEST_F(Account, RewardsShowWhatWasGained) {
    header().ConvertGoodsInfo({1, 100, 0});
    user().AddUserSubItem({7, 5});
    RewardDatabase rewards{.goodsList = {{1, 120, 0}, {2, 0, 0}, {11, 4, 0}},
                           .characterList = {{.sn = 8, .characterId = 1, .level = 1}},
                           .equipItemList = {{.sn = 9, .itemId = 200}},
                           .subItemList = {{7, 8}, {6, 2}, {7, 8}}};
    // Turns the totals in `rewards` into gains and drops those of 0: gold 120 less the 100 held
    // gives 20, and goods 2 vanish. For sub item 7 the first entry gives 8 - 5 = 3 and its
    // repetition 0, so two entries are left.
    GameManager::ins()->UpdateRewardData(rewards);
    ASSERT_EQ(rewards.goodsList.size(), 2u);
    EXPECT_EQ(rewards.goodsList[0].goodsCount, 20);
    EXPECT_EQ(header().GetGoodsCount(GoodsId::GOLD), 120);
    ASSERT_EQ(rewards.subItemList.size(), 2u);
    EXPECT_EQ(rewards.subItemList[0].itemCount, 3);
    EXPECT_EQ(user().GetUserItem(7)->Count, 8);
    EXPECT_EQ(user().GetUserCharacter(8)->SpecialSkillLevel, 1);
    EXPECT_TRUE(item(9)->GetNewItem());
}

TEST_F(Account, BuffsAreActiveBetweenTheirTimes) {
    set(T::JPackageBuff, R"({"Id":3,"PackageBuffType":"Gold_Reduce_Character_Grade","Value":15},{"Id":4})");
    const auto game = GameManager::ins();
    const int64_t now = engine::Ticks(900'000'000'000'000'000).count;
    // Starts and ends are given relative to this fixed server time, so the result does not hang on
    // the real clock.
    ZorvaneTimeManager::Instance()->SetServerNowTime(engine::Ticks(now));
    const int64_t hour = engine::oneHour.count;
    RewardDatabase rewards{.userBuffList = {{3, now - hour, now + hour}, {4, now - hour, now + hour}}};
    game->UpdateRewardData(rewards);
    ASSERT_EQ(game->GetGlobalBuff(BuffType::Gold_Reduce_Character_Grade).size(), 1u);
    EXPECT_EQ(game->ListGlobalBuff()[0].buffInfo.buffValue, 15);
    const auto event = [&](int64_t serial, int64_t start, int64_t end) {
        return UserGlobalBuffInfo{.buffInfo = {.buffSn = serial, .startTime = start, .endTime = end}};
    };
    // Event 1 runs now, 2 has yet to start and 3 is over. With buff 3 from the rewards that makes
    // two; buff 4 has no type in its row and is not among them.
    game->SetBuffList({event(1, now - hour, now + hour), event(2, now + hour, now + 2 * hour), event(3, 0, now - hour)},
                      false);
    EXPECT_EQ(game->ListGlobalBuff().size(), 2u);
    // Clears the events and leaves the buff that came with the rewards.
    game->SetBuffList({}, false);
    EXPECT_EQ(game->ListGlobalBuff().size(), 1u);
    // The same buff again must not be listed twice.
    game->UpdateRewardData(rewards);
    EXPECT_EQ(game->ListGlobalBuff().size(), 1u);
}

}  // namespace
}  // namespace zorvane
