/*
 * Issues live objects from templates and takes them back for reuse. Instantiate gets the template
 * through LoadPrefab, then takes a waiting instance from the pool named after the template's root
 * object, or makes one and marks it with that name. DestroyOrCache reads the mark to bring the
 * object back to the same pool. Beside this, each use type has a group of the templates and pools
 * used under it, and releasing the type empties them. Characters take the same path, after a look
 * into the character holder.
 */
#include "game/content/zv_resource_manager.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/base/lists.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "game/app/state/game_manager.h"
#include "game/content/zorvane_resource_character_object.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/match/effects/sort_order_depth_object.h"

namespace zorvane {

using engine::Object;
using engine::Ref;
using engine::TemplatePtr;

namespace {

// The limit for each pool: the 101st waiting object is still accepted, the next is refused.
constexpr size_t kMostWaiting = 101;

// None when its object is gone.
ZVInGameCacheObject* markerOf(const ZVInGameCacheObject::Handle& handle) {
    // The marker is the lasting owner of the shared pointer and resets it in destroyed(), so a
    // handle stops locking once its object is gone.
    const auto marker = handle.lock();
    return marker ? *marker : nullptr;
}

void RefleshObjList(auto& handles) {
    std::erase_if(handles, [](const ZVInGameCacheObject::Handle& handle) { return handle.expired(); });
}

// Switched on last, so that the object wakes with its transform and layer already set.
void place(Object& object, const Object& original, bool copyTransform) {
    object.setTransform(copyTransform ? original.transform() : engine::Transform());
    object.setLayerBelow(original.layer());
    object.setActive(true);
}

}  // namespace

COMPONENT(ZVInGameCacheObject)

Ref<ZVInGameCacheObject> ZVInGameCacheObject::DoCreate(Object& object) {
    const auto marker = object.getOrAdd<ZVInGameCacheObject>();
    // Without a name yet, "Hero(Clone)" becomes "Hero". IncludeCachePrefabObject replaces this
    // with the pool's name.
    if (marker->chacheName.empty()) marker->chacheName = engine::replaceAll(object.name(), "(Clone)", "");
    return marker;
}

Ref<Object> ZVInGameCacheObjectStruct::GetCacheObject() {
    while (!cacheObjectList.empty()) {
        ZVInGameCacheObject* const oldest = markerOf(cacheObjectList.front());
        cacheObjectList.pop_front();
        // Doomed objects still exist until the end of the frame, but must not be issued again.
        if (!oldest || oldest->object().doomed()) continue;
        // Lets the object be given back later. It stays in includeObjList all the while.
        oldest->isWaiting = false;
        return &oldest->object();
    }
    return nullptr;
}

bool ZVInGameCacheObjectStruct::AddCacheObject(ZVInGameCacheObject& marker) {
    // Handles of gone objects count towards the limit until they are swept out: of 101 handles
    // with 3 gone, 98 remain and there is room again.
    if (cacheObjectList.size() >= kMostWaiting) Reflesh();
    // An object that waits already is refused, or it would be issued to two users at once.
    if (marker.isWaiting || cacheObjectList.size() >= kMostWaiting) return false;
    marker.isWaiting = true;
    cacheObjectList.push_back(marker.handle());
    return true;
}

void ZVInGameCacheObjectStruct::IncludeCacheObject(ZVInGameCacheObject& marker) {
    Reflesh();
    if (std::ranges::find(includeObjList, &marker, markerOf) == includeObjList.end())
        includeObjList.push_back(marker.handle());
}

void ZVInGameCacheObjectStruct::Clear() {
    cacheObjectList.clear();
    // The list is taken out before anything is destroyed, so a change to it meanwhile cannot upset
    // the loop.
    for (const auto& handle : std::exchange(includeObjList, {}))
        if (ZVInGameCacheObject* const marker = markerOf(handle)) marker->object().destroy();
}

void ZVInGameCacheObjectStruct::Reflesh() {
    RefleshObjList(cacheObjectList);
    RefleshObjList(includeObjList);
}

// Compares the waiting with all: 3 waiting of 5 means used, 5 of 5 means not. A pool without
// instances also counts as used.
bool ZVInGameCacheObjectStruct::IsUsed() {
    Reflesh();
    return includeObjList.empty() || cacheObjectList.size() != includeObjList.size();
}

bool ZVInGameCacheObjectStruct::IsEmpty() {
    Reflesh();
    return includeObjList.empty() && cacheObjectList.empty();
}

void CacheObjGroup::AddLoadedPrefab(const std::shared_ptr<ZVInGameLoadedPrefabStruct>& record) {
    engine::addOnce(loadedPrefabInfoList, record);
}
void CacheObjGroup::AddCacheObject(ZVInGameCacheObjectStruct& pool) { engine::addOnce(cacheObjectInfoList, &pool); }

void CacheObjGroup::DoDestroy() {
    // The tables by name share these records, so an emptied one makes GetLoadedPrefabCache answer
    // none although its name is still entered.
    for (const auto& record : loadedPrefabInfoList) record->Clear();
    for (ZVInGameCacheObjectStruct* pool : cacheObjectInfoList) pool->Clear();
    Clear();
}

Ref<Object> zvResourceManager::Instantiate(std::string_view inKeyname, Ref<Object> inParentObject,
                                           bool inIsCopyTransform, eResourceUseType inResUseType) {
    return Instantiate(LoadPrefab(inKeyname, inResUseType), inParentObject, inIsCopyTransform, inResUseType);
}

Ref<Object> zvResourceManager::Instantiate(const TemplatePtr& inPrefabObject, Ref<Object> inParentObject,
                                           bool inIsCopyTransform, eResourceUseType inResUseType) {
    if (!inPrefabObject) return nullptr;
    // The pool goes by the root object's name, not by the key asked for, so templates whose roots
    // have the same name share one pool.
    const Object& original = inPrefabObject->root();
    if (const Ref<Object> object = GetCachePrefabObject(original.name())) {
        // A pool first filled under another use type joins this group too, and from then on
        // releasing either type empties it.
        GetCacheGroup(inResUseType).AddCacheObject(poolOf(original.name()));
        object->setParent(inParentObject, engine::Keep::Local);
        place(*object, original, inIsCopyTransform);
        return object;
    }
    const Ref<Object> made = engine::instantiate(*inPrefabObject, inParentObject);
    if (!made) return nullptr;
    place(*made, original, inIsCopyTransform);
    IncludeCachePrefabObject(original.name(), *made, inResUseType);
    // renewLease makes the handles taken so far read as none, `made` included. The plain reference
    // carries the object past that, and the caller gets a fresh handle.
    Object& object = *made;
    object.renewLease();
    return &object;
}

// Nothing is marked as issued here, so DestroyOrCache destroys such an object even when told to
// pool it.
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
    // bForceCache outweighs both other conditions: an object with isUse is destroyed when
    // inIsNoUseCache is set, yet pooled when bForceCache is set as well.
    if (!issued || !(bForceCache || (marker->isUse && !inIsNoUseCache))) return inObject->destroyNow();

