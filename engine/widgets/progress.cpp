/*
 * Keeps a share from 0 to 1 and shows it in one of two ways. With a foreground sprite,
 * valueChanged() passes the share and the direction on to it and draw() does nothing; without one,
 * draw() paints track and filling itself.
 */
#include "engine/widgets/progress.h"

#include "engine/widgets/faces.h"
#include "engine/window/theme.h"

namespace engine {

COMPONENT(Progress)

Progress::Progress(uint8_t roles) : Widget(roles) { Widget::setSize(300, 16); }

void Progress::created() { valueChanged(); }

void Progress::setValue(float value) {
    value = std::clamp(value, 0.f, 1.f);
    if (value == m_value) return;
    m_value = value;
    valueChanged();
}

void Progress::setFillFrom(FillFrom end) {
    m_fillFrom = end;
    valueChanged();
}

// An alpha of 0 stands for a colour that is not set.
Colour Progress::fillColour() const { return m_fill.a > 0 ? m_fill : theme().accent; }

void Progress::setFillColour(Colour colour) {
    m_fill = colour;
    if (m_foreground) m_foreground->setColour(colour);
}

void Progress::valueChanged() {
    // Clamped here too, for a value that did not come through setValue().
    m_value = std::clamp(m_value, 0.f, 1.f);
    if (!m_foreground) return;
    m_foreground->setFillFrom(m_fillFrom);
    m_foreground->setFill(m_value);
}

void Progress::draw(Canvas& canvas, const Seen& seen) {
    if (m_foreground) return;
    placeOn(canvas, seen, *this);
    const Rect track{0, 0, width(), height()};
    drawTrack(canvas, seen, track);
    if (m_value == 0) return;
    // However little is filled, its round ends are whole.
    const bool upright = m_fillFrom == FillFrom::Bottom || m_fillFrom == FillFrom::Top;
    const float length = upright ? track.height : track.width, thickness = upright ? track.width : track.height;
    // At 300 by 16, a value of 0.5 fills 16 + 284 * 0.5 = 158 units, a share of about 0.53.
    const float share = length > thickness ? (thickness + (length - thickness) * m_value) / length : 1;
    drawFill(canvas, seen, filledPart(track, share, m_fillFrom), fillColour());
}

}  // namespace engine
