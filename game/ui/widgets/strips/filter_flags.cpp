/*
 * Links a row of buttons to a vector of flags by position: a click reports the button's index, and
 * the "check" child shows the flag at that index.
 */
#include "game/ui/widgets/strips/filter_flags.h"

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/button_change_state.h"

namespace zorvane {

void onClickFlag(const FlagButtons& buttons, const engine::Action<int>& clicked) {
    // Both captures are copies, since the handler runs long after this call and its loop have
    // ended.
    for (int i = 0; i < std::ssize(buttons); ++i) onClick(buttons[i], [clicked, i] { clicked(i); });
}

void showFlags(const FlagButtons& buttons, const std::vector<bool>& flags) {
    // Buttons beyond the end of the flags show no check.
    for (size_t i = 0; i < buttons.size(); ++i)
        engine::show(buttons[i]->object().find("check"), i < flags.size() && flags[i]);
}

void flipFlag(std::vector<bool>& flags, int index) {
    if (index >= 0 && index < std::ssize(flags)) flags[index].flip();
}

std::vector<bool> flagsOf(const FlagToggles& toggles) {
    std::vector<bool> flags;
    for (const auto& toggle : toggles) flags.push_back(toggle->ACTIVE());
    return flags;
}

}  // namespace zorvane
