#include "engine/device/device.h"
#include "engine/objects/world.h"
#include "game/login/platform_settings.h"

namespace zorvane {

// Posts the push message that its layout holds, to try the way of pushes.
class GcmSender : public engine::Component {
    FIELDS(GcmSender, engine::Component, urlGcm, json)
    HANDLERS(OnButtonGcm)
public:
    void OnButtonGcm() { run(CoSend()); }

private:
    engine::Routine CoSend() {
        const engine::WebCall call = engine::device().web.post(
            urlGcm, json,
            {{"Authorization", "key=" + platformSettings.pushServerKey}, {"Content-Type", "application/json"}});
        co_await engine::until([&call] { return call.done(); });
        engine::logInfo(call.error().empty() ? call.text() : call.error());
    }

    std::string urlGcm, json;
};
COMPONENT(GcmSender)

}  // namespace zorvane
