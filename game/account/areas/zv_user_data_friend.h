#pragma once

namespace zorvane {

// The friends and the players recommended as such.
class zvUserData_Friend {};

}  // namespace zorvane
