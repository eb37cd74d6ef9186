#pragma once

#include <optional>
#include <span>

#include "game/match/combat/character_types.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/match/turns/turn_types.h"

namespace zorvane {

struct AthleticLevelReward;
struct JAIData;
struct JGameFormulaData;
struct JGlobalDataData;

// How the turns of one rule differ from those of the others.
struct TurnRules {
    enum class TeamPass { Never, WholeTeam, OnCourt };  // who counts towards the five that it needs
    enum class FullAuto { Never, ByAccount, Always };

    TeamPass teamPass = TeamPass::Never;
    FullAuto fullAuto = FullAuto::Never;
    bool targetsByElement = false;  // the enemy's and auto play's
    bool bossMarks = false;         // the HUD tells when the enemy's skills are due
    bool closingScene = true;
};
TurnRules turnRulesOf(eInGameRule rule);

// By each team's highest dexterity and a draw from 0 to 100.
bool leftWinsJumpBall(float left, float right, int draw);

// A team's averages in a pass: the passers' accuracy and success, or the others' dexterity and chance to steal.
struct PassSide {
    int count = 0;
    float statSum = 0;
    float chanceSum = 0;
};
// A pass arrives when a draw from 0 to 99 is not above this.
int passChance(const JGameFormulaData& formula, const PassSide& offence, const PassSide& defence);

// What an offence adds to the team-pass gauge, and how much that holds.
int leaderPointsOf(const JGlobalDataData& global, eOffenceActionType offence, int passLevel);
std::optional<int> teamPassGaugeMax(const JGlobalDataData& global, int groupId);

// The elements that an attacker looks for, the one it beats first.
std::array<eElementalType, 3> preferredTargets(eElementalType attacker);

// "health", "turn" or "none", however the row writes it.
bool hasCondition(const JAIData& row, std::string_view condition);

// From 1 to 3, by the best reward for beating that level.
int capsuleGrade(std::span<const AthleticLevelReward> rewards, int level);

}  // namespace zorvane
