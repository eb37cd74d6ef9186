#include "game/net/requests/request.h"

#include "game/net/connection/test_photon_server.h"
#include "game/ui/framework/window_manager.h"

namespace zorvane {

void detail::send(Protocol protocol, std::string body, PhotonCallBack onReply) {
    testPhotonServer::Instance()->ReqData_ToGame(protocol, std::move(body), std::move(onReply));
}

bool checkResult(int result) { return windows().CommonResultMsgPopup(result) == 0; }

PhotonCallBack resultOnly(OnResult done) {
    return [done](int result, int, const std::string&) { done(result); };
}

}  // namespace zorvane
