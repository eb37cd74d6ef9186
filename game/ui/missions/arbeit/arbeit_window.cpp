/*
 * Fills the job screen from the account's arbeit store, which is read afresh on each pass.
 * SetArbeitList repaints what depends on the account; it runs on entering the window and again
 * through the callbacks given to the list items, the batch collection and the list-change popup.
 * The info panel and the speech bubble have their own paths and don't trigger that repaint.
 */
#include "game/ui/missions/arbeit/arbeit_window.h"

#include "engine/base/format.h"
#include "engine/base/random.h"
#include "game/account/areas/user_data_arbeit.h"
#include "game/app/state/user_info.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/missions/arbeit/arbeit_actions.h"
#include "game/ui/missions/arbeit/arbeit_item.h"
#include "game/ui/missions/arbeit/arbeit_rewards.h"

namespace zorvane {

COMPONENT(ArbeitWindow)

namespace {

// Only y differs: the button drops by 214.5 units when the panel opens, from -63 to -277.5.
constexpr engine::Vec3 kInfoButtonClosed{39.3f, -63, 0}, kInfoButtonOpen{39.3f, -277.5f, 0};

UserData_Arbeit& store() { return account().arbeit; }
const std::vector<ArbeitInfo>& GetArbeitInfoList() { return store().ArbeitInfoList; }

// Returns a filtered copy, so erasing leaves the account's list alone. The status is worked out
// through ArbeitJob, not read from the record.
std::vector<ArbeitInfo> jobsAt(ARBEIT_STATUS status) {
    std::vector<ArbeitInfo> jobs = GetArbeitInfoList();
    std::erase_if(jobs, [status](const ArbeitInfo& job) { return ArbeitJob(job).status() != status; });
    return jobs;
}

}  // namespace

void ArbeitWindow::Init() {
    _windowName = EWINDOW_NAME::ArbeitWindow;
    SetButton();
}

void ArbeitWindow::SetButton() {
    for (const auto& button : m_BtnDescBubble) onClick(button, this, &ArbeitWindow::OnClickBubble);
    onClick(m_BtnInfo, this, &ArbeitWindow::OnClickInfo);
    onClick(m_BtnListChage, this, &ArbeitWindow::OnClickListChange);
    onClick(m_BtnBatchReceipt, this, &ArbeitWindow::OnClickBatchReceipt);
}

void ArbeitWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    SetArbeitNpcExplainDesc();
    SetInfoWindow();
    SetArbeitList();
}

// The flag is cleared before the repaint, so the next entry starts with the panel closed.
void ArbeitWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    isInfoOpen = false;
    SetInfoWindow();
}

void ArbeitWindow::SetArbeitList() {
    SetLabel();
    InitScrollView();
    SetArbeitProgress();
    SetArbeitInfo();
    SetBatchReceiptButton();
}

void ArbeitWindow::SetLabel() {
    const ArbeitProgress progress(store().Level, store().Exp);
    setText(m_LbLevel, engine::format("Lv. {0}", store().Level));
    setValue(m_ProgressBar, progress.GetExpPercent());
    setText(m_LbProgressPercent,
            progress.isMax ? "MAX" : engine::format("{0:N0}/{1:N0}", progress.exp, progress.needed));
}

void ArbeitWindow::InitScrollView() {
    m_ScrollView.Show<ArbeitItem>("ArbeitItem", GetArbeitInfoList(), std::bind_front(&ArbeitWindow::UpdateSlot, this),
                                  CUIListView::Scroll::Stay);
}

// An item gets two callbacks: the first repaints the whole screen, the second only re-evaluates
// the batch button.
void ArbeitWindow::UpdateSlot(ArbeitItem& item, const ArbeitInfo& job) {
    item.SetData(job, bound(this, &ArbeitWindow::OnClickFinish), bound(this, &ArbeitWindow::SetBatchReceiptButton));
}

// Counts the jobs that are not OPEN against all of them: of 5 jobs with 2 OPEN, the text gets 3
// and 5.
void ArbeitWindow::SetArbeitProgress() {
    const auto all = static_cast<int>(GetArbeitInfoList().size());
    const auto idle = static_cast<int>(jobsAt(ARBEIT_STATUS::OPEN).size());
    setText(m_LbProgress, engine::format(GetUIText("Arbeit_List_Status"), all - idle, all));
}

// The top level has no level + 1 to compare with, so a single card takes the place of the pair and
// the method returns before filling the other two.
void ArbeitWindow::SetArbeitInfo() {
    const int level = store().Level;
    const bool isTop = isTopArbeitLevel(level);
    show(m_ObjNextLevel, !isTop);
    show(m_ObjMaxLevel, isTop);
    if (isTop) return m_ObjMaxLevel->Show(level);
    m_NowLevel->Show(level);
    m_NextLevel->Show(level + 1);
}

void ArbeitWindow::OnClickInfo() {
    isInfoOpen = !isInfoOpen;
    SetInfoWindow();
}

void ArbeitWindow::SetInfoWindow() {
    show(m_ObjInfo, isInfoOpen);
    m_BtnInfo->object().setPosition(isInfoOpen ? kInfoButtonOpen : kInfoButtonClosed);
    m_BtnInfo->object().setAngles({0, 0, isInfoOpen ? 180.f : 0});
}

// An empty list leaves the bubble's text as it was. The bound passed is the list's size, so the
// index relies on whole() excluding it.
void ArbeitWindow::SetArbeitNpcExplainDesc() {
    const Row<JArbeitSettingData> settings = tables().GetArbeitSettingData();
    const std::vector<std::string>& lines = settings->ArbeitNpcExplainDesc;
    if (lines.empty()) return;
    setText(m_LbDescBubble, GetUIText(lines[engine::globalRandom().whole(0, static_cast<int>(lines.size()))]));
}

void ArbeitWindow::SetBatchReceiptButton() { m_BtnBatchReceipt->setEnabled(!jobsAt(ARBEIT_STATUS::COMPLETE).empty()); }

void ArbeitWindow::OnClickBatchReceipt() {
    if (std::ranges::all_of(GetArbeitInfoList(), [](const ArbeitInfo& job) { return hasRoomFor(ArbeitJob(job)); }))
        collectJobs(jobsAt(ARBEIT_STATUS::COMPLETE), bound(this, &ArbeitWindow::OnClickFinish));
}

// Another job behind a lock would be paid for without being seen.
void ArbeitWindow::OnClickListChange() {
    // The OPEN status alone is not enough: isOpen must hold too for at least one such job, or the
    // toast appears and no popup opens.
    if (std::ranges::none_of(jobsAt(ARBEIT_STATUS::OPEN), &ArbeitInfo::isOpen))
        return toast("Arbeit_List_Reset_ToastMsg_Failed");
    // The popup may not come up, hence the test. Its callback leads back to SetArbeitList.
    if (const auto popup = windows().ShowPopup<PopupArbeitListChange>())
        popup->SetData(bound(this, &ArbeitWindow::SetListChage));
}

}  // namespace zorvane
