#pragma once

namespace zorvane {

// Whether the developers' tools may be reached: on development and QA servers, unless they are switched off.
bool allowsCheats();

}  // namespace zorvane
