/*
 * Lets the player pick tickets from a filtered and sorted list and trade them for one ticket. The
 * picks live in m_exchange, which also decides what may join them, and showExchange redraws all
 * that depends on them. The exchange button opens PopupTicketExchang with a copy of the picks, and
 * that popup sends the request. When a ticket comes back, ExchangeComplete empties the window's
 * picks and the result popup opens. A new filter or order goes through SetInfo and redraws only
 * the list.
 */
#include "game/ui/leagues/away/away_exchang_window.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/away_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/forms/tab_bar.h"
#include "game/ui/widgets/strips/scroll_order_view.h"

namespace zorvane {

using engine::bound;
using engine::format;
using Scroll = CUIListView::Scroll;

COMPONENT(AwayExchangWindow)
COMPONENT(PopupTicketExchang)
COMPONENT(PopupTicketExchangResult)

namespace {

constexpr float kPickedPitch = 95;

// The enumerator's own name goes into captions and picture names, so renaming one changes which
// pictures are looked up.
std::string withGrade(std::string_view pattern, int grade) {
    return format(pattern, engine::enumName(eTicketGrade(grade)));
}

}  // namespace

void AwayExchangWindow::Init() {
    _windowName = EWINDOW_NAME::AwayExchangWindow;
    // The place of a caption is its grade: tab 0 stands for all, and tab n for eTicketGrade(n),
    // which is how OnClickTab reads it.
    std::vector<std::string> captions{GetUIText("Player_Equip_Tabname_All")};
    for (int grade = 1; grade <= TicketExchange::topGrade(); ++grade) captions.push_back(withGrade("{0}", grade));
    m_TabGrade->SetCaptions(captions);
    SetButton();
}

void AwayExchangWindow::SetButton() {
    m_TabGrade->ACT_SELECT = bound(this, &AwayExchangWindow::OnClickTab);
    onClick(m_BtnOrder, this, &AwayExchangWindow::OnClickOrder);
    onClick(m_BtnClear, this, &AwayExchangWindow::OnClickClear);
    onClick(m_BtnExchang, this, &AwayExchangWindow::OnClickExchang);
}

void AwayExchangWindow::OnEnterWindow() {
    m_order = {};
    // Must come before OnClickTab, because the list drawn there marks the picked tickets and locks
    // those that m_exchange does not accept.
    SetTicketInit();
    OnClickTab(0);
    BaseMainWindow::OnEnterWindow();
}

// The bag may have sold tickets meanwhile, picked ones too.
void AwayExchangWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    std::erase_if(m_exchange.tickets,
                  [](const auto& ticket) { return !account().userData.GetUserInvitation(ticket->ticketSn); });
    // OnEnterWindow draws only the list, so the picked cards, cost and chance are filled here.
    showExchange();
}

UserInvitations AwayExchangWindow::UpdateListinvitation() const {
    UserInvitations tickets = account().userData.GetUserInvitationList();
    // Works on a local list, so the account keeps its tickets. Grades above topGrade() are left
    // out even under the tab for all.
    std::erase_if(tickets, [this](const UserInvitationPtr& ticket) {
        return gradeOf(ticket) > TicketExchange::topGrade() ||
               (m_SelectTapGrade != eTicketGrade::ALL && eTicketGrade(gradeOf(ticket)) != m_SelectTapGrade);
    });
    // Sorting by serial first means that what m_order starts from does not depend on the order in
    // the account.
    std::ranges::sort(tickets, {}, &AwayGameTicket::ticketSn);
    return m_order.sorted(std::move(tickets));
}

// A changed pick passes Stay and keeps the place in the list, while a new filter or order passes
// ToStart.
void AwayExchangWindow::InitScrollView(Scroll scroll) {
    UserInvitations shown = UpdateListinvitation();
    // Has to read the list before it is moved into m_Tickets below.
    show(m_LbMessage, shown.empty());
    showOrder(m_BtnOrderLabel, m_BtnOrderArrow, m_order.text(), m_order.isTurned);
    m_Tickets.Show<InvitationThumbnail>("InvitationChangeThumbnail", std::move(shown),
                                        std::bind_front(&AwayExchangWindow::UpdateInvitationThumbSlot, this), scroll);
}

