#include "game/content/example_load.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "engine/widgets/basic_widgets.h"
#include "game/app/zorvane_application.h"
#include "game/content/ab_downloader.h"
#include "game/content/asset_bundle_manager.h"

namespace zorvane {

COMPONENT(ExampleLoad)

namespace {

constexpr const char* kSample = "Popup_Sample";

ABDownloader& loader() { return *ABDownloader::Instance(); }

}  // namespace

void ExampleLoad::started() {
    run(CoInitialize());
    onClick(CheckAsset, [this] { run(CoCheckAsset()); });
    onClick(LoadAsset, [this] { run(CoLoadAsset("")); });
    onClick(LoadBundle, [this] { run(CoLoadBundle()); });
    onClick(LoadVariantSD, [this] { run(CoLoadAsset("sd")); });
    onClick(LoadVariantHD, [this] { run(CoLoadAsset("hd")); });
    onClick(LoadScene, [] { loader().LoadSceneAsync("Logo", false); });
}

engine::Routine ExampleLoad::CoInitialize() {
    const auto game = ZorvaneApplication::Instance();
    game->isBundleLocalTestMode = !useServerBundle;
    game->curRedirectionAdressFile_Url = game->GetRedirectionFileName();
    co_await AssetBundleManager::Instance()->Initialize();
    setText(text, "LoadComplete Manifest");
}

engine::Routine ExampleLoad::CoCheckAsset() {
    const double since = engine::realTime();
    for (const std::string& name : loader().manifest->names()) {
        const auto opening = loader().LoadBundleAsync(name, false);
        if (!opening) continue;
        co_await finished(opening);
        loader().UnloadAssetBundle(name);
    }
    report("All bundles", since);
}

engine::Routine ExampleLoad::CoLoadAsset(std::string variant) {
    const double since = engine::realTime();
    loader().DeactiveAllVariant();
    if (!variant.empty()) loader().ActiveVariant(variant);
    const auto loading = loader().LoadAssetAsync(kSample, engine::AssetType::Template, false);
    if (!loading) co_return setText(text, engine::format("{0} {1} is in no bundle", kSample, variant));
    co_await finished(loading);
    place(loading->GetAsset());
    report(kSample, since);
}

// Takes the asset out of a bundle that is open already.
engine::Routine ExampleLoad::CoLoadBundle() {
    const double since = engine::realTime();
    const auto opening = loader().LoadBundleAsync(loader().FindAssetBundleName(kSample), true);
    if (!opening) co_return;
    co_await finished(opening);
    place(loader().GetLoadedAsset(kSample));
    report(kSample, since);
}

void ExampleLoad::place(const engine::AssetPtr& asset) {
    if (asset) engine::instantiate(asset->name, &object());
}

void ExampleLoad::report(std::string_view what, double since) {
    setText(text, engine::format("{0} loaded successfully in {1:0.000} seconds", what, engine::realTime() - since));
}

}  // namespace zorvane
