#include "game/account/areas/event_time.h"

#include "engine/device/device.h"

namespace zorvane {

bool hasEnded(std::string_view endTime) {
    const auto end = engine::parseDate(endTime);
    return end && engine::device().clock.local() - *end >= engine::oneSecond;
}

}  // namespace zorvane
