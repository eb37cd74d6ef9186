#pragma once

#include <functional>
#include <string>

#include "engine/motion/animator.h"
#include "engine/objects/world.h"

namespace zorvane {

// Plays a state from its start, and ends with the fixed step in which it has led to "End" or `isSkipped` holds.
engine::Routine CoPlayToEnd(engine::Ref<engine::Animator> animator, std::string state,
                            std::function<bool()> isSkipped = {});

// The same for an effect that is seen only meanwhile, and for `pause` real seconds more.
engine::Routine CoShowEffect(engine::Ref<engine::Animator> effect, std::string state, float pause = 0);

}  // namespace zorvane
