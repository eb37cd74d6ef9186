/*
 * Routines that wait for an animation; CoShowEffect() wraps CoPlayToEnd() in showing and hiding
 * the object.
 */
#include "game/ui/widgets/effects/play_to_end.h"

#include "engine/widgets/basic_widgets.h"

namespace zorvane {

engine::Routine CoPlayToEnd(engine::Ref<engine::Animator> animator, std::string state,
                            std::function<bool()> isSkipped) {
    if (!animator) co_return;
    animator->rebind();
    // A state that can't be played might never lead to "End", so the routine finishes here instead
    // of waiting for it.
    if (!animator->play(state)) co_return;
    while (animator->state() != "End" && !(isSkipped && isSkipped())) co_await engine::fixedStep();
}

engine::Routine CoShowEffect(engine::Ref<engine::Animator> effect, std::string state, float pause) {
    show(effect);
    co_await CoPlayToEnd(effect, std::move(state));
    if (pause > 0) co_await engine::realSeconds(pause);
    hide(effect);
}

}  // namespace zorvane
