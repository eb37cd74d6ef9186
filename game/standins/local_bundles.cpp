#include "game/standins/local_bundles.h"

#include "engine/assets/assets.h"
#include "engine/assets/pack.h"
#include "engine/device/device.h"
#include "game/content/ab_downloader.h"

namespace zorvane {

engine::Routine openLocalBundles() {
    const std::string folder = engine::device().profile.dataFolder + "/bundles/" + GetPlatformName();
    for (const std::string& fault : engine::packContent(engine::assets().folder(), folder).faults)
        engine::logError(fault);
    const engine::Ref<ABDownloader> loader = ABDownloader::Instance();
    loader->rootUrl = folder;
    loader->manifest = nullptr;
    co_await loader->LoadManifest();
    for (const char* const bundle : {"common_ui", "common_sound"})
        if (const auto opening = loader->LoadBundleAsync(bundle, false)) co_await finished(opening);
}

}  // namespace zorvane
