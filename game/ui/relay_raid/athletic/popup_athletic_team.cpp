/*
 * Lets the player edit the one athletic team, checks that a match can start and starts it. The
 * team lives in the account's ATHLETIC_INFO; the overrides hand it to the base editor and store
 * the editor's changes there. SetData has to come first, as it loads the team and works out the
 * entries left. A start takes two requests, one to enter and one to begin, and both replies go
 * through CheckAthleticResult.
 */
#include "game/ui/relay_raid/athletic/popup_athletic_team.h"

#include "game/account/account_steps.h"
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_scene.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/net/protocol/league_records.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/athletic_requests.h"
#include "game/tables/league_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/start_checks.h"
#include "game/ui/team/popup_change_team_mark.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;

COMPONENT(PopupAthleticTeam)

namespace {

AthleticTeamInfo& athletes() { return steps::owned().ATHLETIC_INFO; }

}  // namespace

void tellAthleticIsOver(engine::Action<> confirmed) {
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"), GetUIText("Commodity_PopupText_EventTimeOver"),
                                      std::move(confirmed));
}

void PopupAthleticTeam::Init() {
    PopupTeamEditor::Init();
    onClick(m_btnTeamMark, this, &PopupAthleticTeam::OnClickTeamMark);
    onClick(m_btnTeamMarkAdvice, this, [this] { showAdvice(true); });
    onClick(m_btnTeamMarkAdviceBack, this, [this] { showAdvice(false); });
    hide(m_TeamMarkAdvice);
    // Stays hidden until ShowStartAnimationFinish or a refresh shows it.
    hide(m_Athletic_Target);
}

void PopupAthleticTeam::SetData(const AthleticInfo& info) {
    const auto isReached = [&](int mark) { return info.useGoodsCount >= mark; };
    // Marks reached less entries used: marks 10, 30, 60 with 35 goods and one ticket used leave 2
    // - 1 = 1 entry.
    m_AbleCount =
        static_cast<int>(std::ranges::count_if(tables().GetAthleticData(info.athleticId)->EnterGuageValue, isReached)) -
        info.useTicketCount;
    athletes().LoadTeam();
    // The list from teams holds a single draft, so 0 is the one index in use.
    SetTeam(0);
}

void PopupAthleticTeam::ShowStartAnimationFinish() {
    PopupTeamEditor::ShowStartAnimationFinish();
    show(m_Athletic_Target);
}

void PopupAthleticTeam::Refresh() {
    PopupTeamEditor::Refresh();
    // A refresh while a toast is up must not bring the target back; the toast's callback does
    // that.
    show(m_Athletic_Target, !m_isUseToast);
}

void PopupAthleticTeam::SetPause() {
    PopupTeamEditor::SetPause();
    hide(m_Athletic_Target);
}

std::vector<TeamDraft> PopupAthleticTeam::teams() const { return {{athletes().GetTeamSn(), athletes().TEAM_LEADER()}}; }

void PopupAthleticTeam::store(const TeamDraft& team) {
    athletes().SetTeamLeader(team.leader);
    athletes().JoinTeam(team.places);
}

void PopupAthleticTeam::RefreshTeamMember() { athletes().RefreshTeamMember(); }

int PopupAthleticTeam::battlePower() const { return athletes().BATTLE_POINT(); }

int PopupAthleticTeam::teamMark() const { return athletes().TEAM_MARK(); }

void PopupAthleticTeam::OnClickTeamMark() {
    const auto popup = windows().ShowPopup<PopupChangeTeamMark>();
    if (!popup) return;
    popup->SetData(teamMark());
    popup->ACT_CHANGE = bound(this, [this](int mark) {
        athletes().SetTeamMark(mark);
        SetTeam(0);
        toastOverTarget("ToastMsg_AthleticTeamMarkChanged");
    });
}

void PopupAthleticTeam::showAdvice(bool isShown) {
    show(m_TeamMarkAdvice, isShown);
    show(m_Athletic_Target, !isShown);
}

void PopupAthleticTeam::toastOverTarget(std::string_view textId) {
    m_isUseToast = true;
    hide(m_Athletic_Target);
    windows().ShowToastPopupTable(textId, bound(this, [this] {
                                      m_isUseToast = false;
                                      show(m_Athletic_Target);
                                  }));
}

// The grey button still takes taps, and then tells what is missing.
void PopupAthleticTeam::UpdateStartButton() {
    setText(m_lblStartGoods, costText(1, m_AbleCount));
    ZorvaneUtil::SetButtonEnable(m_BtnStart, draft().isFull() && m_AbleCount >= 1, true);
}

void PopupAthleticTeam::OnClickStart() {
    // The same two conditions as in UpdateStartButton, tested apart so that each has its own
    // message.
    if (!draft().isFull()) return toastOverTarget("ToastMsg_NotEnoughAlthleticMember");
    if (m_AbleCount < 1) return toastOverTarget("ToastMsg_NotEnoughAlthleticTicket");
    if (!passes({hasCharacterRoom(), hasEquipmentRoom(), hasTicketRoom()})) return;
    // Captured by value below, since OnClickStart has returned by the time a reply calls it.
    const auto started = bound(this, [this](int result) {
        if (!CheckAthleticResult(result)) return;
        // Set before the scene change, so that the rule is in place when the match scene loads.
        GameManager::ins()->currentInGameRule = eInGameRule::INGAME_ATHLETIC;
        windows().CloseAllPopup(true);
        ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
    });
    testPhotonServer::RequestAthleticBattleIn(bound(this, [this, started](int result) {
        if (CheckAthleticResult(result))
            testPhotonServer::RequestAthleticBattleStart(athletes().TEAM_LEADER(), athletes().GetTeamSn(), started);
    }));
}

bool PopupAthleticTeam::CheckAthleticResult(int result) {
    // Results other than ATHLETIC_DEACTIVATE go to the common message popup, and count as passed
    // only if that returns 0.
    if (ResponseResult(result) != ResponseResult::ATHLETIC_DEACTIVATE)
        return windows().CommonResultMsgPopup(result) == 0;
    // The owner's action is handed on to run at the player's confirmation, so the callers just
    // stop on false.
    tellAthleticIsOver(ACT_UPDATE);
    return false;
}

}  // namespace zorvane
