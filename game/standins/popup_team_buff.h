/*
 * A popup that can be opened for a team, a stage or an invitation, and ignores what it gets in
 * each case.
 */
#pragma once

#include "game/account/owned.h"
#include "game/tables/row.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

struct ResAwayGameEnemyInfo;

class PopupTeamBuff : public PopupBase {
    FIELDS(PopupTeamBuff, PopupBase)
public:
    void SetData(const TeamPtr&) {}
    // A template, so rows of different stage tables fit.
    template <class Stage>
    void SetDataAway(const Row<Stage>&) {}
    void SetDataAway(const UserInvitationPtr&, const ResAwayGameEnemyInfo*) {}
};

}  // namespace zorvane
