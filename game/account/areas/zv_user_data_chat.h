#pragma once

namespace zorvane {

// The latest chat messages of each kind. Nothing keeps any yet.
class zvUserData_Chat {};

}  // namespace zorvane
