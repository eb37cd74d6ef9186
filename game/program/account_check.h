#pragma once

#include <string>
#include <vector>

namespace server {
struct Player;
}

namespace zorvane {

class zvUserData;

// A swap of places before a match is not told to the server.
enum class TeamOrder { Kept, Any };

// Where the client's copy of an account is not what the server keeps: goods, characters, equipment, sub items, teams,
// invitations and the room that was bought.
std::vector<std::string> accountDifferences(const zvUserData& client, const server::Player& kept,
                                            TeamOrder order = TeamOrder::Kept);

}  // namespace zorvane
