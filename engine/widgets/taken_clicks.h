#pragma once

#include "engine/objects/world.h"

namespace engine {

// Tells of each click that a button or a toggle takes, just before it acts on it. A part of the world.
struct TakenClicks {
    explicit TakenClicks(World&) {}

    Signal<const Object&> taken;
};

}  // namespace engine
