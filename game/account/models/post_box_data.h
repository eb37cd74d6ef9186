#pragma once

#include <cstdint>
#include <string>

namespace zorvane {

// An entry of the mailbox, as the older results of a battle bring it.
struct PostBoxData {
    int64_t Sn = 0;
    std::string FromUserName;
    int FromUserLevel = 0;
    int FromUserMark = 0;
    std::string Title;
    int TabType = 0;
    int ProductType = 0;
    int ProductIndex = 0;  // the id in that type's table
    int ProductCount = 0;
    int64_t ExpireTime = 0;
};

}  // namespace zorvane
