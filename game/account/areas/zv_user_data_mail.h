#pragma once

namespace zorvane {

// The mail by serial.
class zvUserData_Mail {};

}  // namespace zorvane
