/*
 * Fills the tooltip of one collection team with its mark, its name and, for each combination, the
 * number of people needed and the buff they bring.
 */
#include "game/ui/team/tool_tip_team_buff.h"

#include "engine/base/format.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/team/team_buffs.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"

namespace zorvane {

COMPONENT(ToolTipTeamBuff)

void ToolTipTeamBuff::SetData(int TeamID) {
    const Row<JCollectionTeamData> team = tables().GetCollectionTeamData(TeamID);
    if (!team) return OnClickBlocker();
    m_ViewTeamMarkThumbnail->SetData(team->TeamId);
    setText(m_TeamBuffName, GetUIText(team->NameId));
    const Rows<JTeamCombinationData> combinations = teamCombinations(team->TeamId);
    // Combinations beyond the labels are left out: four of them with three labels fill three
    // lines. m_Descs must be as long as m_Names, or at() throws.
    for (size_t line = 0; line < std::min(combinations.size(), m_Names.size()); ++line) {
        const JTeamCombinationData& row = *combinations[line];
        setText(m_Names[line], engine::format(GetUIText("Player_Info_TeamBuff_Person"), row.NumberOfPeople));
        setText(m_Descs.at(line), buffDescription(row.SkillGroupId));
    }
}

}  // namespace zorvane
