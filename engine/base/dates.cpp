/*
 * Calculates with moments and lengths of time, and turns moments into calendar parts or text and
 * back. Sums and differences go through two helpers that stop at the ends of the 64-bit range,
 * while the chrono library supplies month lengths and leap years. parseDate reads with Numbers,
 * checks the parts and only then calls moment, which checks nothing itself. The other way,
 * dateText takes its parts from calendar.
 */
#include "engine/base/dates.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <limits>

#include "engine/base/text.h"

namespace engine {

namespace {

constexpr int64_t least = std::numeric_limits<int64_t>::min(), greatest = std::numeric_limits<int64_t>::max();
constexpr Ticks lastMoment{3'155'378'975'999'999'999};  // of the year 9999

// A sum can overflow only when both numbers have the same sign, so the sign of b tells which end
// was passed.
int64_t sum(int64_t a, int64_t b) {
    int64_t result;
    if (!__builtin_add_overflow(a, b, &result)) return result;
    return b < 0 ? least : greatest;
}

// Here the ends are swapped: taking away a positive b can only overflow downwards.
int64_t difference(int64_t a, int64_t b) {
    int64_t result;
    if (!__builtin_sub_overflow(a, b, &result)) return result;
    return b > 0 ? least : greatest;
}

// Cuts off all multiples of the next larger unit, then counts whole units in the rest. Both steps
// round towards zero, so -90 minutes gives -1 hour and -30 minutes.
int part(TimeSpan span, TimeSpan unit, TimeSpan whole) {
    return static_cast<int>(span.count % whole.count / unit.count);
}

double total(TimeSpan span, TimeSpan unit) { return static_cast<double>(span.count) / static_cast<double>(unit.count); }

std::chrono::sys_days epoch() { return std::chrono::sys_days(std::chrono::year(1) / 1 / 1); }

// Reads numbers off the front of a text, passing over what stands between them.
class Numbers {
public:
    explicit Numbers(std::string_view text) : m_rest(text) {}

