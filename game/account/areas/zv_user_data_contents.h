#pragma once

namespace zorvane {

// Counts that several contents keep, and which contents are open.
class zvUserData_Contents {};

}  // namespace zorvane
