#include "game/net/requests/request.h"

#include "game/net/connection/test_photon_server.h"
#include "game/ui/framework/window_manager.h"

namespace zorvane::detail {

void send(Protocol protocol, std::string body, PhotonCallBack onReply) {
    testPhotonServer::Instance()->ReqData_ToGame(protocol, std::move(body), std::move(onReply));
}

int checkResult(int result) { return windows().CommonResultMsgPopup(result); }

}  // namespace zorvane::detail
