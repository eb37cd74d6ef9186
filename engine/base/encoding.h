#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/math.h"

namespace engine {

// For a part of a web or mail address: everything but letters, digits and "-_.~" becomes %XX, a blank %20.
std::string percentEscaped(std::string_view text);

// Bytes travel as std::string.
std::string toBase64(std::string_view bytes);
// None when the text is not whole, padded Base64.
std::optional<std::string> fromBase64(std::string_view text);

// Six hexadecimal digits, red, green and blue, or eight with the opacity; none for anything else.
std::optional<Colour> colourFromHex(std::string_view digits);

}  // namespace engine
