#pragma once

#include "game/ui/framework/base_main_window.h"
#include "game/ui/leagues/away/tickets.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class InvitationThumbnail;

// The player's tickets for away games beside the chosen one, which is played from here.
class AwayWindow : public BaseMainWindow {
    FIELDS(AwayWindow, BaseMainWindow, m_LbTeam, m_LbStadium, m_TxInvitation, m_LbPower, m_LbExp, m_LbGold, m_LbShoes,
           m_LbBuffInfo, m_LbDeBuffInfo, m_LbInvenCount, m_BtnOrderLabel, m_BtnOrderArrow, m_ObjTicket, m_ObjNoneTicket,
           m_Tickets, m_Rewards, m_BtnOrder, m_BtnInvenAdd, m_BtnSaleBundle, m_BtnAwayPlay, m_BtnExchang)
    HANDLERS(SortInit)
public:
    void Init() override;
    void OnStartWindow() override;

    // Lists the tickets anew and chooses the one with this serial, or else the first.
    void SetTickInfo(int64_t ticketSn);
    void Order(eInvitationOrder order);
    void SortInit();

    void OnClickInvitation(int index, UserInvitationPtr ticket);
    void OnClickOrder();
    void OnClickInvenAdd();
    void OnClickSaleBundle();
    void OnClickAwayPlay();

private:
    void SetButton();
    void UpdateView();
    static UserInvitations UpdateListinvitation();
    void UpdateList();
    void UpdateInvitationThumbSlot(InvitationThumbnail& card, const UserInvitationPtr& ticket, int index);
    void SetInvenCount();
    void SetInfo();
    void UpdateListReward();
    void SetShoes();

    engine::Ref<engine::Label> m_LbTeam, m_LbStadium, m_LbPower, m_LbExp, m_LbGold, m_LbShoes, m_LbBuffInfo,
        m_LbDeBuffInfo, m_LbInvenCount, m_BtnOrderLabel;
    engine::Ref<engine::Texture> m_TxInvitation;
    engine::Ref<engine::Object> m_BtnOrderArrow, m_ObjTicket, m_ObjNoneTicket;
    engine::Ref<engine::Button> m_BtnOrder, m_BtnInvenAdd, m_BtnSaleBundle, m_BtnAwayPlay, m_BtnExchang;
    CUIListView m_Tickets, m_Rewards;

    UserInvitations m_listinvitationSort;
    UserInvitationPtr m_SelectTicket;
    int SelectTicketIndex = 0;
};

}  // namespace zorvane
