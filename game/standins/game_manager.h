/*
 * Keeps the scene status in one field of a singleton, None at first. Any status may follow any
 * other.
 */
#pragma once

#include "game/app/singletons.h"

namespace zorvane {

ENUM(eScene_Status, None = 0, Login = 1, OutGame = 2, InGame = 3)

class GameManager : public MonoSingleton<GameManager> {
    FIELDS(GameManager, MonoSingleton<GameManager>)
public:
    eScene_Status SceneStatus = eScene_Status::None;
    void SetSceneStatus(eScene_Status status) { SceneStatus = status; }
};

}  // namespace zorvane
