#pragma once

namespace zorvane {

// The latest chat messages of each kind.
class zvUserData_Chat {};

}  // namespace zorvane
