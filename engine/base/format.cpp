/*
 * Turns numbers and text into text, by styles and by patterns with numbered placeholders.
 * formatList copies a pattern and hands the values to appendTo, which copies text as it is and
 * sends numbers to appendNumber. There a finite number becomes a Decimal, is rounded on its
 * decimal digits and is written by append. An unknown style gives false before anything is
 * written, which lets callers fall back.
 */
#include "engine/base/format.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

namespace engine {

namespace {

// The decimal digits of a number: 0.d1d2d3.. times ten to the power of `point`. Zero has no digits.
struct Decimal {
    // Characters '0' to '9', valid up to `count`. An int64_t needs at most 19 and the shortest
    // form of a double at most 17.
    std::array<char, 24> digits;
    int count = 0;
    // 123.4 has the digits 1234 and point 3; 0.05 has the digit 5 and point -1.
    int point = 0;
    bool negative = false;

    explicit Decimal(int64_t value) : negative(value < 0) {
        // Negated as unsigned, because the smallest int64_t has no positive counterpart.
        const uint64_t size = negative ? -static_cast<uint64_t>(value) : static_cast<uint64_t>(value);
        count = point = static_cast<int>(std::to_chars(digits.begin(), digits.end(), size).ptr - digits.begin());
        dropZeros();
    }

    // The shortest digits that name the value, so that 1.005 is a half of a hundredth and not a little less.
    template <std::floating_point T>
    explicit Decimal(T value) : negative(std::signbit(value)) {
        std::array<char, 32> text;
        const char* end = std::to_chars(text.begin(), text.end(), std::abs(value), std::chars_format::scientific).ptr;
        const char* exponent = std::find(text.cbegin(), end, 'e') + 1;
        for (const char* c = text.begin(); c != exponent - 1; ++c)
            if (*c != '.') digits[count++] = *c;
        // from_chars takes no plus sign.
        if (*exponent == '+') ++exponent;
        std::from_chars(exponent, end, point);
        // Scientific form has one digit before the point and this form has none: 1.5e+02 becomes
        // 0.15 times ten to the power of 3.
        ++point;
        dropZeros();
    }

    // Keeps the first `kept` digits; a half goes away from zero.
    void round(int kept) {
        if (kept >= count) return;
        // With a negative `kept` even the first digit lies below the rounding place, so the result
        // is zero.
        const bool up = kept >= 0 && digits[kept] >= '5';
        count = std::max(kept, 0);
        if (up) {
            while (count > 0 && digits[count - 1] == '9') --count;
            if (count > 0) {
                ++digits[count - 1];
            } else {
                // 9.99 kept to two digits loses all its nines and becomes the digit 1, with the
                // point moved from 1 to 2: 10.
                digits[count++] = '1';
                ++point;
            }
        }
        dropZeros();
    }

