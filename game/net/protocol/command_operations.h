/*
 * Declares the game-master call, spelling out its request and answer types.
 */
#pragma once

#include "game/net/protocol/command_records.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

OPERATION(GMCommand, ReqGMCommand, ResGmCommnad)

}  // namespace zorvane
