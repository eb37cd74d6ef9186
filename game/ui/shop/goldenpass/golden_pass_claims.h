#pragma once

#include "engine/objects/callbacks.h"
#include "game/net/protocol/shop_records.h"

// What can be claimed of the pass, and how. A claim after the season's end leads to the lobby.
namespace zorvane {

bool isPassPackageBought(int packageId);
// The server has not told yet of a season that runs by the tables, or of an upgrade that was paid for.
bool isNewPassDue();

enum class PassMissionState { Claimable, InProgress, Claimed };  // in the order of the list

PassMissionState stateOf(const GoldenPassMission& mission);
void UpdateMissionData(std::vector<GoldenPassMission>& missions);

// The ids of steps, by track.
struct PassClaim {
    std::vector<int> normal, high;
};

// Up to the first step above that level.
PassClaim waitingPassRewards(const GoldenPass& pass, int level);

// `answered` runs whatever the result, before the rewards are shown.
void claimPassRewards(int passId, const PassClaim& claim, engine::Action<> answered);
void claimPassMissions(int passId, const std::vector<int>& missionIds, engine::Action<bool> answered);

}  // namespace zorvane
