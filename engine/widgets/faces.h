#pragma once

#include "engine/widgets/widget.h"

// The look of the widgets that players operate, where a layout gives no pictures for it.

namespace engine {

// Draws from the widget's upper left corner, y down.
void placeOn(Canvas& canvas, const Seen& seen, Widget& widget);

void drawTrack(Canvas& canvas, const Seen& seen, Rect area);
void drawFill(Canvas& canvas, const Seen& seen, Rect area, Colour colour);
// `grip` from 0 to 1: how firmly it is held.
void drawKnob(Canvas& canvas, const Seen& seen, Vec2 centre, float radius, float grip = 0);
void drawField(Canvas& canvas, const Seen& seen, Rect area, float focus);

}  // namespace engine
