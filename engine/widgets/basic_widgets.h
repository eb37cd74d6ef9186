#pragma once

// What most screens are made of.

#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "engine/widgets/label.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/texture.h"
#include "engine/widgets/toggle.h"
