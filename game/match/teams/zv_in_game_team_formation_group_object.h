#pragma once

#include "engine/objects/object.h"
#include "game/match/teams/team_types.h"

namespace zorvane {

class ZVInGameCharacterController;

struct ZVInGameTeamFormationStruct {
    eTeamFormationType formationType = eTeamFormationType::None;
    // 0 to 3 lie inside; 4 and 7 on the far line, 5 and 6 on the end line, 8 and 9 on the near line.
    std::vector<engine::Ref<engine::Object>> formationPosObjectList;
};

// One team's formations: a child for each kind, called as the kind is, with its places as children "1" to "10".
class ZVInGameTeamFormationGroupObject : public engine::Component {
    FIELDS(ZVInGameTeamFormationGroupObject, engine::Component)
public:
    static constexpr int formationCountMax = 10;

    struct ObjectInfo {
        std::vector<ZVInGameTeamFormationStruct> teamFormationInfoList;
        const ZVInGameTeamFormationStruct* curTeamFormationInfo = nullptr;
        eTeamFormationType curTeamFormationType = eTeamFormationType::Default;
        std::vector<int> limitFormationNoList;  // the places that nobody has taken
    } objectInfo;

    // None, and no change, for a kind that it does not have.
    const ZVInGameTeamFormationStruct* DoSelectFormation(eTeamFormationType type);
    // Of the current formation; none for a number that it does not have.
    engine::Ref<engine::Object> place(int formationNo) const;

    void InitLimitFormationNoList();
    void Init() { InitLimitFormationNoList(); }
    void Clear() { InitLimitFormationNoList(); }
    void takePlace(int formationNo) { std::erase(objectInfo.limitFormationNoList, formationNo); }

    // Tells a character the side that its number stands for.
    static void UpdateCharacterControllerFormationType(const engine::Ref<ZVInGameCharacterController>& character);

    void created() override;
};

}  // namespace zorvane
