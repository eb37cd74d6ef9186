/*
 * Declares the relay game's main window, which puts a map made at run time into a panel and keeps
 * a bar of the run's state beneath it. Entering leads through the team check and the loading of
 * the map to RefreshView, which the map also calls after each change.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/relay_raid/relay/relay_run.h"

namespace zorvane {

// The relay game: its map, and below it the squad, its cheer cards and how the run stands.
class RelayGameWindow : public BaseMainWindow {
    FIELDS(RelayGameWindow, BaseMainWindow, m_BtnStore, m_MapPanel, m_View_All_Clear, m_BottomBar_Frame,
           m_BottomBar_Playing, m_BottomBar_Lose, m_BottomBar_Complete, m_BottomBar_DisableTeamInfo,
           m_BottomBar_Btn_Info, m_BottomBar_Btn_Team_Up, m_BottomBar_Btn_Edit, m_BottomBar_Btn_Reset,
           m_BottomBar_ListCheerCard, m_BottomBar_ListCheerCardEffect, m_BottomBar_Player, m_btnToolTip, m_ToolTip,
           m_btnToolTipBack)

public:
    void Init() override;
    void UpdateSafeArea() override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnExitWindow() override;

private:
    void initButton();
    void leaveWithoutRun();
    void CheckTeamInfo();
    void LoadPresetMap();
    void RefreshView();
    void CheackSelectAbleCheerCard();
    void CheckWorldStateView();
    void UpdateBottomBar();
    void OnClickAllReset();
    void requestWorldInitialize();
    void ShowResetTimer();
    engine::Routine coResetTimer();

    engine::Ref<engine::Button> m_BtnStore, m_BottomBar_Btn_Info, m_BottomBar_Btn_Team_Up, m_BottomBar_Btn_Edit,
        m_BottomBar_Btn_Reset, m_btnToolTip, m_btnToolTipBack;
    // All of these belong to the window's layout except m_MapPreset, which LoadPresetMap creates
    // under m_MapPanel and destroys before making the next.
    engine::Ref<engine::Object> m_MapPanel, m_View_All_Clear, m_BottomBar_Playing, m_BottomBar_Lose,
        m_BottomBar_Complete, m_BottomBar_DisableTeamInfo, m_ToolTip, m_MapPreset;
    engine::Ref<engine::Sprite> m_BottomBar_Frame;
    // One count and one effect for each entry of kCheerGroups, in the same order.
    std::vector<engine::Ref<engine::Label>> m_BottomBar_ListCheerCard;
    std::vector<engine::Ref<engine::Object>> m_BottomBar_ListCheerCardEffect;
    // Filled by showSquad, which goes through the cards row by row across the lines.
    std::vector<engine::Ref<PlayerThumbnail_Relay>> m_BottomBar_Player;
    // Kept so that OnExitWindow can stop the countdown.
    engine::RoutineSlot m_coResetTimer;
};

}  // namespace zorvane
