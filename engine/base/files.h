#pragma once

#include <string>
#include <string_view>

namespace engine {

// False with the reason when the file cannot be read or written; a file that cannot be written keeps its contents.
bool readFile(const std::string& file, std::string& bytes, std::string* why = nullptr);
bool writeFile(const std::string& file, std::string_view bytes, std::string* why = nullptr);
// Returns only when the disk has it, so that it outlasts a loss of power too.
bool writeFileForGood(const std::string& file, std::string_view bytes, std::string* why = nullptr);

}  // namespace engine
