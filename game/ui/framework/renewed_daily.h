#pragma once

#include "engine/base/dates.h"

namespace zorvane {

// For a window or popup that shows what every day brings anew.
class RenewedDaily {
public:
    // Midnight has passed while it is open, and the purse is that of the new day: it asks for the rest and draws again.
    virtual void OnDayChange() = 0;

    // The last moment in which it was the current window. One that another window covers hears of midnight when it
    // comes to light again.
    engine::Ticks coveredAt;

protected:
    ~RenewedDaily() = default;
};

}  // namespace zorvane
