#pragma once

#include "engine/app/app.h"

namespace zorvane {

// The whole game: the engine's program with what the game adds to it. `./run` and the tests start it alike.
class Game {
public:
    explicit Game(engine::AppOptions options);

    engine::App app;

private:
    // A scene, window or popup by its name.
    bool open(const std::string& name);
};

}  // namespace zorvane
