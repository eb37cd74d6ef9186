#pragma once

#include "engine/base/math.h"
#include "engine/device/service_script.h"

namespace engine {

ENUM(Platform, Android = 0, iOS = 1, Windows = 2, MacOS = 3, Web = 4, Other = 5)
ENUM(Reachability, None = 0, Carrier = 1, Local = 2)
ENUM(Language, Other = 0, English = 1, Korean = 2, Japanese = 3, ChineseSimplified = 4, ChineseTraditional = 5)

// The phone that the program poses as. Whatever a real device would report or let the game set stands here.
struct DeviceProfile {
    Platform platform = Platform::Android;
    std::string systemText = "Android OS 12 / API-31";  // the API level follows the first "-"
    std::string model = "Phone";
    Language language = Language::Korean;
    std::string timeZone;  // "+09:00"; empty: the zone of the machine
    int screenWidth = 1280;
    int screenHeight = 720;
    Rect safeArea = {0, 0, 1280, 720};
    int frameRate = 60;
    bool staysAwake = false;
    bool runsInBackground = false;
    Reachability reachability = Reachability::Local;
    float battery = -1;                           // 0 to 1; -1 when unknown
    std::vector<std::string> permissions;         // granted
    std::vector<std::string> refusedPermissions;  // the player says no when asked
    std::string advertisingId;
    std::string applicationVersion = "1.0.0";
    std::string dataFolder;  // a leading "~/" is the user's home
    ServiceScript services;

    FIELDS(DeviceProfile, void, platform, systemText, model, language, timeZone, screenWidth, screenHeight, safeArea,
           frameRate, staysAwake, runsInBackground, reachability, battery, permissions, refusedPermissions,
           advertisingId, applicationVersion, dataFolder, services)

    // The safe area keeps its share of the screen.
    void setResolution(int width, int height);
    bool online() const { return reachability != Reachability::None; }
};

// A file that cannot be read is reported, and the built-in phone stands in.
DeviceProfile loadProfile(const std::string& file);

}  // namespace engine
