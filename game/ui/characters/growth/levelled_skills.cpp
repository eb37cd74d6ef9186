/*
 * Answers questions about the skills that points can raise by walking one table, whose entries
 * hold member pointers to a character's skill row, level and cost ladder. A change to that table
 * therefore reaches all the functions here.
 */
#include "game/ui/characters/growth/levelled_skills.h"

namespace zorvane {

Row<JSkill_CommonData> LevelledSkill::rowOf(const UserCharacterInfo& character, bool isDuoShown) const {
    if (type == eSkillType::SpecialSkill && isDuoShown && character.IsDuoSkill()) return character.SKILL_SPECIAL_DUO();
    return (character.*row)();
}

SkillLadder LevelledSkill::ladderOf(const UserCharacterInfo& character) const {
    return SkillLadders(*character.SKILL_GROW_UP(), *character.SKILL_GROW_UP_TRANSCEND()).*ladder;
}

const LevelledSkill& levelledSkill(eSkillType type) {
    // The search result is dereferenced directly, so the type must be in the table.
    return *std::ranges::find(kLevelledSkills, type, &LevelledSkill::type);
}

bool hasRaisedSkill(const UserCharacterInfo& character) {
    // The first level is 1 for three of the skills but 0 for the transcend skill, which thus
    // counts as raised from level 1.
    return std::ranges::any_of(kLevelledSkills,
                               [&](const LevelledSkill& skill) { return skill.levelOf(character) > skill.firstLevel; });
}

int skillRefundOf(const UserCharacterInfo& character) {
    int spent = 0;
    // Costs are summed over the skills first; skillRefund is applied once, to the total.
    for (const LevelledSkill& skill : kLevelledSkills)
        spent += skill.ladderOf(character).spentUpTo(skill.levelOf(character));
    return skillRefund(spent);
}

std::string_view duoSwitchSprite(bool isDuoShown) {
    return isDuoShown ? "Common_Button_Change2" : "Common_Button_Change1";
}

}  // namespace zorvane
