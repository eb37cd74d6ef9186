/*
 * Subtracts the parsed time from the server's clock; the division drops fractions of a second.
 */
#include "game/account/areas/event_time.h"

#include "game/app/state/zorvane_time_manager.h"

namespace zorvane {

int64_t DateTimeDay(std::string_view time) {
    const auto then = engine::parseDate(time);
    return then ? (serverNow() - *then).count / engine::oneSecond.count : 0;
}

}  // namespace zorvane
