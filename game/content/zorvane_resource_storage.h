#pragma once

#include "engine/assets/asset.h"
#include "game/app/singletons.h"

namespace zorvane {

class ZorvaneResource_CharacterObject;
enum class eResourceUseType : int;

// Finds an asset by its name or path, wherever the build keeps it: in the bundles or among the packaged resources. Only
// the last part of a path counts in bundles.
//
// The look-ups need no object of this class, and make none.
class ZorvaneResourceStorage : public zvSingleTon<ZorvaneResourceStorage> {
    FIELDS(ZorvaneResourceStorage, zvSingleTon<ZorvaneResourceStorage>)
public:
    void started() override;

    // At once; from bundles only when they are open, and then whatever its type.
    static engine::AssetPtr LoadAsset(std::string_view inAssetName, engine::AssetType inType);

    // To be run by whoever waits for it. A bundle that cannot be had is tried again each second, ten times; then, and
    // for an unknown name, the answer is none.
    static engine::Routine LoadAssetAsync(std::string inAssetName, engine::AssetType inType,
                                          engine::Action<engine::AssetPtr> inOnLoadCompleteListener);
    // Hands a template over to the template cache, under the name asked for.
    static engine::Routine LoadAssetAsync(std::string inAssetName, engine::AssetType inType,
                                          eResourceUseType inResourceUseType);

    engine::Ref<ZorvaneResource_CharacterObject> CharacterObject;
};

// Lets the engine and the tables find what they need through the asset look-up.
void connectContent();

}  // namespace zorvane
