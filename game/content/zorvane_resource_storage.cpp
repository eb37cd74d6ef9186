#include "game/content/zorvane_resource_storage.h"

#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/layouts/template.h"
#include "engine/motion/animation.h"
#include "engine/widgets/pictures.h"
#include "game/app/zorvane_application.h"
#include "game/content/ab_downloader.h"
#include "game/content/zorvane_resource_character_object.h"
#include "game/content/zv_resource_manager.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::AssetPtr;
using engine::AssetType;

COMPONENT(ZorvaneResourceStorage)

namespace {

constexpr int kMostTries = 10;

bool usesBundles() {
    const auto application = ZorvaneApplication::existing();
    return application && application->EnableBundle;
}

// Opens the bundle that holds an asset.
engine::Routine openBundleOf(std::string assetName) {
    const engine::Ref<ABDownloader> loader = ABDownloader::Instance();
    const std::string bundle = loader->FindAssetBundleName(assetName);
    for (int tries = 0; !bundle.empty() && tries < kMostTries && !loader->IsBundleLoaded(bundle);) {
        const auto operation = loader->LoadBundleAsync(bundle, false);
        if (!operation) {  // another load holds the bundle
            co_await engine::nextFrame();
            continue;
        }
        co_await finished(operation);
        if (operation->Error().empty()) co_return;
        loader->RemoveOperation(bundle);
        ++tries;
        co_await engine::seconds(1);
    }
}

TableText tableText(std::string_view path, bool inBundle) {
    const std::string name(engine::lastPart(path));
    if (!inBundle) {
        const AssetPtr table = engine::assets().load(path, AssetType::Text);
        return table ? TableText{TableText::Ready, table->bytes} : TableText{};
    }
    const engine::Ref<ABDownloader> loader = ABDownloader::Instance();
    const std::string bundle = loader->FindAssetBundleName(name);
    if (loader->IsBundleLoaded(bundle)) {
        const AssetPtr table = loader->GetLoadedAsset(name);
        return table ? TableText{TableText::Ready, table->bytes} : TableText{};
    }
    if (bundle.empty()) return {};
    const auto operation = loader->LoadBundleAsync(bundle, false);
    if (!operation || operation->Error().empty()) return {TableText::Busy};
    loader->RemoveOperation(bundle);
    return {};
}

}  // namespace

void ZorvaneResourceStorage::started() {
    if (!CharacterObject)
        CharacterObject = engine::world().make("CharacterObjMng", &object())->add<ZorvaneResource_CharacterObject>();
}

AssetPtr ZorvaneResourceStorage::LoadAsset(std::string_view inAssetName, AssetType inType) {
    if (!usesBundles()) return engine::assets().load(inAssetName, inType);
    const auto loader = ABDownloader::existing();
    return loader ? loader->GetLoadedAsset(engine::lastPart(inAssetName)) : nullptr;
}

engine::Routine ZorvaneResourceStorage::LoadAssetAsync(std::string inAssetName, AssetType inType,
                                                       engine::Action<AssetPtr> inOnLoadCompleteListener) {
    if (usesBundles()) {
        co_await openBundleOf(std::string(engine::lastPart(inAssetName)));
        co_await engine::nextFrame();
        inOnLoadCompleteListener(LoadAsset(inAssetName, inType));
    } else {
        const engine::AssetRequest request = engine::assets().loadLater(inAssetName, inType);
        co_await engine::until([&request] { return request->done; });
        inOnLoadCompleteListener(request->asset);
    }
}

engine::Routine ZorvaneResourceStorage::LoadAssetAsync(std::string inAssetName, AssetType inType,
                                                       eResourceUseType inResourceUseType) {
    const auto keep = [inAssetName, inType, inResourceUseType](const AssetPtr&) {
        if (inType != AssetType::Template) return;
        const engine::TemplatePtr loaded = engine::world().part<engine::Templates>().find(inAssetName);
        zvResourceManager::ins()->AddLoadedPrefabCache(inAssetName, loaded, inResourceUseType);
    };
    return LoadAssetAsync(inAssetName, inType, keep);
}

void connectContent() {
    // What the program brings along is there before any bundle is open.
    const auto find = [](std::string_view name, AssetType type) {
        const AssetPtr found = ZorvaneResourceStorage::LoadAsset(name, type);
        return found && found->type == type ? found : engine::assets().load(name, type);
    };
    engine::World& world = engine::world();
    world.part<engine::Templates>().source = [find](std::string_view name) { return find(name, AssetType::Template); };
    world.part<engine::Animations>().source = [find](std::string_view name) { return find(name, AssetType::Text); };
    world.part<engine::Pictures>().source = [find](std::string_view name) { return find(name, AssetType::Texture); };
    world.part<engine::Pictures>().loader = [find](const std::string& name, engine::AssetAnswer answer) {
        const auto show = [find, name, answer](const AssetPtr& found) {
            answer(found ? found : find(name, AssetType::Texture));
        };
        ABDownloader::Instance()->run(ZorvaneResourceStorage::LoadAssetAsync(name, AssetType::Texture, show));
    };
    ZVTableJsonData::Instance().SetSource(tableText);
}

}  // namespace zorvane
