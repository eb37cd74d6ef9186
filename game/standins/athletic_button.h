#pragma once

#include "engine/objects/callbacks.h"
#include "engine/objects/component.h"
#include "game/tables/row.h"

namespace zorvane {

struct JAthleticData;

// Shows nothing of its own yet.
class AthleticButton : public engine::Component {
    FIELDS(AthleticButton, engine::Component)
public:
    void SetInfo(const Row<JAthleticData>& /*event*/) {}
    engine::Action<> ActUpdate;
};

}  // namespace zorvane
