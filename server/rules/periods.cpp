/*
 * Works out where the day, week or month around a moment begins and ends, and from that whether a
 * stamp still belongs to the current one.
 */
#include "server/rules/periods.h"

namespace server {

using engine::oneDay;

int64_t startOf(Period period, int64_t moment) {
    const engine::Calendar date = engine::calendar(engine::Ticks(moment));
    // The days since the period began. For weeks, a weekday of 1, Monday, gives 0, and Sunday's 0
    // gives 6.
    const int daysPast = period == Period::Day ? 0 : period == Period::Week ? (date.weekday + 6) % 7 : date.day - 1;
    return engine::startOfDay(engine::Ticks(moment)).count - daysPast * oneDay.count;
}

int64_t endOf(Period period, int64_t moment) {
    const engine::Calendar date = engine::calendar(engine::Ticks(moment));
    const int days = period == Period::Day    ? 1
                     : period == Period::Week ? 7
                                              : engine::monthLength(date.year, date.month);
    return startOf(period, moment) + days * oneDay.count;
}

bool renew(int64_t& stamp, Period period, int64_t now) {
    // The end is exclusive: a stamp of exactly midnight belongs to the new day.
    if (stamp >= startOf(period, now) && stamp < endOf(period, now)) return false;
    stamp = now;
    return true;
}

}  // namespace server
