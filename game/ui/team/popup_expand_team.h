#pragma once

#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class CostLine;

// Buys room for one more team.
class PopupExpandTeam : public PopupConfirm {
    FIELDS(PopupExpandTeam, PopupConfirm, m_lblMessage, m_Cost)
public:
    void Init() override;
    void OnClickConfirm() override;

    engine::Action<int> ACT_EXPAND_TEAM;  // the new team's number; 0 when the server has refused

private:
    void ResultTeamExpand(int teamNo) { Answer(ACT_EXPAND_TEAM, teamNo); }

    engine::Ref<engine::Label> m_lblMessage;
    engine::Ref<CostLine> m_Cost;
};

}  // namespace zorvane
