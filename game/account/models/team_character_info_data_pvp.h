#pragma once

#include "game/account/models/team_character_info_data.h"

namespace zorvane {

// An opponent's team, with characters of its own.
class TeamCharacterInfoData_PVP : public TeamCharacterInfoData {};

}  // namespace zorvane
