/*
 * Holds the COMPONENT line of PlayerWindow_Skill, whose SetDuoSkill is inline.
 */
#include "game/standins/player_window_skill.h"

namespace zorvane {

COMPONENT(PlayerWindow_Skill)

}  // namespace zorvane
