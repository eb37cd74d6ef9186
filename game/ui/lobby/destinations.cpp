/*
 * Opens windows together with the tab, mode or list they start on, and tells whether a reward
 * waits behind two of them. An opener that pushes a window does nothing more when the push yields
 * none. Mail is the exception, as it goes to the server first.
 */
#include "game/ui/lobby/destinations.h"

#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/post_requests.h"
#include "game/ui/characters/player_window.h"
#include "game/ui/community/friends/friend_window.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/missions/mission_window.h"
#include "game/ui/shop/gacha/gacha_window.h"
#include "game/ui/team/team_window.h"

namespace zorvane {

void openPlayers() {
    if (const auto players = windows().PushWindow<PlayerWindow>()) players->SetData(PlayerWindow::eManageTab::Info, "");
}

void openTeams() {
    if (const auto teams = windows().PushWindow<TeamWindow>()) teams->SetWindow(TeamWindow::eMode::NORMAL, 1);
}

void openFriends() {
    if (const auto friends = windows().PushWindow<FriendWindow>()) friends->UpdateData(eFriendTab::FriendList);
}

void openMissions() {
    if (const auto missions = windows().PushWindow<MissionWindow>()) missions->SetData(MissionType::DAILY);
}

void openDraws() {
    if (const auto draws = windows().PushWindow<GachaWindow>()) draws->SetData(0);
}

void openMail() {
    // The popup opens from the answer, so that newly arrived mail can be shown. Both numbers are
    // ignored, so an error code does not keep it shut.
    testPhotonServer::RequestPostList([](int, int) { windows().ShowPopup(ePopup::PopupMail); });
}

bool hasMissionReward() { return account().missionData.isNewIcon(); }

bool hasFriendPoints() { return account().friendData.IsNewFriendPoint(); }

}  // namespace zorvane
