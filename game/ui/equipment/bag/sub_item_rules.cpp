/*
 * Works out from the tables and the account what a sub item can be used for, how many pieces a box
 * yields, and whether they fit.
 */
#include "game/ui/equipment/bag/sub_item_rules.h"

#include <numeric>

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

SubItemOffers offersFor(const JItem_SubData& item) {
    const std::string& type = item.UseType;
    if (type == UseType::CHOICE_CHARACTER || type == UseType::CHOICE_ITEM) return {.use = true};
    // Pieces can be sold whatever Sellable says.
    if (type == UseType::CHARACTER_PIECE) return {.sell = true, .combine = true};
    // A badge needs a result above 0; a combine item only needs a row.
    const bool combines =
        (type == UseType::BADGE && tables().GetCombineBadgeData(item.Id, true)->OutputSubItemId > 0) ||
        (type == UseType::COMBINE_ITEM && tables().GetCombineItemData(item.Id, true));
    return {.sell = item.Sellable, .combine = combines, .use = type == UseType::RANDOMBOX};
}

int piecesInBox(const JRewardGroupData& group) {
    const auto sum = [](const std::vector<int>& values) { return std::reduce(values.begin(), values.end()); };
    // Rarity values of 60 and 40 reach 100 and mean one piece; otherwise fixed counts of 2 and 3
    // make 5.
    const bool drawsByRarity = sum(group.ClassRarity) >= 100;
    return drawsByRarity ? 1 : sum(group.FixitemCount);
}

std::string_view whyNoRoom(ProductType type, int more) {
    const zvUserData& user = account().userData;
    if (type == ProductType::EQUIP_ITEM && user.WillFullEquipInventory(more)) return "SERVER_ERROR_0500";
    if (type == ProductType::CHARACTER && user.WillFullCharacterSlot(more)) return "SERVER_ERROR_0501";
    return "";
}

}  // namespace zorvane
