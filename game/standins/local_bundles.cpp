/*
 * Opens content from this device: local mode goes on, the bundle index is prepared, then two
 * shared bundles are opened in turn.
 */
#include "game/standins/local_bundles.h"

#include "game/app/zorvane_application.h"
#include "game/content/ab_downloader.h"
#include "game/content/asset_bundle_manager.h"

namespace zorvane {

engine::Routine openLocalBundles() {
    // Set ahead of Initialize, so the flag already holds while that runs.
    ZorvaneApplication::Instance()->isBundleLocalTestMode = true;
    co_await AssetBundleManager::Instance()->Initialize();
    for (const char* const bundle : {"common_ui", "common_sound"})
        if (const auto opening = ABDownloader::Instance()->LoadBundleAsync(bundle, false)) co_await finished(opening);
}

}  // namespace zorvane
