#pragma once

namespace zorvane {

// The characters that the player has ever had.
class zvUserData_Collection {};

}  // namespace zorvane
