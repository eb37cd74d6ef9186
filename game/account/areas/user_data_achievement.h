#pragma once

namespace zorvane {

// The achievements with their progress.
class UserData_Achievement {};

}  // namespace zorvane
