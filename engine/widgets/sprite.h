#pragma once

#include "engine/widgets/pictures.h"
#include "engine/widgets/widget.h"

namespace engine {

ENUM(FillFrom, Left = 0, Right = 1, Bottom = 2, Top = 3)

// What is left of an area, y down, when only a share of it is filled.
Rect filledPart(Rect whole, float share, FillFrom end);

// A named picture, alone or from the sheet that `atlas` names. An empty name shows nothing.
class Sprite : public Widget {
    FIELDS(Sprite, Widget, m_name, m_atlas, m_fill, m_fillFrom)
public:
    const std::string& name() const { return m_name; }
    void setName(std::string_view name) { change(m_name, name); }
    const std::string& atlas() const { return m_atlas; }
    void setAtlas(std::string_view name) { change(m_atlas, name); }

    // How much of it is seen, from 0 to 1.
    float fill() const { return std::clamp(m_fill, 0.f, 1.f); }
    void setFill(float share) { m_fill = std::clamp(share, 0.f, 1.f); }
    void setFillFrom(FillFrom end) { m_fillFrom = end; }

    Vec2 naturalSize() { return art().size(); }
    void resizeToNatural();

    void draw(Canvas& canvas, const Seen& seen) override;

private:
    void change(std::string& field, std::string_view value);
    const Art& art();

    std::string m_name;
    std::string m_atlas;
    float m_fill = 1;
    FillFrom m_fillFrom = FillFrom::Left;

    Art m_art;
    bool m_stale = true;
};

inline void setSprite(const Ref<Sprite>& sprite, std::string_view name) {
    if (sprite) sprite->setName(name);
}

}  // namespace engine
