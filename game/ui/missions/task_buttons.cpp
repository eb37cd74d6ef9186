/*
 * Builds the lobby's row of task buttons and leads a tap to the right window or popup. A stretch
 * of the row clears its children and makes them afresh when the account's guide or quest data
 * calls back. QuestMission numbers the slots of the whole row: slot 0 is left to the guide if it
 * has one, then come the listed quests, then the athletic button. SetMission and SetQuest have to
 * run first, as they hook up the callbacks for later rebuilds.
 */
#include "game/ui/missions/task_buttons.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/layouts/template.h"
#include "engine/widgets/scroll_view.h"
#include "game/account/areas/user_data_guide_mission.h"
#include "game/account/areas/user_data_quest.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/mission_requests.h"
#include "game/tables/mission_records.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/missions/guide_mission_window.h"
#include "game/ui/missions/popup_tutorial_quest.h"
#include "game/ui/relay_raid/athletic/athletic_button.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

COMPONENT(QuestButton)
COMPONENT(GuideMissionButtonObject)
COMPONENT(QuestMission)

namespace {

constexpr float kSlotPitch = 100;
constexpr int kGoesWhenDone = 1;  // a quest's DeleteType

std::string buttonName(int questId) { return engine::format("QuestMission_{0}", questId); }

// True from isEventTimeCheck is read as over: it takes the quest off the row and turns a tap into
// the end toast.
bool hasEnded(const Row<JQuestData>& quest) { return account().questData.isEventTimeCheck(quest); }

bool isListed(const Quest& quest) {
    const Row<JQuestData> row = tables().GetQuestData(quest.id);
    if (!row || hasEnded(row)) return false;
    const auto steps = tables().all<TABLEDATA::JQuestMission>("QuestId", quest.id);
    // With three steps, a quest of this DeleteType is listed at step 3 and gone at step 4; other
    // types stay until they have ended.
    return row->DeleteType != kGoesWhenDone || quest.currentStep <= std::ssize(steps);
}

// A guide that is done keeps its slot until the end that it names.
bool guideHasSlot() {
    const UserData_GuideMission& store = account().guideMissionData;
    const Row<JGuideMissionData>& guide = store.currentGuideMissionData;
    if (!guide) return false;
    // A finished guide with a blank EndTime gives its slot up at once, and the quests move up.
    return !store.IsAllClear(guide) || (!engine::trimmed(guide->EndTime).empty() && store.isEventTime(guide));
}

}  // namespace

void QuestButton::showTask(std::string_view icon, std::string_view nameId, bool hasReward,
                           void (QuestButton::*click)()) {
    setSprite(m_Icon, icon);
    setText(m_NameLb, GetUIText(nameId));
    show(m_CheckIcon, hasReward);
    onClick(object().get<engine::Button>(), this, click);
}

void QuestButton::SetInfo(const Row<JGuideMissionData>& guide) {
    guideMissionData = guide;
    showTask(guide->GuideMissionIcon, "GuideMission_IconName_1", account().guideMissionData.CheckIsThereNew(),
             &QuestButton::OnClickGuide);
}

void QuestButton::SetInfo(const Quest& quest) {
    m_quest = quest;
    questData = tables().GetQuestData(quest.id);
    showTask(questData->QuestIcon, questData->IconName, UserData_Quest::isClear(quest), &QuestButton::OnClickQuest);
}

void QuestButton::OnClickGuide() { m_ACTGUIDE(guideMissionData->Id); }

void QuestButton::OnClickQuest() {
    // The handler gets a copy that outlives this button, should the row be rebuilt while it runs.
    if (!hasEnded(questData)) return m_ACTCLICK(Quest(m_quest));
    toast("ToastMsg_EndQuest");
    if (questData->DeleteType == kGoesWhenDone)
        testPhotonServer::RequestQuestList([](int, int) { account().questData.SetQuest(); });
}

