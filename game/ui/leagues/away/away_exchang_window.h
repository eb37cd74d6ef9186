/*
 * Declares the window that gathers tickets for an exchange, the popup that asks and sends it, and
 * the popup that shows the outcome. The window hands its picks and a completion action to the
 * question popup, which runs the action and opens the result popup once a ticket arrives. Window
 * and question popup each hold a TicketExchange of their own, so emptying one leaves the other as
 * it was.
 */
#pragma once

#include "engine/motion/animator.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/leagues/away/ticket_widgets.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class TabBar;

// Trades several tickets of one grade for one that may be better.
class AwayExchangWindow : public BaseMainWindow {
    FIELDS(AwayExchangWindow, BaseMainWindow, m_TabGrade, m_Tickets, m_BtnOrderLabel, m_BtnOrderArrow, m_LbMessage,
           m_LbExchangTip, m_LbExchangCountTip, m_LbMomey, m_ObjMomeyLock, m_LbSuccessProb, m_SpTicketImage,
           m_TicketChange, m_TicketBefore, m_TicketAfter, m_TicketSelectObjList, m_BtnOrder, m_BtnClear, m_BtnExchang)
    HANDLERS(SetInfo, SetTicketInit)
public:
    void Init() override;
    void OnEnterWindow() override;
    void OnStartWindow() override;

    // Redraws the list alone, from its start. A changed pick needs showExchange instead.
    void SetInfo() { InitScrollView(CUIListView::Scroll::ToStart); }
    // Only empties the picks; the caller has to redraw, as OnClickClear does.
    void SetTicketInit() { m_exchange = {}; }
    void Order(eInvitationOrder order);
    void OnClickTab(int tab);
    // The index is not used, as the ticket pointer itself says which pick is meant.
    void OnClickTicket(int index, UserInvitationPtr ticket);
    void SelectRemove(int index, UserInvitationPtr ticket);
    void OnClickOrder();
    void OnClickClear();
    void OnClickExchang();
    // The picks must go at this point, because they are the tickets that were just traded away.
    void ExchangeComplete() { OnClickClear(); }

private:
    void SetButton();
    UserInvitations UpdateListinvitation() const;
    void InitScrollView(CUIListView::Scroll scroll);
    void UpdateInvitationThumbSlot(InvitationThumbnail& card, const UserInvitationPtr& ticket, int index);
    void showExchange();
    void SetTabButtonState();
    void SetSelectTicketCreate();
    void SelectTicketPos();
    void SetTicketChangeImage();
    void SetExchangTip();
    void SetExchangCountTip();
    void SetMoney();
    void SetSuccessProb();

    engine::Ref<TabBar> m_TabGrade;
    CUIListView m_Tickets;
    engine::Ref<engine::Label> m_BtnOrderLabel, m_LbMessage, m_LbExchangTip, m_LbExchangCountTip, m_LbMomey,
        m_LbSuccessProb;
    engine::Ref<engine::Object> m_BtnOrderArrow, m_ObjMomeyLock, m_SpTicketImage, m_TicketChange;
    engine::Ref<engine::Texture> m_TicketBefore, m_TicketAfter;
    // Its size limits how many picks can be seen; cards without a pick are hidden.
    std::vector<engine::Ref<InvitationThumbnail>> m_TicketSelectObjList;
    engine::Ref<engine::Button> m_BtnOrder, m_BtnClear, m_BtnExchang;

    // Filters the list and has no effect on the picks.
    eTicketGrade m_SelectTapGrade = eTicketGrade::ALL;
    // Starts afresh at each entry, unlike the order of AwayWindow, which outlasts the window.
    TicketOrder m_order;
    TicketExchange m_exchange;
};

// Asks before an exchange, and sends it.
class PopupTicketExchang : public PopupBase {
    FIELDS(PopupTicketExchang, PopupBase, m_btnConfirm, m_btnCancel, m_Prob, m_SpBeforeGrade, m_SpAfterGrade)
public:
    void SetInfo(UserInvitations tickets, engine::Action<> complete);
    void OnClickExchang();

private:
    void SetLabel();

    engine::Ref<engine::Button> m_btnConfirm, m_btnCancel;
    engine::Ref<engine::Label> m_Prob;
    engine::Ref<engine::Sprite> m_SpBeforeGrade, m_SpAfterGrade;
    // Built in SetInfo, so the request sends the tickets whose chance the player was shown.
    TicketExchange m_exchange;
    // Runs only when the answer brings a ticket.
    engine::Action<> m_complete;
};

// Compares the ticket received with one that was given and shows success or failure. SetInfo has
// to be called after opening, as it also wires the confirm button.
class PopupTicketExchangResult : public PopupBase {
    FIELDS(PopupTicketExchangResult, PopupBase, m_btnConfirm, m_ObjSuccess, m_ObjLight, m_ObjFail, m_LbSuccessMessage,
           m_Ticket, m_Animator)
public:
    void SetInfo(const UserInvitationPtr& given, const AwayGameTicket& got);

private:
    engine::Ref<engine::Button> m_btnConfirm;
    engine::Ref<engine::Object> m_ObjSuccess, m_ObjLight, m_ObjFail;
    engine::Ref<engine::Label> m_LbSuccessMessage;
    engine::Ref<AwayTicket> m_Ticket;
    engine::Ref<engine::Animator> m_Animator;
};

}  // namespace zorvane
