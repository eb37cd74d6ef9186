#pragma once

#include "engine/motion/sorted_visual.h"
#include "engine/widgets/pictures.h"

namespace engine {

// Shows a picture in the match.
class SpriteRenderer : public SortedVisual {
    FIELDS(SpriteRenderer, SortedVisual, m_sprite, m_sheet, flipX, flipY, m_colour)
public:
    bool flipX = false;
    bool flipY = false;

    // A picture by name, alone or from a sheet; "" shows nothing.
    const std::string& sprite() const { return m_sprite; }
    const std::string& sheet() const { return m_sheet; }
    void setSprite(std::string_view name, std::string_view sheet = {});

    Colour colour() const { return m_colour; }
    void setColour(Colour colour);  // each part is kept between 0 and 1
    float alpha() const { return m_colour.a; }
    void setAlpha(float alpha);

    void draw(Canvas& canvas, const Seen& seen) override;

private:
    std::string m_sprite;
    std::string m_sheet;
    Colour m_colour;
    std::optional<Art> m_art;  // once it has been drawn
};

}  // namespace engine
