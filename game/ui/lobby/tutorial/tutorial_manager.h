#pragma once

#include <string_view>
#include <vector>

#include "engine/widgets/touch.h"
#include "game/app/common/singletons.h"
#include "game/tables/row.h"

namespace engine {
class BoxCollider;
}

namespace zorvane {

enum class EWINDOW_NAME : int;
enum class ePopup : int;

class TutorialView;
struct JTutorialData;

// Leads a new player through the groups of the table JTutorial. A step ends with a tap, a press of the button that it
// points at, an event that a screen reports, or the end of its dialogue. The server keeps the last finished group.
class TutorialManager : public MonoSingleton<TutorialManager> {
    FIELDS(TutorialManager, MonoSingleton<TutorialManager>)
public:
    void Init() override { Clear(); }
    void update() override;

    // Starts the group after the given one, if it begins in that window. True when it does, also if a group is running.
    bool CheckTutorial(int inTutorialGroupId, std::string_view inWindowName);
    void StartTutorial(int inTutorialGroupId);  // nothing while a group is running
    void EndTutorial();                         // goes on with the next group if that begins in the current window
    void Clear();                               // leaves the overlay as it is
    bool IsTutorialRunning() const { return currentGroupId > 0; }

    bool CheckStepTime() const { return stepTime <= 0 && currentStep; }
    bool isPointing() const { return currentStep && m_isPointing; }
    void GoNextStep();
    void TriggerInvoke(std::string_view inTriggerName);  // or the whole path

    void OnEnterMainWindow(EWINDOW_NAME inWindowName);
    void OnInitSubWindow(EWINDOW_NAME inWindowName);
    void OnInitPopup(ePopup inPopup);
    void OnCustomEvent(std::string_view inEventName);

    engine::Action<const JTutorialData&> ACT_STEP_CHANGE;  // after a step has been set up

private:
    struct ColliderInfo {
        engine::Ref<engine::BoxCollider> collider;
        bool isEnable = false;
    };

    engine::Routine DelayStep(float inDelayTime);
    engine::Routine PointAgain();  // when the press has not brought the event that the step waits for
    void Step();
    Row<JTutorialData> nextStep() const;
    void playDialog(int dialogGroupId);
    void showOverlay(const JTutorialData& step);
    bool TriggerReady(std::string_view inTriggerName);  // false when nothing bears that name
    void RestoreColliders();

    int currentGroupId = 0;
    std::vector<Row<JTutorialData>> currentDataList;
    Row<JTutorialData> currentStep;
    float stepTime = 0;  // real seconds in which taps are ignored
    engine::Ref<TutorialView> view;
    std::vector<ColliderInfo> colliderInfoList;
    bool m_isPointing = false;
    int m_turn = 0;  // grows whenever a step is left, so that what was to end it ends no other
};

// Sits on the object that a step points at, reports its clicks and keeps it from being dragged out of sight.
class TutorialTrigger : public engine::Component, public engine::TouchTarget {
    FIELDS(TutorialTrigger, engine::Component)
    HANDLERS(OnClick)
public:
    void OnClick();
    void pressed(engine::Touch& touch, bool down) override;
};

}  // namespace zorvane
