#pragma once

#include "engine/widgets/calls.h"
#include "engine/widgets/drawing.h"
#include "engine/widgets/glide.h"
#include "engine/widgets/touch.h"

namespace engine {

// Turns clicks of its object into handlers, and makes the object and all that lies on it look pressed, hovered over or
// disabled. What it shows are other widgets.
class Button : public Visual, public TouchTarget {
    FIELDS(Button, Visual, onClick, m_normal, m_hovered, m_pressed, m_disabled, m_answers)
public:
    Button() : Visual(HoldsWidgets | StaysSeen) {}

    Event onClick;

    // A disabled button is grey and deaf, unless it still `answers`: to tell why it is grey.
    void setEnabled(bool enabled, bool answers = false);
    bool takesClicks() const { return isEnabled() || m_answers; }

    // The colour of its state is the brightest that anything on the button shows.
    void setNormalColour(Colour colour) { m_normal = colour; }
    void setDisabledColour(Colour colour) { m_disabled = colour; }

    void created() override;
    void hold(Seen& below) const override;
    void disabled() override;
    void pressed(Touch& touch, bool down) override;
    void hovered(bool over) override { m_hover.turn(over); }
    void clicked(Touch& touch) override;
    void clickLost() override { m_press.turn(false); }

private:
    Colour m_normal;
    Colour m_hovered{0.93f, 0.93f, 0.93f, 1};
    Colour m_pressed{0.8f, 0.8f, 0.8f, 1};
    Colour m_disabled{0.5f, 0.5f, 0.5f, 1};
    bool m_answers = false;
    Glide m_press{0.12f}, m_hover{0.12f};
};

// The only thing that a click does from now on: a function, or an owner's method, which ends with its owner.
template <class... Handler>
void onClick(const Ref<Button>& button, Handler&&... handler) {
    if (button) button->onClick.set(std::forward<Handler>(handler)...);
}

}  // namespace engine
