/*
 * Takes the whole list out before running it, since a call that adds another would otherwise
 * change the vector under the loop.
 */
#include "engine/device/later_calls.h"

#include "engine/objects/guard.h"

namespace engine {

void LaterCalls::run() {
    const auto due = std::exchange(m_calls, {});
    for (const auto& call : due) guarded(nullptr, call);
}

}  // namespace engine
