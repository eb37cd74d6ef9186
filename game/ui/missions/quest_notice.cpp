/*
 * Shows small notices for reached quest steps and guide missions, one at a time. AddQuestComplete
 * stores the record in the list for its kind and appends a routine to questQue, which both kinds
 * share, so notices appear in order of arrival. Quest A, guide G and quest B put A, B in
 * questList, G in guideList and three routines in questQue; each routine reads the front of its
 * own list when it runs.
 */
#include "game/ui/missions/quest_notice.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "engine/widgets/basic_widgets.h"
#include "game/tables/mission_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::Routine;

COMPONENT(ToolTipQuestInfo)
COMPONENT(ToolTipGuideMissionInfo)
COMPONENT(QuestNotice)

namespace {

constexpr engine::Vec3 kBesideEveryScene{-6000, 0, 0};

Row<JQuestMissionData> stepOf(const Quest& quest) {
    return tables().first<TABLEDATA::JQuestMission>("QuestId,Step", quest.id, quest.currentStep);
}

bool countsNewCharacters(const JQuestMissionData& step) {
    MissionConditionType condition{};
    engine::parseEnum(step.ConditionType, condition);
    // Compares by position in the enum, both ends included, so a condition put between these two
    // is silenced as well.
    return condition >= MissionConditionType::Character_Get && condition <= MissionConditionType::Character_Get_Team;
}

template <class ToolTip>
void showNotice(engine::Object& parent, const auto& reached) {
    const auto made = engine::instantiate(engine::typeName<ToolTip>(), &parent);
    // Without the template or its component nothing is shown, yet CoNotice still waits and removes
    // the entry, so the queue goes on.
    if (const auto notice = made ? made->template get<ToolTip>() : nullptr) notice->SetInfo(reached);
}

}  // namespace

Routine ToolTipNotice::CoLeave() {
    co_await engine::realSeconds(kSeconds);
    object().destroy();
}

void ToolTipQuestInfo::SetInfo(const Quest& q) {
    const Row<JQuestMissionData> step = stepOf(q);
    setSprite(m_Icon, step->MissionIcon);
    setText(m_LbTitle, GetUIText(step->MissionName));
    setText(m_LbDesc, engine::format(GetUIText(step->MissionDesc), step->Count));
}

void ToolTipGuideMissionInfo::SetInfo(const GuideMission& gm) {
    setText(m_LbTitle, GetUIText(gm.row->MissionName));
    setText(m_LbDesc, engine::format(GetUIText(gm.row->MissionDesc), gm.row->Count));
}

void QuestNotice::Init() { object().setPosition(kBesideEveryScene); }

void QuestNotice::Create(const Quest& q) { showNotice<ToolTipQuestInfo>(object(), q); }

void QuestNotice::Create(const GuideMission& gm) { showNotice<ToolTipGuideMissionInfo>(object(), gm); }

template <class Reached>
Routine QuestNotice::CoNotice(std::deque<Reached>* list) {
    engine::guarded(this, [&] { Create(list->front()); });
    co_await engine::realSeconds(ToolTipNotice::kSeconds);
    // Removed after the wait, so that a step on show still counts as queued in AddQuestComplete's
    // duplicate check.
    list->pop_front();
}

void QuestNotice::AddQuestComplete(const Quest& q) {
    // Both parts must match: with quest 5 queued at step 2, step 2 is dropped but step 3 is added.
    const auto isSame = [&](const Quest& queued) { return queued.id == q.id && queued.currentStep == q.currentStep; };
    if (countsNewCharacters(*stepOf(q)) || std::ranges::any_of(questList, isSame)) return;
    questList.push_back(q);
    enqueue(CoNotice(&questList));
}

void QuestNotice::AddQuestComplete(const GuideMission& gm) {
    guideList.push_back(gm);
    enqueue(CoNotice(&guideList));
}

void QuestNotice::enqueue(Routine notice) {
    questQue.push_back(std::move(notice));
    // A running CoQueue picks up the new routine itself; a second runner would show two notices at
    // once.
    if (!enumerator.running()) enumerator = run(CoQueue());
}

Routine QuestNotice::CoQueue() {
    while (!questQue.empty()) {
        Routine notice = std::move(questQue.front());
        questQue.pop_front();
        co_await std::move(notice);
        co_await engine::endOfFrame();
    }
}

}  // namespace zorvane
