#include "game/net/protocol/friend_records.h"
#include "server/operations.h"

namespace server {

void addFriendOperations(Operations& operations) {
    operations.addEmpty<Protocol::FriendList>();
    operations.addEmpty<Protocol::SupportReward>();
}

}  // namespace server
