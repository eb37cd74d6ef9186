/*
 * Ties the raid and relay game operations to their records by name alone, so a new entry here
 * needs both a Req and a Res type.
 */
#pragma once

#include "game/net/protocol/operation.h"
#include "game/net/protocol/raid_records.h"

namespace zorvane {

OPERATIONS(RelayGameStageList, RelayGameTeamInfo, RelayGameInitialization, RelayGameStageBattleIn,
           RelayGameStageBattleStart, RelayGameStageBattleEnd, RelayGameSelectStage, RelayGameGetCheerCardList,
           RelayGameSelectCheerCard, RelayGameShopBuyItem, RelayGameTeamSetting, RaidStageList, RaidBattleIn,
           RaidBattleStart, RaidBattleEnd)

}  // namespace zorvane
