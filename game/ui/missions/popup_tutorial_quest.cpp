/*
 * A quest is shown as a strip of steps that scrolls sideways, with a character standing at the
 * current step and a button area for the step in the middle. SetData() reads the quest into goals,
 * builds the strip and places it. From then on update() derives the selected step from the strip's
 * position, so clicks and swipes only move the strip. A claimed reward goes to the server, then
 * the quest list is fetched again and the popup is filled anew from the account. nowQuestIdx is
 * the step the player has reached, nowIdx the one being looked at.
 */
#include "game/ui/missions/popup_tutorial_quest.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/device/device.h"
#include "engine/layouts/template.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/view.h"
#include "game/account/areas/user_data_quest.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/mission_requests.h"
#include "game/tables/mission_records.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/tutorial/popup_advice.h"
#include "game/ui/missions/quest_notice.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

COMPONENT(QuestItem)
COMPONENT(QuestMissionButton)
COMPONENT(PopupTutorialQuest)

namespace {

constexpr float BlockValue = 220;          // from one step to the next
constexpr float kBackgroundShift = 0.01f;  // of the picture's width, for each step
constexpr int kReviewQuest = 1, kReviewStep = 20;

float placeOf(int step) { return BlockValue * static_cast<float>(step); }

// The share of the screen's width in which the character is seen. It narrows as the screen widens.
float characterViewport(float ratio) { return 0.767f - 3.8f * std::max(0.f, ratio - 1.78f) * 0.1f; }

// One key for each step, so reading the tip of one step leaves those of the others unread.
std::string helpSeenKey(const JQuestMissionData& step) {
    return engine::format("{0}_{1}", UserData_Quest::QuestHelpKey, step.Id);
}

std::string_view stateTextId(QuestState state) {
    switch (state) {
        case QuestState::CLEAR:
            return "Quest_Desc_ClearedQuest";
        case QuestState::NOTQUEST:
            return "Quest_Desc_DoNot";
        case QuestState::ALLCLEAR:
            return "Quest_Desc_CompleteMission";
        // The remaining states show a button instead of a text.
        default:
            return {};
    }
}

void showStepReward(const QuestMissionData& step) {
    const auto popup = ShowRewardPopup(step.goal.rewards, "Commodity_PopupTop_GainReward");
    // The review popup follows one particular step, and only once the reward popup is closed. If
    // that popup did not open, there is nothing to wait for and no review is asked.
    if (popup && step.missionData->QuestId == kReviewQuest && step.missionData->Step == kReviewStep)
        popup->ACT_SetClose = [] { windows().ShowPopup(ePopup::PopupReview); };
}

}  // namespace

// The index and isAllClear are stored first because SetBG(), SetNumber() and SetIcon() read them.
void QuestItem::SeData(const JQuestMissionData& qmData, int idx, int nowIdx, int maxCount, bool isArrow,
                       bool allclear) {
    m_index = idx;
    isAllClear = allclear;
    setText(m_Namelb, GetUIText(qmData.MissionName));
    SetSelect(idx == nowIdx);
    show(m_Arrow, isArrow);
    onClick(object().get<engine::Button>(), this, &QuestItem::OnClickSelect);
    SetBG(nowIdx);
    SetNumber(idx, nowIdx);
    SetIcon(nowIdx, maxCount);
}

void QuestItem::SetBG(int nowIdx) {
    // In a finished quest the last step is still nowIdx, so without the test of isAllClear it
    // would look like a step under way.
    if (isAllClear || m_index < nowIdx) return setSprite(m_bg, "TutorialMission");
    setSprite(m_bg, m_index == nowIdx ? "TutorialMission_Step_Now" : "TutorialMission_Step_Next");
}

void QuestItem::SetNumber(int idx, int nowIdx) {
    // Only steps still ahead carry a number, counted from 1: index 3 shows 4.
    show(m_number, !isAllClear && idx > nowIdx);
    setText(m_number, std::to_string(idx + 1));
}

