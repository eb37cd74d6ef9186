#pragma once

#include "game/ui/team/team_buffs.h"
#include "game/ui/widgets/scopes.h"
#include "game/ui/widgets/team_player_slot.h"

namespace zorvane {

// Fills the panel with an icon for each buff of the team; the leader may be none.
void showTeamBuffs(const engine::Ref<engine::Object>& panel, const UserCharacters& team, const UserCharacterPtr& leader,
                   int markId, const engine::Action<const TeamBuff&, bool>& pressed);

// While an icon is pressed, those who bring its buff light up, in front of its tooltip.
void explainTeamBuff(const TeamBuff& buff, int markId, bool isPressed, ScopedObject& toolTip,
                     const engine::Ref<engine::Object>& parent, const std::vector<engine::Ref<TeamPlayerSlot>>& slots);

}  // namespace zorvane
