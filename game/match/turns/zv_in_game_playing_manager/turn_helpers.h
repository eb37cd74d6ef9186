#pragma once

// What the files of the turn engine share among themselves.

#include "game/match/combat/throws/zv_in_game_ball_controller.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/turns/turn_rules.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

namespace zorvane {

inline bool isTargetable(const CharacterRef& character) { return !character->HasLock(eAbilityLock::isUntargetable); }

// The first one that has the place, or none.
CharacterRef atPlace(const std::vector<CharacterRef>& characters, int formationNo);
// Inside, then outside.
std::vector<CharacterRef> onCourt(const ZVInGameTeamController& team);
// How a team stands against a ball on that side; none where it stays as it is.
std::optional<eTeamFormationType> defenceAgainst(eFormationSideType side);

// Invokes the slot and applies it at once; false when it is empty.
bool useSkill(const CharacterRef& character, eCharacterSkillType slot,
              eCatcherActionType reaction = eCatcherActionType::Normal);
void strikeSkillPose(const CharacterRef& character);
// Through the character's body, as its animations do; not in power-save mode.
void zoomOn(const CharacterRef& character, float fieldOfView);
void zoomOnBall(const CharacterRef& thrower, float fieldOfView);

}  // namespace zorvane
