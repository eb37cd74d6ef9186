/*
 * Hands an event to the phone's activity with the publisher's user id; without an activity the
 * event is dropped.
 */
#include "game/login/saphrel_event.h"

#include "engine/device/activity.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"

namespace zorvane {

void SaphrelEvent::SendEvent(SaphrelEventType type, std::vector<std::string> args) {
    constexpr size_t kTexts = 6;
    // Pads short lists and cuts long ones: 2 texts become 6, and so do 8.
    args.resize(kTexts);
    if (engine::Activity* const phone = ZorvaneApplication::Instance()->GetActivity())
        phone->call("SendSaphrelEvent", account().userData.ludoviaLoginData.userId, static_cast<int>(type), args);
}

}  // namespace zorvane
