#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/manifest.h"
#include "game/app/common/singletons.h"
#include "game/content/ab_downloader.h"

namespace zorvane {

// The bundle on its way, as players are told of it.
struct AssetBundleLoadStruct {
    explicit AssetBundleLoadStruct(std::string name);

    std::string bundleName;
    std::string uiTextId;
    std::string uiText;
    float curLoadPercent = 0;  // 0 to 1
    LoadedAssetBundle loadedAssetBundleData;

    void SetLoadPercent(float fraction, float min = 0, float max = 1);
    void SetLoadedAssetBundle(LoadedAssetBundle record) { loadedAssetBundleData = std::move(record); }
    void AssetBundleUnload(bool withObjects);  // either way
};

// Brings the game's content to the device while the player logs in: finds the bundles' server, tells what is missing
// and downloads it, one bundle after another. The loader opens them later.
class AssetBundleManager : public zvSingleTon<AssetBundleManager> {
    FIELDS(AssetBundleManager, zvSingleTon<AssetBundleManager>)
public:
    // Finds out what there is to download. Without success `isAssetBundleInit` stays false and the error is told.
    engine::Routine Initialize();
    bool isAssetBundleInit = false;
    std::vector<std::string> willDownloadAssetBundleNameList;
    double willDownloadFileSize = 0;  // bytes
    void UpdateWillDownloadAssetBundleNameList();
    bool IsBundleInCache(std::string_view assetBundleName) const;

    // Downloads the list. Without a network the player is warned, and their confirmation starts over; a bundle that
    // keeps failing ends it with an error.
    engine::Routine DownloadAssetBundle(engine::Action<> inOnFinish);
    int downloadedCount = 0;  // the place of the current one in the list, from 1
    const std::optional<AssetBundleLoadStruct>& curLoadAssetBundleData() const { return m_current; }
    int GetDownloadPercent() const;

    engine::Action<> onChangeLoadAssetBundleProgressListener;  // each frame of a download
    engine::Action<std::string> errorListener;

    const std::string& baseDownloadingURL() const { return m_BaseDownloadingURL; }
    static std::string GetTotalFileSizeString(double size);  // "15MB"
    static bool Check_Internet();

private:
    engine::Routine CoFindBundles();
    engine::Routine CoDownload();
    void askForNetwork(engine::Action<> inOnFinish);
    std::string addressOf(std::string_view bundle) const;

    std::string m_BaseDownloadingURL;
    std::shared_ptr<const engine::Manifest> m_AssetBundleManifest;
    std::optional<AssetBundleLoadStruct> m_current;
    double downloadedFileSize = 0;
    std::string m_lastError;
};

}  // namespace zorvane
