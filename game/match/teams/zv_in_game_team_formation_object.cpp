/*
 * Looks up one child for each side when the component is created and later answers position
 * queries from that table.
 */
#include "game/match/teams/zv_in_game_team_formation_object.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

COMPONENT(ZVInGameTeamFormationObject)
COMPONENT(ZVInGameTeamFormationCollectionObject)

void ZVInGameTeamFormationObject::created() {
    // A side without a child still gets an entry, holding null, so a lookup gives null for it
    // either way.
    for (const engine::EnumMember& side : engine::enumList<eSideType>().members)
        sideFormationObjectTable[eSideType(side.value)] = object().find(side.name);
}

Ref<Object> ZVInGameTeamFormationObject::GetFormationWorldPosition(int /*formationNo*/, eSideType side) const {
    const auto anchor = sideFormationObjectTable.find(side);
    return anchor == sideFormationObjectTable.end() ? nullptr : anchor->second;
}

}  // namespace zorvane
