/*
 * Runs one tutorial group at a time as a chain of steps. StartTutorial loads and sorts the group,
 * and DelayStep leads to Step, which saves, takes the next step, points at its button, and plays a
 * dialogue or shows the overlay. A tap, a press, an event or the dialogue's end leads back to
 * Step, the press and the event by way of a short delay. m_turn ties whatever is still waiting to
 * the step it began in, and colliderInfoList remembers the colliders that TriggerReady switched
 * off until RestoreColliders puts them back.
 */
#include "game/ui/lobby/tutorial/tutorial_manager.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/net/requests/account_requests.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/growth/level_up_rules.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/tutorial/popup_dialog.h"
#include "game/ui/lobby/tutorial/tutorial_view.h"
#include "game/ui/stages/story/story_dialog_script.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

using engine::BoxCollider;
using engine::lowerCase;
using engine::Object;
using engine::Ref;
using testPhotonServer::RequestTutorialInfoSave;

COMPONENT(TutorialManager)
COMPONENT(TutorialTrigger)

namespace {

constexpr float kFirstStepDelay = 1;
constexpr float kNextStepDelay = 0.1f;
// Seconds that PointAgain gives the awaited event after a press before it points at the button
// again.
constexpr float kPatience = 2;
constexpr float kTapLockTime = 1;

constexpr int kBeginnersGroup = 2;
constexpr int kTrainingGroup = 6;
constexpr int kTrainingPartner = 8;  // the row of the partners that it points at
constexpr int kFirstStoryStage = 1011001;

// A missing current stage counts as not being at the first one, so the beginners' group is then
// passed over.
bool isAtFirstStage() {
    const Row<JStoryStageData>& stage = account().storyData.curStoryStageData;
    return stage && stage->Id == kFirstStoryStage;
}

// Rows count from 0, so row 8 exists only with nine free partners: a count of 8 is not greater
// than kTrainingPartner, and the group is passed over.
bool hasTrainingPartner() {
    return std::ranges::count_if(account().userData.GetUserCharacterList(),
                                 [](const UserCharacterPtr& one) { return isFreeToFeed(*one); }) > kTrainingPartner;
}

// Whoever has left the story's first stage behind is no beginner; whoever has missed the draw cannot train.
bool isPassedOver(int group) {
    return (group == kBeginnersGroup && !isAtFirstStage()) || (group == kTrainingGroup && !hasTrainingPartner());
}

Ref<Object> uiRoot() { return engine::world().find("UI Root"); }

// A trigger names its parents too where the name alone is not enough, as for the rows of a list: "Mails/View/0".
bool isNamed(std::string_view path, std::string_view trigger) {
    // The slash keeps a trigger from matching the tail of a longer name: "Lobby/BtnOk" fits the
    // trigger "BtnOk", "Lobby/MyBtnOk" does not.
    return path == trigger || path.ends_with("/" + std::string(trigger));
}

// A draw's opening and the messages of the system and the connection must be answered, whatever a step points at.
bool staysTouchable(const Object& object) {
    const Ref<engine::Panel> panel = object.getAbove<engine::Panel>();
    return (panel && panel->depth() >= WindowManager::DEPTH_POPUP_SYSTEM) ||
           lowerCase(object.path()).find("popupgachastart") != std::string::npos;
}

}  // namespace

void TutorialManager::update() {
    // Unscaled time lets the lock on taps run out even while game time stands still.
    if (stepTime > 0) stepTime -= engine::unscaledFrameTime();
}

// The argument is the group already finished, so 1 looks up group 2. StartWindow is read from the
// first row as the table returns it, and may stand anywhere in the window's name, in upper or
// lower case.
bool TutorialManager::CheckTutorial(int inTutorialGroupId, std::string_view inWindowName) {
    const Rows<JTutorialData> steps = tables().GetTutorialGroupData(inTutorialGroupId + 1);
    if (steps.empty() || lowerCase(inWindowName).find(lowerCase(steps.front()->StartWindow)) == std::string::npos)
        return false;
    StartTutorial(inTutorialGroupId + 1);
    return true;
}

