/*
 * Takes an opponent's team data and discards it.
 */
#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

// The declaration is enough, as the type is used by reference only.
class TeamCharacterInfoData_PVP;

// Shows no opponent yet.
class PopupLeagueBattleInfo : public PopupBase {
    FIELDS(PopupLeagueBattleInfo, PopupBase)
public:
    engine::Action<std::string> ACT_FRIEND_REMOVE;
    void UpdateFriendMatchView(const TeamCharacterInfoData_PVP&) {}
};

}  // namespace zorvane
