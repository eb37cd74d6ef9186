/*
 * Fetches the rewarded advertisements and reports the start and end of a view, keeping
 * account().admobData in step with the replies. A view is framed by the two watch calls, which
 * both identify it by the ad's adMobId.
 */
#include "game/net/requests/advertisement_requests.h"

#include "game/account/account_steps.h"
#include "game/net/protocol/shop_operations.h"
#include "game/net/protocol/shop_records.h"
#include "game/net/requests/request.h"

namespace zorvane::testPhotonServer {

using namespace steps;

void RequestAdvertisementInfo(OnStatus done) {
    send<Protocol::AdvertisementInfo>({}, [done](int result, const ResAdvertisementInfo* reply) {
        // Runs after errors too: without a reply the held list becomes empty, so no outdated offer
        // stays on show.
        account().admobData = reply ? reply->advinfos : std::vector<AdvertisementInfo>();
        done(idOf(Protocol::AdvertisementInfo), result);
    });
}

void RequestAdvertisementWatchStart(const AdvertisementInfo& ad, OnSuccess done) {
    send<Protocol::AdvertisementWatchStart>({.admobId = ad.adMobId}, [done](int result, const ResEmpty*) {
        if (result == 0) done(true);
    });
}

void RequestAdvertisementWatchEnd(const AdvertisementInfo& ad,
                                  engine::Action<const AdvertisementInfo*, const RewardDatabase*> done) {
    send<Protocol::AdvertisementWatchEnd>({.admobId = ad.adMobId}, [done](int, ResAdvertisementWatchEnd* reply) {
        if (!reply) return done(nullptr, nullptr);
        // The held row is replaced before the callback runs, so a callback that reads the account
        // already sees the new counts. A row with an unknown id is not added.
        for (AdvertisementInfo& held : account().admobData)
            if (reply->advinfo && held.adMobId == reply->advinfo->adMobId) held = *reply->advinfo;
        done(present(reply->advinfo), takeGains(reply->rewardDatabase));
    });
}

}  // namespace zorvane::testPhotonServer
