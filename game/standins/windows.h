#pragma once

#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
