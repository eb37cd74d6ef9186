/*
 * Sends web requests and hands the text of each answer to the caller's action. Both operations end
 * in CoAnswer, which waits for the call and then reports its text or its error. GetData adds the
 * bearer token as it stands when the routine is made; PostData sends only the headers it is given.
 */
#include "game/net/sync/zorvane_server_sync_agent.h"

#include "engine/base/log.h"
#include "engine/device/device.h"

namespace zorvane {

COMPONENT(ZorvaneServerSyncAgent)

void ZorvaneServerSyncAgent::created() {
    // Returning here leaves s_instance on the first agent.
    if (s_instance) return object().destroy();
    s_instance = this;
    object().keepOverScenes();
}

engine::Routine ZorvaneServerSyncAgent::GetData(std::string url, engine::Action<std::string_view> Result) {
    return CoAnswer(engine::device().web.get(std::move(url), {{"Authorization", "Bearer " + AccessToken}}), ShowLogs,
                    std::move(Result));
}

engine::Routine ZorvaneServerSyncAgent::PostData(std::string url, std::string data, engine::WebFields headers,
                                                 engine::Action<std::string_view> Result) {
    return CoAnswer(engine::device().web.post(std::move(url), std::move(data), std::move(headers)), ShowLogs,
                    std::move(Result));
}

engine::Routine ZorvaneServerSyncAgent::CoAnswer(engine::WebCall call, bool logs,
                                                 engine::Action<std::string_view> Result) {
    // The reference stays valid because call lives in the coroutine's own frame.
    co_await engine::until([&] { return call.done(); });
    if (!call.error().empty()) throw std::runtime_error("WWW download had an error:" + call.error());
    if (logs) engine::logInfo(call.text());
    Result(call.text());
}

}  // namespace zorvane
