/*
 * Ties the names of the calls for the stage modes and the side story shop to their request and
 * reply records.
 */
#pragma once

#include "game/net/protocol/operation.h"
#include "game/net/protocol/stage_records.h"

namespace zorvane {

// A name can stand in this list when its records are called Req and Res plus that name, whether as
// structs or as aliases. The six operations below are bound by hand because at least one of their
// records is named otherwise: StoryWorldReward sends ReqStoryWorldStarReward, for example.
OPERATIONS(StoryStageBattleIn, StoryStageBattleStart, StoryStageBattleEnd, ChallengeTowerBattleIn,
           ChallengeTowerBattleStart, ChallengeTowerBattleEnd, ChallengeTowerSweepReward, WeeklyGameBattleIn,
           WeeklyGameBattleStart, WeeklyGameBattleEnd, SubStoryStageList, SubStoryStageBattleIn,
           SubStoryStageBattleStart, SubStoryStageBattleEnd, SubStoryShopList, SubStoryShopBuyItem,
           UnderGroundStadiumInfo, UnderGroundStadiumIn, UnderGroundStadiumStart, UnderGroundStadiumEnd,
           TeamChallengeStageList, TeamChallengeStageIn, TeamChallengeStageStart, TeamChallengeStageEnd)
OPERATION(UserStoryWorldList, ReqUserStoryWorld, ResUserWorldList)
OPERATION(UserStoryStageList, ReqUserStoryStage, ResUserStageList)
OPERATION(StoryWorldReward, ReqStoryWorldStarReward, ResStoryWorldStarReward)
OPERATION(ChallengeTowerClearList, ReqChallengeTowerList, ResChallengeTowerList)
OPERATION(WeeklyGameClearList, ReqWeeklyGameList, ResWeeklyGameList)
OPERATION(SubStoryStageAppendList, ReqSubStoryStageAppendList, ResSubStoryStageList)

}  // namespace zorvane
