/*
 * A tabbed missions window and its rows are declared here. A row carries a copy of its mission and
 * reports the outcome of a claim through two actions, and the window answers both by bringing its
 * list up to date. The window's own list is a snapshot of the account, taken whenever the list is
 * built.
 */
#pragma once

#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/missions/goal_row.h"
#include "game/ui/missions/mission_rules.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class TabBar;

// A row of the missions window.
class MissionItem : public GoalRow {
    FIELDS(MissionItem, GoalRow)
public:
    void SetData(const MissionUIData& mission);
    void OnClickConfirm() override;

    engine::Action<const MissionUIData&> ACT_CONFIRM;  // it was paid
    // Carries no mission, since the window reloads the whole list after a refusal.
    engine::Action<> ACT_REFUSED;

private:
    // A copy, so a click does not depend on the window's list, which is replaced on each redraw.
    MissionUIData m_mission;
};

// The missions of the day, the week and the month and the achievements, a tab for each.
class MissionWindow : public BaseMainWindow, public RenewedDaily {
    FIELDS(MissionWindow, BaseMainWindow, m_SideMenu, m_ScrollView, m_LbCompleteCount, m_ObjCompleteCount, m_InfoLabel)
public:
    void Init() override;
    void OnStartWindow() override;
    void OnDayChange() override;

    void SetData(MissionType type);
    void ShowSubMenu(MissionType type);
    void OnClickSideMenu(MissionType type) { ShowSubMenu(type); }
    void ReSetUI();  // the list stays where it is
    void ClickConfirm(const MissionUIData& mission);

    std::vector<MissionUIData> GetMissionData() const { return missionsOf(m_eCurSubViewName); }
    // Counts the snapshot, while GetMissionData() reads the account anew, so the two can differ
    // until the next redraw.
    int GetViewList() const { return static_cast<int>(m_MissiondataList.size()); }
    int GetCompleteCount() const;

private:
    void InitScrollView(bool reposition);
    void UpdateSlot(MissionItem& item, const MissionUIData& mission);
    void SetLabel();
    void SetLabelCompleteCount();
    void SetNewIcon();

    engine::Ref<TabBar> m_SideMenu;
    CUIListView m_ScrollView;
    engine::Ref<engine::Label> m_LbCompleteCount, m_InfoLabel;
    engine::Ref<engine::Object> m_ObjCompleteCount;

    MissionType m_eCurSubViewName = MissionType::DAILY;
    std::vector<MissionUIData> m_MissiondataList;
};

}  // namespace zorvane
