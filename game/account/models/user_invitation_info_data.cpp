#include "game/account/models/user_invitation_info_data.h"

#include "game/tables/zv_table_json_data.h"

namespace zorvane {

UserInvitationInfoData::UserInvitationInfoData(AwayGameTicket ticket)
    : AwayGameTicket(std::move(ticket)), m_refTableData(tables().GetItemAwayGameData(ticketId)) {}

}  // namespace zorvane
