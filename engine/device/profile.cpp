/*
 * Loads the phone's description from JSON and rescales its screen; a failed load leaves nothing of
 * the file behind.
 */
#include "engine/device/profile.h"

#include <cstdlib>

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"

namespace engine {

void DeviceProfile::setResolution(int width, int height) {
    // Needs the old size, so it comes before the new one is stored. From 1280 to 1920 wide, x is
    // 1.5 and a safe area 1200 wide becomes 1800.
    const float x = float(width) / float(screenWidth), y = float(height) / float(screenHeight);
    safeArea = {safeArea.x * x, safeArea.y * y, safeArea.width * x, safeArea.height * y};
    screenWidth = width;
    screenHeight = height;
}

DeviceProfile loadProfile(const std::string& file) {
    DeviceProfile profile;
    std::string text, why;
    if (!readFile(file, text, &why) || !readJson(text, classOf<DeviceProfile>(), &profile, Keys::Exact, &why)) {
        logError(file + ": " + why + "; the built-in device stands in, which keeps no settings");
        profile = {};
    }
    const char* home = std::getenv("HOME");
    // Replaces the "~" alone and keeps the slash: without HOME, "~/game" becomes "./game".
    if (profile.dataFolder.starts_with("~/")) profile.dataFolder.replace(0, 1, home ? home : ".");
    return profile;
}

}  // namespace engine
