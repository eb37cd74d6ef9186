#pragma once

namespace zorvane {

// A raid room that several players share.
class zvUserData_Raid {};

}  // namespace zorvane
