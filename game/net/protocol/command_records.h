/*
 * Describes a command sent as one line of text and an answer with room for the results of many
 * different commands. Most results are typed members, but simulationTest stays raw JSON until
 * simulations() converts it.
 */
#pragma once

// The game-master command of the developer tools.

#include <map>

#include "engine/base/json.h"
#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"
#include "game/net/protocol/raid_records.h"

namespace zorvane {

// Ids and values are each one text, not a list, so a reader has to take them apart itself.
struct EquipOptionTest {
    std::string optionIds;
    std::string optionValues;
    FIELDS(EquipOptionTest, void, optionIds, optionValues)
};

// One draw. The member names are matched without regard to case when simulations() reads them.
struct SimulationTest {
    int productType = 0;
    int itemId = 0;
    int rarity = 0;
    int grade = 0;
    int count = 0;
    FIELDS(SimulationTest, void, productType, itemId, rarity, grade, count)
};

// The option ids are given once, while the values come twice, as preOptionValue and optionValue.
struct ReinForceTest {
    bool success = false;
    std::string optionIds;
    std::string preOptionValue;
    std::string optionValue;
    FIELDS(ReinForceTest, void, success, optionIds, preOptionValue, optionValue)
};

struct ReqGMCommand : ReqBase {
    std::string command;
    FIELDS(ReqGMCommand, ReqBase, command)
};

struct ResGmCommnad {
    engine::Nested<UserAccountExp> userAccountExp;
    RewardDatabase rewardDatabase;
    std::vector<UserStage> stageClearInfo;
    std::vector<EquipOptionTest> optionTest;
    // Its keys vary with the data, so no fixed set of members in a FIELDS line could describe
    // them.
    engine::JsonValue simulationTest;  // an object whose keys are numbers: see simulations()
    std::vector<ReinForceTest> reinForceTest;
    engine::Nested<ResRaidStageList> raidStageList;
    FIELDS(ResGmCommnad, void, userAccountExp, rewardDatabase, stageClearInfo, optionTest, simulationTest,
           reinForceTest, raidStageList)

    // The draws that were simulated, by their key.
    std::map<int, std::vector<SimulationTest>> simulations() const;
};

}  // namespace zorvane
