#pragma once

#include "game/app/common/singletons.h"

namespace zorvane {

// Left, centre and right, by top, middle and bottom.
ENUM(eMapCollisionPosType, None = 0, LT = 1, LM = 2, LB = 3, CT = 4, CM = 5, CB = 6, RT = 7, RM = 8, RB = 9)

// Knows the corners and middles of the court's inside.
class ZVInGameMapManager : public MonoSingletonForOneScene<ZVInGameMapManager> {
    FIELDS(ZVInGameMapManager, MonoSingletonForOneScene<ZVInGameMapManager>, mapCollisionPositionObject)
public:
    struct ManagerInfo {
        int mapNo = 0;
    } info;

    engine::Ref<engine::Object> GetMapInsideCollisionPosObject(eMapCollisionPosType inType) const;
    void SpawnMapObject(int inMapId, const engine::Action<>& inOnFinish);
    void SpawnMapObject_2(int inMapId, const engine::Action<>& inOnFinish) { SpawnMapObject(inMapId, inOnFinish); }
    void Clear() { info = {}; }
    // Numbers a grid on the left half, for whoever lays out formations.
    void DoShowMapTileLine();

private:
    engine::Ref<engine::Object> mapCollisionPositionObject;
};

}  // namespace zorvane
