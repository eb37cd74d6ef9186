/*
 * Finds the server of the game's bundles, works out which ones the cache lacks and downloads
 * those. Initialize must succeed first, since it gets the manifest and the index on which the
 * list, the sizes and the addresses rest. DownloadAssetBundle then works through the list, and for
 * each name CoDownload makes one attempt at a time while m_current shows its progress. Failures
 * travel as text in m_lastError, which the calling routine reads to decide whether to stop or what
 * to tell errorListener.
 */
#include "game/content/asset_bundle_manager.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/assets/bundle.h"
#include "engine/assets/pack.h"
#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "game/app/zorvane_application.h"
#include "game/content/ab_downloader.h"
#include "game/content/bundle_request.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

COMPONENT(AssetBundleManager)

namespace {

constexpr int kMostAttempts = 5;

// The first row of which the bundle's name holds both words tells what is coming.
constexpr struct {
    std::string_view first, second, key;
} kMessages[] = {{"outgame", "ui", "Outgame_UI"},
                 {"outgame", "fx", "Outgame_FX"},
                 {"outgame", "texture", "Outgame_Texture"},
                 {"outgame", "bg", "Outgame_Background"},
                 {"outgame", "worldmap", "Outgame_Worldmap"},
                 {"outgame", "", "Outgame"},
                 {"ingame", "ui", "Ingame_UI"},
                 {"ingame", "background", "Ingame_Background"},
                 {"ingame", "ball", "Ingame_Ball"},
                 {"ingame", "skill_fx", "Ingame_SkillFx"},
                 {"ingame", "skill", "Ingame_Skill"},
                 {"ingame", "texture", "Ingame_Texture"},
                 {"ingame", "", "Ingame"},
                 {"sound", "", "Sound"},
                 {"atlas", "", "Atlas"},
                 {"common_ui", "", "CommonUI"},
                 {"cha_", "", "Character"},
                 {"collection", "", "Collection"},
                 {"font", "", "Scene"},
                 {"scene", "", "Scene"},
                 {"texture", "", "Texture"},
                 {"database", "", "Database"},
                 {"", "", "Start"}};

bool isIn(std::string_view name, std::string_view word) { return name.find(word) != name.npos; }

}  // namespace

AssetBundleLoadStruct::AssetBundleLoadStruct(std::string name) : bundleName(std::move(name)) {
    // The first matching row wins, so narrower rows must stand before wider ones:
    // "ingame_skill_fx_01" holds "skill" too, but gets "DownloadMsg_Ingame_SkillFx". The last row
    // has to match any name, because row is used without a check for the end.
    const auto row = std::ranges::find_if(
        kMessages, [&](const auto& row) { return isIn(bundleName, row.first) && isIn(bundleName, row.second); });
    uiTextId = engine::format("DownloadMsg_{0}", row->key);
    uiText = GetUIText(uiTextId);
}

void AssetBundleLoadStruct::AssetBundleUnload(bool /*withObjects*/) {
    // The pointer is emptied before the bundle is closed, so a second call finds nothing to close.
    if (const auto bundle = std::exchange(loadedAssetBundleData.assetBundle, nullptr))
        bundle->close(engine::Bundle::Objects::Destroy);
}

void AssetBundleLoadStruct::SetLoadPercent(float fraction, float min, float max) {
    curLoadPercent = std::min(1.f, min + (max - min) * fraction);
}

bool AssetBundleManager::Check_Internet() { return engine::device().profile.online(); }

engine::Routine AssetBundleManager::Initialize() {
    if (ZorvaneApplication::Instance()->isForceBundleDownload) GameCache::instance().clear();
    isAssetBundleInit = false;
    m_lastError.clear();
    // A manifest found earlier is kept, so a repeated call does not search for the server again.
    if (!m_AssetBundleManifest) co_await CoFindBundles();
    if (m_AssetBundleManifest) {
        const auto loader = ABDownloader::Instance();
        loader->rootUrl = m_BaseDownloadingURL;
        loader->manifest = m_AssetBundleManifest;
        co_await loader->LoadManifest();
        const auto isKnown = [&](const std::string& name) { return loader->IsExistBundleName(name); };
        // One known name is enough to go on. An empty manifest ends in this error too, as none_of
        // holds for an empty list.
        if (std::ranges::none_of(m_AssetBundleManifest->names(), isKnown))
            m_lastError = "no bundle index : " + m_BaseDownloadingURL;
    }
    if (!m_lastError.empty()) {
        engine::logError(m_lastError);
        errorListener(m_lastError);
        co_return;
    }
    UpdateWillDownloadAssetBundleNameList();
    isAssetBundleInit = true;
}

