#pragma once

#include "engine/base/math.h"
#include "engine/objects/object.h"

namespace engine {

// The opacity and colour of whatever an object shows: its widget, panel or sprite.
float opacityOf(const Object& object);
void setOpacity(const Object& object, float opacity);
void setColour(const Object& object, Colour colour);

}  // namespace engine
