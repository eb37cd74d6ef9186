/*
 * Decides from the application's switch and server type whether cheats are open; without an
 * application the answer is no.
 */
#include "game/app/cheats.h"

#include "game/app/zorvane_application.h"

namespace zorvane {

bool allowsCheats() {
    const auto application = ZorvaneApplication::existing();
    return application && !application->ForceDisableCheat &&
           (application->ServerAddressType == eServerIPType::SERVER_DEVELOPMENT ||
            application->ServerAddressType == eServerIPType::SERVER_QA);
}

}  // namespace zorvane
