/*
 * Fetches, saves and opens the timed packages, and leaves storing the offers to the caller.
 */
#include "game/net/requests/time_package_requests.h"

#include "game/net/protocol/shop_operations.h"
#include "game/net/requests/request.h"

namespace zorvane::testPhotonServer {

void RequestGetTimePackage(engine::Action<const std::vector<TimePackage>&> done) {
    sendQuietly<Protocol::GetTimePackageList>({}, [done](int result, const ResGetTimePackageList* reply) {
        // The request goes out quietly, so the result is checked here. The callback follows in any
        // case, with an empty list if there is no reply.
        checkResult(result);
        done(reply ? reply->timePackages : std::vector<TimePackage>());
    });
}

void RequestSaveTimePackage(int packageId, OnSuccess done) {
    ask<Protocol::SaveTimePackage>({.timePackageId = packageId}, done);
}

void RequestOpenTimePackage(std::vector<int> packageIds, OnSuccess done) {
    ask<Protocol::OpenTimePackages>({.timePackageIds = std::move(packageIds)}, done);
}

}  // namespace zorvane::testPhotonServer
