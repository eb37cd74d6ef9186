/*
 * Spreads the active objects evenly around their parent's origin: three of them at a pitch of 100
 * stand at x = -100, 0 and 100.
 */
#include "game/ui/widgets/cards/card_rows.h"

#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

void lineUp(std::vector<engine::Ref<engine::Object>> objects, float pitch) {
    // Hidden objects go first, so they leave no gap and do not shift the centre. The vector is a
    // copy, so the caller's list keeps them.
    std::erase_if(objects, [](const engine::Ref<engine::Object>& object) { return !object->activeSelf(); });
    for (size_t i = 0; i < objects.size(); ++i) objects[i]->setPosition({placeInRow(i, objects.size(), pitch), 0, 0});
}

}  // namespace zorvane
