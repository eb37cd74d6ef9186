#pragma once

#include "game/match/skills/zv_skill_table_data.h"

namespace zorvane {

struct JCharacterData;

// One kind of skill that a character has, at its level.
struct CharacterSkillInfoData {
    int m_SkillLevel = 0;
    std::vector<SkillPtr> m_refSkillTableData;

    CharacterSkillInfoData() = default;
    CharacterSkillInfoData(int skillGroup, int level, eSkillType type);
    CharacterSkillInfoData(const JCharacterData& character, int level, eSkillType type);
    static std::vector<SkillPtr> GetSkillTableDataList(int skillGroup, eSkillType type);

    // The main skill among the records; may be none.
    SkillPtr GetSKillTableData() const;
};

}  // namespace zorvane
