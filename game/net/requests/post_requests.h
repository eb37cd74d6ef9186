#pragma once

// The mailbox.

#include "engine/objects/callbacks.h"

namespace zorvane::testPhotonServer {

// (protocol id, result)
void RequestPostList(engine::Action<int, int> done);

}  // namespace zorvane::testPhotonServer
