/*
 * Holds the COMPONENT line of PopupSupporterReward, whose closing is inline.
 */
#include "game/standins/popup_supporter_reward.h"

namespace zorvane {

COMPONENT(PopupSupporterReward)

}  // namespace zorvane
