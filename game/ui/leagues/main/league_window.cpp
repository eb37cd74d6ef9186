/*
 * Runs the league window from entry to exit. Entering asks the server whether the league is open;
 * the start of the window then loads the league's data once per visit, and UpdateView draws the
 * standing, the defence team and the chosen tab from it. The flag m_checkMainLeagueInfo ties this
 * together: while it is false, views lead to a load, and forgetVisit clears it so that the next
 * start asks again. Server replies check that the window is still active before they draw.
 */
#include "game/ui/leagues/main/league_window.h"

#include <set>

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/requests/league_requests.h"
#include "game/tables/mission_records.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/leagues/league_standing.h"
#include "game/ui/leagues/main/popup_main_league_info.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/shop/shop/shop_window.h"
#include "game/ui/team/team_window.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/forms/tab_bar.h"

namespace zorvane {

using engine::bound;
using engine::toText;

COMPONENT(LeagueWindow)

namespace {

constexpr int kLeagueShop = 5;

// Tells the player that the league is closed; the window is left only when that message is
// confirmed.
void OutThisWindow() {
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"),
                                      GetUIText("Commodity_PopupText_EndLeagueSchedule_1"), [] {
                                          // Popups go first, then the window beneath them.
                                          windows().CloseAllPopup(false);
                                          windows().PopWindow(EWINDOW_NAME::LeagueWindow);
                                      });
}

// A first defence needs a different person for each place.
bool CheckTeamEditEnter() {
    const TeamPtr& defence = account().userData.GetLeagueTeamInfo();
    // A team that already has a member may be edited whatever the player owns.
    if (defence->GetTeamCharacterCount() > 0) return true;
    // A set counts each CharPersonId once and materials are left out. With five places, seven
    // characters of four persons are not enough, and the message appears.
    std::set<int> persons;
    for (const UserCharacterPtr& character : account().userData.GetUserCharacterList())
        if (const auto row = tables().GetCharacterData(character->CharacterId); !isMaterial(*row))
            persons.insert(row->CharPersonId);
    if (persons.size() >= defence->m_PlaceSnNo().size()) return true;
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                      GetUIText("Commodity_PopupText_ImpossibleTeamEdit"));
    return false;
}

}  // namespace

void LeagueWindow::Init() {
    _windowName = EWINDOW_NAME::LeagueWindow;
    InitButton();
    // The starting value for the comparison in UpdateDefenceTeam: a save is sent only when the
    // power differs from this.
    m_PlayerDefBattlePower = account().userData.GetLeagueTeamInfo()->TeamSnumPowerData.battlePower;
}

void LeagueWindow::InitButton() {
    m_Tabs->ACT_SELECT = [this](int tab) { OnClickTapButton(ButtonTap(tab)); };
    m_RankTabs->ACT_SELECT = [this](int tab) { tab == 0 ? OnClickBestRank() : OnClickUserRank(); };
    onClick(m_BtnLeagueInfo, this, &LeagueWindow::OnClickLeagueInfo);
    onClick(m_BtnTeamEdit, this, &LeagueWindow::OnClickTeamEdit);
    onClick(m_BtnListRefresh, this, &LeagueWindow::OnClickListRefresh);
    onClick(m_BtnShop, this, &LeagueWindow::OnClickShop);
}

void LeagueWindow::SetEnterState(const std::string& Depth1, const std::string&, const std::string&) {
    ButtonTap tap = ButtonTap::Match;
    // A depth that names no tab opens the rivals.
    SetTap(engine::parseEnum(Depth1, tap) ? tap : ButtonTap::Match);
}

void LeagueWindow::SetTap(ButtonTap tap) {
    // Before the league's data has come the tab is only remembered; LoadLeagueData draws it
    // through UpdateView later.
    if (std::exchange(m_CurrentTap, tap) != tap && m_checkMainLeagueInfo) UpdateView();
}

void LeagueWindow::OnEnterWindow() {
    // Locked content is turned away without asking the server.
    if (!GameManager::ins()->CheckContentsOpen("MainLeague")) return OutThisWindow();
    testPhotonServer::RequestMainLeagueStatus(bound(this, [this](bool isOpen) {
        // The base class's entry waits for the reply, so a closed league never gets past this
        // point. A reply that comes after the player has left does nothing.
        if (IsWindowActive()) isOpen ? BaseMainWindow::OnEnterWindow() : OutThisWindow();
    }));
}

void LeagueWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    // The flag is taken back as it is read, so a battle start skips the reload just once.
    if (!std::exchange(m_isBattleStart, false)) LoadLeagueData();
}

void LeagueWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    forgetVisit();
}

void LeagueWindow::OnRestoreWindow() {
    forgetVisit();
    BaseMainWindow::OnRestoreWindow();
}

// With the season go its rivals, also the one who is being challenged.
void LeagueWindow::OnDayChange() {
    // A day may change within a season; the standing stays valid until the end that was worked out
    // when it was loaded.
    if (serverNow() < m_seasonEnds) return;
    windows().CloseAllPopup(false);
    // The old visit must be forgotten before entering again, or LoadLeagueData would take the old
    // season's data as loaded.
    forgetVisit();
    OnEnterWindow();
}

