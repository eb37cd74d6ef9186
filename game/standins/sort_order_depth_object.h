#pragma once

#include <vector>

#include "engine/objects/world.h"

namespace engine {
class Panel;
}

namespace zorvane {

ENUM(eSetSortOrderDepthType, Default = 0, World_X10000_Z1000 = 1, Sum = 2, Set = 3)

// Gives an object and all below it their place in the drawing order. So far it lifts panels only.
class SortOrderDepthObject : public engine::Component {
    FIELDS(SortOrderDepthObject, engine::Component)
public:
    static engine::Ref<SortOrderDepthObject> DoCreate(engine::Object& object, eSetSortOrderDepthType type);
    // Takes the depth back. Does nothing for an object without one.
    static void DoDestroy(engine::Object& object);

    void SetSortOrderDepth(int inDepth, eSetSortOrderDepthType inType);

private:
    int curSortOrderDepth = 0;
    std::vector<std::pair<engine::Ref<engine::Panel>, int>> startSortOrderTable;
};

}  // namespace zorvane
