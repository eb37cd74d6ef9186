#pragma once

#include <string>

#include "engine/objects/object.h"

namespace engine {
class Label;
class Panel;
}  // namespace engine

namespace zorvane {

// Shows a text on one line, and lets it run through the panel on its object when it is too long for that.
class MovingLabel : public engine::Component {
    FIELDS(MovingLabel, engine::Component, m_TargetLabel, MOVING_SPEED, MARGIN_FRONT, MARGIN_BETWEEN, TIME_START_DELAY)
public:
    void started() override;
    void fixedUpdate() override;
    void disabled() override { reset(); }

private:
    void takeText();
    void reset();
    engine::Routine CoMove();

    engine::Ref<engine::Label> m_TargetLabel;  // with its pivot on the left
    float MOVING_SPEED = 30;
    float MARGIN_FRONT = 10;
    float MARGIN_BETWEEN = 30;
    float TIME_START_DELAY = 1.5f;

    engine::Ref<engine::Panel> m_Panel;
    engine::Ref<engine::Object> m_TargetLabel_Clone;
    std::string m_curString;
    engine::RoutineSlot m_coMovingProcesss;
};

}  // namespace zorvane
