/*
 * Declares the window of the club's weekly missions, its rows and the notice of a new level. The
 * window derives everything it shows from the account's club data and keeps no copy, so a change
 * goes into the account first and a redraw follows. Rows pass their click on through ACT_CONFIRM,
 * which the window sets again whenever it fills a row.
 */
#pragma once

#include "engine/base/dates.h"
#include "game/account/areas/user_data_club.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/missions/goal_row.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

// Until Monday begins, in whole minutes that count a begun one.
engine::TimeSpan untilMissionRenewal(engine::Ticks now);

class ClubMissionItem : public GoalRow {
    FIELDS(ClubMissionItem, GoalRow, m_ClubExpLb)
public:
    void SetData(const Goal& goal, int clubExp);
    // Calls the action without a test, so a row has to be given one before it can be clicked.
    void OnClickConfirm() override { ACT_CONFIRM(); }

    engine::Action<> ACT_CONFIRM;

private:
    engine::Ref<engine::Label> m_ClubExpLb;
};

// The club's missions of the week, beside what they have brought it.
class ClubMissionWindow : public BaseMainWindow, public RenewedDaily {
    FIELDS(ClubMissionWindow, BaseMainWindow, m_LbCount, m_LbLevel, m_LbName, m_LbExp, m_LbTotalValue, m_LbWeekValue,
           m_LbMissionCount, m_LbDay, m_TxMark, m_ExpGage, m_ScrollView)
public:
    void Init() override { _windowName = EWINDOW_NAME::ClubMissionWindow; }
    void OnStartWindow() override;
    void OnDayChange() override;
    // Goes back to the top of the list, as after collecting a reward, when the sorting may have
    // moved the row. ResetData differs just in keeping the scroll position.
    void SetData() { redraw(CUIListView::Scroll::ToStart); }
    void ResetData() { redraw(CUIListView::Scroll::Stay); }
    void ClickConfirm(int id, RewardInfos rewardList);

    // Keeps the countdown running between redraws.
    void update() override { SetDayTime(); }

private:
    void redraw(CUIListView::Scroll scroll);
    void InitScrollView(CUIListView::Scroll scroll);
    void UpdateSlot(ClubMissionItem& row, const UserData_Club::ClubMissionData& mission);
    void SetMark();
    void SetLabel();
    void SetExpGage();
    void SetDayTime();
    void showLevelUp(int preLevel, int preMemberCount);

    engine::Ref<engine::Label> m_LbCount, m_LbLevel, m_LbName, m_LbExp, m_LbTotalValue, m_LbWeekValue, m_LbMissionCount,
        m_LbDay;
    engine::Ref<engine::Texture> m_TxMark;
    engine::Ref<engine::Progress> m_ExpGage;
    CUIListView m_ScrollView;
};

// Tells of the club's new level, and can be closed after a moment.
class ClubLevelUp : public engine::Component {
    FIELDS(ClubLevelUp, engine::Component, m_LbMainLevel, m_LbPreMember, m_LbNowMember, m_BtnClose, m_ObjMember)
public:
    // Call it once after creating the notice: it also starts the wait after which the notice can
    // be closed.
    void SetInfo(int preLevel, int preMemberCount);
    void OnClickClose() { object().destroy(); }

    // A notice that is switched off is destroyed rather than kept, so it can't turn up again with
    // an old level.
    void disabled() override { OnClickClose(); }

private:
    engine::Routine CoOfferClose();

    engine::Ref<engine::Label> m_LbMainLevel, m_LbPreMember, m_LbNowMember;
    engine::Ref<engine::Button> m_BtnClose;
    engine::Ref<engine::Object> m_ObjMember;
};

}  // namespace zorvane