// The redirection file names the server; there the manifest lies in the platform's folder and bears its name.
engine::Routine AssetBundleManager::CoFindBundles() {
    const std::string platform = ABUtil::GetPlatformName();
    std::string server = engine::device().profile.dataFolder + "/bundles";
    if (ZorvaneApplication::Instance()->isBundleLocalTestMode) {
        const std::string content = engine::assets().folder();
        for (const std::string& fault : engine::packContent(content, joinedAddress(server, platform)).faults)
            engine::logError(fault);
    } else {
        const engine::WebCall call =
            engine::device().web.get(ZorvaneApplication::Instance()->curRedirectionAdressFile_Url);
        co_await engine::until([&call] { return call.done(); });
        server = engine::trimmed(call.text());
        m_lastError = call.error();
        if (call.status() == 507 && !server.empty()) {  // the server cannot store the bundles, and says why
            m_lastError = server;
            co_return;
        }
        if (m_lastError.empty() && !isWebAddress(server)) m_lastError = "names no web address";
        if (!m_lastError.empty()) {
            m_lastError += " : " + call.address();
            co_return;
        }
    }
    m_BaseDownloadingURL = joinedAddress(server, platform);

    BundleRequest request(addressOf(platform), "");
    co_await engine::until([&request] { return request.done(); });
    if (const auto bundle = request.open(m_lastError))
        m_AssetBundleManifest = engine::Manifest::from(*bundle, &m_lastError);
    if (m_AssetBundleManifest) co_return;
    // Initialize tells failure by the text alone, so a missing manifest must not leave it empty.
    if (m_lastError.empty()) m_lastError = "no manifest";
    m_lastError += " : " + request.address();
}

std::string AssetBundleManager::addressOf(std::string_view bundle) const {
    return joinedAddress(m_BaseDownloadingURL, bundle);
}

bool AssetBundleManager::IsBundleInCache(std::string_view assetBundleName) const {
    return ABDownloader::Instance()->IsBundleInCache(assetBundleName);
}

void AssetBundleManager::UpdateWillDownloadAssetBundleNameList() {
    if (!m_AssetBundleManifest) return;
    willDownloadAssetBundleNameList.clear();
    willDownloadFileSize = downloadedFileSize = 0;
    for (const std::string& name : m_AssetBundleManifest->names()) {
        if (name == ABUtil::KEY_JSONNAME || IsBundleInCache(name)) continue;
        willDownloadAssetBundleNameList.push_back(name);
        // A bundle missing from the index adds 0, so the total may be less than what is
        // downloaded.
        willDownloadFileSize += ABDownloader::Instance()->index().size(name);
    }
}

engine::Routine AssetBundleManager::DownloadAssetBundle(engine::Action<> inOnFinish) {
    downloadedCount = 0;
    downloadedFileSize = 0;
    // The copy keeps the loop intact if the public list is rebuilt while the routine is waiting.
    const std::vector<std::string> names = willDownloadAssetBundleNameList;
    for (const std::string& name : names) {
        ++downloadedCount;
        // The cache decides, not the outcome of CoDownload. After a restart the bundles already
        // there skip this loop but are still counted, so count and size catch up.
        for (int attempt = 0; !IsBundleInCache(name); ++attempt) {
            if (!Check_Internet()) co_return askForNetwork(inOnFinish);
            // The waits before the downloads are 0, 1, 2, 3 and 4 seconds, 10 in all; when the
            // cache still lacks the bundle after the fifth, the routine ends without calling
            // inOnFinish.
            if (attempt == kMostAttempts) co_return errorListener(m_lastError);
            co_await engine::realSeconds(static_cast<float>(attempt));
            m_current.emplace(name);
            co_await CoDownload();
        }
        // The full size is added and m_current cleared with no wait between, so GetDownloadPercent
        // does not count the bundle twice.
        downloadedFileSize += ABDownloader::Instance()->index().size(name);
        m_current.reset();
        engine::assets().releaseUnused();
    }
    inOnFinish();
}

engine::Routine AssetBundleManager::CoDownload() {
    // The name lives in m_current, which must stay in place until this routine ends;
    // DownloadAssetBundle awaits it before clearing or replacing it.
    const std::string& name = m_current->bundleName;
    BundleRequest request(addressOf(name), m_AssetBundleManifest->hash(name));
    while (!request.done()) {
        // The download fills the upper half of the bundle's share: a progress of 0.4 gives 0.5 +
        // 0.5 * 0.4 = 0.7.
        m_current->SetLoadPercent(request.progress(), 0.5f, 1);
        onChangeLoadAssetBundleProgressListener();
        co_await engine::nextFrame();
    }
    if (request.open(m_lastError)) co_return;
    m_lastError += " : " + request.address();
    engine::logWarning(m_lastError);
}

void AssetBundleManager::askForNetwork(engine::Action<> inOnFinish) {
    // The routine that asked ends after this call; confirming runs a new one over the whole list
    // with the same inOnFinish.
    windows().ShowPopupConfirmMessage(
        GetUIText("BUNDLE_MESSAGE_ALERT"), GetUIText("BUNDLE_MESSAGE_NETWORK_CHECK"),
        bound(this, [this, inOnFinish = std::move(inOnFinish)] { run(DownloadAssetBundle(inOnFinish)); }));
}

int AssetBundleManager::GetDownloadPercent() const {
    if (willDownloadFileSize <= 0) return 0;
    double done = downloadedFileSize;
    // With 200 bytes in all, 100 done and a current bundle of 50 at 0.7, this makes 135, shown as
    // 67 percent.
    if (m_current) done += ABDownloader::Instance()->index().size(m_current->bundleName) * m_current->curLoadPercent;
    return static_cast<int>(std::clamp(100 * done / willDownloadFileSize, 0.0, 100.0));
}

std::string AssetBundleManager::GetTotalFileSizeString(double size) {
    return byteCountText(size, {"BYTE", "KB", "MB", "GB", "TB"});
}

}  // namespace zorvane
