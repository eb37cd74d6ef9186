#pragma once

#include <optional>
#include <string_view>

namespace engine {

// Whole numbers from real ones; the name tells where the fraction goes. A value beyond the range gives its nearer
// end, NaN gives 0.
int toInt(double value);       // cut off, towards zero
int floorToInt(double value);  // down
int roundToInt(double value);  // to the nearest, a half to the even neighbour

// Reads a decimal number with blanks around it allowed; none when anything else stands there or the type cannot
// hold it. T is int, int64_t, float or double.
template <class T>
std::optional<T> parseNumber(std::string_view text);

}  // namespace engine
