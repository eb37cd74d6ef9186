#pragma once

#include <string>

namespace engine {

// Who this device is to a server: an id to be known by, and a key that proves it.
struct DeviceIdentity {
    std::string id, key;
};

// Drawn at random on the device's first start, and kept in a file of its own: whoever clears the settings is still the
// same player. Without a folder it lasts as long as the program.
DeviceIdentity identityIn(const std::string& dataFolder);

}  // namespace engine
