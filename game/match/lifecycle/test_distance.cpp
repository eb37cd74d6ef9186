#include "engine/objects/world.h"

namespace zorvane {

// Measures how far the ball is from the player; scenes for trying things out place it.
class testDistance : public engine::Component {
    FIELDS(testDistance, engine::Component, distance, ball, player, useDistance)
public:
    void update() override {
        if (ball && player && useDistance) distance = (ball->worldPosition() - player->worldPosition()).length();
    }

private:
    float distance = 0;
    engine::Ref<engine::Object> ball;
    engine::Ref<engine::Object> player;
    bool useDistance = false;
};

COMPONENT(testDistance)

}  // namespace zorvane
