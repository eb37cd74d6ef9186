/*
 * Sends one game request as JSON text and reports whether SendOperation accepted it.
 */
#include "game/net/connection/zv_network_controller.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/net/protocol/parameters.h"

namespace zorvane {

bool ZVNetworkController::SendRequest(Protocol protocolId, const std::string& json) {
    // Returning here keeps the success line below out of the log for a refused request.
    if (!SendOperation(requestOf(protocolId, json), eServerType::Game)) return false;
    engine::logInfo(engine::format("{0} sent, {1} bytes", engine::enumName(protocolId), json.size()));
    return true;
}

}  // namespace zorvane
