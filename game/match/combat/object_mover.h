#pragma once

#include "engine/objects/world.h"

namespace zorvane {

// Moves its object through places in the world, in straight legs that each take their own time. It ends exactly on the
// last, however long a frame is.
class ObjectMover : public engine::Component {
    FIELDS(ObjectMover, engine::Component)
public:
    void MoveTo(engine::Vec3 inStartPosition, std::vector<engine::Vec3> inTargetPositionArr,
                std::vector<float> inMoveTimeArr, float inDelayTime = 0);

private:
    engine::Routine CoMove(engine::Vec3 from, std::vector<engine::Vec3> targets, std::vector<float> times, float delay);
};

}  // namespace zorvane
