/*
 * Checks dates kept as a 64-bit count of ticks, ten million to the second, from the start of year
 * one. moment() builds a count from calendar parts, calendar() and dateText() take it apart, and
 * parseDate() reads it from text. Subtracting two moments gives a TimeSpan. Results too large or
 * too small stop at the ends of the range and do not wrap round.
 */
#include "engine/base/dates.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

using namespace engine;

std::string shown(Ticks moment) { return dateText(moment, "yyyy-MM-dd HH:mm:ss"); }

TEST(Dates, CountFromTheStartOfYearOne) {
    EXPECT_EQ(moment(1, 1, 1).count, 0);
    EXPECT_EQ(moment(1970, 1, 1), unixEpoch);
    // 738,944 whole days and 45,005 seconds, times ten million.
    EXPECT_EQ(moment(2024, 2, 29, 12, 30, 5).count, 638'448'066'050'000'000);
    EXPECT_EQ(moment(9999, 12, 31, 23, 59, 59) + oneSecond, Ticks(3'155'378'976'000'000'000));
}

TEST(Dates, HaveCalendarParts) {
    const Calendar leapDay = calendar(moment(2024, 2, 29, 23, 59, 58) + oneSecond * 0.25);
    EXPECT_EQ(leapDay.year, 2024);
    EXPECT_EQ(leapDay.month, 2);
    EXPECT_EQ(leapDay.day, 29);
    EXPECT_EQ(leapDay.hour, 23);
    EXPECT_EQ(leapDay.minute, 59);
    EXPECT_EQ(leapDay.second, 58);
    EXPECT_EQ(leapDay.millisecond, 250);
    // Weekdays count from Sunday as 0, so this Thursday is 4. Days of the year count from 1: 31 +
    // 29 = 60.
    EXPECT_EQ(leapDay.weekday, 4);
    EXPECT_EQ(leapDay.dayOfYear, 60);
    EXPECT_EQ(calendar(moment(2023, 12, 31)).weekday, 0);
    EXPECT_EQ(calendar(moment(2023, 12, 31)).dayOfYear, 365);
    EXPECT_EQ(monthLength(2024, 2), 29);
    // A century is a leap year only when 400 divides it.
    EXPECT_EQ(monthLength(1900, 2), 28);
    EXPECT_EQ(monthLength(2023, 12), 31);
    EXPECT_EQ(startOfDay(moment(2024, 2, 29, 23, 59)), moment(2024, 2, 29));
    // Counts outside the years 1 to 9999 are shown as the nearest end.
    EXPECT_EQ(shown(Ticks(-1)), "0001-01-01 00:00:00");
    EXPECT_EQ(shown(Ticks(std::numeric_limits<int64_t>::max())), "9999-12-31 23:59:59");
}

TEST(Dates, DifferBySpansWithPartsAndTotals) {
    const TimeSpan left = moment(2024, 3, 1, 2, 3, 4) - moment(2024, 2, 28);
    EXPECT_EQ(left.days(), 2);
    EXPECT_EQ(left.hours(), 2);
    EXPECT_EQ(left.minutes(), 3);
    EXPECT_EQ(left.seconds(), 4);
    EXPECT_DOUBLE_EQ((oneHour * 36).totalDays(), 1.5);
    EXPECT_DOUBLE_EQ((oneDay + oneHour).totalHours(), 25);
    EXPECT_DOUBLE_EQ((oneMinute * 90).totalMinutes(), 90);
    EXPECT_DOUBLE_EQ((TimeSpan() - oneSecond * 0.5).totalSeconds(), -0.5);
    // Parts are cut towards zero and keep the sign: -61 minutes is -1 hour and -1 minute.
    EXPECT_EQ((TimeSpan() - oneMinute * 61).minutes(), -1);
    EXPECT_LT(oneHour, oneDay);
    // Going to UTC subtracts the zone, 08:00 - 9 h, which crosses into the year before.
    EXPECT_EQ(shown(toUtc(moment(2024, 1, 1, 8), oneHour * 9)), "2023-12-31 23:00:00");

    constexpr Ticks last(std::numeric_limits<int64_t>::max()), first(std::numeric_limits<int64_t>::min());
    EXPECT_EQ(last + oneDay, last);
    EXPECT_EQ(first - oneDay, first);
    EXPECT_EQ((first - last).count, first.count);
    // A double this large does not fit into 64 bits, so it has to be limited before it is
    // converted.
    EXPECT_EQ((oneDay * 1e30).count, last.count);
}

TEST(Dates, AreReadFromTables) {
    // Dashes, slashes and dots all separate a date, and single digits and outer blanks are
    // accepted. A time needs at least hours and minutes, and anything left over rejects the whole
    // text.
    struct {
        const char* text;
        const char* date;  // none when empty
    } const cases[] = {
        {"2021-03-05", "2021-03-05 00:00:00"},
        {"2021-03-05 18:30:07", "2021-03-05 18:30:07"},
        {" 2021/3/5 8:05 ", "2021-03-05 08:05:00"},
        {"2021.03.05T18:30:00", "2021-03-05 18:30:00"},
        {"2024-02-29", "2024-02-29 00:00:00"},
        {"2023-02-29", ""},
        {"2021-13-01", ""},
        {"2021-00-10", ""},
        {"2021-03-00", ""},
        {"0000-01-01", ""},
        {"2021-03-05 24:00:00", ""},
        {"2021-03-05 18", ""},
        {"2021-03-05 18:30:", ""},
        {"2021-03-05 18:30:00 or so", ""},
        {"2021-03", ""},
        {"20210305", ""},
        {"99999999999-01-01", ""},
        {"None", ""},
        {"null", ""},
        {"", ""},
    };
    for (const auto& [text, date] : cases) {
        const std::optional<Ticks> parsed = parseDate(text);
        EXPECT_EQ(parsed ? shown(*parsed) : "", date) << text;
    }
}

TEST(Dates, AreShownByPattern) {
    const Ticks date = moment(2021, 3, 5, 7, 8, 9);
    EXPECT_EQ(dateText(date, "yyyy/MM/dd"), "2021/03/05");
    EXPECT_EQ(dateText(date, "yy.MM.dd\nHH:mm"), "21.03.05\n07:08");
    // 90,000 seconds are 25 hours. HH is the hour of the day, so it starts again at 01.
    EXPECT_EQ(dateText(Ticks() + oneSecond * 90000, "HH:mm:ss"), "01:00:00");
}

}  // namespace
