#pragma once

#include "engine/widgets/widget.h"

namespace zorvane {

// Makes an icon blink until it is switched off.
class TweenIconObject : public engine::Component {
    FIELDS(TweenIconObject, engine::Component, startColor, endColor)
public:
    void StartTween(const engine::Ref<engine::Widget>& inObject, float inTime);
    void UpdateImage(engine::Colour colour);
    void disabled() override;

private:
    engine::Ref<engine::Widget> tweenObject;
    engine::Colour startColor;
    engine::Colour endColor{1, 1, 1, 0.3f};
};

}  // namespace zorvane
