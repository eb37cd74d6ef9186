// What the lobby tells of the club battle: a speech bubble over the club's button, and the button for cheering.

#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/user_data_club.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club_battle/club_battle_phases.h"
#include "game/ui/community/club_battle/popup_club_cheer.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/lobby/lobby_window.h"

namespace zorvane {
namespace {

// An empty string means no bubble. The first case that fits wins: a match reward to collect, then
// a running battle, then the coming stage.
std::string bubbleText(const ClubPhase& phase) {
    const bool isForAll = !phase.isBattle && !phase.isCheering;
    // Without club info there is no bubble. Outside battle and cheering that is the sole
    // condition; during either, STATE_MATCH must hold as well.
    if (!account().club.Info() || !(isForAll || account().CLUB_BATTLE.STATE_MATCH)) return {};
    if (account().club.canReceiveMatchReward) return GetUIText("ClubBattle_IconNotice_GetReward");
    if (phase.isBattle) return GetUIText("ClubBattle_IconText_ClubBattle") + "\n" + GetUIText("Commodity_Ongoing");
    return phase.stage.empty() ? "" : GetUIText(phase.stage) + "\n" + GetUIText("Commodity_Preparing");
}

}  // namespace

void LobbyWindow::SetClubBattle() {
    const ClubPhase& phase = currentPhase();
    const std::string bubble = bubbleText(phase);
    show(m_SpeechBubble, !bubble.empty());
    setText(m_LbSpeechBubble, bubble);
    // A waiting reward changes the words of the bubble but not this effect, which follows the
    // battle itself.
    show(m_FxClubStart, phase.isBattle && account().club.Info() && account().CLUB_BATTLE.STATE_MATCH);

    showTimed(btn_Cheer, phase.isFinals);
    show(m_ObjCheerOngoing, phase.isFinals && phase.isBattle);
    if (phase.isFinals) setText(m_LbCheer, GetUIText(phase.cheerButton));
}

void LobbyWindow::OnClickClubCheer() {
    // The button may still be on screen after the finals, so the phase is read again at the click.
    if (!currentPhase().isFinals) return endCheering();
    testPhotonServer::RequestHighRankGuildList(
        bound(this, [this](int result, const ResHighRankGuildList* clubs) { openCheers(result, clubs); }));
}

// The order of the tests matters: a refused cheer status is handled first, other errors end
// silently, and a result of 0 without a list ends the cheering.
void LobbyWindow::openCheers(int result, const ResHighRankGuildList* clubs) {
    if (result == static_cast<int>(ResponseResult::INVALID_CHEER_STATUS))
        return testPhotonServer::RequestClubBattleStatus(bound(this, [this](int, int) {
            if (!currentPhase().isCheering) SetClubBattle();
        }));
    if (result != 0) return;
    if (!clubs) return endCheering();

    // The list is copied into the closure, because one path below runs it after a second reply,
    // when the pointer from the first may no longer hold.
    const auto open = [this, pairs = *clubs] {
        if (pairs.guildInfos.empty() || pairs.matchPairs.empty()) return;
        if (const auto popup = windows().ShowPopup<PopupClubCheer>())
            popup->SetData(pairs, bound(this, [this](bool goesOn) {
                               if (!goesOn) showTimed(btn_Cheer, false);
                           }));
    };
    // Equal states mean that the list and the account speak of the same phase, so the popup can
    // open at once.
    if (clubs->currentStatus == static_cast<int>(account().CLUB_BATTLE.MATCH_STATE)) return open();
    // The phase has ended while the player stood in the lobby.
    testPhotonServer::RequestClubBattleStatus(bound(this, [this, open](int, int) {
        SetClubBattle();
        if (currentPhase().isFinals) open();
    }));
}

// Shared by a click outside the finals and by a successful reply that brings no list.
void LobbyWindow::endCheering() {
    toast("SERVER_ERROR_2619");
    showTimed(btn_Cheer, false);
}

}  // namespace zorvane
