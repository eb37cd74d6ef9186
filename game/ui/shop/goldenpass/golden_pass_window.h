#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/tables/shop_records.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class GoldenPassMissionItem;
class GoldenPassRewardItem;
class TabBar;
struct GoldenPassMission;
struct GoldenPassReward;

// What is left of a season, in its largest whole unit; nothing in its last second.
std::string seasonTimeText(engine::TimeSpan left);

// The season's pass: its level, the rewards of every level on two tracks, and the missions that raise it.
class GoldenPassWindow : public BaseMainWindow, public RenewedDaily {
    FIELDS(GoldenPassWindow, BaseMainWindow, m_BtnUpgrade, m_BtnNormalObj, m_BtnHighObj, m_Tabs, m_BoxColliderObj,
           m_TitleTexture, m_BgTexture, m_CharObj, m_HighLockObj, m_TimeLabel, m_Package1Icon, m_Package1Label,
           m_Package2Icon, m_Package2Label, m_CurLevelLabel, m_NextLevelLabel, m_ExpLabel, m_ExpSlider, m_LevelUpFx,
           m_RewardObj, m_RewardScroll, m_BtnReceiveAll, m_MissionObj, m_MissionScroll, m_MissionScrollView,
           m_BtnCompleteAll, m_MissionEmptyObj)
public:
    enum class eButtonTap { None, Reward, Mission };

    void Init() override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnDayChange() override;
    void OnExitWindow() override;

    void SetData();  // takes up the season that the player holds
    void UpdateView();
    void OnClickReward() { showTab(eButtonTap::Reward); }
    void OnClickMission() { showTab(eButtonTap::Mission); }
    void OnClickPassUpgrade();
    void OnClickReceiveAll();
    void OnClickCompleteAll();
    // Lets the bar climb from the experience that was last shown.
    void SetPassLevelUp() { passLevelUp = run(PassLevelUp()); }
    void SetRewardScrollViewFocus();
    int GetRewardListCount() const;
    int GetMissionListCount() const;

private:
    void InitButton();
    void showTab(eButtonTap tab);
    void UpdateButtonView(bool isReward);
    void setBusy(bool isBusy);
    void UpdateGoldenPassLevel();
    void UpdatePackageView();
    void UpdateNewIcon();
    void showLists();
    void UpdateRewardView(GoldenPassRewardItem& row, const GoldenPassReward& step, int inIndex);
    void UpdateMissionView(GoldenPassMissionItem& row, const GoldenPassMission& mission);
    void showClimb(int level, float exp);
    int topLevel() const { return m_refGoldenPassRewardData.back()->RewardLevel; }
    int expPerLevel() const { return std::max(1, m_refGoldenPassData->GoldenPassExp); }
    engine::Routine PassLevelUp();

    engine::Ref<engine::Button> m_BtnUpgrade, m_BtnReceiveAll, m_BtnCompleteAll;
    engine::Ref<TabBar> m_Tabs;
    engine::Ref<engine::Object> m_BtnNormalObj, m_BtnHighObj, m_BoxColliderObj, m_HighLockObj, m_LevelUpFx, m_RewardObj,
        m_MissionObj, m_MissionScrollView, m_MissionEmptyObj;
    engine::Ref<engine::Texture> m_TitleTexture, m_BgTexture, m_CharObj;
    engine::Ref<engine::Sprite> m_Package1Icon, m_Package2Icon;
    engine::Ref<engine::Label> m_TimeLabel, m_Package1Label, m_Package2Label, m_CurLevelLabel, m_NextLevelLabel,
        m_ExpLabel;
    engine::Ref<engine::Progress> m_ExpSlider;
    CUIListView m_RewardScroll, m_MissionScroll;

    eButtonTap m_CurButtonTap = eButtonTap::Reward;  // stays for the next visit, as after a mission's shortcut
    bool isButtonEnable = true;
    int m_CurLevel = 1;
    Row<JGoldenPassData> m_refGoldenPassData;  // none without a pass, or without its levels
    Rows<JGoldenPassRewardData> m_refGoldenPassRewardData;
    engine::RoutineSlot passLevelUp;
};

}  // namespace zorvane