void TutorialManager::StartTutorial(int inTutorialGroupId) {
    if (IsTutorialRunning()) return;
    Init();
    if (!view) {
        // Made on first use and kept for later groups. If this fails nothing has started, since
        // Init has left currentGroupId at 0.
        const Ref<Object> made =
            zvResourceManager::ins()->Instantiate("tutorialview", uiRoot(), false, eResourceUseType::InGame_Once);
        if (made) view = made->get<TutorialView>();
        if (!view) return engine::logError("the tutorial has no overlay");
    }
    currentGroupId = inTutorialGroupId;
    if (isPassedOver(currentGroupId)) {
        // A group that is passed over is saved like a finished one, and EndTutorial then offers
        // the group after it.
        RequestTutorialInfoSave(currentGroupId, {});
        return EndTutorial();
    }
    show(view);
    view->HideText();
    view->HideTriggerEffect();
    view->EnableBlocker(true);
    currentDataList = tables().GetTutorialGroupData(currentGroupId);
    std::ranges::stable_sort(currentDataList, {}, [](const Row<JTutorialData>& step) { return step->StepIndex; });
    run(DelayStep(kFirstStepDelay));
}

void TutorialManager::EndTutorial() {
    // Read before Clear resets it, because the next group is found from this number: 4 leads to 5.
    const int finished = currentGroupId;
    Clear();
    const Ref<BaseMainWindow> window = windows().CurrentMainWindow();
    if (!window || !CheckTutorial(finished, window->object().name())) hide(view);
}

void TutorialManager::Clear() {
    // Delays and dialogue listeners that still hold the old number do nothing when their time
    // comes.
    ++m_turn;
    currentGroupId = 0;
    currentDataList.clear();
    RestoreColliders();
    currentStep = {};
}

// Several delays may wait in the same step, but only the first to wake acts. If two of them read
// turn 5, the first calls Step, which makes it 6, and the second finds the numbers unequal and
// stops.
engine::Routine TutorialManager::DelayStep(float inDelayTime) {
    const int turn = m_turn;
    {
        const TouchBlock touches;  // a menu that opens now would lie over what the next step points at
        co_await engine::seconds(inDelayTime);
    }
    if (turn == m_turn) Step();
}

void TutorialManager::Step() {
    ++m_turn;
    // An event may have ended the step before its button was pressed.
    RestoreColliders();
    if (view) view->HideTriggerEffect();
    // This concerns the step that is being left, so a step is saved once it is over and not when
    // it appears.
    if (currentStep && currentStep->Save > 0) RequestTutorialInfoSave(currentGroupId, {});
    // currentStep has to be set before TriggerReady runs, which reads its DoneEvent when it finds
    // no button.
    const Row<JTutorialData> step = currentStep = nextStep();
    if (!step) return EndTutorial();

    m_isPointing = IsValidString(step->TriggerName) && TriggerReady(step->TriggerName);
    // A step without a button refuses taps for a moment, so that a late tap meant for the previous
    // step does not skip it.
    if (!m_isPointing) stepTime = kTapLockTime;
    step->DialogGroupId != 0 ? playDialog(step->DialogGroupId) : showOverlay(*step);
    if (view) view->object().setLayerBelow(engine::layerNumber(IsValidString(step->Layer) ? step->Layer : "UI"));
    ACT_STEP_CHANGE(*step);
}

// Step numbers must follow without a gap: after 3 only 4 is accepted, and a list that goes on with
// 5 ends the group there. The first step is the one sorted to the front, whatever its number.
Row<JTutorialData> TutorialManager::nextStep() const {
    for (const Row<JTutorialData>& step : currentDataList)
        if (!currentStep || step->StepIndex == currentStep->StepIndex + 1) return step;
    return {};
}

void TutorialManager::playDialog(int dialogGroupId) {
    const auto dialog = windows().ShowPopup<PopupDialog>();
    // Without a popup no listener would ever report an end, so the step is passed after a short
    // delay.
    if (!dialog) return void(run(DelayStep(kNextStepDelay)));
    dialog->SetData(dialogGroupId);
    // This may be set after SetData because the script never ends inside that call. The captured
    // turn keeps a dialogue that closes late from ending a later step.
    dialog->dialogFinishListener = engine::bound(this, [this, turn = m_turn] {
        if (turn != m_turn) return;
        show(view);
        Step();
    });
    hide(view);
}

void TutorialManager::showOverlay(const JTutorialData& step) {
    if (!view) return;
    show(view);
    IsValidString(step.TextId) ? view->ShowText(step.TextId, m_isPointing) : view->HideText();
    // Only the blocker takes the tap that a step without button and event waits for.
    view->EnableBlocker(step.IsBlock || (!m_isPointing && !IsValidString(step.DoneEvent)));
    view->ChangeUIScale(step.UIScale);
}

