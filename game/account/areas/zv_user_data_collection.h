#pragma once

namespace zorvane {

// Characters ever owned, as screens once asked for them. The collection book of GameManager answers today.
class zvUserData_Collection {};

}  // namespace zorvane
