#pragma once

#include <vector>

#include "engine/objects/callbacks.h"
#include "engine/widgets/button.h"

// The buttons of one group of a filter stand in the order of its flags.
namespace zorvane {

class Button_ChangeState;

using FlagButtons = std::vector<engine::Ref<engine::Button>>;  // each with a child "check"
using FlagToggles = std::vector<engine::Ref<Button_ChangeState>>;

void onClickFlag(const FlagButtons& buttons, const engine::Action<int>& clicked);  // with the flag's index
void showFlags(const FlagButtons& buttons, const std::vector<bool>& flags);
void flipFlag(std::vector<bool>& flags, int index);  // an index beyond them does nothing
std::vector<bool> flagsOf(const FlagToggles& toggles);

}  // namespace zorvane
