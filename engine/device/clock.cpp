/*
 * Tells the time from the system clock, or from a held value that step advances, and adds the zone
 * for local time. A zone given as text is parsed once; otherwise the system is asked each time for
 * the offset at the current moment, held or real.
 */
#include "engine/device/clock.h"

#include <chrono>
#include <cstdio>
#include <ctime>

#include "engine/base/log.h"

namespace engine {

Clock::Clock(std::string_view zone) {
    if (zone.empty()) return;
    char sign = 0;
    int hours = 0, minutes = 0;
    const int read = std::sscanf(std::string(zone).c_str(), "%c%2d:%2d", &sign, &hours, &minutes);
    // The sign covers hours and minutes together: "-03:30" is minus three and a half hours.
    if (read == 3 && (sign == '+' || sign == '-'))
        m_zone = (oneHour * hours + oneMinute * minutes) * (sign == '-' ? -1 : 1);
    else
        logError("\"" + std::string(zone) + "\" is no time zone like \"+09:00\"; the machine's own stands in");
}

Ticks Clock::utc() const {
    if (m_held) return *m_held;
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    // One tick is 100 nanoseconds.
    return unixEpoch + TimeSpan(std::chrono::nanoseconds(sinceEpoch).count() / 100);
}

TimeSpan Clock::zone() const {
    if (m_zone) return *m_zone;
    const time_t now = time_t((utc() - unixEpoch).totalSeconds());
    tm local{};
    localtime_r(&now, &local);
    return oneSecond * double(local.tm_gmtoff);
}

void Clock::step(float seconds) {
    if (m_held) *m_held = *m_held + oneSecond * seconds;
}

}  // namespace engine
