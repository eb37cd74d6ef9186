#pragma once

#include "engine/widgets/calls.h"
#include "engine/widgets/glide.h"
#include "engine/widgets/touch.h"
#include "engine/widgets/widget.h"

namespace engine {

// On or off, changed by a click. Without a mark of its own it draws a switch. A disabled one ignores clicks, while a
// button on the same object still has them.
class Toggle : public Widget, public TouchTarget {
    FIELDS(Toggle, Widget, m_value, onChange, m_mark)
public:
    Toggle();

    bool value() const { return m_value; }
    // Tells the handlers when the value really differs, except from inside one of them.
    void setValue(bool value);
    Event onChange;

    void created() override;
    void clicked(Touch& touch) override;
    void draw(Canvas& canvas, const Seen& seen) override;

private:
    bool m_value = false;
    Ref<Object> m_mark;  // shown while it is on
    Glide m_slide{0.15f};
    bool m_telling = false;
};

inline void setValue(const Ref<Toggle>& toggle, bool value) {
    if (toggle) toggle->setValue(value);
}

}  // namespace engine