    SortOrderDepthObject::DoDestroy(inObject);
    // The name is copied because moving the object may run hooks that end it, and its marker with
    // it.
    AddCachePrefabObject(std::string(marker->chacheName), inObject);
    // Whoever still holds the object from before now reads none, and cannot change it once it is
    // issued to someone else.
    if (inObject) inObject->renewLease();
}

void zvResourceManager::IncludeCachePrefabObject(const std::string& inName, Object& object,
                                                 eResourceUseType inResUseType) {
    const Ref<ZVInGameCacheObject> marker = ZVInGameCacheObject::DoCreate(object);
    // Set even if the marker came with the layout, as DestroyOrCache finds the pool by this name.
    marker->chacheName = inName;
    ZVInGameCacheObjectStruct& pool = poolOf(inName);
    pool.IncludeCacheObject(*marker);
    GetCacheGroup(inResUseType).AddCacheObject(pool);
}

// False for no object, an empty name, an object that ended while being moved, or one the pool
// refuses.
bool zvResourceManager::AddCachePrefabObject(const std::string& inName, Ref<Object> object) {
    if (!object || inName.empty()) return false;
    object->setParent(GetCachePrefabParentObject(inName), engine::Keep::Local);
    // Its own hooks may have ended it.
    if (!object || !poolOf(inName).AddCacheObject(*ZVInGameCacheObject::DoCreate(*object))) return false;
    object->setActive(false);
    return true;
}

