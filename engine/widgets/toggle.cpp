/*
 * Keeps an on or off value and shows it by a mark or a drawn switch that slides over. A click goes
 * through setValue, which brings the looks up to date before it tells the handlers.
 */
#include "engine/widgets/toggle.h"

#include "engine/widgets/faces.h"
#include "engine/widgets/taken_clicks.h"
#include "engine/window/theme.h"

namespace engine {

COMPONENT(Toggle)

Toggle::Toggle() : Widget(StaysSeen) { Widget::setSize(76, 42); }

void Toggle::created() {
    object().getOrAdd<BoxCollider>();
    // Jumps to the first value, while later changes slide there.
    m_slide.jump(m_value);
    show(m_mark, m_value);
}

void Toggle::setValue(bool value) {
    if (value == m_value) return;
    m_value = value;
    m_slide.turn(value);
    show(m_mark, value);
    // A handler that sets the value again changes it and its looks, but does not start a second
    // round of calls.
    if (m_telling) return;
    EngineCall call;  // a handler may destroy this toggle
    m_telling = true;
    onChange(*this);
    m_telling = false;
}

void Toggle::clicked(Touch&) {
    if (!isEnabled()) return;
    world().part<TakenClicks>().taken(object());
    setValue(!m_value);
}

void Toggle::draw(Canvas& canvas, const Seen& seen) {
    if (m_mark) return;
    placeOn(canvas, seen, *this);
    const Rect track{0, 0, width(), height()};
    const float on = m_slide.value(), radius = track.height / 2;
    drawTrack(canvas, seen, track);
    Colour filled = theme().accent;
    filled.a *= on;
    drawFill(canvas, seen, track, filled);
    // At 76 by 42 the knob's middle goes from 21 to 55.
    drawKnob(canvas, seen, {lerp(radius, track.width - radius, on), radius}, radius - 4);
}

}  // namespace engine