void AwayExchangWindow::UpdateInvitationThumbSlot(InvitationThumbnail& card, const UserInvitationPtr& ticket,
                                                  int index) {
    // A picked card gets its own index as the selected one and the others get -1, so several cards
    // can be marked at the same time.
    card.UpdateButton(index, ticket, bound(this, &AwayExchangWindow::OnClickTicket),
                      m_exchange.has(ticket) ? index : -1, true);
    card.SetLock(!m_exchange.accepts(ticket));
}

// Call this after a change to m_exchange.tickets. A part that is skipped goes on showing the
// earlier picks.
void AwayExchangWindow::showExchange() {
    InitScrollView(Scroll::Stay);
    SetSelectTicketCreate();
    SelectTicketPos();
    SetTicketChangeImage();
    SetExchangTip();
    SetExchangCountTip();
    SetMoney();
    SetSuccessProb();
}

void AwayExchangWindow::SetExchangTip() { show(m_LbExchangTip, m_exchange.tickets.empty()); }

void AwayExchangWindow::SetExchangCountTip() {
    if (!m_exchange.isReady())
        return setText(m_LbExchangCountTip, GetUIText("AwayGame_Ticket_Exchange_Need_Two_Ticket"));
    setText(m_LbExchangCountTip, format("[000000]" + GetUIText("AwayGame_Ticket_Exchange_InPutCount") + "[-]",
                                        m_exchange.count(), m_exchange.limit()));
}

void AwayExchangWindow::SetMoney() {
    show(m_ObjMomeyLock, !m_exchange.isReady());
    // The cost is written in either case; only the lock depends on isReady.
    setText(m_LbMomey, engine::toText(m_exchange.cost(), "N0"));
}

void AwayExchangWindow::SetSuccessProb() {
    // Empties the label when the picks are not ready, so that the chance of earlier picks does not
    // linger.
    setText(m_LbSuccessProb, m_exchange.isReady() ? m_exchange.chanceText() : "");
}

void AwayExchangWindow::SetSelectTicketCreate() {
    const UserInvitations& picked = m_exchange.tickets;
    // The cards are a fixed set that is reused: with three picks, cards 0 to 2 are shown and the
    // rest hidden. Pressing one takes its ticket out of the exchange.
    for (size_t i = 0; i < m_TicketSelectObjList.size(); ++i) {
        const auto& card = m_TicketSelectObjList[i];
        show(card, i < picked.size());
        if (i >= picked.size()) continue;
        card->UpdateButton(static_cast<int>(i), picked[i], bound(this, &AwayExchangWindow::SelectRemove), -1, false);
    }
}

void AwayExchangWindow::SelectTicketPos() {
    // Bounded by the number of cards too, since more picks than cards would index past the list.
    const size_t picked = std::min(m_exchange.tickets.size(), m_TicketSelectObjList.size());
    for (size_t i = 0; i < picked; ++i)
        m_TicketSelectObjList[i]->object().setPosition({placeInRow(i, picked, kPickedPitch), 0, 0});
}

void AwayExchangWindow::SetTicketChangeImage() {
    show(m_SpTicketImage, !m_exchange.isReady());
    show(m_TicketChange, m_exchange.isReady());
    // The grades are asked for only when the exchange is ready. Until then the two pictures keep
    // what they had, hidden with m_TicketChange.
    if (!m_exchange.isReady()) return;
    loadInto(m_TicketBefore, withGrade("AwayGame_TicketChange_Ticket_{0}", m_exchange.grade()));
    loadInto(m_TicketAfter, withGrade("AwayGame_TicketChange_Ticket_{0}", m_exchange.gradeAfter()));
}

void AwayExchangWindow::OnClickOrder() {
    InvitationOrder::OpenOver(m_BtnOrder, bound(this, &AwayExchangWindow::Order));
}

void AwayExchangWindow::Order(eInvitationOrder order) {
    m_order.choose(order);
    SetInfo();
}

void AwayExchangWindow::OnClickTab(int tab) {
    // Only the filter changes. Picks of another grade stay in the exchange although their cards
    // are no longer listed.
    m_SelectTapGrade = eTicketGrade(tab);
    // Sets the bar as well when the call comes from OnEnterWindow and not from a press on a tab.
    SetTabButtonState();
    SetInfo();
}

