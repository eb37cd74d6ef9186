#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/motion/sprite_renderer.h"
#include "engine/objects/world.h"

namespace zorvane {

// An older way to load, for scenes that carry this component, with some searches among the scene's objects.
class AssetLoader : public engine::Component {
    FIELDS(AssetLoader, engine::Component)
public:
    using AssetList = std::map<std::string, engine::AssetPtr>;
    static engine::Ref<AssetLoader> Instance() { return engine::world().first<AssetLoader>(); }

    // All answer on a later frame, with none where there is nothing.
    void LoadTableAsync(const std::string& assetPath, engine::Action<engine::AssetPtr> assetLoadedListener);
    void LoadAudioClipAsync(const std::string& assetPath, engine::Action<engine::AssetPtr> assetLoadedListener);
    void LoadUIAsync(const std::string& assetPath, engine::Ref<engine::Object> parent,
                     engine::Action<engine::Ref<engine::Object>> loadComplete);
    void LoadListAsync(const std::vector<std::string>& assetPathList, engine::AssetType type,
                       engine::Action<AssetList> loadComplete);
    // Ends with this component unless its object outlives the scene.
    void LoadLevelAsync(const std::string& levelName, engine::Action<> loadComplete);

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
    engine::Routine CoLoadList(std::vector<std::string> paths, engine::AssetType type,
                               engine::Action<AssetList> loadComplete);
    engine::Routine CoLoadLevel(std::string levelName, engine::Action<> loadComplete);
    void rememberColours(const engine::Object& object, bool includeSkyBox);

    std::vector<std::pair<engine::Ref<engine::SpriteRenderer>, engine::Colour>> m_courtColours;
};

}  // namespace zorvane
