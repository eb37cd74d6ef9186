#pragma once

#include <vector>

#include "engine/objects/object.h"

namespace zorvane {

// Those that are shown, side by side around their parent's place.
void lineUp(std::vector<engine::Ref<engine::Object>> objects, float pitch);

// From card to card in a row: `roomy` while the cards fit its width, and then so little that they overlap.
inline int squeezedPitch(int count, int cardWidth, int rowWidth, int roomy) {
    return count * cardWidth <= rowWidth ? roomy : cardWidth + (rowWidth - count * cardWidth) / (count - 1);
}

}  // namespace zorvane
