#pragma once

#include "engine/objects/component.h"

namespace zorvane {

// Shows nothing of its own yet.
class GuideMissionButtonObject : public engine::Component {
    FIELDS(GuideMissionButtonObject, engine::Component)
public:
    void SetMission() {}
    void SetDragScroll(bool /*on*/) {}
};

}  // namespace zorvane
