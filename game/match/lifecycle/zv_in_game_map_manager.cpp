/*
 * Finds the map's marker objects by name, remembers the number of the chosen map, and can lay a
 * grid of labelled tiles measured from three of those markers.
 */
#include "game/match/lifecycle/zv_in_game_map_manager.h"

#include "engine/base/format.h"
#include "engine/widgets/label.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

COMPONENT(ZVInGameMapManager)

Ref<Object> ZVInGameMapManager::GetMapInsideCollisionPosObject(eMapCollisionPosType inType) const {
    if (inType == eMapCollisionPosType::None || !mapCollisionPositionObject) return nullptr;
    // The enum's names double as object names, so renaming one side alone breaks the lookup.
    return mapCollisionPositionObject->find(engine::enumName(inType));
}

void ZVInGameMapManager::SpawnMapObject(int inMapId, const engine::Action<>& inOnFinish) {
    info.mapNo = inMapId;
    // Nothing is spawned here, and the callback runs before this method returns.
    inOnFinish();
}

void ZVInGameMapManager::DoShowMapTileLine() {
    constexpr int kTiles = 10;
    const Ref<Object> leftTop = GetMapInsideCollisionPosObject(eMapCollisionPosType::LT);
    const Ref<Object> centreTop = GetMapInsideCollisionPosObject(eMapCollisionPosType::CT);
    const Ref<Object> leftBottom = GetMapInsideCollisionPosObject(eMapCollisionPosType::LB);
    if (!leftTop || !centreTop || !leftBottom) return;
    // Left to centre is half the top edge, so the grid covers one half: a distance of 20 gives
    // tiles 2 wide.
    const float width = (leftTop->worldPosition() - centreTop->worldPosition()).length() / kTiles;
    const float depth = (leftTop->worldPosition() - leftBottom->worldPosition()).length() / kTiles;
    const Ref<Object> start = object().addChild("StartPos");
    start->setWorldPosition(centreTop->worldPosition());
    for (int i = 0; i < kTiles; ++i)
        for (int j = 0; j < kTiles; ++j) {
            const Ref<Object> tile = start->addChild(engine::format("{0}_{1}", i, j));
            // Tiles run from the centre top towards negative x and z. With width 2 and depth 3,
            // tile 3_2 sits at -6, 0, -6.
            tile->setTransform({{-i * width, 0, -j * depth}, {90, 0, 0}, {0.015f, 0.015f, 1}});
            tile->add<engine::Label>()->setText(tile->name());
        }
}

}  // namespace zorvane
