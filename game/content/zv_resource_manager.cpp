#include "game/content/zv_resource_manager.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "game/app/game_manager.h"
#include "game/content/zorvane_resource_character_object.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/match/lifecycle/sort_order_depth_object.h"

namespace zorvane {

using engine::Object;
using engine::Ref;
using engine::TemplatePtr;

namespace {

constexpr int kMostWaiting = 101;

void place(Object& object, const Object& original, bool copyTransform) {
    object.setTransform(copyTransform ? original.transform() : engine::Transform());
    object.setLayerBelow(original.layer());
    object.setActive(true);
}

}  // namespace

COMPONENT(ZVInGameCacheObject)

void ZVInGameCacheObject::destroyed() {
    m_issued.unlink();
    m_pooled.unlink();
}

ZVInGameCacheObject* ZVInGameCacheObjectStruct::GetCacheObject() {
    while (cacheObjectList.linked()) {
        auto& oldest = static_cast<ZVInGameCacheObject::Place&>(*cacheObjectList.next);
        oldest.unlink();
        if (!oldest.marker.object().doomed()) return &oldest.marker;
    }
    return nullptr;
}

bool ZVInGameCacheObjectStruct::AddCacheObject(ZVInGameCacheObject& marker) {
    int waiting = 0;
    for (const engine::Link* link = cacheObjectList.next; link != &cacheObjectList; link = link->next) ++waiting;
    if (waiting >= kMostWaiting) return false;
    marker.m_pooled.insertBefore(cacheObjectList);
    return true;
}

void ZVInGameCacheObjectStruct::IncludeCacheObject(ZVInGameCacheObject& marker) {
    if (!marker.m_issued.linked()) marker.m_issued.insertBefore(includeObjList);
}

template <class Call>
void ZVInGameCacheObjectStruct::forEach(const Call& call) {
    if (!includeObjList.linked()) return;
    engine::Link rest;
    rest.insertBefore(includeObjList);
    includeObjList.unlink();
    while (rest.linked()) {
        auto& next = static_cast<ZVInGameCacheObject::Place&>(*rest.next);
        next.unlink();
        call(next.marker);
    }
}

void zvResourceManager::destroyed() { engine::assets().releaseUnused(); }

Ref<Object> zvResourceManager::Instantiate(std::string_view inKeyname, Ref<Object> inParentObject,
                                           bool inIsCopyTransform, eResourceUseType inResUseType) {
    return Instantiate(LoadPrefab(inKeyname, inResUseType), inParentObject, inIsCopyTransform, inResUseType);
}

Ref<Object> zvResourceManager::Instantiate(const TemplatePtr& inPrefabObject, Ref<Object> inParentObject,
                                           bool inIsCopyTransform, eResourceUseType inResUseType) {
    if (!inPrefabObject) return nullptr;
    const Object& original = inPrefabObject->root();
    ZVInGameCacheObjectStruct& pool = poolOf(original.name());
    pool.usedAs.set(static_cast<size_t>(inResUseType));
    if (ZVInGameCacheObject* waiting = pool.GetCacheObject()) {
        const Ref<Object> object = &waiting->object();
        object->setParent(inParentObject, engine::Keep::Local);
        place(*object, original, inIsCopyTransform);
        return object;
    }
    const Ref<Object> made = engine::instantiate(*inPrefabObject, inParentObject);
    if (!made) return nullptr;
    place(*made, original, inIsCopyTransform);
    const Ref<ZVInGameCacheObject> marker = made->getOrAdd<ZVInGameCacheObject>();
    marker->chacheName = original.name();
    pool.IncludeCacheObject(*marker);
    Object& object = *made;
    object.renewLease();
    return &object;
}

Ref<Object> zvResourceManager::Instantiate_NotCache(std::string_view inKeyname, Ref<Object> inParentObject,
                                                    bool inIsCopyTransform) {
    const TemplatePtr original = engine::world().part<engine::Templates>().find(inKeyname);
    const Ref<Object> made = original ? engine::instantiate(*original, inParentObject) : nullptr;
    if (made) place(*made, original->root(), inIsCopyTransform);
    return made;
}

void zvResourceManager::DestroyOrCache(Ref<Object> inObject, bool inIsNoUseCache, bool bForceCache) {
    if (!inObject) return;
    engine::stopTweens(inObject);
    const Ref<ZVInGameCacheObject> marker = inObject->get<ZVInGameCacheObject>();
    const bool issued = marker && !marker->chacheName.empty();
    if (!issued || !(bForceCache || (marker->isUse && !inIsNoUseCache))) return inObject->destroyNow();

    SortOrderDepthObject::DoDestroy(inObject);
    putAside(*marker);
    if (!inObject) return;  // its own hooks may end it
    if (poolOf(marker->chacheName).AddCacheObject(*marker)) inObject->setActive(false);
    inObject->renewLease();
}

void zvResourceManager::putAside(ZVInGameCacheObject& marker) {
    Ref<Object>& parent = poolOf(marker.chacheName).parentObj;
    if (!parent) {
        parent = engine::world().make(marker.chacheName, &object());
        parent->setActive(false);
    }
    marker.object().setParent(parent, engine::Keep::Local);
}

void zvResourceManager::DestroyOrCacheAll() {
    release(eResourceUseType::None);
    release(eResourceUseType::InGame);
    release(eResourceUseType::InGame_Once);
    LoadInGamePrefabObjectTable.clear();
    for (size_t i = 0; i < m_pools.size(); ++i) {  // what is switched off may ask for others
        ZVInGameCacheObjectStruct& pool = m_pools[i];
        pool.forEach([&](ZVInGameCacheObject& marker) {
            pool.IncludeCacheObject(marker);
            if (marker.isHeld)
                putAside(marker);
            else if (!marker.isWaiting())
                DestroyOrCache(&marker.object(), false, true);
        });
    }
    engine::assets().releaseUnused();
}

void zvResourceManager::ClearCacheAll(eResourceUseType inResUseType) {
    release(inResUseType);
    engine::assets().releaseUnused();
}

void zvResourceManager::ClearCacheAll_Exclude(const std::vector<eResourceUseType>& inResUseTypeList) {
    for (const engine::EnumMember& member : engine::enumList<eResourceUseType>().members) {
        const auto type = static_cast<eResourceUseType>(member.value);
        if (std::ranges::find(inResUseTypeList, type) == inResUseTypeList.end()) ClearCacheAll(type);
    }
}

ZVInGameCacheObjectStruct& zvResourceManager::poolOf(const std::string& name) {
    ZVInGameCacheObjectStruct*& pool = cacheObjectInfoTable[name];
    if (!pool) pool = &m_pools.emplace_back();
    return *pool;
}

void zvResourceManager::release(eResourceUseType type) {
    const auto used = static_cast<size_t>(type);
    for (ZVInGameCacheObjectStruct& pool : m_pools) {
        if (!pool.usedAs[used]) continue;
        pool.usedAs.reset();
        pool.forEach([](ZVInGameCacheObject& marker) {
            marker.destroyed();
            marker.object().destroy();
        });
    }
    for (auto* table : {&LoadPrefabObjectTable, &LoadInGamePrefabObjectTable})
        for (auto& [name, loaded] : *table)
            if (loaded.usedAs[used]) loaded.prefabObject = nullptr;
}

engine::Routine zvResourceManager::PreLoadCacheAsync(std::string inKeyname, eResourceUseType inResUseType) {
    if (!GetLoadedPrefabCache(inKeyname))
        co_await ZorvaneResourceStorage::LoadAssetAsync(inKeyname, engine::AssetType::Template, inResUseType);
}

TemplatePtr zvResourceManager::LoadPrefab(std::string_view inResrouceName, eResourceUseType inResUseType) {
    if (TemplatePtr known = GetLoadedPrefabCache(inResrouceName)) return known;
    const TemplatePtr loaded = engine::world().part<engine::Templates>().find(inResrouceName);
    AddLoadedPrefabCache(inResrouceName, loaded, inResUseType);
    return loaded;
}

TemplatePtr zvResourceManager::GetLoadedPrefabCache(std::string_view inKeyname) const {
    for (const auto* table : {&LoadPrefabObjectTable, &LoadInGamePrefabObjectTable})
        if (const auto known = table->find(inKeyname); known != table->end()) return known->second.prefabObject;
    return nullptr;
}

void zvResourceManager::AddLoadedPrefabCache(std::string_view inKeyname, TemplatePtr inPrefabObject,
                                             eResourceUseType inResUseType) {
    if (inKeyname.empty() || !inPrefabObject) return;
    const bool outOfMatch = GameManager::ins()->SceneStatus == eScene_Status::OutGame;
    auto& table = outOfMatch ? LoadPrefabObjectTable : LoadInGamePrefabObjectTable;
    auto record = table.find(inKeyname);
    if (record == table.end())
        record = table.emplace(inKeyname, ZVInGameLoadedPrefabStruct{std::move(inPrefabObject)}).first;
    record->second.usedAs.set(static_cast<size_t>(inResUseType));
}

TemplatePtr zvResourceManager::heldCharacter(const std::string& path) {
    const TemplatePtr held = ZorvaneResourceStorage::Instance()->CharacterObject->GetLoadedPrefab(path);
    if (!held) return GetLoadedPrefabCache(path);
    AddLoadedPrefabCache(held->name(), held, eResourceUseType::None);
    return held;
}

void zvResourceManager::LoadCharacterObjectPrefab(std::string inPath, bool inIsAsync,
                                                  engine::Action<TemplatePtr> inOnFinish) {
    if (inIsAsync) {
        run(CoLoadCharacter(std::move(inPath), std::move(inOnFinish)));
    } else {
        const TemplatePtr held = heldCharacter(inPath);
        inOnFinish(held ? held : LoadPrefab(inPath, eResourceUseType::None));
    }
}

engine::Routine zvResourceManager::CoLoadCharacter(std::string path, engine::Action<TemplatePtr> onFinish) {
    TemplatePtr character = heldCharacter(path);
    if (!character && !path.empty()) {
        co_await PreLoadCacheAsync(path, eResourceUseType::None);
        character = LoadPrefab(path, eResourceUseType::None);
    }
    onFinish(character);
}

void zvResourceManager::AsyncLoadCharacterObjectPrefabWithTeamInfo(std::string inPath, int inTeamIdx, int inIdx,
                                                                   engine::Action<TemplatePtr, int, int> inOnFinish) {
    LoadCharacterObjectPrefab(std::move(inPath), true,
                              [=](const TemplatePtr& character) { inOnFinish(character, inTeamIdx, inIdx); });
}

void zvResourceManager::InstantanlateCharacterAuto(charInstantlateStruct inCharInstantInfo) {
    if (inCharInstantInfo.path.empty()) return;
    charInstantInfoList.push_back(std::move(inCharInstantInfo));
    if (!m_makingCharacters.running()) m_makingCharacters = run(InstantanlateCharacterForCoroutine());
}

engine::Routine zvResourceManager::InstantanlateCharacterForCoroutine() {
    while (!charInstantInfoList.empty()) {
        const charInstantlateStruct next = std::move(charInstantInfoList.front());
        charInstantInfoList.pop_front();
        TemplatePtr original;
        co_await CoLoadCharacter(next.path, [&original](const TemplatePtr& found) { original = found; });
        const Ref<Object> made = Instantiate(original, next.parentObject);
        if (const auto animator = made ? made->get<engine::Animator>() : nullptr) animator->setEnabled(false);
        engine::guarded(this, [&] { made ? next.onSuccess(made, original) : next.onFail(); });
        co_await engine::nextFrame();
    }
}

}  // namespace zorvane
