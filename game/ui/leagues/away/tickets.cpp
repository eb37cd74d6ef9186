#include "game/ui/leagues/away/tickets.h"

#include "engine/base/format.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::format;

std::vector<int64_t> serialsOf(const UserInvitations& tickets) {
    std::vector<int64_t> serials;
    for (const UserInvitationPtr& ticket : tickets) serials.push_back(ticket->ticketSn);
    return serials;
}

RewardInfos possibleRewards(const AwayGameTicket& ticket) {
    RewardInfos rewards;
    const size_t count =
        std::min({ticket.rewardProductType.size(), ticket.rewardItemId.size(), ticket.rewardCount.size()});
    for (size_t i = 0; i < count; ++i)
        rewards.emplace_back(ProductType(ticket.rewardProductType[i]), ticket.rewardItemId[i], ticket.rewardCount[i],
                             ticket.ticketSn);
    return rewards;
}

int TicketExchange::topGrade() { return tables().GetGlobalData()->AwayGameTicketExchangeMaxGrade; }

bool TicketExchange::has(const UserInvitationPtr& ticket) const {
    return std::ranges::count(tickets, ticket->ticketSn, &AwayGameTicket::ticketSn) > 0;
}

int TicketExchange::cost() const {
    return isReady() ? tickets.front()->m_refTableData->AwayGameExchangGoldCost * count() : 0;
}

std::string TicketExchange::chanceText() const {
    if (tickets.empty()) return "0%";
    if (isTop()) return GetUIText("AwayGame_Ticket_Exchange_ExchangeSameItem");
    const int chance = tickets.front()->m_refTableData->AwayGameExchangeSuccessProb * count();
    return format(GetUIText("AwayGame_Ticket_Exchange_ExchangeSuccessProb"), std::min(chance, 100));
}

std::string_view TicketExchange::toggle(const UserInvitationPtr& ticket) {
    if (!accepts(ticket)) return "ToastMsg_AwayTicket_Exchange_NotSameGrade";
    if (std::erase_if(tickets, [sn = ticket->ticketSn](const auto& picked) { return picked->ticketSn == sn; }))
        return {};
    if (count() >= limit()) return "ToastMsg_AwayTicket_Exchange_InputFull";
    tickets.push_back(ticket);
    return {};
}

}  // namespace zorvane
