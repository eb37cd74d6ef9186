// What the lobby tells of the club battle: a speech bubble over the club's button, and the button for cheering.

#include "game/app/state/user_info.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/standins/popup_club_cheer.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/lobby/lobby_window.h"

namespace zorvane {
namespace {

using enum eGUILD_MATCH_STATUS;

struct PhaseLook {
    eGUILD_MATCH_STATUS phase;
    std::string_view stage;  // the bubble's first line; none: it only tells of a reward
    bool isForAll;           // also for clubs that do not take part
    bool isRunning;
    std::string_view cheer;  // the button's text; none: nobody cheers
};

constexpr std::string_view kBattle = "ClubBattle_IconText_ClubBattle", kCheer = "ClubBattle_IconText_CheerClubBattle";
constexpr PhaseLook kRest{BREAK_TIME, "", true, false, ""};
constexpr PhaseLook kLooks[] = {
    {FIRST_BATTLE_APPLY, "ClubBattle_Text_PreliminaryRound", true, false, ""},
    {FIRST_BATTLE, kBattle, false, true, ""},
    {SECOND_BATTLE_APPLY, "ClubBattle_Text_PreliminaryRound", true, false, ""},
    {SECOND_BATTLE, kBattle, false, true, ""},
    {SEMI_FINAL_CHEER, "ClubBattle_Text_SemiFinal", false, false, kCheer},
    {SEMI_FINAL, kBattle, false, true, "ClubBattle_IconText_SemiFinal"},
    {FINAL_CHEER, "ClubBattle_Text_Final", false, false, kCheer},
    {FINAL, kBattle, false, true, "ClubBattle_IconText_Final"},
};

const PhaseLook& currentLook() {
    const auto look = std::ranges::find(kLooks, account().CLUB_BATTLE.MATCH_STATE, &PhaseLook::phase);
    return look == std::end(kLooks) ? kRest : *look;
}

std::string bubbleText(const PhaseLook& look) {
    if (!account().club.Info() || !(look.isForAll || account().CLUB_BATTLE.STATE_MATCH)) return {};
    if (account().club.canReceiveMatchReward) return GetUIText("ClubBattle_IconNotice_GetReward");
    if (look.stage.empty()) return {};
    return GetUIText(look.stage) + "\n" + GetUIText(look.isRunning ? "Commodity_Ongoing" : "Commodity_Preparing");
}

}  // namespace

void LobbyWindow::SetClubBattle() {
    const PhaseLook& look = currentLook();
    const std::string bubble = bubbleText(look);
    show(m_SpeechBubble, !bubble.empty());
    setText(m_LbSpeechBubble, bubble);
    show(m_FxClubStart, look.isRunning && account().CLUB_BATTLE.STATE_MATCH);

    const bool cheers = !look.cheer.empty();
    show(btn_Cheer, cheers);
    show(m_ObjCheerOngoing, cheers && look.isRunning);
    if (cheers) setText(m_LbCheer, GetUIText(look.cheer));
}

void LobbyWindow::OnClickClubCheer() {
    if (currentLook().cheer.empty()) return endCheering();
    testPhotonServer::RequestHighRankGuildList(
        bound(this, [this](int result, const ResHighRankGuildList* clubs) { openCheers(result, clubs); }));
}

void LobbyWindow::openCheers(int result, const ResHighRankGuildList* clubs) {
    if (result == static_cast<int>(ResponseResult::INVALID_CHEER_STATUS))
        return testPhotonServer::RequestClubBattleStatus(bound(this, [this](int, int) {
            if (currentLook().cheer != kCheer) SetClubBattle();
        }));
    if (result != 0) return;
    if (!clubs) return endCheering();

    if (clubs->guildInfos.empty() || clubs->matchPairs.empty()) {
        if (clubs->currentStatus != static_cast<int>(account().CLUB_BATTLE.MATCH_STATE))
            testPhotonServer::RequestClubBattleStatus(bound(this, [this](int, int) { SetClubBattle(); }));
    } else if (const auto popup = windows().ShowPopup<PopupClubCheer>()) {
        popup->SetData(*clubs, bound(this, [this](bool goesOn) {
            if (!goesOn) hide(btn_Cheer);
        }));
    }
}

void LobbyWindow::endCheering() {
    toast("SERVER_ERROR_2619");
    hide(btn_Cheer);
}

}  // namespace zorvane
