/*
 * A popup that ignores the team's skills; it does not call ACT_CONFIRM itself, so opening it
 * changes no skill.
 */
#pragma once

#include "game/account/models/skill_team_info.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class PopupTeamSkillChange : public PopupBase {
    FIELDS(PopupTeamSkillChange, PopupBase)
public:
    engine::Action<const SkillTeamInfo&> ACT_CONFIRM;
    void SetData(int /*TeamNo*/, const SkillTeamInfo& /*info*/, bool /*isRaid*/) {}
};

}  // namespace zorvane
