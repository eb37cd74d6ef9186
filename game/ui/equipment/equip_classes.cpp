/*
 * Sorts equipment by what keeps it from being used up. An item may fit several classes, and
 * equipClassOf settles on the first that the caller minds; the list order and the disposable test
 * both build on that.
 */
#include "game/ui/equipment/equip_classes.h"

#include "engine/base/lists.h"
#include "game/account/models/user_equipment_info_data.h"

namespace zorvane {
namespace {

using enum EquipClass;

bool fits(const UserEquipmentInfoData& item, EquipClass kind) {
    switch (kind) {
        case Worn:
            return item.IsEquiped();
        case Locked:
            return item.IsLock;
        case Preset:
            return item.IsPreset();
        case Stone:
            return item.TABLE().IS_GROWSTONE();
        default:
            return true;
    }
}

}  // namespace

EquipClass equipClassOf(const UserEquipmentInfoData& item, EquipClasses minded) {
    const auto first = std::ranges::find_if(minded, [&](EquipClass kind) { return fits(item, kind); });
    return first == minded.end() ? Free : *first;
}

// A growth stone counts as disposable, since Stone is not minded here.
bool isDisposable(const UserEquipmentInfoData& item) { return equipClassOf(item, {Worn, Locked, Preset}) == Free; }

UserEquipments inClassOrder(const UserEquipments& sorted, EquipClasses order) {
    const auto ifNamed = [&](EquipClass kind) { return engine::contains(order, kind) ? kind : Worn; };
    // A class that is not named is replaced by Worn, which is tested already, so the repeat
    // changes nothing. For {Free, Worn} this gives {Worn, Worn, Preset, Worn}: a locked item is
    // listed as free, one of a preset is left out.
    const EquipClasses minded{Worn, ifNamed(Locked), Preset, ifNamed(Stone)};
    UserEquipments shown;
    for (const EquipClass kind : order)
        std::ranges::copy_if(sorted, std::back_inserter(shown),
                             [&](const UserEquipmentPtr& item) { return equipClassOf(*item, minded) == kind; });
    return shown;
}

}  // namespace zorvane
