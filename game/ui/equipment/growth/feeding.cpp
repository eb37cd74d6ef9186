/*
 * Holds the calculations behind feeding, without touching a widget. feedCandidates lists what may
 * be shown, autoPickOrder narrows and orders that list for the automatic choice, previewFeeding
 * works out the result of a choice, and feedWarning finds a reason to warn about it. They keep no
 * state, and they change neither the target nor the materials.
 */
#include "game/ui/equipment/growth/feeding.h"

#include "game/account/models/user_equipment_info_data.h"
#include "game/tables/equipment_rules.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/equip_classes.h"

namespace zorvane {

float FeedPreview::ratio() const {
    // At the highest level need is 0, so the test avoids a division by zero and shows a full bar.
    return need > 0 ? std::min(static_cast<float>(rest) / static_cast<float>(need), 1.f) : 1;
}

FeedPreview previewFeeding(const UserEquipmentInfoData& target, const UserEquipments& materials) {
    const auto rules = tables().GetGlobalData();
    FeedPreview after{.level = target.level, .rest = target.EXP_CURRENT(), .need = target.GetRequireExp(target.level)};
    for (const UserEquipmentPtr& material : materials) {
        after.gold += material->TABLE().LEVEL_UP_GOLD_COST();
        after.rest += equipMaterialExp(*rules, *material->TABLE().row(), material->exp, *target.TABLE().row());
    }
    // Spends the experience level by level. Say 230 is gathered, level 3 needs 100 and level 4
    // needs 120: 130 is left at level 4, then 10 at level 5. The test for a need above 0 keeps a
    // level without a requirement from looping on free level-ups.
    while (after.need > 0 && after.rest >= after.need && after.level < rules->EquipMaxLevel) {
        after.rest -= after.need;
        after.need = target.GetRequireExp(++after.level);
    }
    // Surplus at the highest level is dropped, while the gold for all materials stays counted.
    if (after.level >= rules->EquipMaxLevel) after.rest = after.need = 0;
    return after;
}

UserEquipments feedCandidates(const UserEquipments& owned, const UserEquipmentInfoData& target, PARTS part,
                              EquipFilterInfo filter, SortChoice sort) {
    using enum EquipClass;
    // The filter came in by value, so setting the part here leaves the player's own filter as it
    // was.
    if (part != PARTS::NONE) filterByPart(filter, part);
    UserEquipments items = GetUserEquipmentItemListFilter(owned, filter);
    // An item can't be fed to itself. Locked, preset and worn items stay in, as the window answers
    // a tap on them with a message or a popup.
    std::erase_if(items, [&](const UserEquipmentPtr& item) { return item->Sn == target.Sn; });
    return inClassOrder(GetUserEquipmentItemListSort(items, sort.kind, sort.isUp), {Stone, Free, Locked, Preset, Worn});
}

UserEquipments autoPickOrder(UserEquipments candidates, PARTS targetPart) {
    std::erase_if(candidates, [](const UserEquipmentPtr& item) {
        const PARTS part = item->TABLE().PART_TYPE();
        return part < PARTS::ARMOR || part > PARTS::SHOES || !isDisposable(*item);
    });
    std::ranges::stable_sort(candidates, {}, [&](const UserEquipmentPtr& item) {
        const ItemEquipInfo& row = item->TABLE();
        // False sorts before true, so the target's part and, within a part, growth stones come
        // first. Then lower rarity, grade and experience win. The sort is stable, so full ties
        // keep the order of the list passed in.
        return std::tuple(row.PART_TYPE() != targetPart, row.PART_TYPE(), !row.IS_GROWSTONE(), row.RARITY(),
                          row.GRADE(), item->exp);
    });
    return candidates;
}

std::string_view feedWarning(const UserEquipments& materials) {
    const auto any = [&](auto test) {
        return std::ranges::any_of(
            materials, [&](const UserEquipmentPtr& item) { return !item->TABLE().IS_GROWSTONE() && test(*item); });
    };
    // The first match wins, so an item that is both levelled and reinforced gives the level
    // warning only. Growth stones are skipped by the helper above and never cause a warning.
    if (any([](const auto& item) { return item.level > 1; })) return "Commodity_PopupText_LevelUpEquip";
    if (any([](const auto& item) { return item.TABLE().RARITY() > ePARTS_RARITY::HERO; }))
        return "Commodity_PopupText_NoticeEquipSell";
    if (any([](const auto& item) { return item.reinforceValue > 0; })) return "Commodity_PopupText_ReinforceEquip";
    return {};
}

}  // namespace zorvane
