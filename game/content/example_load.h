#pragma once

#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/widgets/basic_widgets.h"

namespace zorvane {

// The bundle loader at work, a layout each: `./run --open ExampleLoadAsset`. They tell how long their loads took.
class ExampleLoad : public engine::Component {
    FIELDS(ExampleLoad, engine::Component, useServerBundle, text)
public:
    bool useServerBundle = false;  // else bundles that are packed on this device

    void started() override { run(CoInitialize()); }

protected:
    // Once the manifest and the index are in.
    virtual void begin() {}
    void LoadAssetUseListener(const std::string& asset, std::string_view remark = {});
    bool place(const engine::AssetPtr& asset);  // false without one
    void report(std::string_view deed, std::string_view outcome, bool hasCome, double since);

private:
    engine::Routine CoInitialize();

    engine::Ref<engine::Label> text;
};

class ExampleCheckAsset : public ExampleLoad {
    FIELDS(ExampleCheckAsset, ExampleLoad)
    void begin() override { run(DownloadAllBundles()); }
    engine::Routine DownloadAllBundles();
};

class ExampleLoadAsset : public ExampleLoad {
    FIELDS(ExampleLoadAsset, ExampleLoad)
    void begin() override;
    engine::Routine LoadAsset(std::string asset);
};

// Takes the asset out of a bundle that it has opened.
class ExampleLoadBundle : public ExampleLoad {
    FIELDS(ExampleLoadBundle, ExampleLoad)
public:
    engine::Routine LoadBundleFirst(std::string bundle, std::string asset);
    void LoadBundleFirstUseListener(std::string bundle, std::string asset);

private:
    void begin() override;
    void take(std::string_view deed, const std::string& asset, double since);
};

class ExampleLoadScene : public ExampleLoad {
    FIELDS(ExampleLoadScene, ExampleLoad)
    void begin() override;
    engine::Routine LoadScene(std::string path);
};

class ExampleLoadVariant : public ExampleLoad {
    FIELDS(ExampleLoadVariant, ExampleLoad, LoadVariantSD, LoadVariantHD)
    void begin() override;
    void load(const std::string& variant);

    engine::Ref<engine::Button> LoadVariantSD, LoadVariantHD;
};

}  // namespace zorvane
