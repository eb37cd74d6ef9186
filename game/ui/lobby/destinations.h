#pragma once

// Where the lobby and the navigation menu lead.

#include "game/ui/framework/window_manager.h"

namespace zorvane {

template <EWINDOW_NAME window>
void openWindow() {
    windows().PushWindow(window);
}
template <ePopup popup>
void openPopup() {
    windows().ShowPopup(popup);
}

// These have to be filled.
void openShop();  // once the server has answered, whatever it says
void openPlayers();
void openTeams();
void openFriends();
void openMissions();

// Whether a reward waits there.
bool hasMissionReward();
bool hasFriendPoints();

}  // namespace zorvane