void AwayExchangWindow::SetTabButtonState() { m_TabGrade->Select(static_cast<int>(m_SelectTapGrade)); }

void AwayExchangWindow::OnClickTicket(int, UserInvitationPtr ticket) {
    // An empty text means that the change was made; otherwise the text is the reason, shown as a
    // toast without a redraw.
    const std::string_view refusal = m_exchange.toggle(ticket);
    refusal.empty() ? showExchange() : toast(refusal);
}

void AwayExchangWindow::SelectRemove(int, UserInvitationPtr ticket) {
    // Compares pointers and not serials, so the card has to hand back the very ticket that was
    // picked.
    std::erase(m_exchange.tickets, ticket);
    showExchange();
}

void AwayExchangWindow::OnClickClear() {
    SetTicketInit();
    showExchange();
}

void AwayExchangWindow::OnClickExchang() {
    // Nothing happens while the picks are not ready or when no popup opens. The picks stay in the
    // window until the exchange has succeeded.
    if (const auto popup = m_exchange.isReady() ? windows().ShowPopup<PopupTicketExchang>() : nullptr)
        popup->SetInfo(m_exchange.tickets, bound(this, &AwayExchangWindow::ExchangeComplete));
}

void PopupTicketExchang::SetInfo(UserInvitations tickets, engine::Action<> complete) {
    m_exchange = {std::move(tickets)};
    m_complete = std::move(complete);
    onClick(m_btnCancel, this, &PopupBase::OnClickClose);
    onClick(m_btnConfirm, this, &PopupTicketExchang::OnClickExchang);
    SetLabel();
}

void PopupTicketExchang::SetLabel() {
    setText(m_Prob, m_exchange.chanceText());
    // The grades are read from the picks, so an empty exchange leaves the two icons alone.
    if (m_exchange.tickets.empty()) return;
    setSprite(m_SpBeforeGrade, withGrade("Common_grade_{0}_icon_Jp", m_exchange.grade()));
    setSprite(m_SpAfterGrade, withGrade("Common_grade_{0}_icon_Jp", m_exchange.gradeAfter()));
}

void PopupTicketExchang::OnClickExchang() {
    const auto answered = [this](int, const std::string&, const AwayGameTicket* got) {
        // Without a ticket in the answer neither the completion action nor the result popup runs,
        // and the picks remain.
        if (!got) return;
        // Taken before Answer, which may close this popup; the result popup needs it afterwards
        // for the comparison.
        const UserInvitationPtr given = m_exchange.tickets.front();
        Answer(m_complete);
        if (const auto result = windows().ShowPopup<PopupTicketExchangResult>()) result->SetInfo(given, *got);
    };
    testPhotonServer::RequestAwayGameTicketExchange(serialsOf(m_exchange.tickets), bound(this, answered));
}

void PopupTicketExchangResult::SetInfo(const UserInvitationPtr& given, const AwayGameTicket& got) {
    // A copy of its own, so the card does not depend on how long the answer lives.
    const auto ticket = std::make_shared<UserInvitationInfoData>(got);
    const bool isTop = gradeOf(given) == TicketExchange::topGrade();
    // Any change of grade counts as success: grade 2 traded for 3 succeeds, 2 for 2 fails. Tickets
    // of the top grade cannot rise, so trading them always counts as success.
    const bool isSuccess = isTop || gradeOf(ticket) != gradeOf(given);
    onClick(m_btnConfirm, this, &PopupBase::OnClickClose);
    show(m_ObjSuccess, isSuccess);
    show(m_ObjLight, isSuccess);
    show(m_ObjFail, !isSuccess);
    if (m_Animator) m_Animator->trigger(isSuccess ? "success" : "fail");
    setText(m_LbSuccessMessage, GetUIText(isTop ? "AwayGame_Ticket_Exchange_Result_Popup_Exchange_Desc"
                                                : "AwayGame_Ticket_Exchange_Result_Popup_Success_Desc"));
    m_Ticket->SetData(ticket);
}

}  // namespace zorvane
