#pragma once

#include "game/app/state/zorvane_time_manager.h"

namespace zorvane {

// For a window or popup that shows what every day brings anew.
class RenewedDaily {
public:
    // Midnight has passed while it is open, and the purse is that of the new day: it asks for the rest and draws again.
    virtual void OnDayChange() = 0;

    // The last moment in which it was the current window or popup. One that is covered hears of midnight when it comes
    // to light again.
    engine::Ticks coveredAt;

protected:
    ~RenewedDaily() = default;
};

void noteCovering(const auto& view) {
    if (const auto renewed = dynamic_cast<RenewedDaily*>(view.get())) renewed->coveredAt = serverNow();
}

void tellOfMissedMidnight(const auto& view) {
    const auto renewed = dynamic_cast<RenewedDaily*>(view.get());
    if (renewed && engine::startOfDay(renewed->coveredAt) != engine::startOfDay(serverNow())) renewed->OnDayChange();
}

}  // namespace zorvane
