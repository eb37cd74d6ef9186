#pragma once

// The windows that both the lobby and the navigation menu lead to, and that have to be filled.

namespace zorvane {

void openPlayers();
void openTeams();
void openFriends();
void openMissions();
void openDraws();
void openMail();  // with what has come meanwhile

// Whether a reward waits there.
bool hasMissionReward();
bool hasFriendPoints();

}  // namespace zorvane
