/*
 * Joins the two ids of a skill row with a skill type that the caller supplies.
 */
#pragma once

#include "game/tables/character_records.h"

namespace zorvane {

ENUM(eSkillType, NONE = 0, SpecialSkill = 1, DefenceSkill = 2, TranscendSkill = 3, LeaderSkill = 4, DoubleShotSkill = 5,
     TeamSkill = 6, PowerSkill = 7, AiSkill_1 = 100, AiSkill_2 = 101, AiSkill_3 = 102, AiSkill_4 = 103, AiSkill_5 = 104,
     AiSkill_6 = 105, AiSkill_7 = 106, AiSkill_8 = 107)

struct ZVSkillTableData {
    // Copies the ids and keeps no reference to the row, which need not outlive this. The type is
    // not checked against the row.
    ZVSkillTableData(const JSkill_CommonData& row, eSkillType type)
        : Id(row.Id), SkillGroupId(row.SkillGroupId), SkillTypeId(type) {}
    int Id;
    int SkillGroupId;
    eSkillType SkillTypeId;
};

}  // namespace zorvane
