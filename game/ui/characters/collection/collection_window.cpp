/*
 * Draws a list of teams, the grid of characters of the selected team, and the rewards that wait
 * there. The selection is m_idxTeam, a place in m_listTeamData; team() turns it into the team's
 * data, so the list has to be filled before the views are drawn. Opening and refreshing fill the
 * list and then call SetView, while a click on another row or a granted team reward calls SetView
 * alone. Team id 0 has no team reward and instead offers the button that collects the character
 * rewards together.
 */
#include "game/ui/characters/collection/collection_window.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/app/state/game_manager.h"
#include "game/net/protocol/character_records.h"
#include "game/net/requests/team_requests.h"
#include "game/tables/character_records.h"
#include "game/ui/characters/collection/collection_char_window.h"
#include "game/ui/characters/collection/collection_items.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/team/tool_tip_team_buff.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using Scroll = CUIListView::Scroll;

COMPONENT(CollectionWindow)

void CollectionWindow::Init() {
    _windowName = EWINDOW_NAME::CollectionWindow;
    onClick(m_btnTeamBuff, this, &CollectionWindow::OnClickTeamBuff);
    onClick(m_btnReward, this, &CollectionWindow::OnClickReward);
    onClick(m_btnRewardToolTipBack, this, &CollectionWindow::OnClickRewardTolltipBack);
    onClick(m_btnRewardAll, this, &CollectionWindow::OnClickRewardAll);
}

void CollectionWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    RefreshData();
}

// The next opening starts on the first row with the grid at its top, since the selection and the
// scroll outlive the visit.
void CollectionWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    m_idxTeam = 0;
    m_scroll = Scroll::ToStart;
}

void CollectionWindow::RefreshData() {
    if (!mainWindowParent->activeInScene()) return;
    hide(m_RewardToolTip);
    // SetView reads team(), which looks into this list, so the list comes first.
    UpdateCollectionTable();
    SetView();
}

const CollectionBook::CollectionTeamData& CollectionWindow::team() const {
    return collectionTeam(engine::valueAt(m_listTeamData, m_idxTeam));
}

void CollectionWindow::UpdateCollectionTable() { m_listTeamData = collectionTeams(); }

void CollectionWindow::SetView() {
    InitTeamScrollView();
    UpdateRewardAllButton();
    UpdateTeamInfo();
}

// The list keeps its own scroll position on each redraw; only the grid of characters jumps back.
void CollectionWindow::InitTeamScrollView() {
    m_TeamList.Show<CollectionTeamItem>("CollectionTeamItem", m_listTeamData,
                                        std::bind_front(&CollectionWindow::UpdateTeamItem, this), Scroll::Stay);
    m_TeamList.SetFocus(m_idxTeam, true);
}

// Row 0 is the total and gets no team id. The focus is set again on each row because the selection
// may have moved since the last drawing.
void CollectionWindow::UpdateTeamItem(CollectionTeamItem& row, int teamId, int index) {
    index == 0 ? row.SetTotal() : row.SetData(index, teamId);
    row.ACT_CLICK = bound(this, &CollectionWindow::OnClickTeamItem);
    row.SetFocus(index == m_idxTeam);
}

void CollectionWindow::OnClickTeamItem(int idx) {
    // The exchange stores the new row and returns the old one. A click on the row already selected
    // ends here, so the grid keeps its place.
    if (std::exchange(m_idxTeam, idx) == idx) return;
    m_scroll = Scroll::ToStart;
    SetView();
}

bool CollectionWindow::CheckRewardAllChar() { return !GameManager::ins()->CollectionRewardCharList().empty(); }

void CollectionWindow::UpdateRewardAllButton() {
    show(m_btnRewardAll, team().teamId == 0);
    ZorvaneUtil::SetButtonEnable(m_btnRewardAll, CheckRewardAllChar());
}

void CollectionWindow::UpdateTeamInfo() {
    // An open tooltip belongs to the team shown before.
    m_ToolTipTeamBuff.close();
    show(m_TeamRewardView, team().teamId != 0);
    LoadListView();
    // Team id 0 stops here: the steps below need a team's table row.
    if (team().teamId == 0) return;
    replacePicture(m_txtTeam, team().TABLE->IconName);
    SetTeamReward();
}

// The exchange hands over the pending scroll and leaves Stay behind, so a jump to the start
// happens once and later redraws keep the player's place.
void CollectionWindow::LoadListView() {
    const auto fill = [this](CollectionCharListItem& cell, const auto& collection, int index) {
        cell.OnItemUpdate(*collection);
        onClick(cell.object().get<engine::Button>(), this, [this, index] { OnItemClicked(index); });
    };
    m_CharList.Show<CollectionCharListItem>("CollectionCharListItem", team().listChar, fill,
                                            std::exchange(m_scroll, Scroll::Stay));
}

void CollectionWindow::SetTeamReward() {
    // Stars beyond the goal are cut off: with a goal of 30 and 42 stars the label says 30/30 and
    // the bar is full. A goal of 0 gives 0/0, and the bar is set to 1 without dividing.
    const int needed = team().TABLE->CollectionStar, shown = std::min(needed, team().collectionStar);
    setText(m_lblProgress, engine::format("{0}/{1}", shown, needed));
    setValue(m_ProgressBar, needed > 0 ? static_cast<float>(shown) / needed : 1);
    loadInto(m_txtReward, team().TABLE->IconName);
    show(m_RewardAble, team().isMarkWaiting());
}

void CollectionWindow::OnItemClicked(int index) {
    // The page gets places in the lists, not ids: the team's row and the character's position in
    // that team's listChar.
    if (const auto page = windows().PushWindow<CollectionCharWindow>()) page->SetData(m_idxTeam, index);
}

void CollectionWindow::OnClickTeamBuff() {
    if (const auto tip = openToolTip<ToolTipTeamBuff>(m_ToolTipTeamBuff, m_ToolTipSlot)) tip->SetData(team().TABLE->Id);
}

// The same button claims a reward that waits, or else explains it.
void CollectionWindow::OnClickReward() {
    if (team().teamId == 0) return;
    team().isMarkWaiting() ? RequestCollectionTeamReward() : show(m_RewardToolTip);
}

void CollectionWindow::RequestCollectionTeamReward() {
    // The id is taken now, as the player may select another team before the reply comes.
    const int teamId = team().teamId;
    testPhotonServer::RequestCollectionTeamReward(teamId, bound(this, [this, teamId](int, int result) {
                                                      if (result == 0) ResultCollectionTeamReward(teamId);
                                                  }));
}

// The team list is not loaded again; SetView redraws the team selected by now, which need not be
// the rewarded one.
void CollectionWindow::ResultCollectionTeamReward(int teamId) {
    if (const auto popup = windows().ShowPopup<PopupRewardTeamMark>()) popup->SetData(teamId);
    windows().UpdateNaviButton();
    SetView();
}

void CollectionWindow::OnClickRewardAll() {
    // The list is asked again at the click, so an empty one never leads to a request.
    if (CheckRewardAllChar()) RequestCollectionCharReward();
}

void CollectionWindow::RequestCollectionCharReward() {
    testPhotonServer::RequestCollectionCharacterReward(GameManager::ins()->CollectionRewardCharList(),
                                                       &ResultCollectionCharReward);
}

// The book is drawn again when the popup with the gains has closed.
void CollectionWindow::ResultCollectionCharReward(int, int result, const std::vector<UserGoods>* gains) {
    if (result == 0) showCollectionGains(gains);
}

}  // namespace zorvane
