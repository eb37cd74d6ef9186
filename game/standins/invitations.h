#pragma once

#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/strips/ticket_order.h"

namespace zorvane {

// What the bag shows and opens of the tickets for away games. Only the card shows anything.

class InvitationThumbnail : public RewardThumbnail {
    FIELDS(InvitationThumbnail, RewardThumbnail)
public:
    void UpdateButton(int index, UserInvitationPtr ticket, engine::Action<int, UserInvitationPtr> click,
                      int selectedIndex, bool hasToolTip);
};

class InvitationOrder : public engine::Component {
    FIELDS(InvitationOrder, engine::Component)
public:
    engine::Action<eInvitationOrder> ACT_CLICK;
    void started() override { object().destroy(); }
};

class PopupInvitationInfo : public PopupBase {
    FIELDS(PopupInvitationInfo, PopupBase)
public:
    void SetData(UserInvitationPtr, engine::Action<> /*sold*/) {}
};

class PopupInvitationSell : public PopupBase {
    FIELDS(PopupInvitationSell, PopupBase)
public:
    void SetData(eInvitationOrder) {}
};

}  // namespace zorvane
