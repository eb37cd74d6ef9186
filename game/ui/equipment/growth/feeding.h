#pragma once

#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/account/sorted_lists.h"
#include "game/ui/widgets/strips/strip_order.h"

// The rules by which an item is fed with others.
namespace zorvane {

class UserEquipmentInfoData;

// Where an item would stand after the materials.
struct FeedPreview {
    int level = 1;
    int rest = 0;  // experience within that level
    int need = 0;  // to leave it; both are 0 at the highest
    int gold = 0;  // before discounts

    float ratio() const;  // full where nothing is needed
};
FeedPreview previewFeeding(const UserEquipmentInfoData& target, const UserEquipments& materials);

// Growth stones, free items, locked ones, those of a preset, worn ones. A part other than NONE takes the place of those
// that the filter names.
UserEquipments feedCandidates(const UserEquipments& owned, const UserEquipmentInfoData& target, PARTS part,
                              EquipFilterInfo filter, SortChoice sort);

// What the automatic pick may take, in its order: the target's part first, stones first, the least valuable first.
UserEquipments autoPickOrder(UserEquipments candidates, PARTS targetPart);

// The key of the warning about valuable materials; empty when there is nothing to warn of.
std::string_view feedWarning(const UserEquipments& materials);

}  // namespace zorvane
