#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/stages/hubs/hub_window.h"

namespace zorvane {

inline constexpr HubEntry kAwayGames{"AwayGame", HubEntry::Gate::TeamLevel, EWINDOW_NAME::AwayWindow};

// The menu of all that is played against other players.
class CompetitionWindow : public HubWindow {
    FIELDS(CompetitionWindow, HubWindow, m_BtnLeage, m_BtnAwayGame, m_BtnClubBattle, m_LockLeague, m_LockLeagueSeason,
           m_LockAwayGame, m_LockLeague_Label, m_LockAwayGame_Label)
public:
    void Init() override;
    void enabled() override;

    void OnClickLeage();
    void OnClickAwayGame();
    void OnClickClubBattle();

private:
    void ReqMainLeagueStatus();

    engine::Ref<engine::Button> m_BtnLeage, m_BtnAwayGame, m_BtnClubBattle;
    engine::Ref<engine::Object> m_LockLeague, m_LockLeagueSeason, m_LockAwayGame;
    engine::Ref<engine::Label> m_LockLeague_Label, m_LockAwayGame_Label;
    bool isOpenMainLeage = false;
};

}  // namespace zorvane
