#include "engine/base/json.h"

namespace engine {

bool readJson(std::string_view, const Class&, void*, Keys, std::string*) { return false; }
std::string writeJson(const Class&, const void*) { return {}; }

}  // namespace engine
