#pragma once

#include <string>
#include <string_view>

namespace engine {

// SHA-256 as 64 lower-case digits.
std::string contentHash(std::string_view bytes);
// "" when the file cannot be read.
std::string fileHash(const std::string& file);

}  // namespace engine
