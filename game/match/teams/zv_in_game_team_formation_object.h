#pragma once

#include <map>
#include <vector>

#include "engine/objects/object.h"

namespace zorvane {

ENUM(eSideType, None = 0, inside = 1, outside_top = 2, outside_middle = 3, outside_bottom = 4)

// A formation with one anchor for each side: the child that is called as the side is.
class ZVInGameTeamFormationObject : public engine::Component {
    FIELDS(ZVInGameTeamFormationObject, engine::Component)
public:
    // All places of a side share its anchor. None for a side that has none.
    engine::Ref<engine::Object> GetFormationWorldPosition(int formationNo, eSideType side) const;

    void created() override;

private:
    std::map<eSideType, engine::Ref<engine::Object>> sideFormationObjectTable;
};

// The formations that a scene offers.
class ZVInGameTeamFormationCollectionObject : public engine::Component {
    FIELDS(ZVInGameTeamFormationCollectionObject, engine::Component, isUsed, formationInfoList)
public:
    bool isUsed = true;
    std::vector<engine::Ref<ZVInGameTeamFormationObject>> formationInfoList;    // as the scene lists them
    std::vector<engine::Ref<ZVInGameTeamFormationObject>> formationObjectList;  // those in use

    void Init() { formationObjectList = formationInfoList; }
    void started() override {
        if (isUsed) Init();
    }
};

}  // namespace zorvane
