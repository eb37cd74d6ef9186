#pragma once

#include <string>
#include <string_view>

namespace zorvane::ZorvaneUtil {

// Whether a text holds a forbidden word, in capitals or not.
bool TextFilterCheck(std::string_view text);
std::string TextFilterChange(std::string text);  // each forbidden word as that many "*"

}  // namespace zorvane::ZorvaneUtil
