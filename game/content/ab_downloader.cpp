/*
 * Fetches bundles from a web address or a local folder and loads assets and scenes out of them. A
 * load goes through startOperation, which files the wanted bundles in dicDownloadingWWWs and an
 * operation in dicInProgressOperations, then wakes the pump. On each frame CoPump moves finished
 * requests to dicLoadedAssetBundles or dicDownloadingErrors, then starts the operations whose
 * bundles are open and fails those that cannot go on. Open bundles are counted by reference, and
 * unloadableList names those that stay after a match. LoadManifest has to run first, since hashes,
 * variants and dependencies come from the manifest and asset names are looked up in the index.
 */
#include "game/content/ab_downloader.h"

#include <algorithm>

#include <climits>

#include "engine/assets/assets.h"
#include "engine/assets/bundle.h"
#include "engine/assets/content.h"
#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/log.h"
#include "engine/device/device.h"

namespace zorvane {

namespace {

// Asked for by bundle name, because looking it up by asset name would need the index that it
// holds.
constexpr std::string_view kIndexBundle = "abdata";

// What only one match or scene needs; such a bundle closes with the match.
constexpr std::string_view unloadContainsTextList[] = {"cha_", "ingame_background_", "sound_bgm_",
                                                       "charactercutscene_"};

// The listener is not called at all when no operation could begin. After a failed load it is
// called, with no asset, so it has to check for null.
engine::Routine CoAnswerAsset(std::shared_ptr<ABLoadAssetOperation> operation, LoadAssetCompleteListener listener) {
    if (!operation) co_return;
    co_await finished(operation);
    listener(operation->GetAsset());
}

}  // namespace

COMPONENT(ABDownloader)

std::string ABUtil::GetPlatformName() { return GetPlatformForAssetBundles(engine::device().profile.platform); }

// The results are joined to rootUrl as folder and manifest names, so they must match the names
// under which the bundles are stored.
std::string ABUtil::GetPlatformForAssetBundles(engine::Platform platform) {
    switch (platform) {
        case engine::Platform::Android:
            return "Android";
        case engine::Platform::iOS:
            return "iOS";
        case engine::Platform::Windows:
            return "Windows";
        case engine::Platform::MacOS:
            return "OSX";
        case engine::Platform::Web:
            return "WebGL";
        case engine::Platform::Other:
            break;
    }
    return "";
}

// Can be run again: a manifest that is already there is kept, and only the index is read anew.
// Without a manifest it stops before the index.
engine::Routine ABDownloader::LoadManifest() {
    if (!manifest) {
        BundleRequest request(joinedAddress(rootUrl, ABUtil::GetPlatformName()), "");
        co_await engine::until([&] { return request.done(); });
        std::string why;
        const auto bundle = request.open(why);
        if (bundle) manifest = engine::Manifest::from(*bundle, &why);
        if (!manifest) {
            engine::logError(engine::format("no manifest from {0}: {1}", request.address(), why));
            co_return;
        }
    }
    // A load gives null while another operation holds the index bundle, so it is asked for on and
    // on until one begins.
    std::shared_ptr<ABLoadAssetOperation> index;
    co_await engine::until([&] {
        index = LoadAssetAsync(kIndexBundle, ABUtil::KEY_JSONNAME, engine::AssetType::Text, true);
        return index != nullptr;
    });
    co_await finished(index);
    if (const engine::AssetPtr text = index->GetAsset()) {
        SetABDataDictionary(text->bytes);
    } else {
        engine::logError("no bundle index: " + index->Error());
        // A failed operation keeps its place in dicInProgressOperations. Left there, it would make
        // the next LoadManifest wait above for good, since startOperation refuses a bundle that
        // has an entry.
        RemoveOperation(kIndexBundle);
    }
}

std::string ABDownloader::FindAssetBundleName(std::string_view assetName) const {
    const ABPathData* asset = m_index.find(assetName, activatedVariantList);
    return asset ? asset->bundleName : "";
}

std::string ABDownloader::FindAssetPath(std::string_view assetName) const {
    const ABPathData* asset = m_index.find(assetName, activatedVariantList);
    return asset ? asset->pathString : "";
}

std::string ABDownloader::GetAssetName(std::string_view assetPath) { return std::string(engine::lastPart(assetPath)); }

std::string ABDownloader::GetFileSizeString(double size) {
    return byteCountText(size, {"byte", "kb", "MB", "GB", "TB"});
}

// A local folder counts as cached, as there is nothing to download. For a web address the
// manifest's hash must match too, so a bundle whose hash has changed counts as missing, and so
// does any bundle while there is no manifest.
bool ABDownloader::IsBundleInCache(std::string_view assetBundleName) const {
    const std::string address = joinedAddress(rootUrl, assetBundleName);
    return !isWebAddress(address) ||
           (manifest && GameCache::instance().contains(GameCache::key(address), manifest->hash(assetBundleName)));
}

// Joins a load that is already there, even one that has failed. The cast gives null when the entry
// is an asset or scene load, which is why OpenBundle looks the operation up in the map instead of
// using this result.
std::shared_ptr<ABLoadBundleOperation> ABDownloader::LoadBundleAsync(std::string_view assetBundleName,
                                                                     bool unloadable) {
    const std::string name = remapVariant(assetBundleName);
    if (const auto running = dicInProgressOperations.find(name); running != dicInProgressOperations.end())
        return std::dynamic_pointer_cast<ABLoadBundleOperation>(running->second);
    return startOperation<ABLoadBundleOperation>(name, unloadable);
}

// Null has two meanings here: the index does not know the asset, or its bundle is busy. Only the
// second passes with time, so a caller that retries should check FindAssetBundleName first.
std::shared_ptr<ABLoadAssetOperation> ABDownloader::LoadAssetAsync(std::string_view assetName, engine::AssetType type,
                                                                   bool unloadable) {
    const std::string name = FindAssetBundleName(assetName);
    return name.empty() ? nullptr
                        : startOperation<ABLoadAssetOperation>(name, unloadable, GetAssetName(assetName), type);
}

std::shared_ptr<ABLoadAssetOperation> ABDownloader::LoadAssetAsync(std::string_view assetBundleName,
                                                                   std::string_view assetName, engine::AssetType type,
                                                                   bool unloadable) {
    return startOperation<ABLoadAssetOperation>(remapVariant(assetBundleName), unloadable, GetAssetName(assetName),
                                                type);
}

// Unlike assets, scenes are looked up without regard to the active variants.
std::shared_ptr<ABLoadLevelOperation> ABDownloader::LoadSceneAsync(std::string_view sceneName,
                                                                   engine::SceneMode loadSceneMode, bool unloadable) {
    const ABPathData* scene = m_index.findOnly(sceneName);
    return scene ? startOperation<ABLoadLevelOperation>(scene->bundleName, unloadable, GetAssetName(sceneName),
                                                        loadSceneMode)
                 : nullptr;
}

std::shared_ptr<ABLoadLevelOperation> ABDownloader::LoadLevelAsync(std::string_view assetBundleName,
                                                                   std::string_view levelPath,
                                                                   engine::SceneMode loadSceneMode, bool unloadable) {
    return startOperation<ABLoadLevelOperation>(remapVariant(assetBundleName), unloadable, GetAssetName(levelPath),
                                                loadSceneMode);
}

// Takes a new reference only when it starts the load itself. A bundle that is already open, or
// that another operation is bringing, gets none from here.
engine::Routine ABDownloader::OpenBundle(std::string assetBundleName, bool unloadable, int mostTries) {
    if (assetBundleName.empty()) co_return;
    const engine::Ref<ABDownloader> loader = Instance();
    const std::string name = loader->remapVariant(assetBundleName);
    const auto isOpen = [&] { return loader->IsBundleLoaded(name); };
    // Done before the loop, because a bundle that is already open skips the loop and a joined load
    // ignores the flag.
    loader->AddToUnloableList(name, unloadable);
    for (int failures = 0; !isOpen();) {
        loader->LoadBundleAsync(name, unloadable);
        const std::shared_ptr<ABLoadOperation> operation =
            loader->dicInProgressOperations.at(name);  // or the one before it
        co_await engine::until([&] { return operation->IsDone() || isOpen(); });
        // No error means that the bundle is open, whether or not the operation has been started
        // yet.
        if (operation->Error().empty()) co_return;
        // Clears the failed entry, so that the next round starts a new request instead of finding
        // the old failure. With mostTries 3 the tries are about a second apart, and the third
        // failure returns without another wait.
        loader->RemoveOperation(name);
        if (++failures == mostTries) co_return;
        co_await engine::seconds(1);
    }
}

// The name is taken by value because the routine goes on using it after this call has returned.
void ABDownloader::LoadBundleAsync(std::string assetBundleName, LoadBundleCompleteListener listener, bool unloadable) {
    run(CoAnswerBundle(std::move(assetBundleName), std::move(listener), unloadable));
}

// INT_MAX makes it retry practically without end. The listener gets a reference into
// dicLoadedAssetBundles, which must not be kept beyond the closing of the bundle.
engine::Routine ABDownloader::CoAnswerBundle(std::string name, LoadBundleCompleteListener listener, bool unloadable) {
    co_await OpenBundle(name, unloadable, INT_MAX);
    if (const LoadedAssetBundle* bundle = GetLoadedAssetBundle(name)) listener(*bundle);
}

void ABDownloader::LoadAssetAsync(std::string_view assetName, engine::AssetType type,
                                  LoadAssetCompleteListener listener, bool unloadable) {
    // The load begins before the routine is made, so the string views are needed only during this
    // call.
    run(CoAnswerAsset(LoadAssetAsync(assetName, type, unloadable), std::move(listener)));
}

void ABDownloader::LoadAssetAsync(std::string_view assetBundleName, std::string_view assetName, engine::AssetType type,
                                  LoadAssetCompleteListener listener, bool unloadable) {
    run(CoAnswerAsset(LoadAssetAsync(assetBundleName, assetName, type, unloadable), std::move(listener)));
}

// Null when the bundle has an operation, be it waiting or failed. Otherwise each call adds one
// reference to the bundle, to be given back with UnloadAssetBundle. Even if the bundle is open
// already, the operation starts on a later frame, from the pump.
template <class Operation, class... Args>
std::shared_ptr<Operation> ABDownloader::startOperation(const std::string& bundle, bool unloadable, Args&&... args) {
    if (dicInProgressOperations.contains(bundle)) return nullptr;
    AddToUnloableList(bundle, unloadable);
    LoadAssetBundle(bundle);
    const auto operation = std::make_shared<Operation>(std::forward<Args>(args)...);
    dicInProgressOperations.emplace(bundle, operation);
    if (!m_pump.running()) m_pump = run(CoPump());
    return operation;
}

// Takes no reference. Null also when the bundle is open but one that it needs is not.
engine::AssetPtr ABDownloader::GetLoadedAsset(std::string_view assetName) const {
    const LoadedAssetBundle* bundle = GetLoadedAssetBundle(FindAssetBundleName(assetName));
    return bundle ? bundle->assetBundle->load(GetAssetName(assetName)) : nullptr;
}

// Gives a bundle only when everything recorded in dicDependencies for it is open as well. `error`
// receives the failure of the bundle or of the first missing dependency, and stays untouched while
// that one is merely on its way.
const LoadedAssetBundle* ABDownloader::GetLoadedAssetBundle(std::string_view assetBundleName,
                                                            std::string* error) const {
    const auto opened = [&](std::string_view name) -> const LoadedAssetBundle* {
        const auto failed = dicDownloadingErrors.find(name);
        if (error && failed != dicDownloadingErrors.end()) *error = failed->second;
        const auto open = dicLoadedAssetBundles.find(name);
        return open == dicLoadedAssetBundles.end() ? nullptr : &open->second;
    };
    const std::string name = remapVariant(assetBundleName);
    const LoadedAssetBundle* bundle = opened(name);
    if (!bundle) return nullptr;
    const auto needed = dicDependencies.find(name);
    return needed == dicDependencies.end() || std::ranges::all_of(needed->second, opened) ? bundle : nullptr;
}

// Variants add up in the order of activation. With "hd" and "kr" active, "ui" becomes "ui.hd" if
// the manifest has a hash for that, and then "ui.hd.kr" if it has one for that too.
std::string ABDownloader::remapVariant(std::string_view assetBundleName) const {
    std::string name(assetBundleName);
    if (!manifest) return name;
    for (const std::string& variant : activatedVariantList)
        if (!manifest->hash(name + "." + variant).empty()) name += "." + variant;
    return name;
}

// Removes one entry only, so a variant that was activated twice must be deactivated twice.
void ABDownloader::DeactiveVariant(std::string_view variant) {
    const auto first = std::ranges::find(activatedVariantList, variant);
    if (first != activatedVariantList.end()) activatedVariantList.erase(first);
}

// Dependencies are counted once for each bundle that needs them, not once for each load. If A
// needs C, two loads of A give A a count of 2 and C a count of 1, which close(A) gives back.
void ABDownloader::LoadAssetBundle(const std::string& name) {
    if (!LoadAssetBundleInternal(name)) LoadDependencies(name);
}

void ABDownloader::LoadDependencies(const std::string& name) {
    if (!manifest) return;
    std::vector<std::string> needed = manifest->allDependencies(name);
    for (const std::string& other : needed) LoadAssetBundleInternal(other);
    dicDependencies[name] = std::move(needed);
}

// True when it is there or on its way.
bool ABDownloader::LoadAssetBundleInternal(const std::string& name) {
    if (const auto open = dicLoadedAssetBundles.find(name); open != dicLoadedAssetBundles.end())
        return ++open->second.referencedCount, true;
    if (const auto coming = dicDownloadingWWWs.find(name); coming != dicDownloadingWWWs.end())
        return ++coming->second.referencedCount, true;
    // An error from an earlier try would make advanceOperations fail the new operation at once.
    dicDownloadingErrors.erase(name);
    dicDownloadingWWWs.emplace(
        name, Request{BundleRequest(joinedAddress(rootUrl, name), manifest ? manifest->hash(name) : "")});
    // Dependencies come through here too, so their own names decide whether they stay open.
    AddToUnloableList(name, false);
    return false;
}

// Without `unloadable` the name decides, and a listed part counts anywhere in it: "ui_cha_01" is
// left out just like "cha_01". Nothing takes a name off the list again, not even RemoveOperation.
void ABDownloader::AddToUnloableList(const std::string& name, bool unloadable) {
    if (name.empty() || engine::contains(unloadableList, name)) return;
    const auto isIn = [&](std::string_view part) { return name.find(part) != name.npos; };
    if (!unloadable && std::ranges::any_of(unloadContainsTextList, isIn)) return;
    unloadableList.push_back(name);
    if (!manifest) return;
    // What a staying bundle needs must stay with it, whatever its name. The name is listed before
    // this step, so bundles that need each other do not recurse for ever.
    for (const std::string& other : manifest->dependencies(name)) AddToUnloableList(other, true);
}

void ABDownloader::UnloadAssetBundle(std::string_view assetBundleName) { release(remapVariant(assetBundleName)); }

void ABDownloader::UnloadAllAssetBundle() {
    // Closes whatever the reference count is. close() cannot be used here: it erases from the very
    // map that is being walked, and may go on to other entries.
    std::erase_if(dicLoadedAssetBundles, [&](auto& open) {
        const auto& [name, bundle] = open;
        if (engine::contains(unloadableList, name)) return false;
        bundle.assetBundle->close();
        dicDependencies.erase(name);
        return true;
    });
}

// Closes the bundle even if others still hold references. The name is used as given, without
// remapVariant, so it must be the one under which the maps hold the bundle.
void ABDownloader::RemoveOperation(std::string_view assetBundleName) {
    const std::string name(assetBundleName);
    dicDownloadingWWWs.erase(name);
    if (const auto running = dicInProgressOperations.find(name); running != dicInProgressOperations.end()) {
        // Whoever awaits the operation still shares it and would wait for ever if it were dropped
        // without an end.
        if (!running->second->IsDone()) running->second->fail(name + " was cancelled");
        dicInProgressOperations.erase(running);
    }
    close(name);
    dicDownloadingErrors.erase(name);
}

// Two loads give a count of 2: the first release leaves 1, the second closes the bundle.
void ABDownloader::release(const std::string& name) {
    const auto open = dicLoadedAssetBundles.find(name);
    if (open != dicLoadedAssetBundles.end() && --open->second.referencedCount <= 0) close(name);
}

// With its hold on the bundles it needs.
void ABDownloader::close(const std::string& name) {
    if (const auto open = dicLoadedAssetBundles.find(name); open != dicLoadedAssetBundles.end()) {
        open->second.assetBundle->close();
        dicLoadedAssetBundles.erase(open);
    }
    // The entry is taken out before the releases, since each of them may close another bundle and
    // change dicDependencies. An empty handle means that no dependencies were recorded.
    const auto needed = dicDependencies.extract(name);
    if (needed.empty()) return;
    for (const std::string& other : needed.mapped()) release(other);
}

// Requests are finished before operations advance, so a bundle that arrives can be used in the
// same frame. Downloads keep the pump alive even when no operation waits for them. Once it has
// ended, startOperation runs it anew.
engine::Routine ABDownloader::CoPump() {
    do {
        co_await engine::nextFrame();
        finishRequests();
    } while (advanceOperations() || !dicDownloadingWWWs.empty());
}

void ABDownloader::finishRequests() {
    for (auto coming = dicDownloadingWWWs.begin(); coming != dicDownloadingWWWs.end();) {
        auto& [name, request] = *coming;
        if (!request.bundle.done()) {
            ++coming;
            continue;
        }
        std::string why;
        // The references gathered during the download go over to the open bundle. An empty `why`
        // means that the data arrived but was no bundle.
        if (auto bundle = request.bundle.open(why))
            dicLoadedAssetBundles[name] = {std::move(bundle), request.referencedCount};
        else if (why.empty())
            dicDownloadingErrors[name] = engine::format("{0} is not a valid asset bundle.", name);
        else
            dicDownloadingErrors[name] =
                engine::format("Failed downloading bundle {0} from {1}: {2}", name, request.bundle.address(), why);
        // Erased last, because `name` and `request` refer into this entry.
        coming = dicDownloadingWWWs.erase(coming);
    }
}

// False when none waits for a bundle any more. One that failed stays, so that nobody asks for its bundle unawares.
bool ABDownloader::advanceOperations() {
    bool waiting = false;
    std::erase_if(dicInProgressOperations, [&](auto& entry) {
        auto& [name, operation] = entry;
        if (operation->IsDone()) return false;
        std::string error;
        // An operation that can start leaves the map at once, which frees the bundle for the next
        // load.
        if (const LoadedAssetBundle* bundle = GetLoadedAssetBundle(name, &error)) {
            operation->start(bundle->assetBundle);
            return true;
        }
        // Not open, no error and nothing on its way: the bundle or one that it needs was closed
        // meanwhile. Without this the operation would wait, and the pump run, without end.
        if (error.empty() && !isComing(name)) error = name + " was closed while it was loading";
        if (error.empty())
            waiting = true;
        else
            operation->fail(std::move(error));
        return false;
    });
    return waiting;
}

// The bundle, or one that it needs.
bool ABDownloader::isComing(const std::string& name) const {
    if (dicDownloadingWWWs.contains(name)) return true;
    const auto needed = dicDependencies.find(name);
    return needed != dicDependencies.end() &&
           std::ranges::any_of(needed->second, [&](const auto& other) { return dicDownloadingWWWs.contains(other); });
}

}  // namespace zorvane
