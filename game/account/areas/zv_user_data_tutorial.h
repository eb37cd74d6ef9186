#pragma once

namespace zorvane {

// The tutorials that the player has seen.
class zvUserData_Tutorial {};

}  // namespace zorvane
