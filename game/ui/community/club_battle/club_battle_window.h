#pragma once

#include "engine/widgets/button.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/widgets/visit.h"

namespace zorvane {

class ClubBattleView_Play;
class ClubBattleView_Ready;

// The club battle: the battle itself while the club fights one, and the preparations at all other times. It sends the
// player back to the club when the phase ends.
class ClubBattleWindow : public BaseMainWindow {
    FIELDS(ClubBattleWindow, BaseMainWindow, m_ViewReady, m_ViewPlay, m_btnRank, m_btnClubHistory, m_btnPlayerHistory,
           m_btnBattleCalendar)
public:
    enum class eViewState { NONE = 0, READY = 1, PLAY = 2 };

    void Init() override;
    void OnPauseWindow() override;
    void OnStartWindow() override;
    void OnExitWindow() override;
    void disabled() override { m_visit.end(); }

    void LoadClubBattleState();
    void LoadClubBattleMatchState();
    void LoadClubBattleHome() { UpdateView(); }
    void UpdateView();
    void ChangeView(eViewState view);
    void RefreshView();

private:
    void UpdateClubBattleTimer();
    engine::Routine coUpdateClubBattleTimer();
    static void ShowClubBattleStateChangePopup();

    void OnClickRank();
    void OnClickClubHistory();
    void OnClickPlayerHistory();
    void OnClickBattleCalendar();

    engine::Ref<ClubBattleView_Ready> m_ViewReady;
    engine::Ref<ClubBattleView_Play> m_ViewPlay;
    engine::Ref<engine::Button> m_btnRank, m_btnClubHistory, m_btnPlayerHistory, m_btnBattleCalendar;

    eViewState m_eViewState = eViewState::NONE;
    engine::RoutineSlot m_coUpdateClubBattleTimer;
    Visit m_visit;
};

}  // namespace zorvane
