#include "game/standins/quest_mission.h"

namespace zorvane {

COMPONENT(QuestMission)

}  // namespace zorvane
