#include "game/account/areas/event_time.h"

#include "engine/device/device.h"

namespace zorvane {

int64_t DateTimeDay(std::string_view time) {
    const auto then = engine::parseDate(time);
    return then ? (engine::device().clock.local() - *then).count / engine::oneSecond.count : 0;
}

}  // namespace zorvane
