/*
 * Keeps character templates by name so that each is looked up once and then served from the map.
 * The direct load goes straight to the world's templates, while the routine first loads the asset,
 * then takes the same path and hands the result to a callback. Loading a whole list goes through
 * that routine one by one and counts along for a progress display. Templates stay held until they
 * are removed singly or all together.
 */
#include "game/content/zorvane_resource_character_object.h"

#include "engine/assets/assets.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/content/zv_resource_manager.h"
#include "game/tables/character_records.h"

namespace zorvane {

using engine::TemplatePtr;

COMPONENT(ZorvaneResource_CharacterObject)

TemplatePtr ZorvaneResource_CharacterObject::ResourceLoad(std::string_view _charObjName) {
    if (_charObjName.empty()) return nullptr;
    if (TemplatePtr held = GetLoadedPrefab(_charObjName)) return held;
    const TemplatePtr loaded = engine::world().part<engine::Templates>().find(_charObjName);
    // A name that is not found gives null, which is not stored, so the next request looks again.
    AddLoadedPrefabObject(loaded);
    return loaded;
}

std::vector<TemplatePtr> ZorvaneResource_CharacterObject::ResourceLoad(
    const std::vector<std::string>& _charObjNameList) {
    std::vector<TemplatePtr> found;
    // Names that give nothing are left out, so places in the result need not match those in the
    // list.
    for (const std::string& name : _charObjNameList)
        if (TemplatePtr loaded = ResourceLoad(name)) found.push_back(std::move(loaded));
    return found;
}

engine::Routine ZorvaneResource_CharacterObject::ResourceLoadAssetAsync(std::string _charObjName,
                                                                        engine::Action<TemplatePtr> _action) {
    // With an empty name the callback is not called at all.
    if (_charObjName.empty()) co_return;
    if (const TemplatePtr held = GetLoadedPrefab(_charObjName)) {
        _action(held);
        co_return;
    }
    co_await ZorvaneResourceStorage::LoadAssetAsync(_charObjName, engine::AssetType::Template, nullptr);
    _action(ResourceLoad(_charObjName));
    co_await engine::nextFrame();
}

engine::Routine ZorvaneResource_CharacterObject::CreateCacheObject(std::string _charObjName,
                                                                   engine::Action<TemplatePtr> _action) {
    // This has to be asked before loading, because afterwards the template is held in either case.
    // Only a first load makes an instance and hands it straight back to the resource manager.
    const bool held = HasLoadedPrefab(_charObjName);
    return ResourceLoadAssetAsync(_charObjName, [_action, held](const TemplatePtr& loaded) {
        if (!held) {
            const auto cache = zvResourceManager::ins();
            cache->DestroyOrCache(cache->Instantiate(loaded, {}, true, eResourceUseType::Common));
        }
        _action(loaded);
    });
}

TemplatePtr ZorvaneResource_CharacterObject::GetLoadedPrefab(std::string_view inName) const {
    const auto held = Dic_CharLoadedPrefabObject.find(inName);
    return held == Dic_CharLoadedPrefabObject.end() ? nullptr : held->second;
}

void ZorvaneResource_CharacterObject::AddLoadedPrefabObject(TemplatePtr loaded) {
    // The key is the template's own name, so a lookup succeeds only if the requested name is the
    // same. An entry already there is kept.
    if (loaded) Dic_CharLoadedPrefabObject.try_emplace(loaded->name(), loaded);
}

void ZorvaneResource_CharacterObject::SubLoadedPrefabObject(std::string_view inName) {
    const auto held = Dic_CharLoadedPrefabObject.find(inName);
    if (held != Dic_CharLoadedPrefabObject.end()) Dic_CharLoadedPrefabObject.erase(held);
}

void ZorvaneResource_CharacterObject::ClearCharacterObjectCaching() {
    // The map lets go first, so that its references do not keep the assets in use.
    Dic_CharLoadedPrefabObject.clear();
    engine::assets().releaseUnused();
}

engine::Routine ZorvaneResource_CharacterObject::InitCharacter_FreeLoading(
    std::vector<Row<JCharacterData>> _cachingObjList, engine::Action<> _endFunc) {
    isFreeLoadingCharacerObj = true;
    CharacterNowLoadingCount = 0;
    CharacterLoading_MaxCount = static_cast<int>(_cachingObjList.size());
    for (const Row<JCharacterData>& character : _cachingObjList) {
        co_await ResourceLoadAssetAsync(character->CharObjectResource, nullptr);
        // Characters whose template was not found count too, so the count reaches the maximum.
        ++CharacterNowLoadingCount;
        co_await engine::nextFrame();
    }
    // Cleared before the callback, which thus sees the loading as over.
    isFreeLoadingCharacerObj = false;
    _endFunc();
}

float ZorvaneResource_CharacterObject::GetLoadingConditionPer() const {
    // 3 of 12 gives 0.25; the cast prevents whole-number division. An empty list gives 0, even
    // when its loading has ended.
    return CharacterLoading_MaxCount == 0 ? 0
                                          : static_cast<float>(CharacterNowLoadingCount) / CharacterLoading_MaxCount;
}

}  // namespace zorvane
