#pragma once

#include <array>

#include "game/account/models/user_character_info.h"
#include "game/match/skills/skill_types.h"
#include "game/tables/growth_rules.h"
#include "game/ui/widgets/cards/skill_kinds.h"

namespace zorvane {

// One of the four skills that skill points raise, and where a character keeps it.
struct LevelledSkill {
    eSkillType type;
    eSkillKind kind;
    Row<JSkill_CommonData> (UserCharacterInfo::*row)() const;
    int UserCharacterData::*level;
    int firstLevel;
    SkillLadder SkillLadders::*ladder;
    std::string_view priceWithoutLadder;

    // Only the special skill has a duo form, and only with a partner.
    Row<JSkill_CommonData> rowOf(const UserCharacterInfo& character, bool isDuoShown = false) const;
    int levelOf(const UserCharacterInfo& character) const { return character.*level; }
    SkillLadder ladderOf(const UserCharacterInfo& character) const;  // an empty one where the tables have none
};

// In the order in which screens show them.
inline constexpr std::array<LevelledSkill, 4> kLevelledSkills{{
    {eSkillType::SpecialSkill, eSkillKind::SPECIAL_SHOT, &UserCharacterInfo::SKILL_SPECIAL,
     &UserCharacterData::SpecialSkillLevel, 1, &SkillLadders::special, "00"},
    {eSkillType::PowerSkill, eSkillKind::POWER_SHOT, &UserCharacterInfo::SKILL_POWER,
     &UserCharacterData::PowerSkillLevel, 1, &SkillLadders::power, "0"},
    {eSkillType::DefenceSkill, eSkillKind::DEFENCE, &UserCharacterInfo::SKILL_DEFENCE,
     &UserCharacterData::DefenceSkillLevel, 1, &SkillLadders::defence, "00"},
    {eSkillType::TranscendSkill, eSkillKind::TRANSCEND, &UserCharacterInfo::SKILL_TRANSCEND,
     &UserCharacterData::TranscendSkillLevel, 0, &SkillLadders::transcend, "0"},
}};

const LevelledSkill& levelledSkill(eSkillType type);  // one of those four
bool hasRaisedSkill(const UserCharacterInfo& character);
int skillRefundOf(const UserCharacterInfo& character);

std::string_view duoSwitchSprite(bool isDuoShown);

}  // namespace zorvane
