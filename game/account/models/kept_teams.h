#pragma once

#include <string>
#include <string_view>

namespace zorvane {

// Teams of which only the device knows. Serials begin anew in each account, so none is given what another one has kept.
std::string keptTeam(std::string_view key);
void keepTeam(std::string_view key, std::string_view text);

}  // namespace zorvane
