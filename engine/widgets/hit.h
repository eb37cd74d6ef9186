#pragma once

#include <span>
#include <vector>

#include "engine/base/math.h"
#include "engine/objects/ref.h"

namespace engine {

// The front collider under each pixel, or none. Cameras on top are asked first; what a panel cuts off takes no touch.
std::vector<Ref<Object>> objectsAt(std::span<const Vec2> pixels);

}  // namespace engine
