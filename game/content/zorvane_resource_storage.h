#pragma once

#include "engine/assets/asset.h"
#include "game/app/common/singletons.h"

namespace engine {
class Label;
class Progress;
}  // namespace engine

namespace zorvane {

class ZorvaneResource_CharacterObject;
enum class eResourceUseType : int;

// Finds an asset by its name or path, wherever the build keeps it: in the bundles or among the packaged resources. Only
// the last part of a path counts in bundles.
//
// The look-ups need no object of this class, and make none.
class ZorvaneResourceStorage : public zvSingleTon<ZorvaneResourceStorage> {
    FIELDS(ZorvaneResourceStorage, zvSingleTon<ZorvaneResourceStorage>, laTipText, laPercent, slGaugeBar)
public:
    void created() override;

    // At once; from bundles only when they are open, and then whatever its type.
    static engine::AssetPtr LoadAsset(std::string_view inAssetName, engine::AssetType inType);
    // A picture's parts are its `sprites`, wherever it comes from.
    static engine::AssetPtr LoadAssetWithSubAssets(std::string_view inAssetName, engine::AssetType inType) {
        return LoadAsset(inAssetName, inType);
    }
    static engine::AssetPtr GetAtlasObj(std::string_view _atlasName);  // a sprite sheet, or none

    // To be run by whoever waits for it. A bundle that cannot be had is tried again each second, ten times; then, and
    // for an unknown name, the answer is none. With `unloadable` the bundle stays open over the end of a match.
    static engine::Routine LoadAssetAsync(std::string inAssetName, engine::AssetType inType,
                                          engine::Action<engine::AssetPtr> inOnLoadCompleteListener,
                                          bool unloadable = false);
    // Hands a template over to the template cache, under the name asked for.
    static engine::Routine LoadAssetAsync(std::string inAssetName, engine::AssetType inType,
                                          eResourceUseType inResourceUseType);

    engine::Ref<ZorvaneResource_CharacterObject> CharacterObject;  // never none

    // For a scene that shows a download.
    void DisplayBundle(int currentCount, int totalCount, std::string_view assetname);
    void DisplayProgress(float progress);
    engine::Ref<engine::Label> laTipText, laPercent;
    engine::Ref<engine::Progress> slGaugeBar;
};

// Lets the engine and the tables find what they need through the asset look-up.
void connectContent();

}  // namespace zorvane
