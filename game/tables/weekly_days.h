#pragma once

#include "engine/base/dates.h"

// When the weekly trials can be played. Days count from Monday 1 to Sunday 7, and a trial bears its weekday's number.
namespace zorvane::weekly {

constexpr int kMonday = 1, kFriday = 5, kSaturday = 6, kSunday = 7;

inline int dayOf(engine::Ticks moment) {
    const int weekday = engine::calendar(moment).weekday;
    return weekday == 0 ? kSunday : weekday;
}

constexpr bool isWeekend(int day) { return day >= kSaturday; }
constexpr bool isOpen(int trial, int today) { return isWeekend(today) || trial == today; }

// A trial whose day has passed comes back on Saturday.
constexpr int daysUntilOpen(int trial, int today) {
    return isOpen(trial, today) ? 0 : (trial > today ? trial : kSaturday) - today;
}

// When an open trial closes; for a closed one, the coming midnight.
inline engine::Ticks closingTime(int trial, engine::Ticks now) {
    const int today = dayOf(now);
    const bool lastsOverWeekend = isWeekend(today) || (today == kFriday && trial == kFriday);
    const int days = lastsOverWeekend ? kSunday + 1 - today + (trial == kMonday ? 1 : 0) : 1;
    return engine::startOfDay(now) + engine::TimeSpan(days * engine::oneDay.count);
}

}  // namespace zorvane::weekly
