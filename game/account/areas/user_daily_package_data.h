#pragma once

namespace zorvane {

// The daily packages by group.
class UserDailyPackageData {};

}  // namespace zorvane
