#pragma once

namespace zorvane {

// The player's standing in the main league and the opponents it offers.
class zvUserData_Competition {};

}  // namespace zorvane
