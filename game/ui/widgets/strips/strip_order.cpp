/*
 * Puts the characters and equipment a player owns in the order the strips show. Characters arrive
 * sorted and are only split into groups, while equipment is also filtered and sorted here. In
 * both, groups appear in the order their enumerators are declared, and the earlier sort survives
 * inside each group.
 */
#include "game/ui/widgets/strips/strip_order.h"

#include "engine/base/lists.h"
#include "game/account/models/user_character_info.h"
#include "game/tables/ui_text.h"

namespace zorvane {

std::string_view GetSortLabelKey(eSORT kind) {
    static constexpr std::pair<eSORT, std::string_view> kTexts[] = {
        {eSORT::GRADE, "Commodity_ArrayMenu_Grade"},
        {eSORT::RARE, "Commodity_ArrayMenu_Rarity"},
        {eSORT::LEVEL, "Commodity_ArrayMenu_Level"},
        {eSORT::BP, "Commodity_ArrayMenu_FightingPower"},
        {eSORT::REINFORCE, "Commodity_ArrayMenu_Reinforcement"},
        {eSORT::ACQUIRE, "Commodity_ArrayMenu_Acquire"}};
    for (const auto& [sort, textId] : kTexts)
        if (sort == kind) return textId;
    return "";
}

const std::string& SortChoice::text() const { return GetUIText(GetSortLabelKey(kind)); }

UserCharacters inGroups(const UserCharacters& sorted, const std::function<int(const UserCharacterInfo&)>& groupOf) {
    // The map walks its keys in ascending order, and a number that no character has adds no group.
    std::map<int, UserCharacters> groups;
    for (const UserCharacterPtr& one : sorted) groups[groupOf(*one)].push_back(one);
    UserCharacters joined;
    for (const auto& [number, group] : groups) engine::append(joined, group);
    return joined;
}

UserCharacters inStripOrder(const UserCharacters& sorted, bool materialsLast) {
    enum Group { Captain, InTeam, Others, Trainers, Materials };
    return inGroups(sorted, [materialsLast](const UserCharacterInfo& one) {
        // The first test that holds wins, so a captain who is also a trainer stays in front.
        // Without materialsLast, a material is grouped like other characters.
        if (one.IsMain) return Captain;
        if (materialsLast && one.m_refCharacterTableData->IsTranscendUp) return Materials;
        if (one.m_refCharacterTableData->IsTrainer) return Trainers;
        return one.IsInTeam() ? InTeam : Others;
    });
}

void filterByPart(EquipFilterInfo& filter, PARTS part) {
    // Flag i stands for PARTS(i + 1), so at most one flag stays set.
    for (size_t i = 0; i < filter.TYPE.size(); ++i) filter.TYPE[i] = PARTS(i + 1) == part;
}

UserEquipments inStripOrder(const UserEquipments& all, PARTS part, EquipFilterInfo filter, SortChoice sort) {
    if (part != PARTS::NONE) filterByPart(filter, part);
    // A filter gathers flag by flag, so the order is made afterwards.
    UserEquipments shown =
        GetUserEquipmentItemListSort(GetUserEquipmentItemListFilter(all, filter), sort.kind, sort.isUp);
    enum Group { Free, GrowthStones, Worn };
    // The sort has to be stable, or the order chosen above would be lost within a group.
    std::ranges::stable_sort(shown, {}, [](const UserEquipmentPtr& one) {
        return one->TABLE().IS_GROWSTONE() ? GrowthStones : one->IsEquiped() ? Worn : Free;
    });
    return shown;
}

}  // namespace zorvane
