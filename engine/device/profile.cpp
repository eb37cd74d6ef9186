#include "engine/device/profile.h"

#include <cstdlib>
#include <fstream>
#include <sstream>

#include "engine/base/json.h"
#include "engine/base/log.h"

namespace engine {

void DeviceProfile::setResolution(int width, int height) {
    const float x = float(width) / float(screenWidth), y = float(height) / float(screenHeight);
    safeArea = {safeArea.x * x, safeArea.y * y, safeArea.width * x, safeArea.height * y};
    screenWidth = width;
    screenHeight = height;
}

DeviceProfile loadProfile(const std::filesystem::path& file) {
    std::ifstream in(file);
    std::stringstream text;
    text << in.rdbuf();
    std::string why = "there is no such file";
    DeviceProfile profile;
    if (auto read = in ? fromJson<DeviceProfile>(text.str(), Keys::Exact, &why) : std::nullopt)
        profile = std::move(*read);
    else
        logError(file.string() + ": " + why + "; the built-in device stands in, which keeps no settings");
    const char* home = std::getenv("HOME");
    if (home && profile.dataFolder.starts_with("~/")) profile.dataFolder.replace(0, 1, home);
    return profile;
}

}  // namespace engine
