/*
 * Fills the template cache for a match through coroutines. The list versions wait for one
 * character after another and raise the loading bar after each. Body templates come from the
 * character storage if it already holds them, and skill effects are gathered from the skill groups
 * without repeats; what is not yet loaded is then fetched. The stadium takes its own path: it
 * loads in a separate routine and replaces the one held in m_stadium.
 */
#include "game/match/lifecycle/zv_in_game_resource_manager.h"

#include "engine/base/lists.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_scene.h"
#include "game/content/ab_downloader.h"
#include "game/content/zorvane_resource_character_object.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/skills/zv_in_game_skill_data.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::Routine;
using Paths = ZVInGameResourceManager::Paths;

COMPONENT(ZVInGameResourceManager)

namespace {

// Without repeats, and without those that stand for nothing.
Paths named(const Paths& names) {
    Paths paths;
    for (const std::string& name : names)
        if (!isNoResource(name)) engine::addOnce(paths, name);
    return paths;
}

// Those of its pictures, then that of its voice.
Paths bundlesOf(const ZVInGameCharacterData& character) {
    const engine::Ref<ABDownloader> loader = ABDownloader::Instance();
    Paths bundles;
    // Names that stand for nothing are dropped before the lookup, so no bundle is sought for them.
    for (const std::string& asset :
         named({character.thumbResourceName, character.cutSceneResourceName, character.shotCutSceneResourceName}))
        bundles.push_back(loader->FindAssetBundleName(asset));
    // The voice comes from the second part of the body's name: "body_Abc_01" gives "voice_abc". A
    // name without an underscore has one part and so no voice, and a bundle that does not exist is
    // passed over.
    if (const Paths parts = engine::split(character.bodyPrefabName, "_"); parts.size() >= 2)
        if (const std::string voice = "voice_" + engine::lowerCase(parts[1]); loader->IsExistBundleName(voice))
            bundles.push_back(voice);
    // Filtered once more, as several pictures may share one bundle.
    return named(bundles);
}

}  // namespace

void ZVInGameResourceManager::AddProgress(float share) {
    // Capped at 1, so long lists cannot overfill the bar: 0.99 and 0.025 give 1. Without a scene
    // there is nothing to raise.
    if (const engine::Ref<ZorvaneScene> changer = ZorvaneScene::Instance())
        changer->AddLoading(changer->loadingPercent = std::min(changer->loadingPercent + share, 1.f));
}

Routine ZVInGameResourceManager::LoadPrefabsMap(int inStadiumId, eResourceUseType inResourceUseType) {
    const Row<JStadiumData> stadium = tables().GetStadiumData(inStadiumId);
    if (!stadium) co_return;
    // Started on its own and not awaited; the caller gets control back after one frame, whether or
    // not the stadium is there.
    run(CoShowStadium(stadium->StadiumObject, inResourceUseType));
    co_await engine::nextFrame();
}

// Takes the name by value, because the routine goes on after LoadPrefabsMap() has ended.
Routine ZVInGameResourceManager::CoShowStadium(std::string name, eResourceUseType useType) {
    co_await LoadAsyncPrefab(name, useType);
    // The old stadium goes only once the new one's template has been loaded, so the wait does not
    // leave the court bare.
    zvResourceManager::ins()->DestroyOrCache(m_stadium);
    m_stadium = zvResourceManager::ins()->Instantiate(name, &object(), true, useType);
}

Routine ZVInGameResourceManager::LoadCharacterPrefabListAsync(CharDataList inCharDataList,
                                                              eResourceUseType inResourceUseType) {
    for (const CharData& character : inCharDataList) {
        co_await LoadCharacterPrefabListAsync(character, inResourceUseType);
        // Counted for an empty entry too: ten entries add 0.25 in all.
        AddProgress(0.025f);
    }
}

Routine ZVInGameResourceManager::LoadCharacterPrefabListAsync(CharData inCharData, eResourceUseType inResourceUseType) {
    if (!inCharData) co_return;
    for (const std::string& path : GetResourcePathList(inCharData))
        co_await LoadCharacterObjectPrefabAsyc(path, inResourceUseType);
    // Pictures and voices are opened here only when the application uses bundles; the bodies above
    // are loaded either way.
    if (!ZorvaneApplication::Instance()->EnableBundle) co_return;
    for (const std::string& bundle : bundlesOf(*inCharData))
        co_await ABDownloader::OpenBundle(bundle, false, std::numeric_limits<int>::max());
}

