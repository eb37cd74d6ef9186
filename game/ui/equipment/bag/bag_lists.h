#pragma once

#include <string_view>

#include "game/account/sorted_lists.h"
#include "game/ui/widgets/strips/strip_order.h"

namespace zorvane {

// What the bag and its sale list, and in which order.

ENUM(eTabItem, All = 0, Normal = 1, Badge = 2, UseItem = 3, Awaken = 4, Combine = 5)

// Those who wear anything, the best first.
UserCharacters wearers(UserCharacters all);
// What is worn comes first, whatever the order.
UserEquipments inBagOrder(const UserEquipments& all, const EquipFilterInfo& filter, SortChoice sort);
// By id. An item that is more than a stack is listed as several copies, the full ones first.
UserItems stacksOf(const UserItems& all, eTabItem tab);

// What can be sold, then what cannot.
UserEquipments inSaleOrder(const UserEquipments& all, const EquipFilterInfo& filter);
// What was chosen, and after it what can be sold from the top of the list, up to `most` in all.
UserEquipments filledUp(UserEquipments chosen, const UserEquipments& listed, int most);
// The key of the text that warns of the most valuable thing about them; "" when there is nothing.
std::string_view saleWarning(const UserEquipments& chosen);

}  // namespace zorvane
