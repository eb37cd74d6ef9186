/*
 * Takes a notice and reports it as finished at once.
 */
#pragma once

#include <string_view>

#include "engine/objects/callbacks.h"
#include "engine/objects/component.h"

namespace zorvane {

// Shows nothing yet.
class zvBarNoticeMessage : public engine::Component {
    FIELDS(zvBarNoticeMessage, engine::Component)
public:
    bool DoShowNoticeMessage(std::string_view /*inString*/, float /*delTimeSec*/, bool /*inIsForceShow*/,
                             const engine::Action<>& inOnFinish) {
        // Called before the return, so a caller that waits for the end of a notice can go on.
        inOnFinish();
        return false;
    }
};

}  // namespace zorvane
