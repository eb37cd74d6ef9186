#pragma once

namespace zorvane {

// The quests with their present steps.
class UserData_Quest {};

}  // namespace zorvane
