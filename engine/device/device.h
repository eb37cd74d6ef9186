#pragma once

#include "engine/device/activity.h"
#include "engine/device/clock.h"
#include "engine/device/identity.h"
#include "engine/device/later_calls.h"
#include "engine/device/outside.h"
#include "engine/device/profile.h"
#include "engine/device/services.h"
#include "engine/device/settings.h"
#include "engine/device/web.h"

namespace engine {

// The phone under the game, with everything the game asks of it. The newest device is the one in use; a test makes its
// own and leaves nothing behind.
class Device {
public:
    explicit Device(DeviceProfile profile = {});
    ~Device();
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;

    // Once a frame of `seconds`, before the world's step: requests go on, and answers that were due for a later frame
    // arrive.
    void step(float seconds);

    bool hasPermission(std::string_view name) const;
    // Shows the system's dialog: the game has no focus until the player has answered, on a later frame.
    void requestPermission(std::string name);

private:
    LaterCalls m_later;
    Device* m_former;
    Settings m_storeBooks;

public:
    DeviceProfile profile;
    const DeviceIdentity identity;
    Clock clock;
    Settings settings;
    Settings credentials;
    Web web;
    Outside outside;
    Activity activity;
    Services services;
};

// The device in use.
Device& device();

}  // namespace engine
