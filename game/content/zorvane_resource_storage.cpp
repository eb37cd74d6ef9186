/*
 * Finds assets in the open bundles or among the packaged resources, as the application's
 * EnableBundle decides. LoadAsset answers at once; the waiting form opens the bundle first and
 * then asks LoadAsset, or waits for a request to the packaged resources. Templates loaded with a
 * use type are passed on to zvResourceManager. connectContent puts these look-ups behind the
 * engine's templates, animations and pictures and behind the tables.
 */
#include "game/content/zorvane_resource_storage.h"

#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/layouts/template.h"
#include "engine/motion/animation.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pictures.h"
#include "engine/widgets/progress.h"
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

// False while there is no application, so look-ups made that early go to the packaged resources.
bool usesBundles() {
    const auto application = ZorvaneApplication::existing();
    return application && application->EnableBundle;
}

// Here the caller chooses the place, not EnableBundle, and the bundles get the whole path rather
// than its last part.
TableText tableText(std::string_view path, bool inBundle) {
    const AssetPtr table =
        inBundle ? ABDownloader::Instance()->GetLoadedAsset(path) : engine::assets().load(path, AssetType::Text);
    return table ? TableText(table->bytes) : std::nullopt;
}

}  // namespace

// The holder becomes a child of this object. zvResourceManager uses CharacterObject without a
// check, so it has to be made here.
void ZorvaneResourceStorage::created() {
    zvSingleTon::created();
    CharacterObject = engine::world().make("CharacterObjMng", &object())->add<ZorvaneResource_CharacterObject>();
}

// With bundles, "Prefab/Hero" is looked up as "Hero"; without a downloader the answer is none.
AssetPtr ZorvaneResourceStorage::LoadAsset(std::string_view inAssetName, AssetType inType) {
    if (!usesBundles()) return engine::assets().load(inAssetName, inType);
    const auto loader = ABDownloader::existing();
    return loader ? loader->GetLoadedAsset(engine::lastPart(inAssetName)) : nullptr;
}

AssetPtr ZorvaneResourceStorage::GetAtlasObj(std::string_view _atlasName) {
    const AssetPtr atlas = LoadAsset("Prefab/" + std::string(_atlasName), AssetType::Texture);
    return atlas && !atlas->sprites.empty() ? atlas : nullptr;
}

engine::Routine ZorvaneResourceStorage::LoadAssetAsync(std::string inAssetName, AssetType inType,
                                                       engine::Action<AssetPtr> inOnLoadCompleteListener,
                                                       bool unloadable) {
    if (usesBundles()) {
        const std::string bundle = ABDownloader::Instance()->FindAssetBundleName(engine::lastPart(inAssetName));
        co_await ABDownloader::OpenBundle(bundle, unloadable, kMostTries);
        co_await engine::nextFrame();
        // Asked even when the bundle could not be opened, so the listener gets its answer in that
        // case too.
        inOnLoadCompleteListener(LoadAsset(inAssetName, inType));
    } else {
        const engine::AssetRequest request = engine::assets().loadLater(inAssetName, inType);
        co_await engine::until([&request] { return request->done; });
        inOnLoadCompleteListener(request->asset);
    }
}

engine::Routine ZorvaneResourceStorage::LoadAssetAsync(std::string inAssetName, AssetType inType,
                                                       eResourceUseType inResourceUseType) {
    // Captured by copy, since the routine runs on after this method has returned.
    const auto keep = [inAssetName, inType, inResourceUseType](const AssetPtr&) {
        if (inType != AssetType::Template) return;
        // The asset handed to the listener is ignored: the template comes from the engine's
        // Templates, and AddLoadedPrefabCache drops a missing one.
        const engine::TemplatePtr loaded = engine::world().part<engine::Templates>().find(inAssetName);
        zvResourceManager::ins()->AddLoadedPrefabCache(inAssetName, loaded, inResourceUseType);
    };
    return LoadAssetAsync(inAssetName, inType, keep);
}

void ZorvaneResourceStorage::DisplayBundle(int /*currentCount*/, int /*totalCount*/, std::string_view assetname) {
    setText(laTipText, engine::format("downloading : [{0}_asset] ", assetname));
}

// Takes a fraction: 0.5 is shown as "50%", while the bar gets 0.5 itself.
void ZorvaneResourceStorage::DisplayProgress(float progress) {
    setText(laPercent, engine::format("{0}%", engine::toInt(progress * 100)));
    setValue(slGaugeBar, progress);
}

void connectContent() {
    // What the program brings along is there before any bundle is open.
    const auto find = [](std::string_view name, AssetType type) {
        // Bundles answer whatever the type, so a hit of another type is passed over in favour of
        // the packaged resources.
        const AssetPtr found = ZorvaneResourceStorage::LoadAsset(name, type);
        return found && found->type == type ? found : engine::assets().load(name, type);
    };
    engine::World& world = engine::world();
    world.part<engine::Templates>().source = [find](std::string_view name) { return find(name, AssetType::Template); };
    world.part<engine::Animations>().source = [find](std::string_view name) { return find(name, AssetType::Text); };
    world.part<engine::Pictures>().source = [find](std::string_view name) { return find(name, AssetType::Texture); };
    // Pictures can also be waited for: the downloader runs the routine, and when that ends with
    // none, the immediate look-up has the last word.
    world.part<engine::Pictures>().loader = [find](const std::string& name, engine::AssetAnswer answer) {
        const auto show = [find, name, answer](const AssetPtr& found) {
            answer(found ? found : find(name, AssetType::Texture));
        };
        ABDownloader::Instance()->run(ZorvaneResourceStorage::LoadAssetAsync(name, AssetType::Texture, show));
    };
    ZVTableJsonData::Instance().SetSource(tableText);
}

}  // namespace zorvane
