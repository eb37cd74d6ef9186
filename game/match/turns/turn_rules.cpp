/*
 * Works out the rules of a match's turns: what each game rule allows, who wins a jump ball, how
 * likely a pass is, and which points, targets and rewards apply. The functions keep no state and
 * draw no random numbers themselves; table rows and draws come in as arguments, so equal input
 * gives equal results.
 */
#include "game/match/turns/turn_rules.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "game/net/protocol/league_records.h"
#include "game/tables/character_records.h"
#include "game/tables/settings_records.h"

namespace zorvane {

TurnRules turnRulesOf(eInGameRule rule) {
    using enum eInGameRule;
    using TeamPass = TurnRules::TeamPass;
    using FullAuto = TurnRules::FullAuto;
    // Lists only the rules that differ from the defaults of TurnRules; a rule without an entry
    // gets those defaults.
    static constexpr std::pair<eInGameRule, TurnRules> kRules[] = {
        {INGAME_STORY, {.teamPass = TeamPass::WholeTeam}},
        {INGAME_SUB_STORY, {.teamPass = TeamPass::WholeTeam}},
        {INGAME_TEAM_CHALLENGE, {.teamPass = TeamPass::WholeTeam, .bossMarks = true}},
        {INGAME_CHALLENGE_TOWER, {.teamPass = TeamPass::WholeTeam}},
        {INGAME_CHALLENGE_DailyBattle, {.teamPass = TeamPass::WholeTeam}},
        {INGAME_CHALLENGE_UNDERGROUND, {.teamPass = TeamPass::WholeTeam}},
        {INGAME_MAINLEAGUE, {.fullAuto = FullAuto::ByAccount, .targetsByElement = true}},
        {INGAME_AWAYGAME, {.teamPass = TeamPass::WholeTeam}},
        {INGAME_FRIENDBATTLE, {.targetsByElement = true}},
        {INGAME_RELAYGAME, {.closingScene = false}},
        {INGAME_RAID, {.teamPass = TeamPass::OnCourt, .bossMarks = true}},
        {INGAME_CLUBBATTLE, {.fullAuto = FullAuto::Always, .targetsByElement = true}},
        {INGAME_ATHLETIC, {.fullAuto = FullAuto::Always}},
    };
    for (const auto& [key, rules] : kRules)
        if (key == rule) return rules;
    return {};
}

// With 30 against 20 the left side has a share of 60 and wins on draws up to 60. Two zeros go to
// the left, which also avoids dividing by zero.
bool leftWinsJumpBall(float left, float right, int draw) {
    return left + right == 0 || 100 * left / (left + right) >= static_cast<float>(draw);
}

// An empty side adds 0 instead of dividing by zero. For example, two passers with a sum of 200 and
// a PassPerAcc of 10 give 200 / 20 = 10, times PassPerAccBase; the defence's term is built alike
// and subtracted.
int passChance(const JGameFormulaData& formula, const PassSide& offence, const PassSide& defence) {
    const auto share = [](float sum, int parts) { return parts == 0 ? 0 : sum / static_cast<float>(parts); };
    const float chance = share(offence.statSum, offence.count * formula.PassPerAcc) * formula.PassPerAccBase -
                         share(defence.statSum, defence.count * formula.PassPerDex) * formula.PassPerDexBase +
                         formula.PassBasePer +
                         (share(offence.chanceSum, offence.count) - share(defence.chanceSum, defence.count));
    // Rounds down before the lower limit applies. There is no upper limit, so from 99 on each draw
    // succeeds.
    return std::max(engine::floorToInt(chance), engine::toInt(formula.PassMin));
}

int leaderPointsOf(const JGlobalDataData& global, eOffenceActionType offence, int passLevel) {
    switch (offence) {
        case eOffenceActionType::NormalShoot:
            return global.TeamSkillNormalPoint;
        case eOffenceActionType::PowerShoot:
            return global.TeamSkillPowerPoint;
        case eOffenceActionType::SpecialShoot:
            return global.TeamSkillSpecialPoint;
        case eOffenceActionType::DoubleShoot:
            return global.TeamSkillDoublePoint;
        case eOffenceActionType::Pass:
            return global.TeamSKillPassPoint * passLevel;
        default:
            return 0;
    }
}

// Entries read as group^maximum: "3^120" gives 120 for group 3. Entries with fewer than two parts
// are skipped, the first match wins, and no match gives an empty result.
std::optional<int> teamPassGaugeMax(const JGlobalDataData& global, int groupId) {
    for (const std::string& entry : global.TeamSkillMaxPoint) {
        const std::vector<std::string> parts = engine::split(entry, "^");
        if (parts.size() >= 2 && engine::parseNumber<int>(parts[0]) == groupId)
            return engine::parseNumber<int>(parts[1]);
    }
    return {};
}

std::array<eElementalType, 3> preferredTargets(eElementalType attacker) {
    using enum eElementalType;
    // Each row puts the beaten element first, the attacker's own second and the remaining one
    // last. Attackers of other elements get NONE three times, so they have no preference.
    switch (attacker) {
        case PASSION:
            return {COURAGE, PASSION, FIGHTING};
        case FIGHTING:
            return {PASSION, FIGHTING, COURAGE};
        case COURAGE:
            return {FIGHTING, COURAGE, PASSION};
        default:
            return {NONE, NONE, NONE};
    }
}

bool hasCondition(const JAIData& row, std::string_view condition) {
    return engine::equalIgnoringCase(engine::trimmed(row.ConditionType), condition);
}

// Grades by the highest reward id: 200 gives 1, 201 to 300 give 2, and 301 gives 3. A missing
// level or an empty reward list gives 1.
int capsuleGrade(std::span<const AthleticLevelReward> rewards, int level) {
    const auto entry = std::ranges::find(rewards, level, &AthleticLevelReward::levelId);
    if (entry == rewards.end()) return 1;
    int best = 0;
    for (const AthleticReward& reward : entry->rewardList) best = std::max(best, reward.rewardId);
    return best > 300 ? 3 : best > 200 ? 2 : 1;
}

}  // namespace zorvane