Ref<Object> zvResourceManager::GetCachePrefabParentObject(const std::string& inName) {
    if (inName.empty()) return nullptr;
    // A reference into the pool, so the parent made below is kept there. It is made on first use,
    // and again if it has gone.
    Ref<Object>& parent = poolOf(inName).parentObj;
    if (!parent) {
        parent = engine::world().make(inName, &object());
        parent->setActive(false);
    }
    return parent;
}

void zvResourceManager::DestroyOrCacheAll() {
    // Releasing comes first: it empties the pools of these three types, so the loop below meets
    // only the instances that outlive the scene.
    DestoryResourceUseType(eResourceUseType::None);
    DestoryResourceUseType(eResourceUseType::InGame);
    DestoryResourceUseType(eResourceUseType::InGame_Once);
    // Drops every template entered during a match, even one loaded as Common.
    LoadInGamePrefabObjectTable.clear();
    // What is switched off may issue and destroy others.
    for (size_t i = 0; i < m_pools.size(); ++i)
        for (const auto& handle : std::vector(m_pools[i].includeObjList)) {
            ZVInGameCacheObject* const marker = markerOf(handle);
            // Those that wait are already where they belong.
            if (!marker || marker->isWaiting) continue;
            // A held object is hidden below the pool's parent but not entered as waiting, so the
            // pool cannot issue it to anyone else.
            if (marker->isHeld)
                marker->object().setParent(GetCachePrefabParentObject(marker->chacheName), engine::Keep::Local);
            else
                DestroyOrCache(&marker->object(), false, true);
        }
    // Last, when the references to the released templates have been dropped.
    engine::assets().releaseUnused();
}

void zvResourceManager::ClearCacheAll() {
    LoadPrefabObjectTable.clear();
    // The pools are reset in place rather than removed, since the name table and the groups point
    // to them. The parent is kept, so later returns use the same one.
    for (ZVInGameCacheObjectStruct& pool : m_pools) pool = {.parentObj = pool.parentObj};
    engine::assets().releaseUnused();
}

void zvResourceManager::ClearCacheAll(eResourceUseType inResUseType) {
    DestoryResourceUseType(inResUseType);
    engine::assets().releaseUnused();
}

// Excluding Common releases the other seven types; an empty list releases all eight. A pool shared
// between an excluded type and a released one is emptied all the same.
void zvResourceManager::ClearCacheAll_Exclude(const std::vector<eResourceUseType>& inResUseTypeList) {
    for (const engine::EnumMember& member : engine::enumList<eResourceUseType>().members) {
        const auto type = static_cast<eResourceUseType>(member.value);
        if (!engine::contains(inResUseTypeList, type)) ClearCacheAll(type);
    }
}

ZVInGameCacheObjectStruct& zvResourceManager::poolOf(const std::string& name) {
    ZVInGameCacheObjectStruct*& pool = cacheObjectInfoTable[name];
    // Growing a deque at its end does not move its elements, so the pointers in the table and the
    // groups stay valid. Pools are not removed again, which keeps DestroyOrCacheAll's index valid
    // too.
    if (!pool) pool = &m_pools.emplace_back();
    return *pool;
}

void zvResourceManager::DestoryResourceUseType(eResourceUseType type) {
    // The group is taken out of the table first, so anything used as this type during the release
    // goes into a new one.
    CacheObjGroup released = std::exchange(GetCacheGroup(type), {});
    // An emptied pool begins anew, with whatever it is used as next.
    for (ZVInGameCacheObjectStruct* pool : released.cacheObjectInfoList)
        for (auto& [otherType, other] : cacheObjGroupTable) other.SubCacheObject(*pool);
    released.DoDestroy();
}

// Does nothing when the template is at hand. Otherwise the loader itself enters it in the cache
// under this key.
engine::Routine zvResourceManager::PreLoadCacheAsync(std::string inKeyname, eResourceUseType inResUseType) {
    if (!GetLoadedPrefabCache(inKeyname))
        co_await ZorvaneResourceStorage::LoadAssetAsync(inKeyname, engine::AssetType::Template, inResUseType);
}

TemplatePtr zvResourceManager::LoadPrefab(std::string_view inResrouceName, eResourceUseType inResUseType) {
    if (TemplatePtr known = GetLoadedPrefabCache(inResrouceName)) return known;
    const TemplatePtr loaded = engine::world().part<engine::Templates>().find(inResrouceName);
    // A template that was not found is not entered, so the next request searches again.
    AddLoadedPrefabCache(inResrouceName, loaded, inResUseType);
    return loaded;
}

