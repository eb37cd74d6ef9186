#include "game/content/asset_loader.h"

#include "engine/base/text.h"
#include "engine/layouts/scene.h"
#include "engine/layouts/template.h"
#include "game/content/zorvane_resource_storage.h"

namespace zorvane {

using engine::AssetPtr;
using engine::AssetType;
using engine::Object;
using engine::Ref;

COMPONENT(AssetLoader)

void AssetLoader::LoadTableAsync(const std::string& assetPath, engine::Action<AssetPtr> assetLoadedListener) {
    run(ZorvaneResourceStorage::LoadAssetAsync(assetPath, AssetType::Text, std::move(assetLoadedListener)));
}
void AssetLoader::LoadAudioClipAsync(const std::string& assetPath, engine::Action<AssetPtr> assetLoadedListener) {
    run(ZorvaneResourceStorage::LoadAssetAsync(assetPath, AssetType::Sound, std::move(assetLoadedListener)));
}

void AssetLoader::LoadUIAsync(const std::string& assetPath, Ref<Object> parent,
                              engine::Action<Ref<Object>> loadComplete) {
    const auto make = [=](const AssetPtr&) { loadComplete(engine::instantiate(assetPath, parent)); };
    run(ZorvaneResourceStorage::LoadAssetAsync(assetPath, AssetType::Template, make));
}

void AssetLoader::LoadListAsync(const std::vector<std::string>& assetPathList, AssetType type,
                                engine::Action<AssetList> loadComplete) {
    run(CoLoadList(assetPathList, type, std::move(loadComplete)));
}

engine::Routine AssetLoader::CoLoadList(std::vector<std::string> paths, AssetType type,
                                        engine::Action<AssetList> loadComplete) {
    AssetList loaded;
    for (const std::string& path : paths) {
        if (loaded.contains(path)) continue;
        AssetPtr& place = loaded[path];
        const auto keep = [&place](const AssetPtr& asset) { place = asset; };
        co_await ZorvaneResourceStorage::LoadAssetAsync(path, type, keep);
    }
    loadComplete(std::move(loaded));
}

void AssetLoader::LoadLevelAsync(const std::string& levelName, engine::Action<> loadComplete) {
    run(CoLoadLevel(levelName, std::move(loadComplete)));
}

engine::Routine AssetLoader::CoLoadLevel(std::string levelName, engine::Action<> loadComplete) {
    const engine::SceneRequest scene = engine::loadScene(levelName);
    if (!scene) co_return;
    co_await engine::until([&scene] { return scene->done; });
    m_courtColours.clear();
    loadComplete();
}

Ref<Object> AssetLoader::FindRootInTag(Ref<Object> tfChild) {
    while (tfChild && tfChild->parent() && tfChild->parent()->layer() == tfChild->layer()) tfChild = tfChild->parent();
    return tfChild;
}

Ref<Object> AssetLoader::FindChildByName(std::string_view str, const Ref<Object>& form) {
    if (!form || form->name() == str) return form;
    for (size_t i = form->childCount(); i-- > 0;)
        if (const Ref<Object> found = FindChildByName(str, form->child(i))) return found;
    return nullptr;
}

void AssetLoader::EnvironmentToPitchDark(bool dark, bool includeSkyBox) {
    if (m_courtColours.empty())
        for (const Ref<Object>& root : engine::world().roots()) rememberColours(*root, includeSkyBox);
    for (const auto& [part, colour] : m_courtColours)
        if (part) part->setColour(dark ? engine::Colour{0, 0, 0, colour.a} : colour);
}

void AssetLoader::rememberColours(const Object& object, bool includeSkyBox) {
    if (object.tag() != "Map") {
        for (const Ref<Object>& child : object.children()) rememberColours(*child, includeSkyBox);
        return;
    }
    for (const auto& part : object.allBelow<engine::SpriteRenderer>(engine::Search::ActiveOnly)) {
        const bool isSky = engine::lowerCase(part->object().name()).find("sky") != std::string::npos;
        if (includeSkyBox || !isSky) m_courtColours.emplace_back(part, part->colour());
    }
}

}  // namespace zorvane
