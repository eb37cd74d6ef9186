#pragma once

#include "engine/motion/sorted_visual.h"

namespace engine {

// Shows a picture in the match.
class SpriteRenderer : public SortedVisual {
    FIELDS(SpriteRenderer, SortedVisual, sprite, flipX, flipY, m_colour)
public:
    std::string sprite;  // the picture's name; "" shows nothing
    bool flipX = false;
    bool flipY = false;

    Colour colour() const { return m_colour; }
    void setColour(Colour colour);  // each part is kept between 0 and 1
    float alpha() const { return m_colour.a; }
    void setAlpha(float alpha);

    void draw(Canvas& canvas, const Seen& seen) override;

private:
    Colour m_colour;
};

}  // namespace engine
