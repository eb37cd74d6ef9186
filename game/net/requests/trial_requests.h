#pragma once

// The four trials: the tower, the daily battles of the weekly game, the team challenge and the underground stadium. The
// match's result step reads the answer to a battle's end, whatever its result.

#include "game/net/requests/answers.h"

namespace zorvane {

struct ResWeeklyGameList;

// (success, the stage); -1 after a failure.
using OnTrialStarted = engine::Action<bool, int>;

namespace testPhotonServer {

void RequestChallengeTowerList(OnStatus done);
void RequestChallengeTowerBattleIn(int inTeamNo, int TowerID, OnSuccess done);
void RequestChallengeTowerBattleStart(int TowerID, OnTrialStarted done);
void RequestChallengeTowerBattleEnd(int inTowerID, BattleResult inBattleResult, const BattleCountMap& inDicBattleCount,
                                    PhotonCallBack done);
void RequestChallengeTowerSweepReward(int TowerID, OnGains done);

// The caller stores the tickets and the clears.
void RequestChallengeWeeklyList(OnResultFirst<ResWeeklyGameList> done);
void RequestChallengeDailyBattleIn(int inTeamNo, int inStageId, OnSuccess done);
void RequestChallengeDailyBattleStart(int inStageId, OnTrialStarted done);
void RequestChallengeWeeklyBattleEnd(int inStageId, BattleResult inBattleResult, const BattleCountMap& inDicBattleCount,
                                     PhotonCallBack done);

void RequestTeamChallengeStageList(OnStatus done);
void RequestTeamChallengeBattleIn(int inTeamNo, int stageId, OnSuccess done);
void RequestTeamChallengeBattleStart(int stageId, bool usePaidTicket, OnTrialStarted done);
void RequestTeamChallengeBattleEnd(int inStageID, BattleResult inBattleResult, const BattleCountMap& inDicBattleCount,
                                   PhotonCallBack done);

void RequestUnderGroundStadiumInfo(OnStatus done);
// (success, result). That the stadium has not been reset yet is the caller's to tell.
void RequestUnderGroundBattleIn(int inTeamNo, int StadiumId, engine::Action<bool, int> done);
void RequestUnderGroundBattleStart(int StadiumId, OnTrialStarted done);
void RequestUnderGroundBattleEnd(int inStadiumID, BattleResult inBattleResult, const BattleCountMap& inDicBattleCount,
                                 PhotonCallBack done);

}  // namespace testPhotonServer

}  // namespace zorvane
