#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/layouts/scene.h"
#include "engine/layouts/template.h"
#include "engine/motion/sprite_renderer.h"
#include "engine/objects/world.h"

namespace zorvane {

// An older way to load, for scenes that carry this component, with some searches among the scene's objects.
class AssetLoader : public engine::Component {
    FIELDS(AssetLoader, engine::Component)
public:
    using AssetList = std::map<std::string, engine::AssetPtr>;
    static engine::Ref<AssetLoader> Instance() { return engine::world().first<AssetLoader>(); }

    using AssetLoadedListener = engine::Action<engine::AssetPtr>;
    using LoadUICompleteListener = engine::Action<engine::Ref<engine::Object>>;
    using LoadListCompleteListener = engine::Action<AssetList>;
    using LoadLevelCompleteListener = engine::Action<>;

    // From bundles, or else from the packaged resources.
    inline static bool UseBundleTable = true, UseBundleUI = true, UseBundleSound = true, UseBundleScene = true;

    // All answer with none where there is nothing.
    engine::Routine Load(bool useBundle, std::string assetPath, engine::AssetType type, AssetLoadedListener listener);
    engine::Routine LoadTable(std::string assetPath, AssetLoadedListener listener);
    engine::Routine LoadAudioClip(std::string assetPath, AssetLoadedListener listener);
    engine::Routine LoadUI(std::string assetPath, engine::Ref<engine::Object> parent,
                           LoadUICompleteListener loadComplete);
    // The assets may be of any type.
    engine::Routine LoadList(bool useBundle, std::vector<std::string> paths, LoadListCompleteListener loadComplete);
    // A scene that replaces this one ends the routine too, unless the loader's object is kept.
    engine::Routine LoadLevel(std::string levelName, engine::SceneMode loadSceneMode,
                              LoadLevelCompleteListener loadComplete);

    // The same, run by the loader.
    void LoadTableAsync(const std::string& assetPath, const AssetLoadedListener& listener) {
        run(LoadTable(assetPath, listener));
    }
    void LoadAudioClipAsync(const std::string& assetPath, const AssetLoadedListener& listener) {
        run(LoadAudioClip(assetPath, listener));
    }
    void LoadUIAsync(const std::string& assetPath, engine::Ref<engine::Object> parent,
                     const LoadUICompleteListener& loadComplete) {
        run(LoadUI(assetPath, parent, loadComplete));
    }
    void LoadListAsync(bool useBundle, const std::vector<std::string>& paths,
                       const LoadListCompleteListener& loadComplete) {
        run(LoadList(useBundle, paths, loadComplete));
    }
    void LoadLevelAsync(const std::string& levelName, engine::SceneMode loadSceneMode,
                        const LoadLevelCompleteListener& loadComplete) {
        run(LoadLevel(levelName, loadSceneMode, loadComplete));
    }

    // The first one under a path stays.
    void AddDicLoadedResources(const std::string& assetPath, engine::AssetPtr asset) {
        _dicLoadedResources.emplace(assetPath, std::move(asset));
    }
    engine::AssetPtr GetLoadedAsset(bool useBundle, const std::string& assetPath, engine::AssetType type) const;
    // A copy under the template's own name.
    static engine::Ref<engine::Object> Instantiate(const engine::TemplatePtr& _res,
                                                   engine::Ref<engine::Object> _parent);
    template <class T>
    static engine::Ref<T> Instantiate(const engine::TemplatePtr& _res, engine::Ref<engine::Object> _parent) {
        const engine::Ref<engine::Object> made = Instantiate(_res, _parent);
        return made ? made->get<T>() : nullptr;
    }

    // The highest object above this one that is still on its layer.
    static engine::Ref<engine::Object> FindRootInTag(engine::Ref<engine::Object> tfChild);
    template <class T>
    static engine::Ref<engine::Object> FindRootHasComponent(const engine::Ref<engine::Object>& tfChild) {
        const engine::Ref<engine::Object> above = tfChild ? tfChild->parent() : nullptr;
        const engine::Ref<T> found = above ? above->getAbove<T>() : nullptr;
        return found ? &found->object() : nullptr;
    }
    // The object itself or one below it; the last child first.
    static engine::Ref<engine::Object> FindChildByName(std::string_view str, const engine::Ref<engine::Object>& form);

    // Blacks out the court, or gives it back its colours. The first call in a scene decides about the sky.
    void EnvironmentToPitchDark(bool dark, bool includeSkyBox);

private:
    void rememberColours(const engine::Object& object, bool includeSkyBox);

    AssetList _dicLoadedResources;
    std::vector<std::pair<engine::Ref<engine::SpriteRenderer>, engine::Colour>> dicMapMaterial;
};

}  // namespace zorvane