// A template that the character storage already holds is entered in the cache under its own name,
// not under the path asked for. Otherwise, or when there is no storage yet, the cache loads the
// path itself.
Routine ZVInGameResourceManager::LoadCharacterObjectPrefabAsyc(std::string inPath, eResourceUseType inResourceUseType) {
    if (inPath.empty()) co_return;
    const auto storage = ZorvaneResourceStorage::existing();
    if (const auto held =
            storage && storage->CharacterObject ? storage->CharacterObject->GetLoadedPrefab(inPath) : nullptr)
        zvResourceManager::ins()->AddLoadedPrefabCache(held->name(), held, inResourceUseType);
    else
        co_await zvResourceManager::ins()->PreLoadCacheAsync(inPath, inResourceUseType);
}

Routine ZVInGameResourceManager::LoadCharSkillPrefabList(CharDataList inCharDataList,
                                                         eResourceUseType inResourceUseType) {
    for (const CharData& character : inCharDataList) {
        co_await LoadCharSkillPrefabList(character, inResourceUseType);
        AddProgress(0.02f);
    }
}

// Not a coroutine itself: the paths are gathered at the call, and the routine returned owns its
// copy of the list.
Routine ZVInGameResourceManager::LoadCharSkillPrefabList(CharData inCharData, eResourceUseType inResourceUseType) {
    return LoadAndCachePrefab(GetCharacterSkillPrefabList(inCharData), inResourceUseType);
}

Routine ZVInGameResourceManager::LoadAndCachePrefab(Paths inResourceNameList, eResourceUseType inResourceUseType) {
    for (const std::string& name : inResourceNameList) co_await LoadAsyncPrefab(name, inResourceUseType);
}

Routine ZVInGameResourceManager::LoadAsyncPrefab(std::string inPath, eResourceUseType inResourceUseType) {
    // Surrounding blanks are cut off first, so " fx " and "fx" share one cache entry and a path of
    // blanks alone counts as empty.
    const std::string path(engine::trimmed(inPath));
    if (path.empty()) co_return;
    // A template already cached is entered again, with the use type of this request.
    if (const engine::TemplatePtr known = zvResourceManager::ins()->GetLoadedPrefabCache(path))
        zvResourceManager::ins()->AddLoadedPrefabCache(path, known, inResourceUseType);
    else
        co_await ZorvaneResourceStorage::LoadAssetAsync(path, engine::AssetType::Template, inResourceUseType);
}

engine::TemplatePtr ZVInGameResourceManager::LoadPrefab(std::string_view inPath, bool inIsNoUseCache,
                                                        eResourceUseType inResourceUseType) {
    const std::string_view path = engine::trimmed(inPath);
    // Goes straight to the engine's templates, past the cache; the use type then plays no part.
    if (inIsNoUseCache) return engine::world().part<engine::Templates>().find(path);
    return zvResourceManager::ins()->LoadPrefab(path, inResourceUseType);
}

void ZVInGameResourceManager::SpawnCacheCharSkillPrefabList(const CharDataList& inCharDataList,
                                                            eResourceUseType inResourceUseType) {
    const engine::Ref<zvResourceManager> cache = zvResourceManager::ins();
    // Each copy is handed back as soon as it is made. The list has no repeats, so an effect shared
    // by two characters is made once.
    for (const std::string& path : GetCharacterSkillPrefabList(inCharDataList))
        cache->DestroyOrCache(cache->Instantiate(path, &object(), true, inResourceUseType));
}

Paths ZVInGameResourceManager::GetResourcePathList(const CharData& inCharData) {
    return inCharData ? named({inCharData->bodyPrefabName, inCharData->bodySkillPrefabName}) : Paths();
}

// Repeats are removed within one character only: two characters with the same body list it twice.
Paths ZVInGameResourceManager::GetResourcePathList(const CharDataList& inCharDataList) {
    Paths paths;
    for (const CharData& character : inCharDataList)
        std::ranges::move(GetResourcePathList(character), std::back_inserter(paths));
    return paths;
}

Paths ZVInGameResourceManager::GetCharacterSkillPrefabList(const CharData& inCharData) {
    // The list version skips an empty character, so null gives an empty list here.
    return GetCharacterSkillPrefabList(CharDataList{inCharData});
}

Paths ZVInGameResourceManager::GetCharacterSkillPrefabList(const CharDataList& inCharDataList) {
    Paths paths;
    for (const CharData& character : inCharDataList) {
        if (!character) continue;
        // Paths keep the order in which they are first met, over all the characters.
        for (const auto& group : character->skillGroupDic)
            for (const std::string& path : group.GetSkillAniFxPathList()) engine::addOnce(paths, path);
    }
    return paths;
}

}  // namespace zorvane
