#pragma once

#include <vector>

#include "game/account/owned.h"
#include "game/net/protocol/mission_records.h"

namespace zorvane {

// The part-time jobs that characters are sent to.
class UserData_Arbeit {
public:
    int Level = 0;
    int Exp = 0;
    std::vector<ArbeitInfo> ArbeitInfoList;

    // Takes the place of the job with its index; there is nothing to do for an unknown one.
    void SetArbeitInfo(const ArbeitInfo& info);
    // The owned characters on jobs, in the order of jobs and places.
    UserCharacters GetWorkingChar() const;
    bool IsArbeitChar(int64_t serial) const;
    bool isArbeitComplete() const;  // some job is done
};

}  // namespace zorvane
