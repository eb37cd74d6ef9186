/*
 * Leads through the tutorial pages: GoStep plays a page's animation and notes its neighbours, and
 * CoShowButtons brings the buttons back after the reading time.
 */
#include "game/match/hud/ingame_tutorial_step.h"

#include "engine/base/format.h"

namespace zorvane {

using enum IngameTutorialStep::eIngameTutoStep;

COMPONENT(IngameTutorialStep)

namespace {

constexpr float kReadingTime = 2.5f;

}  // namespace

void IngameTutorialStep::created() {
    onClick(beforeButton, this, &IngameTutorialStep::GoPrevStep);
    onClick(nextButton, this, &IngameTutorialStep::GoNextStep);
    onClick(completeButton, this, &IngameTutorialStep::GoNextStep);
}

void IngameTutorialStep::GoStep(eIngameTutoStep step) {
    // Hidden until the reading time is over, so a page can't be skipped at once.
    for (const auto& button : {beforeButton, nextButton, completeButton}) hide(button);
    if (step == End) {
        object().destroy();
        // Emptied before it is called, so the callback can't run twice.
        return std::exchange(onStepFinished, {})();
    }
    const int page = static_cast<int>(step);
    // Neighbours come from the number, so pages must be consecutive: page 2 gets 1 and 3 and plays
    // "Ingame_Tutorial_Step2".
    beforeStep = eIngameTutoStep(page - 1);
    nextStep = eIngameTutoStep(page + 1);
    animator->play(engine::format("Ingame_Tutorial_Step{0}", page));
    run(CoShowButtons());
}

engine::Routine IngameTutorialStep::CoShowButtons() {
    co_await engine::seconds(kReadingTime);
    show(beforeButton, beforeStep != None);
    show(nextStep == End ? completeButton : nextButton);
}

}  // namespace zorvane
