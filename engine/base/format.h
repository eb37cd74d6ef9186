#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

// A value for a placeholder. It refers to the text it was made from, so it lives no longer than the call.
class FormatValue {
public:
    FormatValue(std::integral auto value) : m_value(static_cast<int64_t>(value)) {}
    FormatValue(float value) : m_value(value) {}
    FormatValue(double value) : m_value(value) {}
    FormatValue(bool value) : m_value(std::string_view(value ? "True" : "False")) {}
    FormatValue(char) = delete;
    FormatValue(const char* text) : m_value(std::string_view(text)) {}
    FormatValue(const std::string& text) : m_value(std::string_view(text)) {}
    FormatValue(std::string_view text) : m_value(text) {}

    // False, with `out` unchanged, when `style` is not one of the styles below.
    bool appendTo(std::string& out, std::string_view style) const;

private:
    std::variant<int64_t, float, double, std::string_view> m_value;
};

// The text of one value. Numbers take a style:
//   "N0", "N2"   grouped by "," with that many decimals      "F1"  the same without groups
//   "D2", "00"   whole, with at least that many digits
//   "0.0", "0.##", "#.##"   a digit for each 0, at most one for each #
// Halves go away from zero. Without a style a float shows up to 7 digits and a double up to 15, without trailing
// zeros.
std::string toText(const FormatValue& value, std::string_view style = {});

std::string formatList(std::string_view pattern, std::initializer_list<FormatValue> values);

// Fills "{0}" and "{1:N0}" with the values of that position. The pattern may come from a table: a placeholder that
// has no value or an unknown style stays as it is written, and inserted text is not searched for placeholders.
template <class Pattern, class... Values>
requires std::convertible_to<Pattern, std::string_view> std::string format(Pattern&& pattern, Values&&... values) {
    return formatList(pattern, {FormatValue(values)...});
}

}  // namespace engine
