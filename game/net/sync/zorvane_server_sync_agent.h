#pragma once

#include <string>

#include "engine/base/json.h"
#include "engine/device/web.h"
#include "engine/objects/world.h"

namespace zorvane {

// A client for web services that answer JSON to whoever holds a token. A scene brings it; it outlives its scene, and a
// second one destroys itself. The operations are routines for the caller to run: one that fails ends with an error and
// without an answer.
class ZorvaneServerSyncAgent : public engine::Component {
    FIELDS(ZorvaneServerSyncAgent, engine::Component, url_server1, url_server2, IsGlobalServer, ShowLogs)
public:
    // None when no scene has brought one.
    static engine::Ref<ZorvaneServerSyncAgent> Instance() { return s_instance; }

    std::string AccessToken;
    std::string url_server1, url_server2;  // of the global service, and of a developer's
    bool IsGlobalServer = false;
    bool ShowLogs = false;  // of every answer

    const std::string& url_server() const { return IsGlobalServer ? url_server1 : url_server2; }

    engine::Routine GetData(std::string url, engine::Action<std::string_view> Result);
    engine::Routine PostData(std::string url, std::string data, engine::WebFields headers,
                             engine::Action<std::string_view> Result);

    // The same with the answer as a record, or a list of records.
    template <class T>
    engine::Routine GetData(std::string url, engine::Action<const T&> Result) {
        return GetData(std::move(url), decoded(std::move(Result)));
    }
    template <class T>
    engine::Routine GetDataList(std::string url, engine::Action<const std::vector<T>&> Result) {
        return GetData<std::vector<T>>(std::move(url), std::move(Result));
    }
    template <class T>
    engine::Routine PostData(std::string url, std::string data, engine::WebFields headers,
                             engine::Action<const T&> Result) {
        return PostData(std::move(url), std::move(data), std::move(headers), decoded(std::move(Result)));
    }

    void created() override;

private:
    template <class T>
    static engine::Action<std::string_view> decoded(engine::Action<const T&> result) {
        return [result = std::move(result)](std::string_view text) {
            std::string why;
            const auto answer = engine::fromJson<T>(text, engine::Keys::IgnoreCase, &why);
            if (!answer) throw std::runtime_error("the answer cannot be read: " + why);
            result(*answer);
        };
    }
    static engine::Routine CoAnswer(engine::WebCall call, bool logs, engine::Action<std::string_view> Result);

    inline static engine::Ref<ZorvaneServerSyncAgent> s_instance;
};

}  // namespace zorvane
