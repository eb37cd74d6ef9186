/*
 * Sends the athletic event's requests, from its status to the report of a battle's end. The status
 * and start replies are stored in the game state before the caller is told, so the callback can
 * already read them there. The other requests store nothing here.
 */
#include "game/net/requests/athletic_requests.h"

#include "game/account/account_steps.h"
#include "game/net/protocol/league_operations.h"
#include "game/net/requests/request.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane::testPhotonServer {

using namespace steps;

void RequestAthleticStatus(OnStatus done) {
    send<Protocol::AthleticStatus>({}, [done](int result, const ResAthleticStatus* reply) {
        // Without a reply the earlier status and table row stay as they were, but the caller still
        // hears the result.
        if (reply) {
            game().AthleticStatus = std::make_shared<ResAthleticStatus>(*reply);
            game().AthleticData = tables().GetAthleticData(reply->athleticId);
        }
        done(idOf(Protocol::AthleticStatus), result);
    });
}

void RequestAthleticInfo(OnResultAndReply<ResAthleticInfo> done) { sendQuietly<Protocol::AthleticInfo>({}, done); }

void RequestAthleticBattleIn(OnResult done) { sendUnchecked<Protocol::AthleticIn>({}, resultOnly(done)); }

void RequestAthleticBattleStart(int64_t inLeaderSn, std::vector<int64_t> inCharacterSn, OnResult done) {
    const ReqAthleticStart request{.leaderSn = inLeaderSn, .teamCharacterSnList = std::move(inCharacterSn)};
    sendQuietly<Protocol::AthleticStart>(request, [done](int result, ResAthleticStart* reply) {
        // The reply is taken as non-const so that its list can be moved out instead of copied.
        if (reply) game().AthleticRewardList = std::move(reply->allRewardList);
        done(result);
    });
}

void RequestAthleticBattleEnd(int inDamage, std::vector<int> inLevelIdList, PhotonCallBack done) {
    askAndHandOn<Protocol::AthleticEnd>({.damage = inDamage, .levelIdList = std::move(inLevelIdList)}, done);
}

}  // namespace zorvane::testPhotonServer
