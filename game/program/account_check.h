#pragma once

#include <string>
#include <vector>

namespace server {
struct Player;
}

namespace zorvane {

class zvUserData;

// Where the client's copy of an account is not what the server keeps: goods, characters, equipment, sub items, teams.
std::vector<std::string> accountDifferences(const zvUserData& client, const server::Player& kept);

}  // namespace zorvane
