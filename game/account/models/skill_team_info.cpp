/*
 * Looks up a team skill by its id and turns its row into the name and description that screens
 * show. The first row of the table serves as the default skill.
 */
#include "game/account/models/skill_team_info.h"

#include "game/app/common/constants.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

SkillTeamInfo::SkillTeamInfo(int id) : m_Table(tables().GetSKill_TeamData(id)) {}

int SkillTeamInfo::defaultId() {
    const Rows<JSKill_TeamData> skills = tables().GetTableData<TABLEDATA::JSKill_Team>();
    // An empty table gives 0, the id that TEAM_SKILL of a team takes for no choice.
    return skills.empty() ? 0 : skills.front()->Id;
}

const std::string& SkillTeamInfo::NAME() const { return GetUIText(m_Table->SkillNameId); }
std::string SkillTeamInfo::DESC() const {
    // Without a row the parser is not called and the text is empty.
    return m_Table ? ZorvaneUtil::ParserSkillDesc(m_Table->DescripionId, 1, Constants::COLOR_TEXT_GREEN) : "";
}

}  // namespace zorvane
