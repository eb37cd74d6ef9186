#pragma once

#include <set>

#include "game/ui/leagues/away/tickets.h"
#include "game/ui/widgets/forms/popup_confirm.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/strips/scroll_view_equip.h"

namespace zorvane {

// One ticket, to be played or sold at once.
class PopupInvitationInfo : public PopupBase {
    FIELDS(PopupInvitationInfo, PopupBase, m_TxImage, m_LbInvitation, m_LbStadium, m_LbPower, m_LbSellingPrice,
           m_LbBuff, m_LbDeBuff, m_Rewards, m_BtnSell, m_BtnPlay)
public:
    void Init() override;
    void SetData(UserInvitationPtr ticket, engine::Action<> sold);
    void OnClickSell();
    void OnClickPlay();
    engine::Action<> m_ACTIONSELL;

private:
    engine::Ref<engine::Texture> m_TxImage;
    engine::Ref<engine::Label> m_LbInvitation, m_LbStadium, m_LbPower, m_LbSellingPrice, m_LbBuff, m_LbDeBuff;
    engine::Ref<RewardRow> m_Rewards;
    engine::Ref<engine::Button> m_BtnSell, m_BtnPlay;
    int64_t m_ticketSn = 0;
};

// Sells many tickets at a time.
class PopupInvitationSell : public PopupBase {
    FIELDS(PopupInvitationSell, PopupBase, m_Tickets, m_Filters, m_LbSelectCount, m_LbGold, m_BtnSell, m_BtnAutoSelect,
           m_BtnAutoClear)
public:
    void Init() override;
    void SetData(eInvitationOrder order);

    void OnClickTab(eInvitationFilter tab);
    void OnClickInvitation(int index, UserInvitationPtr ticket);
    void OnClickAutoSelect();
    void OnClickAutoClear();
    void OnClickSell();

private:
    void SetFilterButton();
    void UpdateListinvitation();
    void InitScrollView();
    void SetLabel();
    void Sell(const std::vector<int64_t>& serials);
    bool isSelected(const UserInvitationPtr& ticket) const;

    CUIListView m_Tickets;
    std::vector<engine::Ref<ScrollView_Invitation_Tab>> m_Filters;
    engine::Ref<engine::Label> m_LbSelectCount, m_LbGold;
    engine::Ref<engine::Button> m_BtnSell, m_BtnAutoSelect, m_BtnAutoClear;

    eInvitationOrder m_InvitationType = eInvitationOrder::AREA;
    std::set<int> m_TabZoneList, m_TabGradeList;  // an empty one lets all pass
    UserInvitations m_listinvitationSort, m_SelectList;
    int MAX_SELL_COUNT = 0;
};

class PopupSellInvitationConfirm : public PopupConfirm {
    FIELDS(PopupSellInvitationConfirm, PopupConfirm, m_lblSaleCount, m_lblMessage)
public:
    void SetData(std::vector<int64_t> serials, engine::Action<const std::vector<int64_t>&> confirm);

private:
    engine::Ref<engine::Label> m_lblSaleCount, m_lblMessage;
};

}  // namespace zorvane
