#pragma once

#include "engine/objects/object.h"

namespace zorvane {

// Gives an object of the match its depth among the others.
class SortOrderDepthObject {
public:
    // Takes the depth back. Does nothing for an object without one.
    static void DoDestroy(engine::Object& /*object*/) {}
};

}  // namespace zorvane
