/*
 * Shows the player's tickets with the details, possible rewards and entry cost of the selected
 * one, and opens the stage popup for it. The cards, the count and the selected index all refer to
 * m_listinvitationSort, so UpdateList rebuilds it before a ticket is selected. SetTickInfo does
 * both: it rebuilds the list, looks up a serial and passes the ticket to OnClickInvitation, which
 * fills in the details. The order lives in GameManager and not in the window; keptOrder and keep
 * translate it.
 */
#include "game/ui/leagues/away/away_window.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/away_requests.h"
#include "game/ui/equipment/bag/popup_expand_inven.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/leagues/away/invitation_popups.h"
#include "game/ui/leagues/away/ticket_widgets.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/stages/entry/start_checks.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/strips/scroll_order_view.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::toText;

COMPONENT(AwayWindow)

namespace {

// The order lasts as long as the log-in does.
TicketOrder keptOrder() {
    const GameManager& game = *GameManager::ins();
    const auto kind = eInvitationOrder(game.TicketOrder);
    // A negative number means turned. Only the number that belongs to the kept kind is read.
    return {kind, (kind == eInvitationOrder::AREA ? game.TicketZoneSortNum : game.TicketGradeSortNum) < 0};
}

void keep(TicketOrder order) {
    GameManager& game = *GameManager::ins();
    game.TicketOrder = static_cast<int>(order.kind);
    // The number of the kind not in use goes back to 1, so a turn does not carry over. A turned
    // AREA stores -1 here and 1 below, and keptOrder reads that back as turned.
    game.TicketZoneSortNum = order.isTurned && order.kind == eInvitationOrder::AREA ? -1 : 1;
    game.TicketGradeSortNum = order.isTurned && order.kind == eInvitationOrder::GRADE ? -1 : 1;
}

// The enemy is null for a ticket against a bot.
void openEntry(const UserInvitationPtr& ticket, const ResAwayGameEnemyInfo* enemy) {
    if (const auto popup = windows().ShowPopup<PopupStageInfo>()) popup->SetStageInfo(ticket, enemy);
}

}  // namespace

void AwayWindow::Init() {
    _windowName = EWINDOW_NAME::AwayWindow;
    SetButton();
}

void AwayWindow::SetButton() {
    onClick(m_BtnOrder, this, &AwayWindow::OnClickOrder);
    onClick(m_BtnInvenAdd, this, &AwayWindow::OnClickInvenAdd);
    onClick(m_BtnSaleBundle, this, &AwayWindow::OnClickSaleBundle);
    onClick(m_BtnAwayPlay, this, &AwayWindow::OnClickAwayPlay);
    onClick(m_BtnExchang, this, [] { windows().PushWindow(EWINDOW_NAME::AwayExchangWindow); });
}

void AwayWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    if (GameManager::ins()->CheckContentsOpen("AwayGame")) UpdateView();
}

void AwayWindow::UpdateView() {
    if (!IsWindowActive()) return;
    // The lists are compared ticket by ticket as pointers, so an added, removed, replaced or moved
    // ticket starts the selection over. If nothing changed, the selection stays and only the
    // numbers below are refreshed.
    if (!m_SelectTicket || UpdateListinvitation() != m_listinvitationSort) return SetTickInfo(0);
    SetInvenCount();
    SetShoes();
}

UserInvitations AwayWindow::UpdateListinvitation() {
    return keptOrder().sorted(account().userData.GetUserInvitationList());
}

void AwayWindow::UpdateList() {
    // Comes first because SetInvenCount and the cards read the stored list.
    m_listinvitationSort = UpdateListinvitation();
    show(m_ObjTicket, !m_listinvitationSort.empty());
    show(m_ObjNoneTicket, m_listinvitationSort.empty());
    SetInvenCount();
    showOrder(m_BtnOrderLabel, m_BtnOrderArrow, keptOrder().text(), keptOrder().isTurned);
    m_Tickets.Show<InvitationThumbnail>("InvitationSmallThumbnail", m_listinvitationSort,
                                        std::bind_front(&AwayWindow::UpdateInvitationThumbSlot, this));
}

void AwayWindow::UpdateInvitationThumbSlot(InvitationThumbnail& card, const UserInvitationPtr& ticket, int index) {
    // While UpdateList runs, the index may still belong to the earlier list; OnClickInvitation
    // marks the cards anew afterwards.
    card.UpdateButton(index, ticket, bound(this, &AwayWindow::OnClickInvitation), SelectTicketIndex, false);
}