// When all of 5 steps are clear, nowIdx is 4. Steps 0 to 3 then get the mark of a done step and
// step 4 that of the whole quest.
void QuestItem::SetIcon(int nowIdx, int maxCount) {
    show(m_StepDone, m_index < nowIdx);
    show(m_QuestDone, isAllClear && m_index == maxCount - 1);
}

void QuestMissionButton::Init() { onClick(m_BtnHelp, this, &QuestMissionButton::OnClickHelp); }

// At most one of the three buttons is shown, as each belongs to a single state. The character is
// passed in so that the button can hide it while a popup is open or a claim is under way.
void QuestMissionButton::SetData(const QuestMissionData& qmData, QuestState state, Ref<Object> character) {
    m_qmData = qmData;
    m_character = character;
    engine::hide(m_CompleteObj);
    show(m_BtnHelp, state == QuestState::HELP);
    show(m_BtnShortCut, state == QuestState::NOWQUEST);
    show(m_BtnConfirm, state == QuestState::REWARD);
    setText(m_Label, GetUIText(stateTextId(state)));
    const std::string& way = qmData.goal.shortCut.id;
    const bool leadsNowhere = way == "NONE" || way == "LobbyWindow";
    setCaption(m_BtnShortCut, GetUIText(leadsNowhere ? "Permission_Button_Confirm" : "Quest_Btn_ShortCut"));
}

void QuestMissionButton::OnClickHelp() {
    const auto advice = windows().ShowPopup<PopupAdvice>();
    // If the advice did not open, the tip stays unread and the button keeps offering it.
    if (!advice) return;
    engine::hide(m_character);
    advice->UpdateView(m_qmData.missionData->GameTipId);
    // Stored before m_ACTHELP() runs, so that stateOf() no longer answers HELP for this step when
    // asked again.
    engine::device().settings.setInt(helpSeenKey(*m_qmData.missionData), 1);
    m_ACTHELP();
}

void QuestMissionButton::OnClickShortCut() {
    const engine::Action<> left = m_ACTSHORTCUT;  // the way may end this popup
    GoalRow::OnClickShortCut();
    left();
}

// The character is hidden at once and shown again here only if the claim is refused. The callbacks
// hold copies of the step, the character and the action, because the popup may fill this button
// with another step before the answers come.
void QuestMissionButton::OnClickReward() {
    engine::hide(m_character);
    const JQuestMissionData& row = *m_qmData.missionData;
    testPhotonServer::RequestQuestReward(
        row.QuestId, row.Id,
        [step = m_qmData, character = m_character, paid = m_ACTREWARD](bool ok, const RewardDatabase*) {
            if (!ok) return show(character);
            account().questData.GoOnFrom(*step.missionData);
            showStepReward(step);
            // paid() makes the popup read its quest from the account, so it has to wait for the
            // new list.
            testPhotonServer::RequestQuestList([paid](int, int) {
                paid();
                account().questData.SetQuest();
            });
        });
}

void PopupTutorialQuest::Init() {
    PopupBase::Init();
    m_questMissionButton->Init();
    m_questMissionButton->m_ACTREWARD = bound(this, &PopupTutorialQuest::OnClickReward);
    m_questMissionButton->m_ACTHELP = bound(this, &PopupTutorialQuest::OnClickHelp);
    m_questMissionButton->m_ACTSHORTCUT = bound(this, &PopupTutorialQuest::OnClickShortCut);
    // The offset handed over is added to the strip's position to find where it would end, and the
    // strip is sent to the nearest step instead. From -400 with -100 to go it would end at -500,
    // so it springs to step 2 at -440.
    ScrollView->settle =
        bound(this, [this](engine::Vec2 left) { Move(stepAt(ScrollView->object().position().x + left.x)); });
}

void PopupTutorialQuest::Refresh() {
    PopupBase::Refresh();
    // Brings back a character that a help or reward click has hidden, except in a finished quest.
    show(m_CatchTf, !isAllClear);
}

