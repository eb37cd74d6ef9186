/*
 * Registers the friend operations: recommendations have a handler, while the friend list and
 * support reward are added as empty ones.
 */
#include "game/net/protocol/friend_records.h"
#include "server/operations.h"
#include "server/supporters.h"

namespace server {

void addFriendOperations(Operations& operations) {
    operations.add<Protocol::FriendRecommendList>(recommendPlayers);
    operations.addEmpty<Protocol::FriendList>();
    operations.addEmpty<Protocol::SupportReward>();
}

}  // namespace server
