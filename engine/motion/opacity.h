#pragma once

#include "engine/objects/object.h"

namespace engine {

// Of whatever an object shows: its widget, panel or sprite.
float opacityOf(const Object& object);
void setOpacity(const Object& object, float opacity);

}  // namespace engine
