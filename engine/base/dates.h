#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/fields.h"

namespace engine {

// A length of time in units of 100 ns. Sums that leave the range stop at its end.
struct TimeSpan {
    int64_t count = 0;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t count) : count(count) {}

    // The parts of "3 days 04:05:06"; all of them negative for a negative length.
    int days() const;
    int hours() const;
    int minutes() const;
    int seconds() const;
    // The whole length in one unit, with its fraction.
    double totalDays() const;
    double totalHours() const;
    double totalMinutes() const;
    double totalSeconds() const;

    friend auto operator<=>(TimeSpan, TimeSpan) = default;
};

inline constexpr TimeSpan oneSecond{10'000'000};
inline constexpr TimeSpan oneMinute{60 * oneSecond.count};
inline constexpr TimeSpan oneHour{60 * oneMinute.count};
inline constexpr TimeSpan oneDay{24 * oneHour.count};

// A moment, counted in units of 100 ns from the start of year 1. Which clock and time zone it belongs to is the
// caller's matter.
struct Ticks {
    int64_t count = 0;

    constexpr Ticks() = default;
    constexpr explicit Ticks(int64_t count) : count(count) {}

    friend auto operator<=>(Ticks, Ticks) = default;
};

// Records may hold moments; in JSON they are whole numbers.
template <>
struct TypeOf<Ticks> {
    static constexpr Type type() { return {.kind = Kind::Int64, .size = sizeof(Ticks)}; }
};

inline constexpr Ticks unixEpoch{621'355'968'000'000'000};

TimeSpan operator*(TimeSpan span, double factor);
TimeSpan operator+(TimeSpan a, TimeSpan b);
TimeSpan operator-(TimeSpan a, TimeSpan b);
TimeSpan operator-(Ticks a, Ticks b);
Ticks operator+(Ticks moment, TimeSpan span);
Ticks operator-(Ticks moment, TimeSpan span);

struct Calendar {
    int year, month, day;
    int hour, minute, second, millisecond;
    int weekday;    // Sunday 0 to Saturday 6
    int dayOfYear;  // from 1
};

// Moments outside the years 1 to 9999 read as the nearer end.
Calendar calendar(Ticks moment);
Ticks moment(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
Ticks startOfDay(Ticks moment);
int monthLength(int year, int month);

// `zone` is what local clocks there are ahead of UTC.
inline Ticks toUtc(Ticks local, TimeSpan zone) { return local - zone; }

// The dates of tables: "2021-03-05", with or without "18:30" or "18:30:00"; "/" and "." serve as "-", and leading
// zeros may be missing. None for "None", "null", an empty text and whatever is no date.
std::optional<Ticks> parseDate(std::string_view text);

// Fills yyyy, yy, MM, dd, HH, mm and ss; all else in the pattern stays.
std::string dateText(Ticks moment, std::string_view pattern);

}  // namespace engine
