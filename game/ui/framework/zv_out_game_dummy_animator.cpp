/*
 * Defines the component through which code gets at a layout's animator.
 */
#include "game/ui/framework/zv_out_game_dummy_animator.h"

namespace zorvane {

COMPONENT(zvOutGame_DummyAnimator)

}  // namespace zorvane
