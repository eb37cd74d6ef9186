#pragma once

#include "game/net/protocol/raid_records.h"
#include "server/operations.h"

namespace server {

// Today's stage of every stadium, with the highest rank that the player may choose.
ResRaidStageList raidStages(Call& call);
// Makes that the highest rank, as far as there are ranks, wherever today's stage has this element; 4 is any.
void openRaidRank(Call& call, int rank, int element);

}  // namespace server
