#pragma once

#include "engine/objects/object.h"

namespace engine {
class Texture;
}

namespace zorvane {

// Lets a wave run through a gauge.
class GaugeWave : public engine::Component {
    FIELDS(GaugeWave, engine::Component, rect)
public:
    void started() override;
    void update() override;

private:
    engine::Ref<engine::Texture> TextureWave;
    engine::Rect rect;  // the part of the wave that is seen
};

}  // namespace zorvane
