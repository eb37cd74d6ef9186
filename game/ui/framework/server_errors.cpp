/*
 * Turns a server's result code into text for the player and handles it as an error, either with a
 * toast or by ending the session.
 */
#include "game/ui/framework/server_errors.h"

#include "engine/base/format.h"
#include "game/app/zorvane_application.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/protocol/vocabulary.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

std::string serverErrorText(int result) {
    // Result 57 is looked up as SERVER_ERROR_0057.
    const std::string& text = tables().GetUIText(engine::format("SERVER_ERROR_{0:D4}", result));
    if (!text.empty()) return text;
    const std::string_view name = engine::enumName(static_cast<ResponseResult>(result));
    return name.empty() ? engine::toText(result) : engine::format("{0} : {1}", result, name);
}

void HandleServerError(int result, const engine::Action<>& exceptionFunction) {
    const bool isOver = endsSession(result);
    if (!isOver && ZorvaneApplication::existing()) windows().ShowToastPopup(serverErrorText(result));
    // The caller's clean-up runs in both cases, and before EndSession(), so it still finds the
    // session in place. A result that ends the session shows no toast, as its text goes along with
    // EndSession().
    engine::guarded(nullptr, exceptionFunction);
    if (isOver) testPhotonServer::Instance()->EndSession(serverErrorText(result));
}

bool endsSession(int result) {
    const auto code = static_cast<ResponseResult>(result);
    return code == ResponseResult::INVALID_USER || code == ResponseResult::INVALID_USER_TOKEN;
}

}  // namespace zorvane
