#pragma once

#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace zorvane {

// The bundle loader at work: `./run --open ExampleLoad`. Each button loads in another way and tells how long it took.
class ExampleLoad : public engine::Component {
    FIELDS(ExampleLoad, engine::Component, useServerBundle, text, CheckAsset, LoadAsset, LoadBundle, LoadScene,
           LoadVariantSD, LoadVariantHD)
public:
    bool useServerBundle = false;  // else bundles that are packed on this device

    void started() override;

private:
    engine::Routine CoInitialize();
    engine::Routine CoCheckAsset();
    engine::Routine CoLoadAsset(std::string variant);
    engine::Routine CoLoadBundle();
    void place(const engine::AssetPtr& asset);
    void report(std::string_view what, double since);

    engine::Ref<engine::Label> text;
    engine::Ref<engine::Button> CheckAsset, LoadAsset, LoadBundle, LoadScene, LoadVariantSD, LoadVariantHD;
};

}  // namespace zorvane
