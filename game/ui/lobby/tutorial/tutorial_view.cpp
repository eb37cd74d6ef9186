/*
 * Shows the tutorial's overlay and turns taps on its blocker into progress. A tap while the text
 * is being typed completes it, and a tap after that goes to the manager's GoNextStep;
 * CheckStepTime can refuse both. The pointer is placed again in each lateUpdate so that it stays
 * on a target that moves, and the text follows it if ShowText was told of a trigger.
 */
#include "game/ui/lobby/tutorial/tutorial_view.h"

#include "engine/widgets/view.h"
#include "game/tables/ui_text.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/stages/story/story_dialog_script.h"

namespace zorvane {

using engine::Camera;
using engine::Object;
using engine::Ref;
using engine::Vec3;

COMPONENT(TutorialView)

namespace {

constexpr float kLetterTime = 0.05f;
constexpr Vec3 kTextPlace{0, -150, 0};
constexpr float kTextDistance = 0.25f;  // from the pointer, as a share of the screen

// Null when no active camera sees the object's layer; followTrigger then leaves pointer and text
// where they are.
Ref<Camera> cameraOf(const Object& object) {
    for (const Ref<Camera>& camera : engine::world().all<Camera>())
        if (camera->isActive() && camera->sees(object.layer())) return camera;
    return nullptr;
}

// Shifts the text off the pointer without pushing it over the edge: 0.8 becomes 0.55, 0.2 becomes
// 0.45, and exactly 0.5 becomes 0.75.
float towardsMiddle(float share) { return share > 0.5f ? share - kTextDistance : share + kTextDistance; }

}  // namespace

void TutorialView::created() {
    onClick(btnBlocker, this, &TutorialView::OnClickBlocker);
    EnableBlocker(false);
    HideText();
    HideTriggerEffect();
}

void TutorialView::ShowText(std::string_view inLocalizeTextId, bool inIsTrigger) {
    isPositionByTrigger = inIsTrigger;
    if (!inIsTrigger) textParent->setPosition(kTextPlace);
    engine::show(textParent);
    typingTextCoroutine = run(TypingText(GetUIText(inLocalizeTextId)));
}

void TutorialView::HideText() {
    // Stopped first, or the next letter due would be written into the emptied label.
    typingTextCoroutine.stop();
    isTyping = isPositionByTrigger = false;
    setText(labelText, "");
    engine::hide(textParent);
}

void TutorialView::ChangeUIScale(float inUIScale) {
    for (const Ref<Object>& part : {textParent, triggerEffect}) part->setScale({inUIScale, inUIScale, inUIScale});
}

void TutorialView::ShowTriggerEffect(Ref<Object> inTriggerTransform) {
    triggerTransform = inTriggerTransform;
    engine::show(triggerEffect);
    // Placed at once, so that the pointer is not seen at its previous target.
    followTrigger();
}

void TutorialView::HideTriggerEffect() {
    triggerTransform = nullptr;
    engine::hide(triggerEffect);
}

void TutorialView::OnClickBlocker() {
    const Ref<TutorialManager> tutorial = TutorialManager::ins();
    if (!tutorial->CheckStepTime()) return;
    if (!std::exchange(isTyping, false)) return tutorial->GoNextStep();
    // If the routine went on, its next step would replace the whole text with a shorter one.
    typingTextCoroutine.stop();
    setText(labelText, messageString);
}

engine::Routine TutorialView::TypingText(std::string msg) {
    isTyping = true;
    messageString = msg;
    for (const std::string& shown : typingSteps(msg)) {
        setText(labelText, shown);
        co_await engine::seconds(kLetterTime);
    }
    isTyping = false;
}

// By way of the screen, because a map shows its buttons through a camera of its own.
void TutorialView::followTrigger() {
    if (!triggerTransform) return;
    const Ref<Camera> own = cameraOf(object()), theirs = cameraOf(*triggerTransform);
    if (!own || !theirs) return;
    const Vec3 place = theirs->toViewport(triggerTransform->worldPosition());
    // The depth is the overlay's own, so the pointer lies in the overlay's plane however far the
    // target is from its camera.
    const float distance = own->toViewport(object().worldPosition()).z;
    triggerEffect->setWorldPosition(own->fromViewport({place.x, place.y, distance}));
    if (isPositionByTrigger)
        textParent->setWorldPosition(own->fromViewport({towardsMiddle(place.x), towardsMiddle(place.y), distance}));
}

}  // namespace zorvane
