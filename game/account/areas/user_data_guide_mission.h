#pragma once

namespace zorvane {

// The guide missions of the first days.
class UserData_GuideMission {};

}  // namespace zorvane