void TutorialManager::GoNextStep() {
    // A tap ends only a step with neither a button to press nor an event to wait for.
    if (currentStep && !m_isPointing && !IsValidString(currentStep->DoneEvent)) Step();
}

// Leaves touchable what the step points at and what staysTouchable names, and switches off the
// other colliders found below the UI root. Several objects may bear the name; the pointer goes to
// the last one active in the scene, or to the last match if none is. With matches inactive,
// active, inactive, that is the second.
bool TutorialManager::TriggerReady(std::string_view inTriggerName) {
    const Ref<Object> root = uiRoot();
    if (!root || !view) return false;
    Ref<Object> target;
    for (const Ref<BoxCollider>& collider : root->allBelow<BoxCollider>()) {
        Object& object = collider->object();
        if (isNamed(object.path(), inTriggerName)) {
            object.add<TutorialTrigger>();
            collider->setEnabled(true);
            if (!target || object.activeInScene() || !target->activeInScene()) target = &object;
        } else if (!staysTouchable(object)) {
            // The former state is kept because a collider that was off already must not be
            // switched on later.
            colliderInfoList.push_back({collider, collider->isEnabled()});
            collider->setEnabled(false);
        }
    }
    if (target) {
        view->ShowTriggerEffect(target);
    } else if (!IsValidString(currentStep->DoneEvent)) {
        engine::logError("the tutorial finds nothing to point at: " + std::string(inTriggerName));
        RestoreColliders();
    }
    return bool(target);
}

void TutorialManager::RestoreColliders() {
    // The list is emptied before the loop, so another call finds nothing to do. Colliders that
    // have gone in the meantime are skipped.
    for (const auto& [collider, isEnable] : std::exchange(colliderInfoList, {})) {
        if (!collider) continue;
        collider->setEnabled(isEnable);
        if (const auto trigger = collider->object().get<TutorialTrigger>()) trigger->destroy();
    }
}

void TutorialManager::TriggerInvoke(std::string_view inTriggerName) {
    if (!currentStep) return;
    if (isNamed(inTriggerName, currentStep->TriggerName)) {
        RestoreColliders();
        if (view) {
            view->EnableBlocker(true);
            view->HideTriggerEffect();
        }
    }
    // With a DoneEvent the press alone does not end the step; PointAgain covers the case that the
    // event stays away.
    run(IsValidString(currentStep->DoneEvent) ? PointAgain() : DelayStep(kNextStepDelay));
}

// The press may have done something else, such as closing a menu that was left open.
engine::Routine TutorialManager::PointAgain() {
    const int turn = m_turn;
    co_await engine::seconds(kPatience);
    // Step or Clear has run during the wait, so the press had its effect.
    if (turn != m_turn || !currentStep) co_return;
    // Has to come before TriggerReady, which would otherwise record as off the colliders that it
    // had switched off itself.
    RestoreColliders();
    m_isPointing = TriggerReady(currentStep->TriggerName);
    showOverlay(*currentStep);
}

void TutorialManager::OnEnterMainWindow(EWINDOW_NAME inWindowName) { OnCustomEvent(engine::enumName(inWindowName)); }
void TutorialManager::OnInitSubWindow(EWINDOW_NAME inWindowName) { OnCustomEvent(engine::enumName(inWindowName)); }
void TutorialManager::OnInitPopup(ePopup inPopup) { OnCustomEvent(engine::enumName(inPopup)); }

void TutorialManager::OnCustomEvent(std::string_view inEventName) {
    if (!currentStep || !IsValidString(currentStep->DoneEvent)) return;
    // Windows and popups report the names of their enum values, so a DoneEvent must be spelt like
    // these, apart from case and outer blanks.
    if (engine::equalIgnoringCase(engine::trimmed(currentStep->DoneEvent), engine::trimmed(inEventName)))
        run(DelayStep(kNextStepDelay));
}

void TutorialTrigger::OnClick() {
    if (const auto tutorial = TutorialManager::existing()) tutorial->TriggerInvoke(object().path());
}

// A touch that counts as dragging already is offered to no map or list.
void TutorialTrigger::pressed(engine::Touch& touch, bool down) {
    const auto tutorial = TutorialManager::existing();
    if (down && tutorial && tutorial->isPointing()) touch.dragging = true;
}

}  // namespace zorvane
