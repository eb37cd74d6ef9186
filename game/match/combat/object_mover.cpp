/*
 * Walks an object leg by leg in a coroutine: an optional delay, then one interpolated step a
 * frame, with MoveTo handing its lists over to it.
 */
#include "game/match/combat/object_mover.h"

namespace zorvane {

using engine::Vec3;

COMPONENT(ObjectMover)

void ObjectMover::MoveTo(Vec3 inStartPosition, std::vector<Vec3> inTargetPositionArr, std::vector<float> inMoveTimeArr,
                         float inDelayTime) {
    run(CoMove(inStartPosition, std::move(inTargetPositionArr), std::move(inMoveTimeArr), inDelayTime));
}

engine::Routine ObjectMover::CoMove(Vec3 from, std::vector<Vec3> targets, std::vector<float> times, float delay) {
    if (delay > 0) co_await engine::seconds(delay);
    float passed = 0;
    for (size_t leg = 0; leg < std::min(targets.size(), times.size()); ++leg) {
        while (passed < times[leg]) {
            object().setWorldPosition(engine::lerp(from, targets[leg], passed / times[leg]));
            co_await engine::nextFrame();
            passed += engine::frameTime();
        }
        // The overrun carries into the next leg: with a leg of 1 s, 1.05 passed leaves 0.05. A leg
        // of zero time skips the loop above, and so the division.
        passed -= times[leg];
        from = targets[leg];
    }
    object().setWorldPosition(from);
}

}  // namespace zorvane
