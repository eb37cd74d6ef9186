/*
 * Answers the calls that the game makes by name to the phone's activity. The constructor hooks
 * carryOut() into the device, which picks a branch by the method's name. A result goes back either
 * as the return value or as a message to the object named in m_receiver. SetMessageObjectName
 * therefore has to come before the calls that answer by message.
 */
#include "game/app/phone/main_activity.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/device/device.h"
#include "game/tables/ui_text.h"

namespace zorvane {

namespace {

// What the caller left out, or sent as another type, reads as blank.
template <class T>
T argument(const engine::Activity::Values& arguments, size_t place) {
    // get_if gives null for another type instead of throwing, so a number sent as int64_t but read
    // as int comes out as 0.
    const T* const value = place < arguments.size() ? std::get_if<T>(&arguments[place]) : nullptr;
    return value ? *value : T();
}

}  // namespace

MainActivity::MainActivity(engine::Device& device) : m_device(device) {
    device.activity.answer = [this](std::string_view method, const Values& arguments) {
        return carryOut(method, arguments);
    };
}

// The hooked lambda captures `this`, so it must be gone before the object is. The device has to
// outlive this object.
MainActivity::~MainActivity() { m_device.activity.answer = nullptr; }

MainActivity::Value MainActivity::carryOut(std::string_view method, const Values& arguments) {
    const auto text = [&](size_t place) { return argument<std::string>(arguments, place); };
    const auto reply = [&](const char* message, std::string answer) {
        m_device.activity.send(m_receiver, message, std::move(answer));
    };
    // A lambda, so that `apps` is searched only in the branches that ask about an app.
    const auto app = [&] { return apps.find(text(0)); };

    if (method == "SetMessageObjectName") {
        m_receiver = text(0);
        reply("onCreateJava", "ready");
    } else if (method == "GetAppVersion") {
        reply("OnGetAppVersion", app() == apps.end() ? "" : app()->second);
    } else if (method == "CompareVersion") {
        // Only presence counts: "0" for an app in `apps`, "1" for one that is not.
        reply("OnCompareVersion", app() == apps.end() ? "1" : "0");
    } else if (method == "HasApp") {
        return app() != apps.end();
    } else if (method == "GetPlayServicesStatus") {
        return 0;
    } else if (method == "CheckGooglePlayServices") {
        reply("OnCheckGooglePlayServices", "0");
    } else if (method == "STCheckPermission") {
        return m_device.hasPermission(text(0));
    } else if (method == "CheckPermission") {
        reply("OnCheckPermission", m_device.hasPermission(text(0)) ? "1" : "0");
    } else if (method == "RequestPermission") {
        requestPermission(argument<int>(arguments, 0), text(1));
    } else if (method == "SendLocalPush") {
        const int64_t delay = argument<int64_t>(arguments, 0);
        // The id comes last in the arguments, and a second push with the same id replaces the
        // first.
        notifications[argument<int>(arguments, 3)] = {delay, text(1), text(2)};
        // The message is a key into the UI texts, and is stored as the key. Whole seconds are
        // logged: 4500 ms reads as 4.
        engine::logInfo(engine::format("in {0} s the phone shows: {1}", delay / 1000, GetUIText(text(2))));
    } else if (method == "CancelLocalPush") {
        // The id is the third argument here, but the fourth in SendLocalPush.
        notifications.erase(argument<int>(arguments, 2));
    } else if (method == "SendLudoviaLogin") {
        m_device.activity.send(text(0), "GetUnityMessageLudoviaUserData",
                               m_device.identity.id + ",guest," + m_device.identity.key);
    }
    return {};
}

void MainActivity::requestPermission(int code, const std::string& name) {
    const bool refused = engine::contains(m_device.profile.refusedPermissions, name);
    // Worked out before the request below, which may change what hasPermission() says. A
    // permission already held counts as granted even if the profile lists it as refused.
    const bool granted = m_device.hasPermission(name) || !refused;
    m_device.requestPermission(name);
    m_device.activity.send(m_receiver, granted ? "OnRequestPermission_Granted" : "OnRequestPermission_Denied",
                           std::to_string(code));
}

}  // namespace zorvane
