#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/strips/ticket_order.h"
#include "game/ui/widgets/ticket_texts.h"

namespace zorvane {

// What the screens say of tickets for away games, and by which rules they are picked.

ENUM(eTicketGrade, ALL = 0, D = 1, C = 2, B = 3, A = 4, S = 5, SS = 6, SSR = 7)

inline int gradeOf(const UserInvitationPtr& ticket) { return ticket->m_refTableData->Grade; }
std::vector<int64_t> serialsOf(const UserInvitations& tickets);

RewardInfos possibleRewards(const AwayGameTicket& ticket);  // each with the ticket's serial

// Tickets of one grade that are to become one, in the order in which they were picked.
struct TicketExchange {
    UserInvitations tickets;

    static int topGrade();  // its tickets give another of the same grade; better ones are not exchanged
    int grade() const { return tickets.empty() ? 0 : gradeOf(tickets.front()); }
    bool isTop() const { return grade() == topGrade(); }
    int gradeAfter() const { return isTop() ? grade() : grade() + 1; }
    int count() const { return static_cast<int>(tickets.size()); }
    int limit() const { return isTop() ? 2 : 5; }
    bool isReady() const { return count() >= 2; }
    bool has(const UserInvitationPtr& ticket) const;
    bool accepts(const UserInvitationPtr& ticket) const { return tickets.empty() || gradeOf(ticket) == grade(); }
    int cost() const;
    std::string chanceText() const;

    // Puts a ticket in or takes it out. Answers the key of a refusal's text, or nothing.
    std::string_view toggle(const UserInvitationPtr& ticket);
};

}  // namespace zorvane
