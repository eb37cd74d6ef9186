#pragma once

#include <deque>

#include <map>
#include <memory>
#include <vector>

#include "engine/base/text.h"
#include "engine/layouts/template.h"
#include "game/app/common/singletons.h"

namespace zorvane {

// What a scene change does to templates and their instances: those of None, InGame and InGame_Once go, the others wait
// in their pools for the next scene.
ENUM(eResourceUseType, None = 0, Common = 1, OutGame = 10, OutGame_Common = 11, OutGame_Lobby = 12, OutGame_Story = 13,
     InGame = 100, InGame_Once = 101)

// On every object that the template cache issued.
class ZVInGameCacheObject : public engine::Component {
    FIELDS(ZVInGameCacheObject, engine::Component, isUse)
public:
    // The object's marker, which it gets if it has none.
    static engine::Ref<ZVInGameCacheObject> DoCreate(engine::Object& object);

    // A handle that stays valid while the object goes through its pool, and no longer than the object.
    using Handle = std::weak_ptr<ZVInGameCacheObject* const>;
    Handle handle() const { return m_self; }
    void destroyed() override { m_self.reset(); }

    // Set by layouts: an object that is given back waits in its pool rather than being destroyed.
    bool isUse = false;
    // Whoever shows it brings it back after a change of scene, which only puts it aside: handles to it stay valid.
    bool isHeld = false;
    // The pool it belongs to, whatever the object is called later. Empty on one that was not issued.
    std::string chacheName;
    bool isWaiting = false;

private:
    std::shared_ptr<ZVInGameCacheObject* const> m_self = std::make_shared<ZVInGameCacheObject*>(this);
};

// The instances of one template.
struct ZVInGameCacheObjectStruct {
    // The oldest that waits, or none.
    engine::Ref<engine::Object> GetCacheObject();
    // False when it waits already, or enough others do.
    bool AddCacheObject(ZVInGameCacheObject& marker);
    void IncludeCacheObject(ZVInGameCacheObject& marker);
    // Destroys them all at the end of the frame.
    void Clear();
    // Forgets those that are gone.
    void Reflesh();
    bool IsUsed();
    bool IsRemoveAble() { return !IsUsed(); }
    bool IsEmpty();

    engine::Ref<engine::Object> parentObj;                    // hides those that wait
    std::deque<ZVInGameCacheObject::Handle> cacheObjectList;  // those that wait, the oldest first
    std::vector<ZVInGameCacheObject::Handle> includeObjList;  // all of them
};

class ZVInGameLoadedPrefabStruct {
public:
    const engine::TemplatePtr& GetPrefabObject() const { return prefabObject; }  // none once its use type was released
    void SetInfo(engine::TemplatePtr loaded) { prefabObject = std::move(loaded); }
    void Clear() { prefabObject = nullptr; }

private:
    engine::TemplatePtr prefabObject;
};

// The templates and pools that have been used as one type, and are released with it.
struct CacheObjGroup {
    void AddLoadedPrefab(const std::shared_ptr<ZVInGameLoadedPrefabStruct>& record);
    void SubLoadedPrefab(const std::shared_ptr<ZVInGameLoadedPrefabStruct>& record) {
        std::erase(loadedPrefabInfoList, record);
    }
    void AddCacheObject(ZVInGameCacheObjectStruct& pool);
    void SubCacheObject(ZVInGameCacheObjectStruct& pool) { std::erase(cacheObjectInfoList, &pool); }
    void DoDestroy();
    void Clear() { *this = {}; }

    std::vector<std::shared_ptr<ZVInGameLoadedPrefabStruct>> loadedPrefabInfoList;
    std::vector<ZVInGameCacheObjectStruct*> cacheObjectInfoList;
};

// A character to be made when its template is there.
struct charInstantlateStruct {
    std::string path;
    engine::Ref<engine::Object> parentObject;
    engine::Action<engine::Ref<engine::Object>, engine::TemplatePtr> onSuccess;
    engine::Action<> onFail;
};

// Turns object templates into live objects and takes them back. Everything on screen that comes and goes passes
// through here: what is shown often is reused, and a scene change leaves nothing behind.
//
// A returned object keeps its texts, opacity and handlers; its tweens are stopped, and handles held outside of it read
// as none.
class zvResourceManager : public MonoSingleton<zvResourceManager> {
    FIELDS(zvResourceManager, MonoSingleton<zvResourceManager>)
public:
    void destroyed() override { ClearCacheAll(); }