void TaskButtons::SetDragScroll(bool CanDrag) {
    // Reaches the buttons that exist now; add doesn't carry the setting over to those of a later
    // rebuild.
    for (const Ref<Object>& button : object().children()) button->getOrAdd<engine::DragScroll>()->setEnabled(CanDrag);
}

void TaskButtons::clear() {
    for (const Ref<Object>& button : object().children()) button->destroyNow();
}

Ref<Object> TaskButtons::add(std::string_view templateName, std::string name, int slot) {
    const Ref<Object> button = engine::instantiate(templateName, &object());
    button->setName(std::move(name));
    button->setPosition({kSlotPitch * static_cast<float>(slot), 0, 0});
    return button;
}

void GuideMissionButtonObject::SetMission() {
    UserData_GuideMission& store = account().guideMissionData;
    // Kept here and not read again by SetScrollView, so a change of guide needs SetMission.
    currentGuide = store.currentGuideMissionData;
    store.m_ACTGUIDE = bound(this, &GuideMissionButtonObject::SetScrollView);
    SetScrollView();
}

void GuideMissionButtonObject::SetScrollView() {
    clear();
    const UserData_GuideMission& store = account().guideMissionData;
    if (!store.isEventTime(currentGuide) || store.IsAllClear(currentGuide)) return;
    const auto button = add("QuestButton", engine::format("GuideMission_{0}", currentGuide->Id), 0)->get<QuestButton>();
    button->SetInfo(currentGuide);
    button->m_ACTGUIDE = OnClickButton;
}

void GuideMissionButtonObject::OnClickButton(int id) {
    if (const auto window = windows().PushWindow<GuideMissionWindow>()) window->SetData(id);
}

void QuestMission::SetQuest() {
    account().questData.m_ACTQUEST = bound(this, &QuestMission::RewardScroiveView);
    RewardScroiveView();
}

void QuestMission::RewardScroiveView() {
    clear();
    // With a guide, two quests and the athletic event, the slots are 0 to 3 and the count ends at
    // 4. One quest fewer gives 3, which is below the old 4 and sends the row back to its start.
    const int countBefore = std::exchange(buttonCount, guideHasSlot() ? 1 : 0);
    addQuests();
    addAthletic();
    if (buttonCount < countBefore) scrollToStart();  // a shorter row may no longer be dragged back
}

void QuestMission::addQuests() {
    for (const Quest& quest : account().questData.GetData().value_or(std::vector<Quest>())) {
        if (!isListed(quest)) continue;
        const auto button = add("QuestButton", buttonName(quest.id), buttonCount++)->get<QuestButton>();
        button->SetInfo(quest);
        button->m_ACTCLICK = OnClickQuest;
    }
}

void QuestMission::addAthletic() {
    if (!GameManager::ins()->IsAthleticOpen() || TutorialManager::ins()->IsTutorialRunning()) return;
    const auto athletic = add("AthleticButton", "AthleticButton", buttonCount++)->get<AthleticButton>();
    athletic->SetInfo(GameManager::ins()->AthleticData);
    // The athletic button calls this when the event turns out to be over; the rebuild then finds
    // it closed and leaves the button out.
    athletic->ActUpdate = bound(this, &QuestMission::SetQuest);
}

void QuestMission::scrollToStart() {
    const auto row = object().getAbove<engine::ScrollView>();
    if (!row) return;
    // Stopped first, or a glide still under way could carry the row off again after the move.
    row->stop();
    row->moveBy(row->panel()->clipOffset());
}

void QuestMission::OnClickQuest(const Quest& quest) {
    if (const auto popup = windows().ShowPopup<PopupTutorialQuest>()) popup->SetData(quest);
}

void QuestMission::OnClickBannerQuest(int inId) {
    // Goes by the name that addQuests gave, QuestMission_12 for quest 12, so a quest without a
    // button on the row counts as ended.
    const Ref<Object> button = object().find(buttonName(inId));
    button ? button->get<QuestButton>()->OnClickQuest() : toast("ToastMsg_EndQuest");
}

}  // namespace zorvane
