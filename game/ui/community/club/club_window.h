#pragma once

#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/visit.h"

namespace zorvane {

class ClubJoinWaiting;
class ClubLobbyWindow;
class ClubRecommendView;

// The way into the clubs: the player's own, the one that they have asked to join, or some to choose from.
class ClubWindow : public BaseMainWindow {
    FIELDS(ClubWindow, BaseMainWindow, m_ViewNaviChar, m_ViewNaviCharMessage, m_ViewClubRecommend, m_ViewClubLobby,
           m_ViewJoinWaiting)
public:
    void Init() override { _windowName = EWINDOW_NAME::ClubWindow; }
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnExitWindow() override;
    void UpdateView();
    void RefreshView() { UpdateView(); }

private:
    enum class eState { NONE, RECOMMEND, LOBBY, WAITING };

    void showLobby();
    void showWithoutClub();
    void setState(eState state);

    engine::Ref<engine::Object> m_ViewNaviChar, m_ViewNaviCharMessage;
    engine::Ref<ClubRecommendView> m_ViewClubRecommend;
    engine::Ref<ClubLobbyWindow> m_ViewClubLobby;
    engine::Ref<ClubJoinWaiting> m_ViewJoinWaiting;
    Visit m_visit;
};

}  // namespace zorvane
