#pragma once

#include <optional>
#include <string_view>

#include "engine/base/dates.h"

namespace engine {

// The device's date and time, which its player may have set to anything.
class Clock {
public:
    // "+09:00"; empty for the zone of the machine.
    explicit Clock(std::string_view zone = {});

    Ticks utc() const;
    Ticks local() const { return utc() + zone(); }
    // What local clocks are ahead of UTC.
    TimeSpan zone() const;

    // From here on only `step` moves the time: for tests, and for runs that are faster than life.
    void hold(Ticks utc) { m_held = utc; }
    void step(float seconds);

private:
    std::optional<TimeSpan> m_zone;
    std::optional<Ticks> m_held;
};

}  // namespace engine
