/*
 * Labels and sorts lists of tickets by zone or by grade, with the other value breaking ties.
 */
#include "game/ui/widgets/strips/ticket_order.h"

#include "game/account/models/user_invitation_info_data.h"
#include "game/tables/ui_text.h"

namespace zorvane {

const std::string& TicketOrder::text() const {
    return GetUIText(kind == eInvitationOrder::GRADE ? "AwayGame_SortGrade" : "AwayGame_SortZone");
}

UserInvitations TicketOrder::sorted(UserInvitations tickets) const {
    std::ranges::stable_sort(tickets, {}, [this](const UserInvitationPtr& ticket) {
        const JItem_AwayGameData& row = *ticket->m_refTableData;
        // Only the leading key is turned. By AREA and turned, zone 3 grade 5 gives (-3, -5), ahead
        // of zone 3 grade 2 with (-3, -2).
        const int direction = isTurned ? -1 : 1;
        return kind == eInvitationOrder::AREA ? std::pair(direction * row.Zone, -row.Grade)
                                              : std::pair(direction * -row.Grade, row.Zone);
    });
    return tickets;
}

}  // namespace zorvane
