#pragma once

#include "engine/motion/effect_shape.h"
#include "game/match/effects/zorvane_fx_setting_object.h"

namespace zorvane {

// A row of data/effects.json: an effect that needs no layout of its own.
struct EffectRow {
    std::string name;
    engine::EffectForm form = engine::EffectForm::Burst;
    engine::Colour colour;
    float size = 1;
    float lift = 0;
    float length = 0.5f;
    bool loops = false;
    std::string text;  // the key of a word
    eFxPosType on = eFxPosType::None;
    // Added to the depth of the character that it is on. On widgets it is 0; what flies freely stands in front of all.
    int order = 0;
    FIELDS(EffectRow, void, name, form, colour, size, lift, length, loops, text, on, order)
};

std::vector<EffectRow> readEffectList();
// From here on the listed effects are templates like any other, whatever folder their key names.
void connectEffectList();

}  // namespace zorvane
