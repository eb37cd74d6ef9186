/*
 * Fills the tables with four characters of chosen grade, rarity, element and attack, then checks
 * what sorting, filtering and grouping make of them. Each result is reduced to serials, so one
 * comparison covers membership, order and duplicates. The equipment and team tests add their own
 * items and teams to the same account before they query it.
 */
#include "game/account/sorted_lists.h"

#include <gtest/gtest.h>

#include "tests/account/roster.h"

namespace zorvane {
namespace {

struct SortedLists : Roster {
    SortedLists() {
        set(T::JCharacter, R"({"Id":1,"Grade":4,"Rarity":1,"ElementalType":1,"Attack":[900]},
            {"Id":2,"Grade":5,"Rarity":1,"ElementalType":1,"Attack":[100]},
            {"Id":3,"Grade":5,"Rarity":1,"ElementalType":2,"Attack":[500]},
            {"Id":4,"Grade":1,"Rarity":4,"IsTranscendUp":true,"IsTrainer":true,"Attack":[10]})");
        for (int id = 1; id <= 4; ++id) all.push_back(own(id));
    }
    static Serials order(const UserCharacters& list) {
        Serials serials;
        for (const UserCharacterPtr& one : list) serials.push_back(one->Sn);
        return serials;
    }
    UserCharacters all;
};

TEST_F(SortedLists, LaterKeysDecideBetweenEqualCharacters) {
    // Character 1 has Grade 4, yet this transcend grade puts it ahead of the Grade 5 characters 2
    // and 3.
    all[0]->TranscendGrade = 1;
    all[0]->AwakenSlot = {7, 8};
    struct {
        eSORT kind;
        bool isAscending;
        Serials expected;
    } cases[] = {
        {eSORT::GRADE, false, {1, 3, 2, 4}}, {eSORT::GRADE, true, {4, 3, 2, 1}}, {eSORT::RARE, false, {4, 1, 3, 2}},
        {eSORT::LEVEL, false, {1, 2, 3, 4}}, {eSORT::BP, false, {1, 3, 2, 4}},   {eSORT::ID, true, {1, 2, 3, 4}},
    };
    // Ascending is no mirror of descending: for GRADE, 3 with Attack 500 stands before 2 with
    // Attack 100 in both directions, while 1 and 4 change ends.
    for (const auto& [kind, isAscending, expected] : cases)
        EXPECT_EQ(order(GetUserCharacterListSort(all, kind, isAscending)), expected)
            << engine::enumName(kind) << isAscending;
    EXPECT_EQ(order(GetSortList(all, eSortType::Power)), (Serials{1, 3, 2, 4}));
}

TEST_F(SortedLists, FiltersChooseByGroup) {
    EXPECT_EQ(GetUserCharacterListFilter(all, FilterInfo()), all);
    FilterInfo filter;
    filter.Element[0] = true;
    EXPECT_TRUE(filter.IsFilter());
    // Element[0] selects ElementalType 1, which drops 3; character 4 has no ElementalType in its
    // row and still passes.
    EXPECT_EQ(order(GetUserCharacterListFilter(all, filter)), (Serials{1, 2, 4}));
    filter.Grade[4] = true;
    // The groups combine with "and": Grade[4] means Grade 5, and of 1, 2 and 4 just character 2
    // has it.
    EXPECT_EQ(order(GetUserCharacterListFilter(all, filter)), Serials{2});
    filter = FilterInfo();
    filter.Player[1] = filter.Player[2] = true;
    EXPECT_FALSE(filter.IsFilter());
    // IsFilter ignores the Player flags, but the list obeys them. Character 4 comes out twice for
    // two flags, so callers must not expect unique entries.
    EXPECT_EQ(order(GetUserCharacterListFilter(all, filter)), (Serials{4, 4}));
}

TEST_F(SortedLists, EquipmentIsSortedAndFiltered) {
    set(T::JItem_Equip, R"({"Id":1,"Parts":1,"Rarity":3,"Grade":2},{"Id":2,"Parts":2,"Rarity":3,"Grade":2},
        {"Id":3,"Parts":2,"Rarity":1,"Grade":6,"IsGrowStone":true})");
    set(T::JEquipOption, R"({"Id":101,"StatType":"Attack"},{"Id":205,"StatType":"CriticalProb"})");
    user().CreateEquipment({.sn = 50,
                            .itemId = 2,
                            .level = 9,
                            .equipOptionId = "101,205",
                            .optionBaseValue = "1,1",
                            .optionReinforceValue = "0,0"});
    user().CreateEquipment({.sn = 51,
                            .itemId = 1,
                            .level = 1,
                            .equipOptionId = "101",
                            .optionBaseValue = "1",
                            .optionReinforceValue = "0"});
    user().CreateEquipment({.sn = 52, .itemId = 3, .level = 1});
    const UserEquipments& items = user().GetUserEquipmentItemList();
    const auto order = [](const UserEquipments& list) {
        Serials serials;
        for (const UserEquipmentPtr& one : list) serials.push_back(one->Sn);
        return serials;
    };
    // 50 and 51 tie on Rarity and Grade; 51, with the lower Parts and Id, goes first in spite of
    // level 1 against 9.
    EXPECT_EQ(order(GetUserEquipmentItemListSort(items, eSORT::RARE, false)), (Serials{51, 50, 52}));
    EXPECT_EQ(order(GetUserEquipmentItemListSort(items, eSORT::ACQUIRE, false)), (Serials{52, 51, 50}));
    EXPECT_EQ(order(GetUserEquipmentItemListSort(items, eSORT::LEVEL, true)), (Serials{51, 52, 50}));
    EquipFilterInfo filter;
    filter.OPTION_STAT[16] = true;  // attack
    EXPECT_EQ(order(GetUserEquipmentItemListFilter(items, filter)), (Serials{50, 51}));
    filter.OPTION_STAT[1] = true;  // critical hits
    // Option flags must be met together: 50 has both options, 51 just Attack.
    EXPECT_EQ(order(GetUserEquipmentItemListFilter(items, filter)), Serials{50});
    filter.ITEM[1] = true;
    EXPECT_TRUE(GetUserEquipmentItemListFilter(items, filter).empty());
    EXPECT_TRUE(IsAtkOptionExist(user().GetUserEquipmentItem(50)->STAT_OPTION()));
    // An Attack option by itself is not enough here; 50 has CriticalProb beside it.
    EXPECT_FALSE(IsAtkOptionExist(user().GetUserEquipmentItem(51)->STAT_OPTION()));
}

TEST_F(SortedLists, GroupsFollowTheTeams) {
    // Team 2 is stored first and both teams hold character 3, so the groups show that the lower
    // team number claims it.
    for (const int number : {2, 1}) user().UpdateUserTeam({number, number, 3, 0, 0, 0, 0});
    const auto groups = GetGroupSortTable(all, eGroupSortType::TeamType);
    ASSERT_EQ(groups.size(), 3u);
    EXPECT_EQ(order(groups.at(1)), (Serials{1, 3}));
    EXPECT_EQ(order(groups.at(2)), Serials{2});
    // Key 3, one past the last team, gathers whoever is in no team.
    EXPECT_EQ(order(groups.at(3)), Serials{4});
    // Naming team 2 moves it to key 1, and character 3 now goes with it.
    EXPECT_EQ(order(GetGroupSortTable(all, eGroupSortType::TeamType, 2).at(1)), (Serials{2, 3}));
    EXPECT_EQ(order(GetGroupSortTable(all, eGroupSortType::InTeam, 0).at(0)), Serials{4});
}

}  // namespace
}  // namespace zorvane
