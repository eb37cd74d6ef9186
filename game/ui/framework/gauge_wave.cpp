/*
 * Slides the visible part of a texture sideways and starts over at the end.
 */
#include "game/ui/framework/gauge_wave.h"

#include "engine/widgets/texture.h"

namespace zorvane {

COMPONENT(GaugeWave)

void GaugeWave::started() {
    TextureWave = object().get<engine::Texture>();
    rect.width = 0.7f;
}

void GaugeWave::update() {
    // A step per update: from 0, the jump back comes after about 75 of them.
    rect.x += 0.001f;
    if (rect.x >= 0.075f) rect.x = 0;
    if (TextureWave) TextureWave->setUv(rect);
}

}  // namespace zorvane
