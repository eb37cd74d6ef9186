/*
 * Pairs a skill level with the rows of the skill table that share one group and one type. The rows
 * are gathered once, on construction, and the level plays no part in choosing them. The main skill
 * is then looked for among those rows alone.
 */
#include "game/account/models/character_skill_info_data.h"

#include <algorithm>

#include "game/app/zorvane_data_storage.h"
#include "game/tables/character_records.h"

namespace zorvane {

CharacterSkillInfoData::CharacterSkillInfoData(int skillGroup, int level, eSkillType type)
    : m_SkillLevel(level), m_refSkillTableData(GetSkillTableDataList(skillGroup, type)) {}

CharacterSkillInfoData::CharacterSkillInfoData(const JCharacterData& character, int level, eSkillType type)
    : CharacterSkillInfoData(character.SkillGroupId, level, type) {}

std::vector<SkillPtr> CharacterSkillInfoData::GetSkillTableDataList(int skillGroup, eSkillType type) {
    std::vector<SkillPtr> skills;
    // Groups count from 1, so 0 or less gives an empty list without a walk through the table.
    if (skillGroup < 1) return skills;
    for (const SkillPtr& skill : ZorvaneDataStorage::Instance()->ListSkillTableData)
        if (skill->SkillGroupId == skillGroup && skill->SkillTypeId == type) skills.push_back(skill);
    return skills;
}

SkillPtr CharacterSkillInfoData::GetSKillTableData() const {
    // Pattern number 1 marks the main skill; the first such row wins, and an empty list ends in
    // null.
    const auto main = std::ranges::find(m_refSkillTableData, 1, &ZVSkillTableData::SkillPattenNumberId);
    return main == m_refSkillTableData.end() ? nullptr : *main;
}

}  // namespace zorvane
