/*
 * Holds the COMPONENT line of PopupLeagueBattleInfo, whose UpdateFriendMatchView is inline.
 */
#include "game/standins/popup_league_battle_info.h"

namespace zorvane {

COMPONENT(PopupLeagueBattleInfo)

}  // namespace zorvane
