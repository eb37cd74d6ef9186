/*
 * Puts a copy of an effect at a fixed world position 0.4 seconds after the button goes down.
 */
#include "engine/objects/world.h"

namespace zorvane {

// Plays an effect a moment after each press.
class Button2 : public engine::Component {
    FIELDS(Button2, engine::Component, effectToPlay, effectPos)
    HANDLERS(OnPress)
public:
    void OnPress(bool down) {
        // Releases are ignored. Each press starts a routine of its own, so two quick presses give
        // two copies.
        if (down) run(CoPlayEffect());
    }

private:
    engine::Routine CoPlayEffect() {
        co_await engine::seconds(0.4f);
        if (!effectToPlay) co_return;
        const engine::Ref<engine::Object> effect = engine::world().copy(*effectToPlay, {});
        effect->setAngles({});
        effect->setWorldPosition(effectPos);
    }

    engine::Ref<engine::Object> effectToPlay;
    engine::Vec3 effectPos;
};

COMPONENT(Button2)

}  // namespace zorvane