    // The next number when it follows one of `separators`, or stands at once when there are none.
    bool read(std::string_view separators, size_t mostDigits, int& value) {
        // Works on a copy, so a failed read moves nothing and leaves the value alone. parseDate
        // relies on this for the optional time.
        std::string_view rest = m_rest;
        if (!separators.empty()) {
            if (rest.empty() || separators.find(rest.front()) == separators.npos) return false;
            rest.remove_prefix(1);
        }
        const size_t digits = std::min(rest.find_first_not_of("0123456789"), rest.size());
        // Too long a number is refused, not split. The limit also keeps the value within an int,
        // which is why the result of from_chars needs no check.
        if (digits == 0 || digits > mostDigits) return false;
        std::from_chars(rest.data(), rest.data() + digits, value);
        m_rest = rest.substr(digits);
        return true;
    }
    bool atEnd() const { return m_rest.empty(); }

private:
    std::string_view m_rest;
};

void appendDigits(std::string& out, int value, size_t width) {
    const std::string digits = std::to_string(value);
    // The min keeps the unsigned subtraction from wrapping when the number is wider than asked;
    // such a number is written whole.
    out.append(width - std::min(width, digits.size()), '0');
    out += digits;
}

}  // namespace

int TimeSpan::days() const { return static_cast<int>(count / oneDay.count); }
int TimeSpan::hours() const { return part(*this, oneHour, oneDay); }
int TimeSpan::minutes() const { return part(*this, oneMinute, oneHour); }
int TimeSpan::seconds() const { return part(*this, oneSecond, oneMinute); }
double TimeSpan::totalDays() const { return total(*this, oneDay); }
double TimeSpan::totalHours() const { return total(*this, oneHour); }
double TimeSpan::totalMinutes() const { return total(*this, oneMinute); }
double TimeSpan::totalSeconds() const { return total(*this, oneSecond); }

TimeSpan operator*(TimeSpan span, double factor) {
    const double product = std::nearbyint(static_cast<double>(span.count) * factor);
    if (std::isnan(product)) return {};
    // 2^63 is the first double beyond int64_t, and converting it would be undefined. -2^63 still
    // fits, so the lower end needs only the max below. NaN was caught before, as it would pass
    // both tests.
    if (product >= 0x1p63) return TimeSpan(greatest);
    return TimeSpan(static_cast<int64_t>(std::max(product, -0x1p63)));
}
TimeSpan operator+(TimeSpan a, TimeSpan b) { return TimeSpan(sum(a.count, b.count)); }
TimeSpan operator-(TimeSpan a, TimeSpan b) { return TimeSpan(difference(a.count, b.count)); }
TimeSpan operator-(Ticks a, Ticks b) { return TimeSpan(difference(a.count, b.count)); }
Ticks operator+(Ticks moment, TimeSpan span) { return Ticks(sum(moment.count, span.count)); }
Ticks operator-(Ticks moment, TimeSpan span) { return Ticks(difference(moment.count, span.count)); }

Calendar calendar(Ticks moment) {
    // After clamping the count is never negative, so the divisions and remainders below round down
    // to the day and its parts.
    moment = std::clamp(moment, Ticks(), lastMoment);
    const TimeSpan time = moment - startOfDay(moment);
    const std::chrono::sys_days day = epoch() + std::chrono::days(moment.count / oneDay.count);
    const std::chrono::year_month_day date(day);
    return {.year = int(date.year()),
            .month = int(unsigned(date.month())),
            .day = int(unsigned(date.day())),
            .hour = time.hours(),
            .minute = time.minutes(),
            .second = time.seconds(),
            .millisecond = part(time, TimeSpan(oneSecond.count / 1000), oneSecond),
            .weekday = int(std::chrono::weekday(day).c_encoding()),
            .dayOfYear = int((day - std::chrono::sys_days(date.year() / 1 / 1)).count()) + 1};
}

// A day past the end of its month runs on into the next: 30 February 2021 becomes 2 March. The
// month must be 1 to 12.
Ticks moment(int year, int month, int day, int hour, int minute, int second) {
    const std::chrono::sys_days date(std::chrono::year(year) / month / day);
    // The products pass through double but stay exact for the years 1 to 9999: a day's count is a
    // multiple of 2^14, so even the largest product fits into 53 bits.
    return Ticks() + oneDay * (date - epoch()).count() + oneHour * hour + oneMinute * minute + oneSecond * second;
}

Ticks startOfDay(Ticks moment) { return Ticks(moment.count - moment.count % oneDay.count); }

int monthLength(int year, int month) {
    return int(unsigned((std::chrono::year(year) / month / std::chrono::last).day()));
}

std::optional<Ticks> parseDate(std::string_view text) {
    Numbers numbers(trimmed(text));
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    if (!numbers.read("", 4, year) || !numbers.read("-/.", 2, month) || !numbers.read("-/.", 2, day)) return {};
    // Without an hour the rest stays unread, and atEnd below refuses whatever is left. An hour
    // demands minutes; seconds may be missing.
    if (numbers.read(" T", 2, hour)) {
        if (!numbers.read(":", 2, minute)) return {};
        numbers.read(":", 2, second);
    }
    // The month is tested before monthLength is asked, which needs a valid one.
    const bool dateExists = year > 0 && month >= 1 && month <= 12 && day >= 1 && day <= monthLength(year, month);
    if (!numbers.atEnd() || !dateExists || hour > 23 || minute > 59 || second > 59) return {};
    return moment(year, month, day, hour, minute, second);
}

std::string dateText(Ticks moment, std::string_view pattern) {
    const Calendar parts = calendar(moment);
    // The first match wins, so "yyyy" must stand before "yy"; otherwise 2021 would come out as
    // "2121". Case separates MM, the month, from mm, the minute.
    const struct {
        std::string_view name;
        int value;
    } fields[] = {{"yyyy", parts.year}, {"yy", parts.year % 100}, {"MM", parts.month}, {"dd", parts.day},
                  {"HH", parts.hour},   {"mm", parts.minute},     {"ss", parts.second}};
    std::string out;
    while (!pattern.empty()) {
        const auto field = std::ranges::find_if(fields, [&](const auto& f) { return pattern.starts_with(f.name); });
        if (field == std::end(fields)) {
            out += pattern.front();
            pattern.remove_prefix(1);
        } else {
            // The length of the name is the width: "dd.MM.yy" for 5 March 2021 gives "05.03.21".
            appendDigits(out, field->value, field->name.size());
            pattern.remove_prefix(field->name.size());
        }
    }
    return out;
}

}  // namespace engine
