#pragma once

// The server's calendar. Days begin at midnight of its clock, weeks on Monday.

#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/dates.h"

namespace server {

enum class Period { Day, Week, Month };

// In ticks: when the period around that moment began, and when the next one does.
int64_t startOf(Period period, int64_t moment);
int64_t endOf(Period period, int64_t moment);

// For what begins anew in every period: true once in each, and `stamp` remembers it. One of a later period was made by
// a clock that was ahead, and does not count.
bool renew(int64_t& stamp, Period period, int64_t now);

// The same for what a period has in a record with a `begun`: it is blank then. The last one is kept, and a clock that
// was wrong for a while comes back to it.
template <class Round>
bool renew(Round& current, Round& last, Period period, int64_t now) {
    int64_t begun = current.begun;
    if (!renew(begun, period, now)) return false;
    std::swap(current, last);
    if (renew(current.begun, period, now)) current = {.begun = now};
    return true;
}

// Whether a row with a `StartTime` and an `EndTime` goes on. A text that is no date sets no limit.
template <class Row>
bool isRunning(const Row& row, int64_t now) {
    const auto start = engine::parseDate(row.StartTime), end = engine::parseDate(row.EndTime);
    return (!start || start->count <= now) && (!end || now < end->count);
}

// None when none does.
template <class Row>
const Row* firstRunning(const std::vector<Row>& rows, int64_t now) {
    for (const Row& row : rows)
        if (isRunning(row, now)) return &row;
    return nullptr;
}

// A date of a table in ticks; 0 for a text that is none.
inline int64_t ticksOf(std::string_view date) { return engine::parseDate(date).value_or(engine::Ticks()).count; }

}  // namespace server
