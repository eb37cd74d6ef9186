#pragma once

// What every request and reply is built on.

#include "engine/base/fields.h"

namespace zorvane {

// The token of the last account log-in, copied into every request made from then on; absent before. Each thread has
// its own, so that a server in the same program does not fill it into the requests that it reads.
inline thread_local engine::Nested<std::string> sessionToken;

struct ReqBase {
    engine::Nested<std::string> userToken = sessionToken;
    FIELDS(ReqBase, void, userToken)
};

struct ReqEmpty {
    FIELDS(ReqEmpty, void)
};

struct ResEmpty {
    FIELDS(ResEmpty, void)
};

struct ReqCheckVersion : ReqBase {
    std::string protocolVersion;
    FIELDS(ReqCheckVersion, ReqBase, protocolVersion)
};

// Asks for the next page of a list, by the index that the page before named.
struct ReqAppendList : ReqBase {
    int shouldRequestIndex = 0;
    FIELDS(ReqAppendList, ReqBase, shouldRequestIndex)
};

}  // namespace zorvane
