#pragma once

#include <string>
#include <string_view>

#include "engine/base/format.h"
#include "game/app/common/constants.h"

namespace zorvane {

// A price or a count, marked when the player is short of it.
inline std::string redIf(bool isShort, std::string_view text) {
    return isShort ? engine::format(Constants::COLOR_TEXT_RED_CODE, text) : std::string(text);
}

}  // namespace zorvane
