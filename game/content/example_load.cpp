#include "game/content/example_load.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "game/app/zorvane_application.h"
#include "game/content/ab_downloader.h"
#include "game/content/asset_bundle_manager.h"

namespace zorvane {

using engine::format;

COMPONENT(ExampleCheckAsset)
COMPONENT(ExampleLoadAsset)
COMPONENT(ExampleLoadBundle)
COMPONENT(ExampleLoadScene)
COMPONENT(ExampleLoadVariant)

namespace {

constexpr const char* kSample = "Stadium_1";
constexpr const char* kSampleScene = "Logo";

ABDownloader& loader() { return *ABDownloader::Instance(); }

}  // namespace

engine::Routine ExampleLoad::CoInitialize() {
    const auto game = ZorvaneApplication::Instance();
    game->isBundleLocalTestMode = !useServerBundle;
    game->curRedirectionAdressFile_Url = game->GetRedirectionFileName();
    co_await AssetBundleManager::Instance()->Initialize();
    if (!loader().manifest) co_return;
    setText(text, "LoadComplete Manifest");
    begin();
}

void ExampleLoad::LoadAssetUseListener(const std::string& asset, std::string_view remark) {
    const double since = engine::realTime();
    loader().LoadAssetAsync(asset, engine::AssetType::Template,
                            engine::bound(this, [this](const engine::AssetPtr& loaded) { place(loaded); }), false);
    report("LoadAssetUserListener", format("{0}{1} loaded successfully", asset, remark), since);
}

void ExampleLoad::place(const engine::AssetPtr& asset) {
    if (asset) engine::instantiate(asset->name, &object());
}

void ExampleLoad::report(std::string_view deed, std::string_view outcome, double since) {
    setText(text, format("{0}\n{1} in {2:0.000} seconds", deed, outcome, engine::realTime() - since));
}

engine::Routine ExampleCheckAsset::DownloadAllBundles() {
    const double since = engine::realTime();
    for (const std::string& name : loader().manifest->names()) {
        co_await ABDownloader::OpenBundle(name, false, 1);
        loader().UnloadAssetBundle(name);
    }
    LoadAssetUseListener(kSample);
    report("DownloadAllBundleListener", "Download successfully", since);
}

void ExampleLoadAsset::begin() { run(LoadAsset(kSample)); }

engine::Routine ExampleLoadAsset::LoadAsset(std::string asset) {
    const double since = engine::realTime();
    const auto loading = loader().LoadAssetAsync(asset, engine::AssetType::Template, false);
    if (!loading) co_return;
    co_await finished(loading);
    place(loading->GetAsset());
    report("LoadAsset", asset + " loaded successfully", since);
}

void ExampleLoadBundle::begin() { LoadBundleFirstUseListener(loader().FindAssetBundleName(kSample), kSample); }

engine::Routine ExampleLoadBundle::LoadBundleFirst(std::string bundle, std::string asset) {
    const double since = engine::realTime();
    co_await ABDownloader::OpenBundle(bundle, true, 1);
    take("LoadBundleFirst", asset, since);
}

void ExampleLoadBundle::LoadBundleFirstUseListener(std::string bundle, std::string asset) {
    const auto opened = [this, asset, since = engine::realTime()](const LoadedAssetBundle&) {
        take("LoadBundleFirstUseListener", asset, since);
    };
    loader().LoadBundleAsync(std::move(bundle), engine::bound(this, opened), true);
}

void ExampleLoadBundle::take(std::string_view deed, const std::string& asset, double since) {
    place(loader().GetLoadedAsset(asset));
    report(deed, asset + " loaded successfully", since);
}

void ExampleLoadScene::begin() {
    object().setParent(nullptr, engine::Keep::Local);
    object().keepOverScenes();
    run(LoadScene(kSampleScene));
}

engine::Routine ExampleLoadScene::LoadScene(std::string path) {
    const double since = engine::realTime();
    const auto loading = loader().LoadSceneAsync(path, engine::SceneMode::Single, false);
    if (!loading) co_return;
    co_await finished(loading);
    report("LoadScene", "Finished loading " + path, since);
}

void ExampleLoadVariant::begin() {
    onClick(LoadVariantSD, [this] { load("sd"); });
    onClick(LoadVariantHD, [this] { load("hd"); });
}

void ExampleLoadVariant::load(const std::string& variant) {
    engine::hide(LoadVariantSD);
    engine::hide(LoadVariantHD);
    loader().ActiveVariant(variant);
    LoadAssetUseListener(kSample, format(" [variant is {0}]", loader().GetActivatedVariants().front()));
}

}  // namespace zorvane
