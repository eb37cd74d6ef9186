#include "game/net/requests/time_package_requests.h"

#include "game/net/protocol/shop_records.h"
#include "game/net/requests/request.h"

namespace zorvane {

using engine::Action;

void testPhotonServer::RequestGetTimePackage(Action<const std::vector<TimePackage>&> done) {
    send<Protocol::GetTimePackageList>({}, [done](int, const ResGetTimePackageList* reply) {
        done(reply ? reply->timePackages : std::vector<TimePackage>());
    });
}

void testPhotonServer::RequestSaveTimePackage(int packageId, Action<bool> done) {
    send<Protocol::SaveTimePackage>({.timePackageId = packageId},
                                    [done](int result, const ResSaveTimePackage*) { done(result == 0); });
}

void testPhotonServer::RequestOpenTimePackage(std::vector<int> packageIds, Action<bool> done) {
    send<Protocol::OpenTimePackages>({.timePackageIds = std::move(packageIds)},
                                     [done](int result, const ResOpenTimePackages*) { done(result == 0); });
}

}  // namespace zorvane
