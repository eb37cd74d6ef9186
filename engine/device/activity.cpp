/*
 * Links the game and the platform's side in both directions: a call goes straight to the installed
 * `answer`, while a message is queued and looks up its receiver by name only when it is delivered.
 */
#include "engine/device/activity.h"

#include "engine/base/log.h"
#include "engine/device/later_calls.h"
#include "engine/objects/world.h"

namespace engine {

bool Activity::invoke(std::string_view method, const Values& arguments, Value* result) {
    if (!answer) return false;
    return guarded(nullptr, [&] {
        Value value = answer(method, arguments);
        // Written only once `answer` has returned, so a call that throws leaves the caller's value
        // untouched.
        if (result) *result = std::move(value);
    });
}

void Activity::send(std::string object, std::string method, std::string text) {
    m_later.add([object = std::move(object), method = std::move(method), text = std::move(text)] {
        const Ref<Object> receiver = world().find(object);
        if (!receiver || !receiver->send(method, text))
            logOnce(LogLevel::Warning, "nobody takes the device's message " + method + " for " + object);
    });
}

}  // namespace engine
