/*
 * Applies COMPONENT to the class, whose methods are all inline.
 */
#include "game/standins/zv_in_game_ui_auto_battle_progress_object.h"

namespace zorvane {

COMPONENT(ZVInGameUIAutoBattleProgressObject)

}  // namespace zorvane
