#pragma once

namespace zorvane {

// The part-time jobs that characters are sent to.
class UserData_Arbeit {};

}  // namespace zorvane
