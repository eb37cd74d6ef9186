/*
 * Loads assets by path, either out of bundles through ABDownloader or from the packaged resources,
 * and hands each to a listener. The typed loads and LoadList go through Load, which waits first
 * and then takes the result from GetLoadedAsset. Packaged assets are kept by path in
 * _dicLoadedResources, while dicMapMaterial keeps the colours of the map's sprites so that
 * darkening can be undone. The rest searches and copies objects of the scene.
 */
#include "game/content/asset_loader.h"

#include "engine/assets/assets.h"
#include "engine/base/text.h"
#include "engine/layouts/scene.h"
#include "engine/layouts/template.h"
#include "game/content/ab_downloader.h"

namespace zorvane {

using engine::AssetPtr;
using engine::AssetType;
using engine::Object;
using engine::Ref;

COMPONENT(AssetLoader)

engine::Routine AssetLoader::Load(bool useBundle, std::string assetPath, AssetType type, AssetLoadedListener listener) {
    if (useBundle) {
        co_await ABDownloader::OpenBundle(
            ABDownloader::Instance()->FindAssetBundleName(ABDownloader::GetAssetName(assetPath)), false, 1);
    } else {
        // The callback shares ownership of the flag, so it can still write to it if this routine
        // has gone by then.
        const auto answered = std::make_shared<bool>(false);
        const engine::AssetRequest request =
            engine::assets().loadLater(assetPath, type, engine::bound(this, [=, this](const AssetPtr& asset) {
                                           if (asset) AddDicLoadedResources(assetPath, asset);
                                           *answered = true;
                                       }));
        co_await engine::until([&answered] { return *answered; });
    }
    listener(GetLoadedAsset(useBundle, assetPath, type));
}

engine::Routine AssetLoader::LoadTable(std::string assetPath, AssetLoadedListener listener) {
    return Load(UseBundleTable, std::move(assetPath), AssetType::Text, std::move(listener));
}

engine::Routine AssetLoader::LoadAudioClip(std::string assetPath, AssetLoadedListener listener) {
    return Load(UseBundleSound, std::move(assetPath), AssetType::Sound, std::move(listener));
}

engine::Routine AssetLoader::LoadUI(std::string assetPath, Ref<Object> parent, LoadUICompleteListener loadComplete) {
    return Load(UseBundleUI, assetPath, AssetType::Template, [=](const AssetPtr& asset) {
        // The asset only shows that the load worked; the template itself comes from the world's
        // Templates under the same path.
        loadComplete(asset ? Instantiate(engine::world().part<engine::Templates>().find(assetPath), parent) : nullptr);
    });
}

engine::Routine AssetLoader::LoadList(bool useBundle, std::vector<std::string> paths,
                                      LoadListCompleteListener loadComplete) {
    AssetList loaded;
    for (const std::string& path : paths) {
        if (loaded.contains(path)) continue;
        // The entry is made before the load, so a path where nothing is found still appears in the
        // list, with none.
        AssetPtr& place = loaded[path];
        const auto keep = [&place](const AssetPtr& asset) { place = asset; };
        for (const engine::EnumMember& type : engine::enumList<AssetType>().members) {
            co_await Load(useBundle, path, AssetType(type.value), keep);
            if (place || useBundle) break;  // a bundle finds its assets by name alone
        }
    }
    loadComplete(std::move(loaded));
}

engine::Routine AssetLoader::LoadLevel(std::string levelName, engine::SceneMode loadSceneMode,
                                       LoadLevelCompleteListener loadComplete) {
    engine::SceneRequest scene;
    const auto begin = [&](const AssetPtr& asset) { scene = loadSceneFrom(asset, loadSceneMode); };
    co_await Load(UseBundleScene, levelName, AssetType::Template, begin);
    // Without a scene the routine ends here and loadComplete is not called.
    if (!scene) co_return;
    co_await engine::until([&scene] { return scene->done; });
    // The colours were gathered before this scene was ready, and EnvironmentToPitchDark fills the
    // table anew only when it is empty.
    dicMapMaterial.clear();
    loadComplete();
}

AssetPtr AssetLoader::GetLoadedAsset(bool useBundle, const std::string& assetPath, AssetType type) const {
    if (useBundle) return ABDownloader::Instance()->GetLoadedAsset(ABDownloader::GetAssetName(assetPath));
    const auto known = _dicLoadedResources.find(assetPath);
    if (known == _dicLoadedResources.end()) return engine::assets().load(assetPath, type);
    // A path first kept as Text gives none when asked for as Sound.
    return known->second && known->second->type == type ? known->second : nullptr;
}

Ref<Object> AssetLoader::Instantiate(const engine::TemplatePtr& _res, Ref<Object> _parent) {
    const Ref<Object> made = _res ? engine::instantiate(*_res, _parent) : nullptr;
    if (made) made->setName(_res->root().name());
    return made;
}

// With layers 5, 5 and 0 from the child upwards, the middle object is the answer.
Ref<Object> AssetLoader::FindRootInTag(Ref<Object> tfChild) {
    while (tfChild && tfChild->parent() && tfChild->parent()->layer() == tfChild->layer()) tfChild = tfChild->parent();
    return tfChild;
}

Ref<Object> AssetLoader::FindChildByName(std::string_view str, const Ref<Object>& form) {
    if (!form || form->name() == str) return form;
    // Testing before the decrement ends the loop at 0, which an unsigned index could not pass
    // below.
    for (size_t i = form->childCount(); i-- > 0;)
        if (const Ref<Object> found = FindChildByName(str, form->child(i))) return found;
    return nullptr;
}

void AssetLoader::EnvironmentToPitchDark(bool dark, bool includeSkyBox) {
    // Colours are gathered only into an empty table; a second dark call would otherwise remember
    // black, and the light could not come back.
    if (dicMapMaterial.empty())
        for (const Ref<Object>& root : engine::world().roots()) rememberColours(*root, includeSkyBox);
    for (const auto& [part, colour] : dicMapMaterial)
        if (part) part->setColour(dark ? engine::Colour{0, 0, 0, colour.a} : colour);
}

void AssetLoader::rememberColours(const Object& object, bool includeSkyBox) {
    // The descent stops at the first "Map" on each branch, since allBelow takes in what lies under
    // it; going further down would gather parts twice.
    if (object.tag() != "Map") {
        for (const Ref<Object>& child : object.children()) rememberColours(*child, includeSkyBox);
        return;
    }
    for (const auto& part : object.allBelow<engine::SpriteRenderer>(engine::Search::ActiveOnly)) {
        const bool isSky = engine::lowerCase(part->object().name()).find("sky") != std::string::npos;
        if (includeSkyBox || !isSky) dicMapMaterial.emplace_back(part, part->colour());
    }
}

}  // namespace zorvane
