#pragma once

#include <optional>
#include <string_view>

#include "engine/base/dates.h"

namespace engine {

// The device's own clock; the player may have set it to anything.
class Clock {
public:
    // "+09:00"; empty for the zone of the machine.
    explicit Clock(std::string_view zone = {});

    Ticks utc() const;
    Ticks local() const { return utc() + zone(); }
    // What local time is ahead of UTC now.
    TimeSpan zone() const;
    // Real seconds since the clock was made; they never run backwards.
    double seconds() const;

    // From here on time stands still but for `advance`: for tests, and for runs that set their own pace.
    void hold(Ticks utc);
    void advance(double seconds);

private:
    std::optional<TimeSpan> m_zone;
    double m_start;
    std::optional<Ticks> m_held;
    double m_heldSeconds = 0;
};

}  // namespace engine
