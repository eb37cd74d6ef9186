#pragma once

#include <string>

namespace zorvane {

// What the small records of the account's areas have in common.
struct zvUserDataBase {
    virtual ~zvUserDataBase() = default;
    virtual std::string name() const { return {}; }  // for logs
};

}  // namespace zorvane
