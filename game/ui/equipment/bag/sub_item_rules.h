#pragma once

#include <string_view>

#include "game/tables/item_records.h"
#include "game/tables/product_kinds.h"

namespace zorvane {

// What the player is offered for a sub item.
struct SubItemOffers {
    bool sell = false;
    bool combine = false;
    bool use = false;

    bool operator==(const SubItemOffers&) const = default;
};
SubItemOffers offersFor(const JItem_SubData& item);

// How many things a box of this group adds to the account.
int piecesInBox(const JRewardGroupData& group);

// The key of the text that says why there is no room for so many more of a type; "" when there is.
std::string_view whyNoRoom(ProductType type, int more);

}  // namespace zorvane
