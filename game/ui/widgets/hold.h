#pragma once

#include "engine/objects/callbacks.h"
#include "engine/objects/component.h"

namespace zorvane {

// Tells a finger that rests on something from one that taps or scrolls.
//
//     void Card::OnPress(bool down) {
//         m_hold.press(*this, down, Constants::LONG_PRESS_INTERVAL_LONG, [this] { explain(); });
//     }
class Hold {
public:
    static constexpr float kTolerance = 60;  // pixels

    // Whether the finger whose press or release is being told is still near where it came down.
    static bool fingerStayed();

    // `held` runs once, when the finger has stayed for so many seconds, however fast a match goes behind. The wait ends
    // with the release and with the owner.
    void press(engine::Component& owner, bool down, float seconds, engine::Action<> held);

private:
    engine::RoutineSlot m_waiting;
};

}  // namespace zorvane
