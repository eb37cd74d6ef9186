#pragma once

#include "engine/objects/callbacks.h"
#include "engine/objects/component.h"

namespace engine {

// Tells of presses (true) and releases (false) of an object that has no class of its own for them.
class PressListener : public Component {
    FIELDS(PressListener, Component)
    HANDLERS(OnPress)
public:
    Action<bool> ACT_PRESS;

    void OnPress(bool down) { ACT_PRESS(down); }
};

}  // namespace engine
