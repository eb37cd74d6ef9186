#pragma once

// What a character's growth gives and costs, from table rows alone: the screens promise by these rules, and the server
// keeps the promise by them.

#include <algorithm>
#include <numeric>
#include <optional>

#include "engine/base/numbers.h"
#include "game/tables/character_records.h"
#include "game/tables/numbered_fields.h"
#include "game/tables/row.h"
#include "game/tables/settings_records.h"

namespace zorvane {

inline constexpr int kTopGrade = 5;           // limit breaks begin here
inline constexpr int kTopTranscendGrade = 5;  // whatever a character's row allows
inline constexpr int kMostLevelUpMaterials = 10;

inline int levelCapOf(const JCharacterData& character, int transcendGrade, int awakenGrade) {
    if (awakenGrade >= 1 && character.MaxAwakenGrade >= 1) return atLevel(character.AwakenMaxLv, awakenGrade);
    if (transcendGrade >= 1 && character.MaxTranscendGrade >= 1)
        return atLevel(character.TranscendMaxLv, transcendGrade);
    return character.MaxLv;
}

// Discounts follow one another, and each is rounded.
inline int discounted(int cost, int percent) {
    return engine::roundToInt(static_cast<float>(100 - percent) * 0.01f * static_cast<float>(cost));
}

// What a material is worth to a character, with the share of its own experience that it passes on.
inline int64_t materialExp(const JGlobalDataData& rules, const JCharacterData& material, int64_t materialTotalExp,
                           const JCharacterData& character) {
    int worth = material.CharacterExp;
    if (material.ElementalType == character.ElementalType)
        worth = engine::roundToInt((static_cast<float>(rules.ElementExpBonus) * 0.01f + 1) * static_cast<float>(worth));
    const float passedOn = static_cast<float>(rules.ReduceExpRate) * 0.01f * static_cast<float>(materialTotalExp);
    return int64_t{worth} + engine::roundToInt(passedOn);
}

inline bool fitsLimitBreak(const JCharacterData& material, const JCharacterData& character) {
    if (!material.IsTranscendUp)
        return material.CharPersonId == character.CharPersonId && material.Grade >= character.Grade;
    return (material.ElementalType == 0 || material.ElementalType == character.ElementalType) &&
           (material.CharPersonId == 0 || material.CharPersonId == character.CharPersonId);
}

// The character's own pieces first. Empty places stay in the list.
inline ProductAmounts awakeningMaterials(const JCharacterAwakenData& slot, const JCharacterData& character) {
    ProductAmounts all = materialsOf(slot);
    all.insert(all.begin(), {ProductType::SUB_ITEM, character.AwakenSubItemId, slot.AwakenPieceCount});
    return all;
}

// The steps of one skill. Entry L of the costs leads from level L to the next.
struct SkillLadder {
    int maxLevel = 0;
    std::vector<int> costs;

    // None at the top, and where the list is too short.
    std::optional<int> priceAt(int level) const {
        return level >= 0 && level < maxLevel && level < std::ssize(costs) ? std::optional(costs[level]) : std::nullopt;
    }
    int spentUpTo(int level) const {
        return std::accumulate(costs.begin(), costs.begin() + std::clamp<ptrdiff_t>(level, 0, std::ssize(costs)), 0);
    }
};

struct SkillLadders {
    SkillLadders(const JSkill_GrowInfoData& row, const JSkill_TranscendGrowInfoData& transcendRow)
        : special{row.OffenceSkillMaxLevel, row.OffenceSkillCost},
          power{row.PowerShotMaxLevel, row.PowerShotCost},
          defence{row.DefSkillMaxLevel, row.DefSkillCost},
          transcend{transcendRow.TranscendSkillMaxLevel, transcendRow.TranscendSkillCost} {}

    SkillLadder special, power, defence, transcend;
};

inline constexpr float SKILL_RETURN_RATE = 0.6f;

// The skill points that a reset gives back. It costs as many gems.
inline int skillRefund(int spentPoints) { return engine::toInt(SKILL_RETURN_RATE * static_cast<float>(spentPoints)); }

}  // namespace zorvane
