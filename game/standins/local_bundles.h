#pragma once

#include "engine/objects/routine.h"

namespace zorvane {

// In place of a download: packs the content folder into bundles on this device, opens their index and what every screen
// needs.
engine::Routine openLocalBundles();

}  // namespace zorvane
