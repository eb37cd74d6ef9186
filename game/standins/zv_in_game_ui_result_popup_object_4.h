/*
 * Accepts the back key without acting on it and keeps no state.
 */
#pragma once

#include "engine/objects/component.h"

namespace zorvane {

class ZVInGameUIResultPopupObject_4 : public engine::Component {
    FIELDS(ZVInGameUIResultPopupObject_4, engine::Component)
public:
    void OnClickBackKey() {}
};

}  // namespace zorvane
