#pragma once

#include "engine/objects/world.h"

namespace zorvane {

// Has no pages, and is finished at once.
class IngameTutorialStep : public engine::Component {
    FIELDS(IngameTutorialStep, engine::Component)
public:
    void SetStepFinishAction(engine::Action<> inOnFinish) {
        object().destroy();
        inOnFinish();
    }
};

}  // namespace zorvane
