/*
 * Waits in a routine, then looks the finger up again by its id and calls back if it is still down
 * and near its start.
 */
#include "game/ui/widgets/hold.h"

#include "engine/widgets/touch.h"

namespace zorvane {

namespace {

// Compares only with the starting point, so a finger that strayed and came back has stayed.
bool stayed(const engine::Touch& finger) { return (finger.position - finger.began).length() <= Hold::kTolerance; }

engine::Routine CoWait(int fingerId, float seconds, engine::Action<> held) {
    co_await engine::realSeconds(seconds);
    const std::vector<engine::Touch>& all = engine::touches().all();
    const auto finger = std::ranges::find(all, fingerId, &engine::Touch::id);
    if (finger != all.end() && stayed(*finger)) held();
}

}  // namespace

bool Hold::fingerStayed() { return stayed(engine::touches().current()); }

void Hold::press(engine::Component& owner, bool down, float seconds, engine::Action<> held) {
    m_waiting.stop();
    if (down) m_waiting = owner.run(CoWait(engine::touches().current().id, seconds, std::move(held)));
}

}  // namespace zorvane
