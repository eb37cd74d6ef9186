#pragma once

// Every operation and its records, for who answers or checks them all.

#include "game/net/protocol/account_records.h"
#include "game/net/protocol/away_records.h"
#include "game/net/protocol/character_records.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/net/protocol/club_records.h"
#include "game/net/protocol/command_records.h"
#include "game/net/protocol/equipment_records.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/league_records.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/protocol/preset_records.h"
#include "game/net/protocol/raid_records.h"
#include "game/net/protocol/shop_records.h"
#include "game/net/protocol/stage_records.h"
