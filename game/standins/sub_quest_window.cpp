/*
 * Holds the COMPONENT line of SubQuestWindow, whose Init is inline.
 */
#include "game/standins/sub_quest_window.h"

namespace zorvane {

COMPONENT(SubQuestWindow)

}  // namespace zorvane
