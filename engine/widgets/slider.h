#pragma once

#include "engine/widgets/calls.h"
#include "engine/widgets/glide.h"
#include "engine/widgets/progress.h"
#include "engine/widgets/touch.h"

namespace engine {

// A bar whose value the player moves. Only those moves are told: setting the value by code tells nobody, also inside
// the handler.
class Slider : public Progress, public TouchTarget {
    FIELDS(Slider, Progress, onChange, m_thumb)
public:
    Slider();

    Event onChange;

    const Ref<Object>& thumb() const { return m_thumb; }

    void created() override;
    void disabled() override { m_grip.jump(false); }
    void pressed(Touch& touch, bool down) override;
    bool dragStarted(Touch&) override { return isEnabled(); }
    void dragged(Touch& touch, Vec2 delta) override;
    void draw(Canvas& canvas, const Seen& seen) override;

protected:
    void valueChanged() override;

private:
    // Where the thumb's middle lies, in the object's units.
    Vec2 thumbAt();
    void follow(Vec2 pixel);

    Ref<Object> m_thumb;  // without one it is drawn
    float m_grabbed = 0;  // how far right of the thumb's middle the finger holds it
    Glide m_grip{0.12f};
};

}  // namespace engine
