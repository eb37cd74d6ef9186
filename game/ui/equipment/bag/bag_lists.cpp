/*
 * Works out what the bag and its sale list, and in which order. The functions keep no state and
 * return new lists, so the caller's own order is untouched. An item that exceeds its stack is
 * split into copies, while other entries still point to the account's objects. filledUp counts on
 * the order that inSaleOrder gives, because it stops at the first item that cannot be sold.
 */
#include "game/ui/equipment/bag/bag_lists.h"

#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/net/protocol/game_common.h"
#include "game/ui/equipment/equip_classes.h"

namespace zorvane {

using enum EquipClass;

namespace {

eTabItem tabOf(std::string_view useType) {
    static constexpr std::pair<std::string_view, eTabItem> kTabs[] = {
        {UseType::NONE, eTabItem::Normal},         {UseType::BADGE, eTabItem::Badge},
        {UseType::RANDOMBOX, eTabItem::UseItem},   {UseType::CHOICE_CHARACTER, eTabItem::UseItem},
        {UseType::CHOICE_ITEM, eTabItem::UseItem}, {UseType::CHARACTER_PIECE, eTabItem::Awaken},
        {UseType::COMBINE_ITEM, eTabItem::Combine}};
    for (const auto& [type, tab] : kTabs)
        if (type == useType) return tab;
    // A type that is not in the table matches no single tab, so such items appear only under All.
    return eTabItem::All;
}

void addStacks(const UserItemPtr& item, UserItems& stacks) {
    const int full = item->TABLE()->MaxStack;
    // A maximum below 1 means no splitting; it also keeps the loop below from running without end.
    if (full < 1 || item->Count <= full) return stacks.push_back(item);
    // 250 items with a stack of 99 become 99, 99 and 52. Each is a copy, so the account's own
    // Count stays 250.
    for (int left = item->Count; left > 0; left -= full)
        stacks.emplace_back(std::make_shared<UserItemInfoData>(*item))->Count = std::min(left, full);
}

}  // namespace

UserCharacters wearers(UserCharacters all) {
    std::erase_if(all, [](const UserCharacterPtr& one) { return one->GetUserEquipmentInfoDataList().empty(); });
    std::ranges::stable_sort(all, {}, [](const UserCharacterPtr& one) {
        // The minus signs put the highest grade, level and power first; the id, lowest first,
        // settles ties.
        return std::tuple(-one->m_refCharacterTableData->Grade, -one->Level, -one->BATTLE_POWER(), one->CharacterId);
    });
    return all;
}

UserEquipments inBagOrder(const UserEquipments& all, const EquipFilterInfo& filter, SortChoice sort) {
    UserEquipments shown =
        GetUserEquipmentItemListSort(GetUserEquipmentItemListFilter(all, filter), sort.kind, sort.isUp);
    // Done after the sorting and stable, so worn and unworn items each keep the chosen order.
    std::ranges::stable_partition(shown, &UserEquipmentInfoData::IsEquiped);
    return shown;
}

UserItems stacksOf(const UserItems& all, eTabItem tab) {
    UserItems stacks;
    for (const UserItemPtr& item : all)
        if (tab == eTabItem::All || tab == tabOf(item->TABLE()->UseType)) addStacks(item, stacks);
    // Must be stable: the parts of a split item share an id, and the full ones have to stay ahead
    // of the rest.
    std::ranges::stable_sort(stacks, {}, &UserItemInfoData::ItemId);
    return stacks;
}

UserEquipments inSaleOrder(const UserEquipments& all, const EquipFilterInfo& filter) {
    // The filter gathers flag by flag, and that order is meant to stay.
    return inClassOrder(GetUserEquipmentItemListFilter(GetUserEquipmentItemListSort(all, eSORT::GRADE, false), filter),
                        {Free, Stone, Locked, Preset, Worn});
}

UserEquipments filledUp(UserEquipments chosen, const UserEquipments& listed, int most) {
    for (const UserEquipmentPtr& item : listed) {
        if (std::ssize(chosen) >= most || !isDisposable(*item)) break;
        // Items already chosen are skipped without taking a place: with 3 chosen and room for 10,
        // up to 7 are added.
        if (!std::ranges::count(chosen, item->Sn, &UserEquipmentInfoData::Sn)) chosen.push_back(item);
    }
    return chosen;
}

std::string_view saleWarning(const UserEquipments& chosen) {
    const auto any = [&](auto test) { return std::ranges::any_of(chosen, test); };
    // The tests run from the gravest down and the first that fits wins, so a rare item that is
    // also levelled up gives the rarity text. Level 1 and a reinforcement of 0 give no warning.
    if (any([](const auto& item) { return item->TABLE().RARITY() > ePARTS_RARITY::HERO; }))
        return "Commodity_PopupText_NoticeEquipSell";
    if (any([](const auto& item) { return item->level > 1; })) return "Commodity_PopupText_LevelUpEquip";
    if (any([](const auto& item) { return item->reinforceValue > 0; })) return "Commodity_PopupText_ReinforceEquip";
    return "";
}

}  // namespace zorvane
