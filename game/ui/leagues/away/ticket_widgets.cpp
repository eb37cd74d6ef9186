#include "game/ui/leagues/away/ticket_widgets.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "engine/widgets/touch.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

using engine::format;
using engine::toText;

COMPONENT(AwayTicket)
COMPONENT(InvitationThumbnail)
COMPONENT(InvitationOrder)
COMPONENT(InvitationReward)
COMPONENT(ToolTipAwayTicket)

void AwayTicket::SetData(UserInvitationPtr ticket) {
    if (ticket && ticket != m_Data) replacePicture(m_Thumb, ticket->m_refTableData->ItemIcon);
    m_Data = std::move(ticket);
}

float AwayTicket::holdTime() const { return Constants::LONG_PRESS_INTERVAL; }

void AwayTicket::OnPress(bool isPress) {
    m_ToolTipAwayTicket.close();
    if (!isSlectToolTip || !m_Data) return;
    ACT_PRESS(isPress);
    m_hold.press(*this, isPress, holdTime(), [this] {
        engine::touches().cancelClick();
        if (const auto tip = openToolTip<ToolTipAwayTicket>(m_ToolTipAwayTicket))
            tip->SetData(*m_Data, object().worldPosition());
    });
}

void InvitationThumbnail::Init() {
    SetSelect(false);
    onClick(object().get<engine::Button>(), this, &InvitationThumbnail::OnClickThumb);
}

void InvitationThumbnail::UpdateButton(int index, UserInvitationPtr ticket, Click click, int selectedIndex,
                                       bool hasToolTip) {
    m_Index = index;
    ACT_CLICK = std::move(click);
    isSlectToolTip = hasToolTip;
    SetData(std::move(ticket));
    SetSelect(selectedIndex == index);
}

// The list may fill this card anew from inside the action.
void InvitationThumbnail::OnClickThumb() { Click{ACT_CLICK}(m_Index, GetData()); }

// A slow tap must not count as a hold.
float InvitationThumbnail::holdTime() const { return AwayTicket::holdTime() + 0.1f; }

void InvitationOrder::OpenOver(const engine::Ref<engine::Button>& orderButton,
                               engine::Action<eInvitationOrder> chosen) {
    if (const auto menu = engine::instantiate("InvitationOrder", &orderButton->object()))
        menu->get<InvitationOrder>()->ACT_CLICK = std::move(chosen);
}

void InvitationOrder::started() {
    onClick(m_BtnBack, this, [this] { object().destroy(); });
    onClick(m_BtnGrade, this, [this] { choose(eInvitationOrder::GRADE); });
    onClick(m_BtnArea, this, [this] { choose(eInvitationOrder::AREA); });
}

void InvitationOrder::choose(eInvitationOrder order) {
    ACT_CLICK(order);
    object().destroy();
}

void InvitationReward::SetThumbnail(int index, const RewardInfo& reward) {
    const UserInvitationPtr ticket = account().userData.GetUserInvitation(reward.sn);
    const bool hasRate = ticket && index < std::ssize(ticket->rewardRate);
    setText(m_LbName, rewardLook(reward.type, reward.id).value_or(RewardLook()).name);
    setText(m_LbDesc,
            hasRate ? format(GetUIText("AwayGame_RewardProb"), toText(ticket->rewardRate[index] * 0.1, "F1")) : "");
    m_RewardThum->UpdateView(reward);
}

void ToolTipAwayTicket::SetData(const UserInvitationInfoData& ticket, engine::Vec3 position) {
    loadInto(m_TxTickect, ticket.m_refTableData->ItemIcon);
    setText(m_LbName, format(GetUIText("Commodity_Team"), opponentName(ticket)));
    setText(m_LbPower, toText(ticket.battlePower, "N0"));
    setText(m_LbStadium, stadiumName(ticket));
    SetRewardItem(ticket);
    PlaceBeside(position);
}

void ToolTipAwayTicket::SetRewardItem(const AwayGameTicket& ticket) { m_Rewards->Show(possibleRewards(ticket)); }

}  // namespace zorvane
