#pragma once

// How a request to the game server is written, so that each operation is a few lines:
//
//     void testPhotonServer::RequestEquipItemLock(int64_t sn, bool isLock, Action<bool> done) {
//         send<Protocol::EquipItemLock>({.sn = sn, .isLock = isLock}, [done](int result, const ResEquipItemLock* reply)
//         {
//             if (reply) UpdateEquipment(reply->updateEquipItem);
//             done(result == 0);
//         });
//     }
//
// The handler runs on a later frame, also when the screen that asked is gone, and never when no answer comes. Protocol
// ids and their records belong together: include the family's records.

#include <optional>

#include "engine/base/json.h"
#include "game/net/connection/server_packet_manager.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

namespace detail {

void send(Protocol protocol, std::string body, PhotonCallBack onReply);
// Tells the player of an error.
int checkResult(int result);

}  // namespace detail

// Hands on result, protocol id and body as they arrive: nothing is checked, and the player hears nothing of an error.
template <Protocol protocol>
void sendUnchecked(const typename Operation<protocol>::Request& request, PhotonCallBack onReply) {
    detail::send(protocol, engine::toJson(request), std::move(onReply));
}

// `onReply` takes the result, which the player has been told of if it is an error, and the reply: none after an error,
// and none for a body that holds nothing. It is the handler's own, to change as it likes.
template <Protocol protocol, class OnReply>
void send(const typename Operation<protocol>::Request& request, OnReply onReply) {
    using Response = typename Operation<protocol>::Response;
    sendUnchecked<protocol>(request, [onReply = std::move(onReply)](int result, int, const std::string& body) {
        std::optional<Response> reply;
        if (detail::checkResult(result) == 0) reply = engine::fromJson<Response>(body, engine::Keys::IgnoreCase);
        onReply(result, reply ? &*reply : static_cast<Response*>(nullptr));
    });
}

}  // namespace zorvane
