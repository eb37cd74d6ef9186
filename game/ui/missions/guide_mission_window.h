/*
 * A window lists the guide's missions for one chosen day, with a row of day tabs beside it and a
 * reward of its own. Tabs and rows hold an index and hand it on through an Action when clicked, so
 * the window decides what a click means. The chosen day and its missions are kept in the window,
 * and the static checks tell which marks a day deserves.
 */
#pragma once

#include "engine/base/dates.h"
#include "game/account/areas/guide_mission.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/missions/goal_row.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class EquipThumbnail;
struct JGuideMissionData;

// The tab of one of the guide's days. One that has not come yet only tells so.
class DayButtonItem : public engine::Component {
    FIELDS(DayButtonItem, engine::Component, On, Off, On_Text, Off_Text, LockIcon, NewIcon, CompleteIcon)
public:
    void Init(int i);
    void SetText();
    void SetOn(bool isOn);
    void SetLock(bool lock);
    // isLocked is read at the moment of the call, so the lock has to be up to date first. On a
    // locked day SetNewIcon(true) hides the mark.
    void SetNewIcon(bool isNew) { show(NewIcon, isNew && !isLocked); }
    void SetComplete(bool isComplete) { show(CompleteIcon, isComplete); }
    void OnClickDay();

    engine::Action<int> ACT_CLICK;  // with the index

private:
    engine::Ref<engine::Sprite> On, Off;
    engine::Ref<engine::Label> On_Text, Off_Text;
    engine::Ref<engine::Object> LockIcon, NewIcon, CompleteIcon;
    int index = 0;
    bool isLocked = false;
};

class GuideMissionItem : public GoalRow {
    FIELDS(GuideMissionItem, GoalRow)
public:
    void SetData(int idx, const GuideMission& gmData);
    // The row sends no request itself and only passes its index up. Until a row is given its data
    // that index is 0, the same as that of the first row.
    void OnClickConfirm() override { ACT_CONFIRM(m_index); }

    engine::Action<int> ACT_CONFIRM;

private:
    int m_index = 0;
};

// The missions of the first days, day by day, beside the reward for completing enough of them.
class GuideMissionWindow : public BaseMainWindow, public RenewedDaily {
    FIELDS(GuideMissionWindow, BaseMainWindow, DayParent, EndTimeLabel, ListView, ClearCount, Btn_GetReward,
           RewardEffect, CompleteObject, reward, reward_Equip, BgCharacter, RewardItemTexture)
public:
    void Init() override;
    void OnStartWindow() override;
    void OnDayChange() override;

    void SetData(int id);
    void RefreshUI();
    void RefreshDayBtn(int idx);
    void OnClickConfirm(int index);
    void GetCompleteReward();

    // Both checks are static and take the day, so they can be asked without a window at hand.
    static bool CheckNew(int day);    // a reward waits
    static bool CheckClear(int day);  // all were taken
    int GetListCount() const { return static_cast<int>(missionList.size()); }

private:
    void SetDayButtonList();
    void SetMissionList(int day);
    void SortMissionList();
    void SetBackground();
    void showDay(CUIListView::Scroll scroll);
    void UpdateListView(GuideMissionItem& item, const GuideMission& mission, int index);
    void showCompleteReward();
    void showCompletion();

    engine::Ref<engine::Object> DayParent, RewardEffect, CompleteObject;
    engine::Ref<engine::Label> EndTimeLabel, ClearCount;
    CUIListView ListView;
    engine::Ref<engine::Button> Btn_GetReward;
    engine::Ref<RewardThumbnail> reward;
    engine::Ref<EquipThumbnail> reward_Equip;
    engine::Ref<engine::Texture> BgCharacter, RewardItemTexture;

    Row<JGuideMissionData> guideMissionData;
    std::vector<GuideMission> missionList;  // of the chosen day, as they are listed
    std::vector<engine::Ref<DayButtonItem>> DayBtnList;
    // -1 stands for no tab, since the list of buttons is counted from 0.
    int curTabIdx = -1;
};

}  // namespace zorvane