    // The object stands active below the parent, at its origin or, with `inIsCopyTransform`, as the template stands.
    // None when nothing is called `inKeyname`.
    engine::Ref<engine::Object> Instantiate(std::string_view inKeyname, engine::Ref<engine::Object> inParentObject = {},
                                            bool inIsCopyTransform = false,
                                            eResourceUseType inResUseType = eResourceUseType::None);
    engine::Ref<engine::Object> Instantiate(const engine::TemplatePtr& inPrefabObject,
                                            engine::Ref<engine::Object> inParentObject = {},
                                            bool inIsCopyTransform = false,
                                            eResourceUseType inResUseType = eResourceUseType::None);
    // An object that will never be pooled, of a template that is not kept.
    engine::Ref<engine::Object> Instantiate_NotCache(std::string_view inKeyname,
                                                     engine::Ref<engine::Object> inParentObject = {},
                                                     bool inIsCopyTransform = false);

    // Gives an object back: into its pool when its layout allows that, else it is destroyed at once.
    void DestroyOrCache(engine::Ref<engine::Object> inObject, bool inIsNoUseCache = false, bool bForceCache = false);
    // For a scene change, once the new scene's status is set.
    void DestroyOrCacheAll();
    // Forgets the templates of the out-of-match game and all instances, without destroying any.
    void ClearCacheAll();
    void ClearCacheAll(eResourceUseType inResUseType);
    void ClearCacheAll_Exclude(const std::vector<eResourceUseType>& inResUseTypeList);

    // Has the template at hand before it is issued.
    engine::Routine PreLoadCacheAsync(std::string inKeyname, eResourceUseType inResUseType);
    engine::TemplatePtr LoadPrefab(std::string_view inResrouceName, eResourceUseType inResUseType);
    engine::TemplatePtr GetLoadedPrefabCache(std::string_view inKeyname) const;
    void AddLoadedPrefabCache(std::string_view inKeyname, engine::TemplatePtr inPrefabObject,
                              eResourceUseType inResUseType);

    // Characters come from the character holder first. `inOnFinish` gets none when there is no such template.
    void LoadCharacterObjectPrefab(std::string inPath, bool inIsAsync, engine::Action<engine::TemplatePtr> inOnFinish);
    void AsyncLoadCharacterObjectPrefabWithTeamInfo(std::string inPath, int inTeamIdx, int inIdx,
                                                    engine::Action<engine::TemplatePtr, int, int> inOnFinish);
    // One after the other, with their animation switched off.
    void InstantanlateCharacterAuto(charInstantlateStruct inCharInstantInfo);

    // The steps of issuing and giving back, by the name of a pool.
    CacheObjGroup& GetCacheGroup(eResourceUseType inType) { return cacheObjGroupTable[inType]; }
    engine::Ref<engine::Object> GetCachePrefabObject(const std::string& inName) {
        return poolOf(inName).GetCacheObject();
    }
    void IncludeCachePrefabObject(const std::string& inName, engine::Object& object, eResourceUseType inResUseType);
    bool AddCachePrefabObject(const std::string& inName, engine::Ref<engine::Object> object);
    engine::Ref<engine::Object> GetCachePrefabParentObject(const std::string& inName);

private:
    using Templates = engine::TextMap<std::shared_ptr<ZVInGameLoadedPrefabStruct>>;

    ZVInGameCacheObjectStruct& poolOf(const std::string& name);
    void DestoryResourceUseType(eResourceUseType type);
    engine::TemplatePtr heldCharacter(const std::string& path);
    engine::Routine CoLoadCharacter(std::string path, engine::Action<engine::TemplatePtr> onFinish);
    engine::Routine InstantanlateCharacterForCoroutine();

    // A template goes by the kind of scene it was loaded in; those of a match end with it.
    Templates LoadPrefabObjectTable;
    Templates LoadInGamePrefabObjectTable;
    std::deque<ZVInGameCacheObjectStruct> m_pools;  // in the order of their first use
    engine::TextMap<ZVInGameCacheObjectStruct*> cacheObjectInfoTable;
    std::map<eResourceUseType, CacheObjGroup> cacheObjGroupTable;

    std::deque<charInstantlateStruct> charInstantInfoList;
    engine::RoutineSlot m_makingCharacters;
};

}  // namespace zorvane
