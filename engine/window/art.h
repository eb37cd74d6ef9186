#pragma once

#include <string_view>

#include "engine/base/math.h"

namespace engine {

class Canvas;

// Draws the stand-in for a picture that does not exist: a flat shape whose kind, colour and symbol follow from its
// name by the rules of the theme. `fill` is the part shown, from the left.
void drawArt(Canvas& canvas, std::string_view name, Rect area, Colour tint = {}, float fill = 1);
// The size of the missing picture, in UI units.
Vec2 artSize(std::string_view name);

// For when the theme has changed.
void forgetArt();

}  // namespace engine
