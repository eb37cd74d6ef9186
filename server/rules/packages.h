#pragma once

// What packages give: at once, and by mail on later days and at later levels.

#include "game/tables/shop_records.h"
#include "server/operations.h"

namespace server {

// Whether it has anything to give now; a pass has nothing between seasons.
bool hasContents(Call& call, const JPackage& package);
void givePackage(Call& call, const JPackage& package, RewardDatabase& bundle);
// Mails what monthly and rank-up packages owe by now. Days on which the player stays away are not used up.
void deliverPackages(Call& call);

}  // namespace server