// The out-of-match table comes first and decides when both know the name.
TemplatePtr zvResourceManager::GetLoadedPrefabCache(std::string_view inKeyname) const {
    for (const auto* table : {&LoadPrefabObjectTable, &LoadInGamePrefabObjectTable})
        if (const auto known = table->find(inKeyname); known != table->end()) return known->second->GetPrefabObject();
    return nullptr;
}

void zvResourceManager::AddLoadedPrefabCache(std::string_view inKeyname, TemplatePtr inPrefabObject,
                                             eResourceUseType inResUseType) {
    if (inKeyname.empty() || !inPrefabObject) return;
    // The scene's status at this moment picks the table, not the use type; this is why a scene
    // change has to set the status before DestroyOrCacheAll.
    const bool outOfMatch = GameManager::ins()->SceneStatus == eScene_Status::OutGame;
    auto& table = outOfMatch ? LoadPrefabObjectTable : LoadInGamePrefabObjectTable;
    auto& record = table[std::string(inKeyname)];
    if (!record) {
        record = std::make_shared<ZVInGameLoadedPrefabStruct>();
        record->SetInfo(std::move(inPrefabObject));
    }
    // A record may belong to several groups. Releasing one of their types empties it for all of
    // them.
    GetCacheGroup(inResUseType).AddLoadedPrefab(record);
}

// Loads nothing. A template from the character holder is entered under its own name, which may
// differ from the path, so that releasing None covers it.
TemplatePtr zvResourceManager::heldCharacter(const std::string& path) {
    const TemplatePtr held = ZorvaneResourceStorage::Instance()->CharacterObject->GetLoadedPrefab(path);
    if (!held) return GetLoadedPrefabCache(path);
    AddLoadedPrefabCache(held->name(), held, eResourceUseType::None);
    return held;
}

// Without inIsAsync the callback has run before this returns; otherwise the routine calls it when
// the template is there.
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
    // An empty path skips the loading, and the callback gets none.
    if (!character && !path.empty()) {
        co_await PreLoadCacheAsync(path, eResourceUseType::None);
        // Picks up what the preload entered, and searches once more itself if that left nothing.
        character = LoadPrefab(path, eResourceUseType::None);
    }
    onFinish(character);
}

// The two indices are only carried along, so the caller can tell several pending answers apart.
void zvResourceManager::AsyncLoadCharacterObjectPrefabWithTeamInfo(std::string inPath, int inTeamIdx, int inIdx,
                                                                   engine::Action<TemplatePtr, int, int> inOnFinish) {
    LoadCharacterObjectPrefab(std::move(inPath), true,
                              [=](const TemplatePtr& character) { inOnFinish(character, inTeamIdx, inIdx); });
}

void zvResourceManager::InstantanlateCharacterAuto(charInstantlateStruct inCharInstantInfo) {
    // Dropped without a word: neither onSuccess nor onFail is called.
    if (inCharInstantInfo.path.empty()) return;
    charInstantInfoList.push_back(std::move(inCharInstantInfo));
    // One routine works off the queue. While it runs, a new entry only has to be appended, as the
    // loop checks the queue again after each character.
    if (!m_makingCharacters.running()) m_makingCharacters = run(InstantanlateCharacterForCoroutine());
}

engine::Routine zvResourceManager::InstantanlateCharacterForCoroutine() {
    while (!charInstantInfoList.empty()) {
        // Moved out before the pop, as the routine pauses below while others may add to the queue.
        const charInstantlateStruct next = std::move(charInstantInfoList.front());
        charInstantInfoList.pop_front();
        TemplatePtr original;
        co_await CoLoadCharacter(next.path, [&original](const TemplatePtr& found) { original = found; });
        // Without a template this makes nothing, and onFail is called. The use type defaults to
        // None, so these characters go with the next scene change.
        const Ref<Object> made = Instantiate(original, next.parentObject);
        if (const auto animator = made ? made->get<engine::Animator>() : nullptr) animator->setEnabled(false);
        engine::guarded(this, [&] { made ? next.onSuccess(made, original) : next.onFail(); });
        // Spreads the work: at most one character is made in a frame.
        co_await engine::nextFrame();
    }
}

}  // namespace zorvane
