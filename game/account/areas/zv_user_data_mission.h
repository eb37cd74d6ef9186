#pragma once

namespace zorvane {

// The missions with their progress.
class zvUserData_Mission {};

}  // namespace zorvane
