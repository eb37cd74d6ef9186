#include "game/net/requests/post_requests.h"

#include "game/app/game_manager.h"
#include "game/app/zorvane_time_manager.h"
#include "game/net/protocol/account_records.h"
#include "game/net/requests/request.h"

namespace zorvane {

void testPhotonServer::RequestPostList(engine::Action<int, int> done) {
    GameManager::ins()->POST_UPDATE_TIME = serverNow();
    send<Protocol::PostList>({}, [done](int result, ResPostList* reply) {
        if (reply) {
            GameManager::ins()->PostCount = reply->canReceivePostCount;
            GameManager::ins()->SetPosts(std::move(reply->postList));
        }
        done(static_cast<int>(Protocol::PostList), result);
    });
}

}  // namespace zorvane
