#pragma once

// Every operation and its records, for code that answers or checks them all.

#include "game/net/protocol/account_operations.h"
#include "game/net/protocol/away_operations.h"
#include "game/net/protocol/character_operations.h"
#include "game/net/protocol/club_battle_operations.h"
#include "game/net/protocol/club_operations.h"
#include "game/net/protocol/command_operations.h"
#include "game/net/protocol/equipment_operations.h"
#include "game/net/protocol/friend_operations.h"
#include "game/net/protocol/league_operations.h"
#include "game/net/protocol/mission_operations.h"
#include "game/net/protocol/preset_operations.h"
#include "game/net/protocol/raid_operations.h"
#include "game/net/protocol/shop_operations.h"
#include "game/net/protocol/stage_operations.h"