void AwayWindow::SetTickInfo(int64_t ticketSn) {
    // Cleared first, because an empty list returns early below and OnClickAwayPlay must then find
    // no ticket.
    m_SelectTicket = nullptr;
    UpdateList();
    const UserInvitations& shown = m_listinvitationSort;
    if (shown.empty()) return;
    const auto wanted = std::ranges::find(shown, ticketSn, &AwayGameTicket::ticketSn);
    // An unknown serial falls back to the first ticket: among serials 10, 20 and 30, asking for 30
    // gives index 2 and asking for 0 gives index 0.
    const int index = wanted == shown.end() ? 0 : static_cast<int>(wanted - shown.begin());
    m_Tickets.SetFocus(index, true);
    OnClickInvitation(index, shown[index]);
}

void AwayWindow::OnClickInvitation(int index, UserInvitationPtr ticket) {
    SelectTicketIndex = index;
    // Has to be set before the three calls at the end, which all read the ticket through this
    // pointer.
    m_SelectTicket = std::move(ticket);
    for (const CListViewItem& slot : m_Tickets.GetList())
        slot.m_GameObject->get<InvitationThumbnail>()->SetSelect(slot.m_Index == index);
    SetInfo();
    UpdateListReward();
    SetShoes();
}

void AwayWindow::SetInvenCount() {
    const int held = static_cast<int>(m_listinvitationSort.size());
    const int places = account().userData.teamInfoData.CurrentInvitationSlot;
    // A bag that is exactly full still looks normal: 50 of 50 stays black, while 51 of 50 turns
    // the first number red.
    setText(m_LbInvenCount, format(held > places ? "[FF2424]{0}[-][000000]/{1}" : "[000000]{0}/{1}", held, places));
}

void AwayWindow::SetInfo() {
    // Needs a selected ticket, so call it only once m_SelectTicket is set.
    const UserInvitationInfoData& ticket = *m_SelectTicket;
    replacePicture(m_TxInvitation, ticket.m_refTableData->ItemIcon);
    setText(m_LbTeam, format(GetUIText("Commodity_Team"), opponentName(ticket)));
    setText(m_LbStadium, "<" + stadiumName(ticket) + ">");
    setText(m_LbPower, format("{0} : {1:N0}", GetUIText("Ingame_Power"), ticket.battlePower));
    setText(m_LbExp, toText(ticket.rewardCharacterExp, "N0"));
    setText(m_LbGold, toText(ticket.rewardGold, "N0"));
    setText(m_LbBuffInfo, goodBuffLines(ticket));
    setText(m_LbDeBuffInfo, badBuffLines(ticket));
}

void AwayWindow::UpdateListReward() {
    m_Rewards.Show<InvitationReward>(
        "InvitationReward", possibleRewards(*m_SelectTicket),
        [](InvitationReward& row, const RewardInfo& reward, int index) { row.SetThumbnail(index, reward); });
}

void AwayWindow::SetShoes() {
    // The cost of the selected ticket comes first, then what the player holds. UpdateView calls
    // this on its own too, since the amount held can change while the list does not.
    setText(m_LbShoes, format("{0:N0}/{1:N0}", m_SelectTicket->m_refTableData->EnergyCount, heldGoods(GoodsId::SHOES)));
}

void AwayWindow::OnClickOrder() { InvitationOrder::OpenOver(m_BtnOrder, bound(this, &AwayWindow::Order)); }

void AwayWindow::Order(eInvitationOrder order) {
    TicketOrder chosen = keptOrder();
    chosen.choose(order);
    // Must happen before SetTickInfo, whose UpdateList reads the order back from GameManager. The
    // selection then moves to the first ticket.
    keep(chosen);
    SetTickInfo(0);
}

void AwayWindow::SortInit() { keep({}); }

void AwayWindow::OnClickInvenAdd() { PopupExpandInven::Offer(PopupExpandInven::eExpandType::Invitation); }

void AwayWindow::OnClickSaleBundle() {
    // Hands over only the kind of the order, not whether it is turned.
    if (const auto popup = windows().ShowPopup<PopupInvitationSell>()) popup->SetData(keptOrder().kind);
}

void AwayWindow::OnClickAwayPlay() {
    if (!m_SelectTicket) return;
    // A bot needs no question to the server, so the popup opens at once.
    if (m_SelectTicket->isBot != 0) return openEntry(m_SelectTicket, nullptr);
    testPhotonServer::RequestAwayGameEnemyInfo(m_SelectTicket->ticketSn,
                                               [ticket = m_SelectTicket](bool ok, const ResAwayGameEnemyInfo* enemy) {
                                                   // A failed answer opens nothing.
                                                   if (ok) openEntry(ticket, enemy);
                                               });
}

}  // namespace zorvane
