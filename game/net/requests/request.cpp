/*
 * Passes a request on to the connection and looks at the answer on its way back, for the templates
 * of the header.
 */
#include "game/net/requests/request.h"

#include "game/net/connection/test_photon_server.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

void detail::send(Protocol protocol, std::string body, bool needsReply, PhotonCallBack onReply) {
    // With result 0, a body of `{}` passes when no members are due but brings the toast when they
    // are. The callback runs either way.
    const auto answered = [needsReply, onReply = std::move(onReply)](int result, int id, const std::string& reply) {
        // A record begins with a brace, and each member has its colon.
        if (result == 0 && reply.find(needsReply ? ':' : '{') == reply.npos) toast("NetworkMsg_EmptyReply");
        onReply(result, id, reply);
    };
    testPhotonServer::Instance()->ReqData_ToGame(protocol, std::move(body), answered);
}

bool checkResult(int result) { return windows().CommonResultMsgPopup(result) == 0; }

PhotonCallBack resultOnly(OnResult done) {
    return [done](int result, int, const std::string&) { done(result); };
}

}  // namespace zorvane
