/*
 * An owned invitation is the ticket record itself plus its table row. Construction and later
 * updates share one conversion, so both fields and row are refreshed together.
 */
#pragma once

#include "game/account/owned.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"

namespace zorvane {

// An owned invitation to an away game.
struct UserInvitationInfoData : AwayGameTicket {
    UserInvitationInfoData() = default;
    explicit UserInvitationInfoData(const AwayGameTicket& ticket) { ConvertInfoData(ticket); }
    UserInvitationInfoData& ConvertInfoData(const AwayGameTicket& ticket);

    Row<JItem_AwayGameData> m_refTableData;
};

}  // namespace zorvane
