#pragma once

#include <string>

#include "engine/widgets/basic_widgets.h"

namespace zorvane {

// What the tutorial lays over the screens: a blocker that takes the taps, a typed text, and a pointer.
class TutorialView : public engine::Component {
    FIELDS(TutorialView, engine::Component, btnBlocker, labelText, textParent, triggerEffect)
public:
    void EnableBlocker(bool inIsEnable) { engine::show(btnBlocker, inIsEnable); }
    // With a trigger the text keeps near the pointer.
    void ShowText(std::string_view inLocalizeTextId, bool inIsTrigger);
    void HideText();
    void ChangeUIScale(float inUIScale);
    void ShowTriggerEffect(engine::Ref<engine::Object> inTriggerTransform);
    void HideTriggerEffect();
    void OnClickBlocker();

    void created() override;
    void lateUpdate() override { followTrigger(); }

private:
    engine::Routine TypingText(std::string msg);
    void followTrigger();

    engine::Ref<engine::Button> btnBlocker;
    engine::Ref<engine::Label> labelText;
    engine::Ref<engine::Object> textParent, triggerEffect;
    engine::RoutineSlot typingTextCoroutine;
    engine::Ref<engine::Object> triggerTransform;
    bool isPositionByTrigger = false;
    bool isTyping = false;
    std::string messageString;
};

}  // namespace zorvane
