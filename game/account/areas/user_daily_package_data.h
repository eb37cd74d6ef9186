#pragma once

namespace zorvane {

// The daily packages by group. Nothing sells any.
class UserDailyPackageData {};

}  // namespace zorvane
