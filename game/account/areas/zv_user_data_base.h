#pragma once

#include <string>

#include "engine/base/dates.h"

namespace zorvane {

// What the small records of the account's areas have in common.
struct zvUserDataBase {
    virtual ~zvUserDataBase() = default;

    std::string m_DataName;  // for logs
    int usedFreeTicketCount = 0;
    int afCurFreeCount = 0;
    engine::Ticks recordTime;

    virtual void UpdateName() {}
};

}  // namespace zorvane
