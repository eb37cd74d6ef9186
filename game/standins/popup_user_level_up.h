/*
 * A component that accepts the back key and does nothing with it.
 */
#pragma once

#include "engine/objects/component.h"

namespace zorvane {

class PopupUserLevelUp : public engine::Component {
    FIELDS(PopupUserLevelUp, engine::Component)
public:
    void OnClickBackKey() {}
};

}  // namespace zorvane
