#include "engine/motion/nav_agent.h"
#include "engine/objects/world.h"
#include "game/devtools/directing.h"

namespace zorvane {

using namespace engine;

namespace {

// Empty components that mark points while a scene is laid out.
#define SCENE_MARKER(Name)          \
    class Name : public Component { \
        FIELDS(Name, Component)     \
    };                              \
    COMPONENT(Name)
SCENE_MARKER(LookPoint)
SCENE_MARKER(LookTarget)
SCENE_MARKER(MovePoint)
SCENE_MARKER(Projectile)
#undef SCENE_MARKER

// How likely a patrol stops here, and for how many seconds.
class PatrolWaypoint : public Component {
    FIELDS(PatrolWaypoint, Component, StopProbability, StopDuration, StopDurationVariation)
    float StopProbability = 0.5f, StopDuration = 3, StopDurationVariation = 2;
};

// Walks to where the pointer was last held on the ground.
class PlayerMovementNavMesh : public Component {
    FIELDS(PlayerMovementNavMesh, Component, camera)
public:
    void started() override { targetPosition = object().worldPosition(); }
    void update() override {
        SetTargetPosition();
        MovePlayer();
    }
    void SetTargetPosition() {
        if (const auto pointer = heldPointer(); pointer && camera)
            targetPosition = groundPoint(*camera, *pointer, object().worldPosition().y).value_or(targetPosition);
    }
    void MovePlayer() { object().getOrAdd<NavAgent>()->destination = targetPosition; }

private:
    Ref<Camera> camera;
    Vec3 targetPosition;
};

// Walks after its target.
class EnemyMovementNavMesh : public Component {
    FIELDS(EnemyMovementNavMesh, Component, Target)
public:
    void update() override { MovePlayer(); }
    void MovePlayer() {
        if (Target) object().getOrAdd<NavAgent>()->destination = Target->worldPosition();
    }

private:
    Ref<Object> Target;
};

COMPONENT(PatrolWaypoint)
COMPONENT(PlayerMovementNavMesh)
COMPONENT(EnemyMovementNavMesh)

}  // namespace

}  // namespace zorvane
