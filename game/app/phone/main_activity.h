#pragma once

#include <map>
#include <string>

#include "engine/device/activity.h"

namespace engine {
class Device;
}

namespace zorvane {

// The game's own part on the phone, which its application object calls by name. On a desktop this one stands in: it
// knows the installed apps, keeps notifications, asks for permissions and signs players in with the publisher.
class MainActivity {
public:
    explicit MainActivity(engine::Device& device);
    ~MainActivity();
    MainActivity(const MainActivity&) = delete;

    std::map<std::string, std::string, std::less<>> apps = {
        {"com.google.android.play.games", "Play Games 2024.05.12 (desktop)"}};

    // Waiting to be shown, by their ids.
    struct Notification {
        int64_t delay = 0;  // milliseconds
        std::string title, message;
    };
    std::map<int, Notification> notifications;

private:
    using Value = engine::Activity::Value;
    using Values = engine::Activity::Values;

    Value carryOut(std::string_view method, const Values& arguments);
    void requestPermission(int code, const std::string& name);

    engine::Device& m_device;
    std::string m_receiver;  // the object that hears the answers
};

}  // namespace zorvane
