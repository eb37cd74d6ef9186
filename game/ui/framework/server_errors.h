#pragma once

#include "engine/objects/callbacks.h"

namespace zorvane {

// Tells the player of a request's result that is an error, lets the caller clean up, and restarts the game when the
// server no longer knows the player.
void HandleServerError(int result, const engine::Action<>& exceptionFunction);

}  // namespace zorvane
