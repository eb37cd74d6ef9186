#pragma once

#include "engine/base/fields.h"
#include "game/account/owned.h"

namespace zorvane {

ENUM(eInvitationOrder, GRADE = 0, AREA = 1)

// In which order lists show the tickets for away games: from the nearest region or the best grade on, unless turned.
struct TicketOrder {
    eInvitationOrder kind = eInvitationOrder::AREA;
    bool isTurned = false;

    // The same kind again turns the direction.
    void choose(eInvitationOrder chosen) { *this = {chosen, chosen == kind && !isTurned}; }
    const std::string& text() const;  // for the button
    UserInvitations sorted(UserInvitations tickets) const;
};

}  // namespace zorvane
