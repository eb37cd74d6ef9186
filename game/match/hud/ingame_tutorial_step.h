#pragma once

#include "engine/motion/animator.h"
#include "engine/widgets/basic_widgets.h"

namespace zorvane {

// The pages that explain the cards before the tutorial's match. Each is a state of the layout's animation.
class IngameTutorialStep : public engine::Component {
    FIELDS(IngameTutorialStep, engine::Component, animator, beforeButton, nextButton, completeButton)
public:
    enum class eIngameTutoStep { None, Step1, Step2, Step3, Step4, End };

    void SetStepFinishAction(engine::Action<> inOnFinish) { onStepFinished = std::move(inOnFinish); }
    void GoStep(eIngameTutoStep step);
    void GoPrevStep() { GoStep(beforeStep); }
    void GoNextStep() { GoStep(nextStep); }

    void created() override;
    void started() override { GoStep(eIngameTutoStep::Step1); }

private:
    engine::Routine CoShowButtons();

    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Button> beforeButton, nextButton, completeButton;
    eIngameTutoStep beforeStep{}, nextStep{};
    engine::Action<> onStepFinished;
};

}  // namespace zorvane