void PopupTutorialQuest::SetData(const Quest& data) {
    m_Quest = data;
    const Row<JQuestData> row = tables().GetQuestData(data.id);
    setText(m_lblTitle, GetUIText(row->TitleName));
    setText(m_EndTimeLb, endDateText(row->IsViewType, row->EndTime));
    loadInto(m_BgTexture, row->BackGroundImg);
    // Has to come before the lines that use isAllClear and nowQuestIdx. Likewise CharCreate() must
    // precede SetQuestButton(), which hands the character on.
    readSteps();
    CharCreate(row->CharObj);
    if (isAllClear) engine::hide(m_CatchTf);
    show(m_BgTitle, !isAllClear);
    setText(m_OngoingNameLb, engine::format(GetUIText("Quest_OngoingQuestStep"), nowQuestIdx + 1));
    MoveScroiveView();
    SetRewardInfo(nowQuestIdx);
    SetQuestButton(nowQuestIdx);
    CatchCameRect();
}

void PopupTutorialQuest::readSteps() {
    // currentStep counts from 1, and 0 is taken as the first step as well. With currentStep 3 of 5
    // steps, current is 2: steps 0 and 1 are taken with full counts, step 2 has the quest's count,
    // and steps 3 and 4 have 0. With currentStep 6 the quest is all clear.
    const int current = std::max(0, m_Quest.currentStep - 1);
    m_QuestMissionData.clear();
    for (const auto& row : tables().all<TABLEDATA::JQuestMission>("QuestId", m_Quest.id)) {
        // The list grows by one with each row, so its size is the index of the row being added.
        // The order of the rows decides the index, not their Step field.
        const int step = questMaxCount();
        const int count = step < current ? row->Count : step == current ? m_Quest.currentCount : 0;
        m_QuestMissionData.push_back({row, goalOf(*row, count, step < current)});
    }
    isAllClear = current >= questMaxCount();
    // Kept inside the list when all is clear, so the last step is chosen. A quest without rows
    // gives 0, which is why later uses compare the index with the count.
    nowIdx = nowQuestIdx = std::max(0, std::min(current, questMaxCount() - 1));
}

void PopupTutorialQuest::CharCreate(std::string_view name) {
    // Made once and kept, so filling the popup again after a claim does not add a second
    // character.
    if (!m_CatchTf) m_CatchTf = engine::instantiate(name, m_CharParent);
}

void PopupTutorialQuest::MoveScroiveView() {
    // The old items are destroyed at once, before new ones with the same names are put under the
    // same parent.
    for (const auto& item : std::exchange(m_items, {})) item->object().destroyNow();
    const int count = questMaxCount();
    for (int i = 0; i < count; ++i) {
        const Ref<Object> made = engine::instantiate("QuestItem", ParentTf);
        made->setName(std::to_string(i));
        made->setPosition({placeOf(i), 0, 0});
        const Ref<QuestItem> item = m_items.emplace_back(made->get<QuestItem>());
        item->SeData(*m_QuestMissionData[i].missionData, i, nowQuestIdx, count, i < count - 1, isAllClear);
        item->ACT_CLICK = bound(this, &PopupTutorialQuest::Move);
    }
    // The first step and the last one can stand in the middle, too.
    const engine::Vec2 view = ScrollView->panel()->viewSize();
    // Half a view is left on either side. With a view 1000 wide and 5 steps, the content runs from
    // -500 to 1380, around steps placed from 0 to 880.
    ScrollView->setContent({-view.x / 2, -view.y / 2, view.x + placeOf(std::max(0, count - 1)), view.y});
    // A movement still under way would carry the strip off the place set next.
    ScrollView->stop();
    ScrollView->panel()->scrollTo({-placeOf(nowQuestIdx), ScrollView->object().position().y});
}

// Only moves the strip. The selection and the button follow in update() as the strip passes each
// step.
void PopupTutorialQuest::Move(int index) {
    ScrollView->springTo({-placeOf(std::min(index, questMaxCount() - 1)), ScrollView->object().position().y});
}

