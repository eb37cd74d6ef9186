#pragma once

#include "engine/widgets/texture.h"

namespace zorvane {

// A mark without a row shows nothing.
void showClubMark(const engine::Ref<engine::Texture>& texture, int markId);

}  // namespace zorvane
