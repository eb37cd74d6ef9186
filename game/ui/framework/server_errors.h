#pragma once

#include <string>

#include "engine/objects/callbacks.h"

namespace zorvane {

// What the player reads of it; its number and name where there is no text.
std::string serverErrorText(int result);
// Tells the player of a request's result that is an error, lets the caller clean up, and restarts the game when the
// server no longer knows the player.
void HandleServerError(int result, const engine::Action<>& exceptionFunction);
// Whether the server no longer knows the player, who is sent back to the logo.
bool endsSession(int result);

}  // namespace zorvane
