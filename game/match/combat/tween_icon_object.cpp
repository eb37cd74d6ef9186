/*
 * Runs an endless back-and-forth colour tween on the component's own object and passes each colour
 * on to the widget given by the caller.
 */
#include "game/match/combat/tween_icon_object.h"

#include "engine/motion/tween.h"

namespace zorvane {

COMPONENT(TweenIconObject)

void TweenIconObject::StartTween(const engine::Ref<engine::Widget>& inObject, float inTime) {
    tweenObject = inObject;
    if (!tweenObject) return;
    engine::valueTo(object(), startColor, endColor,
                    {.time = inTime,
                     .ease = engine::Ease::Linear,
                     .repeat = engine::Repeat::PingPong,
                     .onUpdate = engine::bound(this, [this](engine::Colour colour) { UpdateImage(colour); })});
}

void TweenIconObject::UpdateImage(engine::Colour colour) {
    if (tweenObject) tweenObject->setColour(colour);
}

void TweenIconObject::disabled() {
    // Stopped first, so that no later step of the tween overwrites the start colour set next.
    engine::stopTweens(object());
    UpdateImage(startColor);
}

}  // namespace zorvane
