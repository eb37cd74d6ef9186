#pragma once

#include <string>
#include <vector>

#include "engine/base/fields.h"

namespace zorvane {

ENUM(SaphrelEventType, RunApp = 1, Login = 2, CreateAccount = 3, GuideMissionClear = 4, Purchase = 5, Logout = 7)

// The publisher's analytics, sent through the game's part on the phone.
namespace SaphrelEvent {

// An event has six texts; those left out are empty.
void SendEvent(SaphrelEventType type, std::vector<std::string> args);

}  // namespace SaphrelEvent

}  // namespace zorvane
