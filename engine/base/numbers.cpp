/*
 * Converts doubles and text to numbers without undefined results: what is out of range is clamped,
 * and text that isn't wholly a number gives nothing.
 */
#include "engine/base/numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <limits>

#include "engine/base/text.h"

namespace engine {

int toInt(double value) {
    // `clamp` would let NaN through to the cast.
    if (std::isnan(value)) return 0;
    constexpr double least = std::numeric_limits<int>::min(), greatest = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(value, least, greatest));
}

int floorToInt(double value) { return toInt(std::floor(value)); }

// Halves go to the even neighbour in the default rounding mode: 2.5 gives 2, 3.5 gives 4.
int roundToInt(double value) { return toInt(std::nearbyint(value)); }

template <class T>
std::optional<T> parseNumber(std::string_view text) {
    text = trimmed(text);
    // `from_chars` takes no plus sign. "+-5" keeps its own and so fails, instead of reading as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Leftover characters count as failure, as in "12px".
    if (error != std::errc() || end != text.data() + text.size()) return {};
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(value)) return {};
    return value;
}

template std::optional<int> parseNumber(std::string_view);
template std::optional<int64_t> parseNumber(std::string_view);
template std::optional<float> parseNumber(std::string_view);
template std::optional<double> parseNumber(std::string_view);

}  // namespace engine
