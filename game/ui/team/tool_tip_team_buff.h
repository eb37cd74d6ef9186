#pragma once

#include "game/ui/widgets/tooltips/tool_tip_base.h"

namespace zorvane {

class TeamMarkThumbnail;

// Tells what a team of the collection brings with several of its members.
class ToolTipTeamBuff : public ToolTipBase {
    FIELDS(ToolTipTeamBuff, ToolTipBase, m_ViewTeamMarkThumbnail, m_TeamBuffName, m_Names, m_Descs)
public:
    void SetData(int TeamID);  // a row of the collection's teams; it closes when there is none

private:
    engine::Ref<TeamMarkThumbnail> m_ViewTeamMarkThumbnail;
    engine::Ref<engine::Label> m_TeamBuffName;
    std::vector<engine::Ref<engine::Label>> m_Names, m_Descs;  // a line for each number
};

}  // namespace zorvane
