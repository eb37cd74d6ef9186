/*
 * Fills an owned invitation from a ticket record, then looks up the table row for the ticket's id.
 */
#include "game/account/models/user_invitation_info_data.h"

#include "game/tables/zv_table_json_data.h"

namespace zorvane {

UserInvitationInfoData& UserInvitationInfoData::ConvertInfoData(const AwayGameTicket& ticket) {
    static_cast<AwayGameTicket&>(*this) = ticket;
    m_refTableData = tables().GetItemAwayGameData(ticketId);
    return *this;
}

}  // namespace zorvane
