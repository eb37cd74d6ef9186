#pragma once

// The mailbox.

#include "game/net/requests/answers.h"

namespace zorvane::testPhotonServer {

void RequestPostList(OnStatus done);
// Calls back only when the mails were received.
void RequestPostReceive(std::vector<int64_t> postSnList, OnStatus done);
void RequestPostHistory(OnStatus done);

}  // namespace zorvane::testPhotonServer
