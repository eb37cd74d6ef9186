#pragma once

#include "engine/widgets/sprite.h"

namespace engine {

// A bar that is filled from 0 to 1: by a sprite of the layout, or drawn in the theme's look.
class Progress : public Widget {
    FIELDS(Progress, Widget, m_value, m_fill, m_foreground, m_fillFrom)
public:
    explicit Progress(uint8_t roles = 0);

    float value() const { return m_value; }
    void setValue(float value);
    void refresh() { valueChanged(); }  // after its size has changed
    FillFrom fillFrom() const { return m_fillFrom; }
    void setFillFrom(FillFrom end);
    // Of the filled part; the theme's accent until it is set.
    Colour fillColour() const;
    void setFillColour(Colour colour);
    Ref<Sprite> foreground() const { return m_foreground; }

    void created() override;
    void draw(Canvas& canvas, const Seen& seen) override;

protected:
    virtual void valueChanged();

private:
    float m_value = 0;
    Colour m_fill{0, 0, 0, 0};
    Ref<Sprite> m_foreground;
    FillFrom m_fillFrom = FillFrom::Left;
};

inline void setValue(const Ref<Progress>& bar, float value) {
    if (bar) bar->setValue(value);
}

}  // namespace engine
