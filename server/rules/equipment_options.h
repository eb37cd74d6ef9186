#pragma once

#include "server/operations.h"

namespace server {

// Draws the options of a new item: each another one of its row's group, with a value from one of three ranges.
void rollOptions(Call& call, UserEquipItem& item);
// Takes one of its options, drawn by lot, a step further.
void raiseOption(Call& call, UserEquipItem& item);

}  // namespace server
