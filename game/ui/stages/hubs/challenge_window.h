#pragma once

#include "game/ui/stages/hubs/hub_window.h"

namespace zorvane {

// The menu of the trials, which tells how far the player has come in both towers. The layout binds the underground's
// button.
class ChallengeWindow : public HubWindow {
    FIELDS(ChallengeWindow, HubWindow, weeklyBtn, towerBtn, relayBtn, m_LockWeekly, m_LockTower, m_LockRelay,
           m_LockMonthly, m_LockWeekly_Label, m_LockTower_Label, m_LockRelay_Label, m_Info_Tower, m_lblTowerState,
           m_Info_MonthlyTower, m_lblMonthlyTowerState, m_lblMonthlyTowerTimer)
    HANDLERS(OnClickWeekly, OnClickTower, OnClickRelay, OnClickMonthlyTower)
public:
    void Init() override;
    void OnEnterWindow() override;
    void OnExitWindow() override;

    void OnClickWeekly();
    void OnClickTower();
    void OnClickRelay();
    void OnClickMonthlyTower();
    void UpdateView();  // the tower's line
    void UpdateMontlyTowerInfo();
    void RequestUnderGroudnInfoList();

    void enabled() override;

private:
    engine::Ref<engine::Button> weeklyBtn, towerBtn, relayBtn;
    engine::Ref<engine::Object> m_LockWeekly, m_LockTower, m_LockRelay, m_LockMonthly;
    engine::Ref<engine::Label> m_LockWeekly_Label, m_LockTower_Label, m_LockRelay_Label;
    engine::Ref<engine::Object> m_Info_Tower, m_Info_MonthlyTower;
    engine::Ref<engine::Label> m_lblTowerState, m_lblMonthlyTowerState, m_lblMonthlyTowerTimer;
};

}  // namespace zorvane
