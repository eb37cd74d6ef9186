#pragma once

#include "engine/motion/effect.h"
#include "engine/motion/sorted_visual.h"

namespace engine {

ENUM(EffectForm, Burst, Ring, Aura, Rise, Fall, Stars, Trail, Circle, Target, Frame, Word,  // at their object
     Lines, Cover, Flash, Veil)                                                             // over the whole screen

// An effect of plain shapes that always faces the camera. It begins whenever its object is switched on, and runs in
// scaled time.
class EffectShape : public SortedVisual, public Lasting {
    FIELDS(EffectShape, SortedVisual, form, colour, size, lift, length, loops, text)
public:
    EffectForm form = EffectForm::Burst;
    Colour colour;
    float size = 1;  // across; of a word, the height of its letters
    float lift = 0;  // above its object
    float length = 0.5f;
    bool loops = false;
    std::string text;

    float alpha() const { return colour.a; }
    void setAlpha(float alpha) { colour.a = std::clamp(alpha, 0.f, 1.f); }
    std::optional<float> lasts() const override { return loops ? std::nullopt : std::optional(length); }

    void enabled() override;
    void lateUpdate() override;
    // Without an order of its own it lies on the widgets around it.
    void arrange(DrawOrder& order) const override;
    void draw(Canvas& canvas, const Seen& seen) override;

private:
    struct Moment {
        double time;
        Vec3 place;
    };

    void drawTrail(Canvas& canvas, const Seen& seen, float pixels) const;

    double m_began = 0;
    std::vector<Moment> m_path;  // of a trail, the oldest first
    TextLayout m_word;
};

}  // namespace engine
