/*
 * Turns an invitation ticket into reward data for the thumbnail that RewardThumbnail draws.
 */
#include "game/standins/invitations.h"

#include "game/account/models/user_invitation_info_data.h"

namespace zorvane {

COMPONENT(InvitationThumbnail)
COMPONENT(InvitationOrder)
COMPONENT(PopupInvitationInfo)
COMPONENT(PopupInvitationSell)

void InvitationThumbnail::UpdateButton(int index, UserInvitationPtr ticket,
                                       engine::Action<int, UserInvitationPtr> click, int, bool) {
    // The lambda copies index and ticket, so the click reports this ticket and not the reward
    // built from it. The ticket must not be null.
    UpdateView(index, RewardInfo(*ticket), [=](int, const RewardInfo&) { click(index, ticket); });
}

}  // namespace zorvane