    // Places outside the digits read as zeros, which lets append pad on both sides.
    char at(int index) const { return index >= 0 && index < count ? digits[index] : '0'; }

private:
    void dropZeros() {
        while (count > 0 && digits[count - 1] == '0') --count;
        if (count == 0) point = 0;
    }
};

struct Style {
    int whole = 1;  // digits before the point, at least
    int decimals = 0, mostDecimals = 0;
    bool grouped = false;
};

void append(std::string& out, const Decimal& number, const Style& style) {
    // Zero gets no minus, so -0.4 without decimals shows as 0.
    if (number.negative && number.count > 0) out += '-';
    for (int place = std::max(number.point, style.whole); place > 0; --place) {
        out += number.at(number.point - place);
        // The comma follows places 4, 7 and so on, counted from the point: 1234567 becomes
        // 1,234,567.
        if (style.grouped && place > 1 && place % 3 == 1) out += ',';
    }
    // The difference is negative for 1200, whose digits 12 end before the point.
    const int decimals = std::max(number.count - number.point, style.decimals);
    if (decimals > 0) out += '.';
    for (int i = 0; i < decimals; ++i) out += number.at(number.point + i);
}

// A letter with its number, as in "N0".
bool parseNamed(std::string_view text, Style& style) {
    const char letter = text.front();
    text.remove_prefix(1);
    int count = letter == 'D' ? 1 : 2;
    if (!text.empty()) {
        // Two digits at most keep the padding below 100 places.
        if (text.size() > 2 || text.find_first_not_of("0123456789") != text.npos) return false;
        std::from_chars(text.data(), text.data() + text.size(), count);
    }
    if (letter == 'D') {
        style.whole = count;
    } else {
        style.decimals = style.mostDecimals = count;
        style.grouped = letter == 'N';
    }
    return letter == 'N' || letter == 'F' || letter == 'D';
}

// Placeholders for digits, as in "0.##".
bool parseDrawn(std::string_view text, Style& style) {
    if (text.find_first_not_of("0#.") != text.npos) return false;
    const size_t point = std::min(text.find('.'), text.size());
    const std::string_view decimals = text.substr(std::min(point + 1, text.size()));
    if (decimals.find('.') != decimals.npos) return false;
    // A # before the point asks for no digit, so 0.5 under "#.##" shows as .5.
    style.whole = static_cast<int>(std::ranges::count(text.substr(0, point), '0'));
    // Without a 0, rfind gives npos and the sum wraps to 0. For "0.0#" this gives one decimal at
    // least and two at most.
    style.decimals = static_cast<int>(decimals.rfind('0') + 1);
    style.mostDecimals = static_cast<int>(decimals.size());
    return true;
}

bool parseStyle(std::string_view text, Style& style) {
    return std::string_view("0#.").find(text.front()) == std::string_view::npos ? parseNamed(text, style)
                                                                                : parseDrawn(text, style);
}

template <class Number>
bool appendNumber(std::string& out, Number value, std::string_view styleText) {
    if constexpr (std::is_floating_point_v<Number>) {
        if (!std::isfinite(value)) {
            out += std::isnan(value) ? "NaN" : value < 0 ? "-Infinity" : "Infinity";
            return true;
        }
    }
    Decimal number(value);
    Style style;
    if (!styleText.empty()) {
        if (!parseStyle(styleText, style)) return false;
        // 1234.567 with N2 has point 4, so it keeps 6 digits and shows as 1,234.57.
        number.round(number.point + style.mostDecimals);
    } else if constexpr (std::is_floating_point_v<Number>) {
        // These are significant digits, not decimals: the double 0.30000000000000004 keeps 15 and
        // shows as 0.3.
        number.round(std::is_same_v<Number, float> ? 7 : 15);
    }
    append(out, number, style);
    return true;
}

// The placeholder that `text` begins with; its length is 0 when there is none.
struct Placeholder {
    size_t length = 0;
    size_t index = 0;
    std::string_view style;

    explicit Placeholder(std::string_view text) {
        const size_t close = text.find('}');
        if (close == text.npos) return;
        // An empty, signed or too large index is an error. `end` goes no further than the closing
        // brace, so it can be read below.
        const auto [end, error] = std::from_chars(text.data() + 1, text.data() + close, index);
        if (error != std::errc()) return;
        if (*end == ':')
            style = text.substr(end + 1 - text.data(), text.data() + close - end - 1);
        else if (*end != '}')
            return;
        // Set last, so that every early return leaves the length 0.
        length = close + 1;
    }
};

}  // namespace

bool FormatValue::appendTo(std::string& out, std::string_view style) const {
    return std::visit(
        [&](auto value) {
            if constexpr (std::is_same_v<decltype(value), std::string_view>) {
                out += value;
                return true;
            } else {
                return appendNumber(out, value, style);
            }
        },
        m_value);
}

std::string toText(const FormatValue& value, std::string_view style) {
    std::string out;
    // The failed call left `out` as it was, and without a style each value can be written.
    if (!value.appendTo(out, style)) value.appendTo(out, {});
    return out;
}

std::string formatList(std::string_view pattern, std::initializer_list<FormatValue> values) {
    std::string out;
    out.reserve(pattern.size() + 12 * values.size());
    while (true) {
        const size_t open = std::min(pattern.find('{'), pattern.size());
        out += pattern.substr(0, open);
        pattern.remove_prefix(open);
        if (pattern.empty()) return out;
        const Placeholder place(pattern);
        if (place.length > 0 && place.index < values.size() && values.begin()[place.index].appendTo(out, place.style)) {
            pattern.remove_prefix(place.length);
        } else {
            // Only the brace is copied and the search goes on right behind it, so "{{0}}" with the
            // value 5 gives "{5}".
            out += '{';
            pattern.remove_prefix(1);
        }
    }
}

}  // namespace engine
