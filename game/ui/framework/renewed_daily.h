#pragma once

namespace zorvane {

// For a window or popup that shows what every day brings anew.
class RenewedDaily {
public:
    // Midnight has passed while it is open, and the purse is that of the new day: it asks for the rest and draws again.
    virtual void OnDayChange() = 0;

protected:
    ~RenewedDaily() = default;
};

}  // namespace zorvane
