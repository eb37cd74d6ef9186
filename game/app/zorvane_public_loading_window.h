#pragma once

#include "engine/objects/component.h"

namespace engine {
class Label;
class Slider;
class Texture;
}  // namespace engine

namespace zorvane {

// The panel in front of a scene change. Each time it is shown it has another picture.
class ZorvanePublicLoadingWindow : public engine::Component {
    FIELDS(ZorvanePublicLoadingWindow, engine::Component, isFadeBg, txBackgroundIMG, laTipText, slGaugeBar)
public:
    void enabled() override;
    // The match calls it when its own loading is over.
    void LoadinEnd();

    float GaugeValue() const { return gaugeValue; }
    void SetGaugeValue(float value);

private:
    bool isFadeBg = false;  // no picture
    engine::Ref<engine::Texture> txBackgroundIMG;
    engine::Ref<engine::Label> laTipText;
    engine::Ref<engine::Slider> slGaugeBar;
    float gaugeValue = 0;
};

}  // namespace zorvane
