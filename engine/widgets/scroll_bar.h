#pragma once

#include "engine/widgets/calls.h"
#include "engine/widgets/glide.h"
#include "engine/widgets/touch.h"
#include "engine/widgets/widget.h"

namespace engine {

// Shows which part of a content is in sight, and moves there. It lies along its longer side; where everything is in
// sight it is gone. Only the player's moves are told.
class ScrollBar : public Widget, public TouchTarget {
    FIELDS(ScrollBar, Widget, m_value, m_barSize, m_inverted, onChange)
public:
    Event onChange;

    ScrollBar() { Widget::setSize(10, 320); }

    float value() const { return m_value; }  // 0 at the left or at the top, unless it is inverted
    void setValue(float value) { m_value = std::clamp(value, 0.f, 1.f); }
    float barSize() const { return m_barSize; }  // the share that is in sight
    void setBarSize(float size) { m_barSize = std::clamp(size, 0.f, 1.f); }
    bool inverted() const { return m_inverted; }

    void created() override;
    void disabled() override { m_grip.jump(false); }
    void pressed(Touch& touch, bool down) override;
    bool dragStarted(Touch&) override { return isEnabled(); }
    void dragged(Touch& touch, Vec2 delta) override;
    void draw(Canvas& canvas, const Seen& seen) override;

private:
    // The part that is gripped, y down from the widget's upper left corner.
    Rect thumb();
    void follow(Vec2 pixel);
    Vec2 fingerAt(Vec2 pixel);

    float m_value = 0;
    float m_barSize = 1;
    bool m_inverted = false;
    Vec2 m_grabbed;  // where the finger holds the thumb, from its corner
    Glide m_grip{0.15f};
};

}  // namespace engine
