/*
 * Finds the first skill row of a group and writes a skill's description for a level.
 */
#include "game/account/skill_rows.h"

#include "game/app/common/constants.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

Row<JSkill_CommonData> firstSkillOfGroup(int skillGroupId) {
    return tables().first<TABLEDATA::JSkill_Common>("SkillGroupId", skillGroupId);
}

std::string skillDescription(const Row<JSkill_CommonData>& skill, int level) {
    // The row is tested before its description id is read, so a failed lookup can be passed
    // straight in.
    return skill ? ZorvaneUtil::ParserSkillDesc(skill->DescripionId, level, Constants::COLOR_TEXT_GREEN) : "";
}

}  // namespace zorvane
