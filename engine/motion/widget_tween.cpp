/*
 * Plays a change between two values from the component's own update, apart from the world's list
 * of tweens. m_share is the place between the values and m_direction the way it moves; show()
 * sends the share through the curve to the subclass. Being enabled means playing: switching on
 * goes to the start for the direction, and a tween that runs once switches itself off at its end.
 */
#include "engine/motion/widget_tween.h"

#include "engine/motion/appearance.h"
#include "engine/widgets/widget.h"

namespace engine {

COMPONENT(TweenPosition)
COMPONENT(TweenScale)
COMPONENT(TweenColor)
COMPONENT(TweenAlpha)
COMPONENT(TweenHeight)
COMPONENT(TweenFOV)

void WidgetTween::created() {
    if (leadsNowhere()) setEnabled(false);
}

void WidgetTween::enabled() {
    m_share = m_direction > 0 ? 0 : 1;
    m_waited = 0;
    show();
}

void WidgetTween::reset() {
    m_direction = 1;
    enabled();
}

void WidgetTween::forward() { play(1); }
void WidgetTween::backward() { play(-1); }

void WidgetTween::restart() {
    reset();
    forward();
}

void WidgetTween::play(int direction) {
    // Kept because enabled() overwrites m_share. One that already plays gets no such call and just
    // turns round where it is, though its delay begins anew.
    const float share = m_share;
    m_direction = direction;
    setEnabled(true);  // which goes to the start
    m_share = share;
    m_waited = 0;
    show();
}

void WidgetTween::update() {
    const float frame = scaledTime ? frameTime() : unscaledFrameTime();
    m_waited += frame;
    // Just the part of the frame after the delay counts: with a delay of 0.5, going from 0.48 to
    // 0.53 moves it by 0.03 seconds.
    const float step = std::min(frame, m_waited - delay);
    if (step < 0) return;
    m_share += m_direction * (duration > 0 ? step / duration : 1);

    constexpr float rounding = 0.0001f;
    const float end = m_direction > 0 ? 1 : 0;
    const float over = (m_share - end) * m_direction;
    if (over < -rounding) return show();
    if (repeat == Repeat::Loop) {
        m_share = 1 - end + m_direction * (over - std::floor(over));
    } else if (repeat == Repeat::PingPong) {
        m_direction = -m_direction;
        // The direction is turned already, so the overshoot leads back: 1.2 becomes 0.8.
        m_share = end + m_direction * std::clamp(over, 0.f, 1.f);
    } else {
        m_share = end;
    }
    show();
    if (repeat != Repeat::Once) return;
    // Switched off before the listeners hear of it, so that one of them can restart the tween
    // without being undone here.
    setEnabled(false);
    finished(*this);
}

void WidgetTween::show() {
    if (!leadsNowhere()) apply(curve.at(m_share));
}

void TweenColor::set(Colour colour) { setColour(object(), colour); }
void TweenAlpha::set(float alpha) { setOpacity(object(), alpha); }

void TweenHeight::set(float height) {
    if (const Ref<Widget> widget = object().get<Widget>()) widget->setSize(widget->width(), height);
}

void TweenFOV::set(float degrees) {
    if (const Ref<Camera> camera = object().get<Camera>()) camera->fieldOfView = degrees;
}

float restartTweens(const Tweened& what) {
    float longest = 0;
    if (!what.object()) return longest;
    for (const Ref<WidgetTween>& tween : what.object()->allBelow<WidgetTween>()) {
        tween->restart();
        longest = std::max(longest, tween->delay + tween->duration);
    }
    return longest;
}

}  // namespace engine
