/*
 * Holds the COMPONENT line of PopupRepeatBattleInfo, whose UpdateView is inline.
 */
#include "game/standins/popup_repeat_battle_info.h"

namespace zorvane {

COMPONENT(PopupRepeatBattleInfo)

}  // namespace zorvane
