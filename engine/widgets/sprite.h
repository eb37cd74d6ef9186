#pragma once

#include "engine/widgets/widget.h"

namespace engine {

ENUM(FillFrom, Left = 0, Right = 1, Bottom = 2, Top = 3)

// What is left of an area, y down, when only a share of it is filled.
Rect filledPart(Rect whole, float share, FillFrom end);

// A named picture of an atlas. A name without a picture shows the theme's flat shape for it; an empty one shows
// nothing.
class Sprite : public Widget {
    FIELDS(Sprite, Widget, m_name, m_atlas, m_fill, m_fillFrom)
public:
    const std::string& name() const { return m_name; }
    void setName(std::string_view name);
    const std::string& atlas() const { return m_atlas; }
    void setAtlas(std::string_view name);

    // How much of it is seen, from 0 to 1.
    float fill() const { return m_fill; }
    void setFill(float share) { m_fill = std::clamp(share, 0.f, 1.f); }
    void setFillFrom(FillFrom end) { m_fillFrom = end; }

    Vec2 naturalSize();
    void resizeToNatural();

    void draw(Canvas& canvas, const Seen& seen) override;

private:
    std::string m_name;
    std::string m_atlas;
    float m_fill = 1;
    FillFrom m_fillFrom = FillFrom::Left;
};

inline void setSprite(const Ref<Sprite>& sprite, std::string_view name) {
    if (sprite) sprite->setName(name);
}

}  // namespace engine