int PopupTutorialQuest::stepAt(float stripX) const {
    // The strip moves left as steps go up, hence the minus sign. At -350 the quotient is about
    // 1.59, which rounds to step 2. The outer max gives 0 even for an empty quest.
    return std::max(0, std::min(engine::toInt(std::round(-stripX / BlockValue)), questMaxCount() - 1));
}

void PopupTutorialQuest::update() {
    // The step's display is renewed only when the nearest step changes. SetData() sets nowIdx
    // beforehand, so it has to fill the reward and the button itself.
    if (const int step = stepAt(ScrollView->object().position().x); std::exchange(nowIdx, step) != step) {
        SetSelect(step);
        SetRewardInfo(step);
        SetQuestButton(step);
    }
    CatchPos();
    BackGroundMovePos();
}

void PopupTutorialQuest::SetSelect(int index) {
    for (int i = 0; const auto& item : m_items) item->SetSelect(i++ == index);
}

void PopupTutorialQuest::CatchPos() {
    // The character moves along with the strip and so stays at the reached step. With step 2 in
    // the middle the strip is at -440, and -440 + 440 puts the character at 0.
    if (m_CatchTf) m_CatchTf->setPosition(ScrollView->object().position() + engine::Vec3{placeOf(nowQuestIdx), 0, 0});
}

void PopupTutorialQuest::CatchCameRect() {
    const Ref<engine::UIRoot> root = object().getAbove<engine::UIRoot>();
    // Up to a ratio of 1.78 the share is 0.767, so a root of 1280 by 720 gives about 982. At a
    // ratio of 2.18 the share falls to 0.615.
    const float width = root->activeWidth() * characterViewport(root->activeWidth() / root->activeHeight());
    const engine::Vec2 strip = ScrollView->panel()->viewSize();
    m_CharParent->getAbove<engine::Panel>()->setClip({}, {std::clamp(width, 0.f, strip.x), strip.y});
}

void PopupTutorialQuest::BackGroundMovePos() {
    engine::Rect part = m_BgTexture->uv();
    // Two steps along, at -440, the picture is shifted by 0.02. The upper limit keeps the visible
    // part from running past the picture's right edge.
    part.x = std::clamp(-ScrollView->object().position().x / BlockValue * kBackgroundShift, 0.f, 1 - part.width);
    m_BgTexture->setUv(part);
}

// The order of the tests sets the priority. A finished step offers its reward even if its tip was
// never read, and an unread tip comes before the shortcut.
QuestState PopupTutorialQuest::stateOf(int idx) const {
    if (isAllClear) return QuestState::ALLCLEAR;
    if (idx != nowQuestIdx) return idx < nowQuestIdx ? QuestState::CLEAR : QuestState::NOTQUEST;
    const auto& [row, goal] = m_QuestMissionData[idx];
    if (goal.isFinished) return QuestState::REWARD;
    const bool hasNewTip = row->GameTipId >= 1 && engine::device().settings.getInt(helpSeenKey(*row)) == 0;
    return hasNewTip ? QuestState::HELP : QuestState::NOWQUEST;
}

void PopupTutorialQuest::SetRewardInfo(int idx) {
    show(m_questMissionButton, idx < questMaxCount());
    if (idx < questMaxCount()) m_questMissionButton->SetUIData(m_QuestMissionData[idx].goal);
}

void PopupTutorialQuest::SetQuestButton(int idx) {
    if (idx < questMaxCount()) m_questMissionButton->SetData(m_QuestMissionData[idx], stateOf(idx), m_CatchTf);
}

// Runs after the quest list was fetched again. The loop goes over a copy of the quests, and if
// this one is no longer among them, the popup stays as it was. A quest that is now clear is also
// handed to the notice.
void PopupTutorialQuest::OnClickReward() {
    for (const Quest& held : account().questData.GetData().value_or(std::vector<Quest>())) {
        if (held.id != m_Quest.id) continue;
        SetData(held);
        if (UserData_Quest::isClear(held)) QuestNotice::Instance()->AddQuestComplete(held);
    }
}

}  // namespace zorvane
