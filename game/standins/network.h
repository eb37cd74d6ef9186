/*
 * Answers for a server connection: the status is always "Disconnected", and GoLogoScene loads the
 * Logo scene whatever its flag says.
 */
#pragma once

#include <string_view>

#include "engine/layouts/scene.h"
#include "game/app/singletons.h"

namespace zorvane {

// No connection is ever set up.
class testPhotonServer : public zvSingleTon<testPhotonServer> {
    FIELDS(testPhotonServer, zvSingleTon<testPhotonServer>)
public:
    // Empty references until someone outside the class assigns them.
    engine::Ref<engine::Object> goLogin, goGame, goRaid;

    static void GoLogoScene(bool /*_isDisconnect*/) { engine::loadScene("Logo"); }
    static std::string_view gameServerStatus() { return "Disconnected"; }
};

}  // namespace zorvane
