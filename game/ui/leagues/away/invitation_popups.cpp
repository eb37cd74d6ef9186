#include "game/ui/leagues/away/invitation_popups.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/away_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/leagues/away/away_window.h"
#include "game/ui/leagues/away/ticket_widgets.h"
#include "game/ui/leagues/competition_window.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::toText;

COMPONENT(PopupInvitationInfo)
COMPONENT(PopupInvitationSell)
COMPONENT(PopupSellInvitationConfirm)

namespace {

void sellTickets(std::vector<int64_t> serials, OnSuccess done) {
    testPhotonServer::RequestAwayGameTicketSell(std::move(serials), [done](bool ok, const RewardDatabase* gains) {
        if (ok) ShowRewardPopup(*gains, "Commodity_PopupTop_GainReward");
        done(ok);
    });
}

}  // namespace

void PopupInvitationInfo::Init() {
    PopupBase::Init();
    onClick(m_BtnSell, this, &PopupInvitationInfo::OnClickSell);
    onClick(m_BtnPlay, this, &PopupInvitationInfo::OnClickPlay);
}

void PopupInvitationInfo::SetData(UserInvitationPtr ticket, engine::Action<> sold) {
    m_ticketSn = ticket->ticketSn;
    m_ACTIONSELL = std::move(sold);
    loadInto(m_TxImage, ticket->m_refTableData->ItemIcon);
    setText(m_LbInvitation, format(GetUIText("AwayGame_TicketName"), opponentName(*ticket)));
    setText(m_LbStadium, "<" + stadiumName(*ticket) + ">");
    setText(m_LbPower, toText(ticket->battlePower, "N0"));
    setText(m_LbSellingPrice, toText(ticket->m_refTableData->SellGoldCost, "N0"));
    setText(m_LbBuff, goodBuffLines(*ticket));
    setText(m_LbDeBuff, badBuffLines(*ticket));
    m_Rewards->Show(possibleRewards(*ticket));
}

void PopupInvitationInfo::OnClickSell() {
    sellTickets({m_ticketSn}, bound(this, [this](bool ok) {
                    if (ok) Answer(m_ACTIONSELL);
                }));
}

void PopupInvitationInfo::OnClickPlay() {
    if (!kAwayGames.admits()) return;
    const int64_t ticketSn = m_ticketSn;
    windows().CloseAllPopup(false);
    if (const auto window = windows().PushWindow<AwayWindow>()) window->SetTickInfo(ticketSn);
}

void PopupInvitationSell::Init() {
    PopupBase::Init();
    MAX_SELL_COUNT = tables().GetGlobalData()->AwayTicketBatchSelectionMaxCount;
    SetFilterButton();
    onClick(m_BtnSell, this, &PopupInvitationSell::OnClickSell);
    onClick(m_BtnAutoSelect, this, &PopupInvitationSell::OnClickAutoSelect);
    onClick(m_BtnAutoClear, this, &PopupInvitationSell::OnClickAutoClear);
}

void PopupInvitationSell::SetFilterButton() {
    for (const auto& tab : m_Filters) tab->ACT_CLICKTAB = bound(this, &PopupInvitationSell::OnClickTab);
}

void PopupInvitationSell::SetData(eInvitationOrder order) {
    m_InvitationType = order;
    UpdateListinvitation();
}

void PopupInvitationSell::OnClickTab(eInvitationFilter tab) {
    const bool isZone = tab < eInvitationFilter::GradeD;
    const int value = static_cast<int>(tab) + 1 - (isZone ? 0 : static_cast<int>(eInvitationFilter::GradeD));
    std::set<int>& chosen = isZone ? m_TabZoneList : m_TabGradeList;
    if (!chosen.erase(value)) chosen.insert(value);
    m_Filters.at(static_cast<size_t>(tab))->ActiveButton(chosen.contains(value));
    m_Tickets.RepositionScrollView();
    UpdateListinvitation();
}

void PopupInvitationSell::UpdateListinvitation() {
    const auto barred = [](const std::set<int>& chosen, int value) {
        return !chosen.empty() && !chosen.contains(value);
    };
    m_listinvitationSort = TicketOrder{m_InvitationType}.sorted(account().userData.GetUserInvitationList());
    std::erase_if(m_listinvitationSort, [&](const UserInvitationPtr& ticket) {
        return barred(m_TabZoneList, ticket->m_refTableData->Zone) || barred(m_TabGradeList, gradeOf(ticket));
    });
    OnClickAutoClear();
}

bool PopupInvitationSell::isSelected(const UserInvitationPtr& ticket) const {
    return engine::contains(m_SelectList, ticket);
}

void PopupInvitationSell::InitScrollView() {
    const auto fill = [this](InvitationThumbnail& card, const UserInvitationPtr& ticket, int index) {
        card.UpdateButton(index, ticket, bound(this, &PopupInvitationSell::OnClickInvitation),
                          isSelected(ticket) ? index : -1, false);
    };
    m_Tickets.Show<InvitationThumbnail>("InvitationSmallThumbnail", m_listinvitationSort, fill,
                                        CUIListView::Scroll::Stay);
    SetLabel();
}

void PopupInvitationSell::SetLabel() {
    int gold = 0;
    for (const UserInvitationPtr& ticket : m_SelectList) gold += ticket->m_refTableData->SellGoldCost;
    setText(m_LbGold, toText(gold, "N0"));
    setText(m_LbSelectCount, format(GetUIText("Commodity_PopupText_EquipSelectCount"), m_SelectList.size(),
                                    account().userData.GetUserInvitationList().size()));
    ZorvaneUtil::SetButtonEnable(m_BtnSell, !m_SelectList.empty(), !m_SelectList.empty());
    ZorvaneUtil::SetButtonEnable(m_BtnAutoSelect, !m_listinvitationSort.empty());
}

void PopupInvitationSell::OnClickInvitation(int, UserInvitationPtr ticket) {
    if (isSelected(ticket))
        std::erase(m_SelectList, ticket);
    else if (std::ssize(m_SelectList) < MAX_SELL_COUNT)
        m_SelectList.push_back(ticket);
    else
        windows().ShowToastPopup(format(GetUIText("ToastMsg_LimitedInvitationSale"), MAX_SELL_COUNT));
    InitScrollView();
}

void PopupInvitationSell::OnClickAutoSelect() {
    for (const UserInvitationPtr& ticket : m_listinvitationSort)
        if (std::ssize(m_SelectList) < MAX_SELL_COUNT && !isSelected(ticket)) m_SelectList.push_back(ticket);
    InitScrollView();
}

void PopupInvitationSell::OnClickAutoClear() {
    m_SelectList.clear();
    InitScrollView();
}

void PopupInvitationSell::OnClickSell() {
    if (const auto popup = m_SelectList.empty() ? nullptr : windows().ShowPopup<PopupSellInvitationConfirm>())
        popup->SetData(serialsOf(m_SelectList), bound(this, &PopupInvitationSell::Sell));
}

void PopupInvitationSell::Sell(const std::vector<int64_t>& serials) {
    sellTickets(serials, bound(this, [this](bool) { UpdateListinvitation(); }));
}

void PopupSellInvitationConfirm::SetData(std::vector<int64_t> serials,
                                         engine::Action<const std::vector<int64_t>&> confirm) {
    setText(m_lblSaleCount, format(GetUIText("AwayGame_SaleCount"), serials.size()));
    setText(m_lblMessage, GetUIText("AwayGame_SaleQuestion"));
    ACT_CONFIRM = [serials = std::move(serials), confirm] { confirm(serials); };
}

}  // namespace zorvane
