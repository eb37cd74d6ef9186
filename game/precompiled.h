#pragma once

// What nearly every screen includes, compiled once for the game and its tests. Files still name what they use; a change
// to anything below compiles the whole game again.

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/motion/tween.h"
#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"
