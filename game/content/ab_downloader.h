#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/manifest.h"
#include "game/app/common/singletons.h"
#include "game/content/ab_index.h"
#include "game/content/ab_load_operation.h"
#include "game/content/bundle_request.h"

namespace engine {
enum class Platform : int;
}

namespace zorvane {

namespace ABUtil {

inline constexpr std::string_view KEY_JSONNAME = "ABData";  // the index

// The folder of this platform's bundles, which is the manifest's name too; "" where there are none.
std::string GetPlatformName();
std::string GetPlatformForAssetBundles(engine::Platform platform);

}  // namespace ABUtil

struct LoadedAssetBundle {
    std::shared_ptr<engine::Bundle> assetBundle;
    int referencedCount = 1;
    void SetAssetBundle(std::shared_ptr<engine::Bundle> bundle) { *this = {std::move(bundle)}; }
};

using LoadBundleCompleteListener = engine::Action<const LoadedAssetBundle&>;
using LoadAssetCompleteListener = engine::Action<engine::AssetPtr>;

// Opens bundles with everything they depend on and loads assets and scenes from them.
//
// A bundle has one operation at a time. A load that gives none is asked for again on a later frame; one that ended with
// an error needs `RemoveOperation` first.
class ABDownloader : public zvSingleTon<ABDownloader> {
    FIELDS(ABDownloader, zvSingleTon<ABDownloader>)
public:
    // Where the bundles are: a web address or a local folder, with the platform's folder.
    std::string rootUrl;
    std::shared_ptr<const engine::Manifest> manifest;

    engine::RoutineHandle Initialize() { return run(LoadManifest()); }
    // The manifest, unless there is one, and the index. Reports what it cannot get.
    engine::Routine LoadManifest();
    void SetABDataDictionary(std::string_view abDataString) { m_index.read(abDataString); }
    const ABIndex& index() const { return m_index; }

    // Both are "" for an asset that the index does not know.
    std::string FindAssetBundleName(std::string_view assetName) const;
    std::string FindAssetPath(std::string_view assetName) const;
    bool IsExistBundleName(std::string_view bundleName) const { return m_index.hasBundle(bundleName); }
    static std::string GetAssetName(std::string_view assetPath);  // its last part
    static std::string GetFileSizeString(double size);            // "2kb"
    bool IsBundleInCache(std::string_view assetBundleName) const;
    bool IsBundleLoaded(std::string_view assetBundleName) const { return GetLoadedAssetBundle(assetBundleName); }
    bool IsBundleOfAssetLoaded(std::string_view assetName) const {
        return IsBundleLoaded(FindAssetBundleName(assetName));
    }

    // With `unloadable` a bundle stays open over the end of a match whatever its name.
    std::shared_ptr<ABLoadBundleOperation> LoadBundleAsync(std::string_view assetBundleName, bool unloadable);
    std::shared_ptr<ABLoadAssetOperation> LoadAssetAsync(std::string_view assetName, engine::AssetType type,
                                                         bool unloadable);
    std::shared_ptr<ABLoadAssetOperation> LoadAssetAsync(std::string_view assetBundleName, std::string_view assetName,
                                                         engine::AssetType type, bool unloadable);
    std::shared_ptr<ABLoadLevelOperation> LoadSceneAsync(std::string_view sceneName, engine::SceneMode loadSceneMode,
                                                         bool unloadable);
    std::shared_ptr<ABLoadLevelOperation> LoadLevelAsync(std::string_view assetBundleName, std::string_view levelPath,
                                                         engine::SceneMode loadSceneMode, bool unloadable);

    // Waits until a bundle is open, whoever is loading it, or has failed so many times a second apart. To be run by
    // whoever waits for it.
    static engine::Routine OpenBundle(std::string assetBundleName, bool unloadable, int mostTries);
    // The same with a listener, which hears of a bundle only once it is open, and of an asset only when its load could
    // begin.
    void LoadBundleAsync(std::string assetBundleName, LoadBundleCompleteListener listener, bool unloadable);
    void LoadAssetAsync(std::string_view assetName, engine::AssetType type, LoadAssetCompleteListener listener,
                        bool unloadable);
    void LoadAssetAsync(std::string_view assetBundleName, std::string_view assetName, engine::AssetType type,
                        LoadAssetCompleteListener listener, bool unloadable);

    // At once, from a bundle that is open; a picture brings its sprites.
    engine::AssetPtr GetLoadedAsset(std::string_view assetName) const;
    engine::AssetPtr GetLoadedAssetWithSubAsset(std::string_view assetPath) const { return GetLoadedAsset(assetPath); }

    const engine::TextMap<LoadedAssetBundle>& getDicLoadedAssetBundles() const { return dicLoadedAssetBundles; }
    const engine::TextMap<std::vector<std::string>>& getDicDependencies() const { return dicDependencies; }
    const std::vector<std::string>& getUnloadableList() const { return unloadableList; }

    void ActiveVariant(std::string variant) { activatedVariantList.push_back(std::move(variant)); }
    void DeactiveVariant(std::string_view variant);
    void DeactiveAllVariant() { activatedVariantList.clear(); }
    const std::vector<std::string>& GetActivatedVariants() const { return activatedVariantList; }

    // Objects made from a closed bundle stay.
    void UnloadAssetBundle(std::string_view assetBundleName);
    void FindUnloadAssetBundle(std::string_view assetName) { UnloadAssetBundle(FindAssetBundleName(assetName)); }
    // At the end of a match: all but those that are to stay.
    void UnloadAllAssetBundle();
    // Cancels and forgets everything about one bundle.
    void RemoveOperation(std::string_view assetBundleName);

private:
    struct Request {
        BundleRequest bundle;
        int referencedCount = 1;
    };

    const LoadedAssetBundle* GetLoadedAssetBundle(std::string_view assetBundleName, std::string* error = nullptr) const;
    std::string remapVariant(std::string_view assetBundleName) const;
    template <class Operation, class... Args>
    std::shared_ptr<Operation> startOperation(const std::string& bundle, bool unloadable, Args&&... args);
    void LoadAssetBundle(const std::string& name);
    void LoadDependencies(const std::string& name);
    bool LoadAssetBundleInternal(const std::string& name);
    void AddToUnloableList(const std::string& name, bool unloadable);
    void release(const std::string& name);
    void close(const std::string& name);

    engine::Routine CoAnswerBundle(std::string name, LoadBundleCompleteListener listener, bool unloadable);
    engine::Routine CoPump();
    void finishRequests();
    bool advanceOperations();
    bool isComing(const std::string& name) const;

    ABIndex m_index;
    engine::TextMap<LoadedAssetBundle> dicLoadedAssetBundles;
    engine::TextMap<Request> dicDownloadingWWWs;
    engine::TextMap<std::string> dicDownloadingErrors;
    engine::TextMap<std::shared_ptr<ABLoadOperation>> dicInProgressOperations;
    engine::TextMap<std::vector<std::string>> dicDependencies;
    std::vector<std::string> activatedVariantList;
    std::vector<std::string> unloadableList;  // those that stay open
    engine::RoutineSlot m_pump;               // runs only while there is something to wait for
};

}  // namespace zorvane
