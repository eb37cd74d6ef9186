#pragma once

namespace zorvane {

// Packages that are on sale for a while after the player has earned them.
class UsetData_TimePackage {};

}  // namespace zorvane
