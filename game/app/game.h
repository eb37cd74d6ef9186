#pragma once

#include "engine/app/app.h"
#include "game/app/phone/main_activity.h"

namespace zorvane {

// The whole game: the engine's program with what the game adds to it. `./run` and the tests start it alike.
class Game {
public:
    explicit Game(engine::AppOptions options);

    engine::App app;
    MainActivity phone{app.device};

private:
    // A scene, window or popup by its name.
    bool open(const std::string& name);
};

}  // namespace zorvane
