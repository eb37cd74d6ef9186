#pragma once

#include <optional>

#include "engine/objects/object.h"

namespace engine {

// How many seconds the effect that an object and its active children show takes: the longest of its animators'
// current states or, without any, of its particles and playing sounds; 0 when there is nothing to wait for. None when
// it loops and never ends.
std::optional<float> effectLength(const Object& object);

}  // namespace engine
