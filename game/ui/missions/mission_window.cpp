/*
 * The missions window shows one tab's missions at a time and lets the player claim their rewards.
 * A click on a row sends a request, a paid claim is noted in the account, and the window then
 * redraws from the account instead of patching its own list. A refused claim goes the same way as
 * a new day: the list is fetched from the server again. The table of tabs ties the side menu's
 * indexes to mission types, so its order is the order of the menu.
 */
#include "game/ui/missions/mission_window.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/requests/mission_requests.h"
#include "game/tables/mission_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/forms/tab_bar.h"

namespace zorvane {

COMPONENT(MissionItem)
COMPONENT(MissionWindow)

namespace {

constexpr struct Tab {
    MissionType type;
    std::string_view noticeId, countId;
} kTabs[] = {{MissionType::DAILY, "Mission_Notice_DailyMission", "Mission_CompleteCount_Daily"},
             {MissionType::WEEKLY, "Mission_Notice_WeeklyMission", "Mission_CompleteCount_Weekly"},
             {MissionType::MONTHLY, "Mission_Notice_MonthlyMission", "Mission_CompleteCount_Monthly"},
             {MissionType::ACHIEVEMENT}};

// A type without a tab gives the first one. The result therefore refers to an element of kTabs,
// which SetData() relies on to work out an index.
const Tab& tabOf(MissionType type) {
    const auto found = std::ranges::find(kTabs, type, &Tab::type);
    return found == std::end(kTabs) ? kTabs[0] : *found;
}

Row<JMissionInfoData> infoOf(const Tab& tab) {
    for (const auto& row : tables().GetTableData<TABLEDATA::JMissionInfo>())
        if (engine::equalIgnoringCase(row->MissionType, engine::enumName(tab.type))) return row;
    return {};
}

}  // namespace

void MissionItem::SetData(const MissionUIData& mission) {
    m_mission = mission;
    SetUIData(mission);
}

void MissionItem::OnClickConfirm() {
    if (!m_mission.isFinished || m_mission.m_type == MissionType::NONE) return;
    const auto request = m_mission.m_type == MissionType::ACHIEVEMENT ? testPhotonServer::RequestAchievementReward
                                                                      : testPhotonServer::RequestMissionReward;
    // The mission and both actions are copied into the callback, so the answer concerns the
    // mission that was clicked even if this row shows another one by then.
    request(m_mission.m_id, [mission = m_mission, paid = ACT_CONFIRM, refused = ACT_REFUSED](bool ok) {
        if (!ok) return refused();
        // The account has to be changed before paid() runs, because the window redraws its list
        // from the account.
        markClaimed(mission);
        paid(mission);
    });
}

void MissionWindow::Init() {
    _windowName = EWINDOW_NAME::MissionWindow;
    std::vector<std::string> captions;
    for (const Tab& tab : kTabs) captions.push_back(GetUIText(infoOf(tab)->MissionTypeName));
    m_SideMenu->SetCaptions(captions);
    m_SideMenu->ACT_SELECT = bound(this, [this](int index) { OnClickSideMenu(kTabs[index].type); });
}

void MissionWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    ReSetUI();
}

// This also answers a refused claim. Without a reply the account keeps its old missions, but the
// window is redrawn all the same.
void MissionWindow::OnDayChange() {
    const engine::Action<> redraw = bound(this, &MissionWindow::ReSetUI);
    testPhotonServer::RequestMissionList([redraw](int, int, const ResMissionList* reply) {
        if (reply) account().missionData.Refresh(reply->missionList);
        redraw();
    });
}

void MissionWindow::SetData(MissionType type) {
    ShowSubMenu(type);
    // The distance from the start of the table is the index in the menu, so WEEKLY gives 1.
    m_SideMenu->Select(static_cast<int>(&tabOf(type) - kTabs));
    SetNewIcon();
}

// The order matters: the type is read by all the calls below it, and the completed count is taken
// from the list that InitScrollView() fills.
void MissionWindow::ShowSubMenu(MissionType type) {
    m_eCurSubViewName = type;
    InitScrollView(true);
    SetLabel();
    SetLabelCompleteCount();
}

void MissionWindow::ReSetUI() {
    // Replies can arrive after the window was closed, and then there is nothing to redraw.
    if (!IsWindowActive()) return;
    InitScrollView(false);
    SetNewIcon();
    SetLabelCompleteCount();
}

void MissionWindow::ClickConfirm(const MissionUIData& mission) {
    // The popup may fail to open, but the claim was paid, so the list and the navigation button
    // are updated in either case.
    if (const auto popup = windows().ShowPopup<PopupMissionReward>()) popup->SetInfo(mission);
    ReSetUI();
    windows().UpdateNaviButton();
}

int MissionWindow::GetCompleteCount() const {
    // Missions whose reward still waits are not counted, only those already taken.
    return static_cast<int>(std::ranges::count(m_MissiondataList, true, &Goal::isTaken));
}

void MissionWindow::InitScrollView(bool reposition) {
    m_MissiondataList = GetMissionData();
    m_ScrollView.Show<MissionItem>("MissionItem", m_MissiondataList, std::bind_front(&MissionWindow::UpdateSlot, this),
                                   reposition ? CUIListView::Scroll::ToStart : CUIListView::Scroll::Stay);
}

void MissionWindow::UpdateSlot(MissionItem& item, const MissionUIData& mission) {
    item.SetData(mission);
    item.ACT_CONFIRM = bound(this, &MissionWindow::ClickConfirm);
    item.ACT_REFUSED = bound(this, &MissionWindow::OnDayChange);
}

void MissionWindow::SetLabel() {
    const Tab& tab = tabOf(m_eCurSubViewName);
    setText(m_InfoLabel, engine::format(GetUIText(tab.noticeId), infoOf(tab)->MaxCount));
}

void MissionWindow::SetLabelCompleteCount() {
    const std::string_view textId = tabOf(m_eCurSubViewName).countId;
    // The achievements tab has no text for the count, so its counter is hidden.
    show(m_ObjCompleteCount, !textId.empty());
    setText(m_LbCompleteCount, engine::format(GetUIText(textId), GetCompleteCount(), GetViewList()));
}

void MissionWindow::SetNewIcon() {
    // Each tab is counted from the account, not from the shown list, so tabs that are not open
    // keep correct marks. Two claimable weekly missions set the alarm of index 1 to 2.
    for (int index = 0; const Tab& tab : kTabs)
        m_SideMenu->SetAlarm(index++, std::ranges::count(missionsOf(tab.type), Goal::State::Claimable, &Goal::state));
}

}  // namespace zorvane
