#pragma once

// What a ticket for an away game says.

#include <string>

#include "game/account/models/user_invitation_info_data.h"

namespace zorvane {

std::string opponentName(const AwayGameTicket& ticket);  // ready for a label
std::string stadiumName(const UserInvitationInfoData& ticket);
// A line for each; the bad ones without their minus.
std::string goodBuffLines(const AwayGameTicket& ticket);
std::string badBuffLines(const AwayGameTicket& ticket);

}  // namespace zorvane
