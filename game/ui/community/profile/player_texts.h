#pragma once

#include <string>

#include "engine/widgets/label.h"
#include "game/account/owned.h"

// The player and other players, as the community's screens show them.
namespace zorvane {

const std::string& ownFriendCode();

std::string levelNameText(int level, std::string_view name);  // "Lv.12 Comets"
// Nothing for a moment that lies ahead.
void showTimeAgo(const engine::Ref<engine::Label>& label, int64_t moment);
void showLastSeen(const engine::Ref<engine::Label>& label, int64_t loginTime);  // "Resting" after a month

}  // namespace zorvane
