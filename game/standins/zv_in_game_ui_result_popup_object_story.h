#pragma once

#include "engine/objects/component.h"

namespace zorvane {

class ZVInGameUIResultPopupObject_Story : public engine::Component {
    FIELDS(ZVInGameUIResultPopupObject_Story, engine::Component)
public:
    void OnClickBackKey() {}
};

}  // namespace zorvane
