#pragma once

#include <string>

#include "engine/objects/callbacks.h"

namespace zorvane {

// What the player reads of it; its number and name where there is no text.
std::string serverErrorText(int result);
// Tells the player of a request's result that is an error, and lets the caller clean up. When the server no longer
// knows the player, the game restarts once they have read that.
void HandleServerError(int result, const engine::Action<>& exceptionFunction);
// Whether the server no longer knows the player.
bool endsSession(int result);

}  // namespace zorvane
