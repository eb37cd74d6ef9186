#pragma once

#include "engine/objects/callbacks.h"
#include "engine/objects/component.h"

namespace zorvane {

// Lets the close button of a plain panel hide it.
class zvWindowBase : public engine::Component {
    FIELDS(zvWindowBase, engine::Component)
    HANDLERS(OnClickClose)
public:
    virtual void OnClickClose();

    engine::Action<> onClickCloseListener;
};

}  // namespace zorvane
