#pragma once

#include "engine/motion/animator.h"

namespace zorvane {

// Names a layout's animator, so that the code which plays it finds it.
class zvOutGame_DummyAnimator : public engine::Component {
    FIELDS(zvOutGame_DummyAnimator, engine::Component, PrefAnim)
public:
    engine::Ref<engine::Animator> GetAnimator() const { return PrefAnim; }

private:
    engine::Ref<engine::Animator> PrefAnim;
};

}  // namespace zorvane
