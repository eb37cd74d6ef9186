/*
 * Runs sample loads through ABDownloader and shows on a label whether they came and how long they
 * took. CoInitialize chooses the source of the bundles, waits for the AssetBundleManager and then
 * calls begin, which each example overrides to start its own kind of load. Some wait in a routine
 * and others pass a callback; both take the time before the load starts and hand it to report at
 * the end.
 */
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
    // The two flags are opposites: without useServerBundle the application is in its local test
    // mode. Both settings are made before Initialize starts.
    game->isBundleLocalTestMode = !useServerBundle;
    game->curRedirectionAdressFile_Url = game->GetRedirectionFileName();
    co_await AssetBundleManager::Instance()->Initialize();
    // Without a manifest begin is not called. The examples count on this: DownloadAllBundles uses
    // the manifest without a test.
    if (!loader().manifest) co_return;
    setText(text, "LoadComplete Manifest");
    begin();
}

void ExampleLoad::LoadAssetUseListener(const std::string& asset, std::string_view remark) {
    const double since = engine::realTime();
    // Put together now and captured by value, because asset and remark are only borrowed and may
    // be gone when the callback runs.
    const std::string outcome = format("{0}{1} loaded successfully", asset, remark);
    const auto loaded = engine::bound(this, [this, outcome, since](const engine::AssetPtr& sample) {
        report("LoadAssetUserListener", outcome, place(sample), since);
    });
    // For an asset that no bundle holds, such as a variant's, the loader does not call.
    if (loader().FindAssetBundleName(asset).empty()) return loaded(nullptr);
    loader().LoadAssetAsync(asset, engine::AssetType::Template, loaded, false);
}

// The test comes first so that a null asset is never read. False also when instantiate yields
// nothing.
bool ExampleLoad::place(const engine::AssetPtr& asset) { return asset && engine::instantiate(asset->name, &object()); }

// The caller's place has run before this is entered, so its time is counted too. A start at 10 and
// an end at 11.25 show as 1.250 seconds, also after a failure.
void ExampleLoad::report(std::string_view deed, std::string_view outcome, bool hasCome, double since) {
    setText(text,
            format("{0}\n{1} in {2:0.000} seconds", deed, hasCome ? outcome : "Failed", engine::realTime() - since));
}

engine::Routine ExampleCheckAsset::DownloadAllBundles() {
    const double since = engine::realTime();
    bool haveAllCome = true;
    // One bundle after another: each is waited for, checked while it is still open, and unloaded
    // before the next. A failure stays in haveAllCome but does not end the loop.
    for (const std::string& name : loader().manifest->names()) {
        co_await ABDownloader::OpenBundle(name, false, 1);
        haveAllCome &= loader().IsBundleLoaded(name);
        loader().UnloadAssetBundle(name);
    }
    report("DownloadAllBundleListener", "Download successfully", haveAllCome, since);
    // Started after the report, so the sample's load is not part of the time shown.
    loader().LoadAssetAsync(kSample, engine::AssetType::Template,
                            engine::bound(this, [this](const engine::AssetPtr& sample) { place(sample); }), false);
}

void ExampleLoadAsset::begin() { run(LoadAsset(kSample)); }

// The name is taken by value because the routine outlives the call: a reference to the temporary
// string made from kSample would be dead after the first wait.
engine::Routine ExampleLoadAsset::LoadAsset(std::string asset) {
    const double since = engine::realTime();
    const auto loading = loader().LoadAssetAsync(asset, engine::AssetType::Template, false);
    // The loader may return null; then there is nothing to wait for and the report says "Failed".
    if (loading) co_await finished(loading);
    report("LoadAsset", asset + " loaded successfully", loading && place(loading->GetAsset()), since);
}

void ExampleLoadBundle::begin() { LoadBundleFirstUseListener(loader().FindAssetBundleName(kSample), kSample); }

engine::Routine ExampleLoadBundle::LoadBundleFirst(std::string bundle, std::string asset) {
    const double since = engine::realTime();
    co_await ABDownloader::OpenBundle(bundle, true, 1);
    take("LoadBundleFirst", asset, since);
}

void ExampleLoadBundle::LoadBundleFirstUseListener(std::string bundle, std::string asset) {
    // The start time is taken when the callback is made, before the load. The opened bundle is
    // ignored, as take asks the loader for the asset by name.
    const auto opened = [this, asset, since = engine::realTime()](const LoadedAssetBundle&) {
        take("LoadBundleFirstUseListener", asset, since);
    };
    loader().LoadBundleAsync(std::move(bundle), engine::bound(this, opened), true);
}

void ExampleLoadBundle::take(std::string_view deed, const std::string& asset, double since) {
    report(deed, asset + " loaded successfully", place(loader().GetLoadedAsset(asset)), since);
}

void ExampleLoadScene::begin() {
    // The object leaves its parent and is kept over scenes before the load begins, so that it is
    // still there to report when the new scene is in.
    object().setParent(nullptr, engine::Keep::Local);
    object().keepOverScenes();
    run(LoadScene(kSampleScene));
}

engine::Routine ExampleLoadScene::LoadScene(std::string path) {
    const double since = engine::realTime();
    const auto loading = loader().LoadSceneAsync(path, engine::SceneMode::Single, false);
    if (loading) co_await finished(loading);
    report("LoadScene", "Finished loading " + path, loading && loading->Error().empty(), since);
}

void ExampleLoadVariant::begin() {
    onClick(LoadVariantSD, [this] { load("sd"); });
    onClick(LoadVariantHD, [this] { load("hd"); });
}

void ExampleLoadVariant::load(const std::string& variant) {
    // Both buttons go, so that only one variant can be chosen.
    engine::hide(LoadVariantSD);
    engine::hide(LoadVariantHD);
    // The variant must be active before the load, and before its name is read back for the remark.
    loader().ActiveVariant(variant);
    LoadAssetUseListener(kSample, format(" [variant is {0}]", loader().GetActivatedVariants().front()));
}

}  // namespace zorvane
