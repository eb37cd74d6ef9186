/*
 * Names the kinds of chat entry, with NONE for unset.
 */
#pragma once

#include "engine/base/fields.h"

namespace zorvane {

ENUM(eChatType, NONE = 0, NOTICE = 1, SYSTEM = 2, NORMAL = 3, WHISPER = 4, ACHIEVE = 5, GUILD = 6, GUILDSYSTEM = 7)

}  // namespace zorvane