// Puts the window back to the state before its first load. Queued rewards are dropped too, and
// CheckLeagueReward builds the queue anew once rivals have come. The ranks are kept, since they
// run out by their own clock.
void LeagueWindow::forgetVisit() {
    m_TargetDataList.reset();
    m_RecordScrollView.Clear();
    m_checkMainLeagueInfo = m_isBattleStart = false;
    rewardType.clear();
}

void LeagueWindow::update() {
    // Counts down the life of the ranks; SetRankData asks the server again once this is no longer
    // above zero.
    m_ranksFreshFor -= engine::frameTime();
    const engine::TimeSpan left = engine::Ticks(mainLeague().ResetTime) - serverNow();
    setText(m_ResetLabel, left.count < 0 ? GetUIText("MainLeague_Btn_ListRenewalFree")
                                         : engine::format(GetUIText("Commodity_DateCount_League_3"), left.minutes()));
}

void LeagueWindow::LoadLeagueData() {
    // Loaded data is drawn again without a request.
    if (m_checkMainLeagueInfo) return UpdateView();
    testPhotonServer::RequestMainLeagueInfo(bound(this, [this](bool ok) {
        if (!ok || !IsWindowActive()) return;
        // Must be set before UpdateView, because OnClickTapButton calls LoadLeagueData again while
        // it is false.
        m_checkMainLeagueInfo = true;
        m_seasonEnds = seasonEnd(serverNow());
        UpdateView();
    }));
}

void LeagueWindow::UpdateView() {
    windows().UpdateGoods();
    UpdateUserInfo();
    UpdateDefenceTeam();
    // With no tab chosen yet the window opens on the rivals.
    OnClickTapButton(m_CurrentTap == ButtonTap::None ? ButtonTap::Match : m_CurrentTap);
}

void LeagueWindow::UpdateUserInfo() {
    const auto& mine = mainLeague().UserInfo;
    showTier(m_LeagueSprite, m_LeagueLabel, mine.currentTierId);
    setText(m_UserNameLabel, engine::escapeMarkup(account().userData.GetTeamName()));
    // A rank below 1 means that there is none.
    setText(m_LeagueRanking, mine.currentRank < 1 ? "-" : toText(mine.currentRank, "N0"));
    setText(m_LeagueScoreLabel, toText(mine.currentScore, "N0"));
    setText(m_LeagueVictoryLabel, timesText(mine.currentAttackWin + mine.currentDefenceWin));
    // A streak begins with the second win in a row, so 0 and 1 both show a dash.
    setText(m_LeagueWinningStreak, mine.winningStreak < 2 ? "-" : timesText(mine.winningStreak));
}

// Levels and equipment change its power elsewhere; the server hears of that here.
void LeagueWindow::UpdateDefenceTeam() {
    const TeamPtr defence = account().userData.GetLeagueTeamInfo();
    defence->UpdateData();
    // The list's order is the order of the places in the team, from 0 on.
    for (int place = 0; const auto& card : m_PlayerThumbnailList)
        card->UpdateView(defence->GetCharacterInfoByPosition(place++));
    m_SupporterThumbnail->UpdateView(account().userData.GetUserCharacter(defence->SupportSn));
    const int power = defence->TeamSnumPowerData.battlePower;
    setText(m_TotalPowerLabel, toText(power, "N0"));
    // The new power is noted before the reply, so drawing again meanwhile sends no second save. If
    // the save fails, the old value comes back and the next drawing tries again: from 5000 to
    // 5200, a failure restores 5000 and the difference is seen once more.
    const int told = std::exchange(m_PlayerDefBattlePower, power);
    if (told == power) return;
    testPhotonServer::RequestMainLeagueDefenceTeamSave(defence, bound(this, [this, told](bool ok, const TeamPtr&) {
                                                           if (!ok) m_PlayerDefBattlePower = told;
                                                       }));
}

void LeagueWindow::OnClickTapButton(ButtonTap tap) {
    m_CurrentTap = tap;
    m_Tabs->Select(static_cast<int>(tap));
    // Pages stand in the order of the ButtonTap values, so page 0 belongs to Match.
    for (int tab = 0; const auto& page : m_ObjList) show(page, ButtonTap(tab++) == tap);
    if (!m_checkMainLeagueInfo) return LoadLeagueData();  // it was refused
    if (tap == ButtonTap::Match) UpdateMatchUpView();
    if (tap == ButtonTap::Record) UpdateRecordView();
    if (tap == ButtonTap::Ranking) UpdateRankView();
}

bool LeagueWindow::CheckTutorial() {
    return TutorialManager::ins()->CheckTutorial(account().userData.teamInfoData.tutorialStep, object().name());
}

void LeagueWindow::OnClickTeamEdit() {
    // A running tutorial may open the editor even if the player has too few persons.
    if (!TutorialManager::ins()->IsTutorialRunning() && !CheckTeamEditEnter()) return;
    if (const auto editor = windows().PushWindow<TeamWindow>()) editor->SetWindow(TeamWindow::eMode::LEAGUE, 0);
}

void LeagueWindow::OnClickShop() { ShopWindow::Open(kLeagueShop); }

void LeagueWindow::OnClickLeagueInfo() {
    if (const auto popup = windows().ShowPopup<PopupMainLeagueInfo>()) popup->UpdateView();
}

}  // namespace zorvane
