#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/layouts/template.h"
#include "engine/objects/callbacks.h"
#include "game/tables/row.h"

namespace zorvane {

struct JCharacterData;

// Keeps the templates of characters over scene changes, each under its own name.
class ZorvaneResource_CharacterObject : public engine::Component {
    FIELDS(ZorvaneResource_CharacterObject, engine::Component)
public:
    using TemplatePtr = engine::TemplatePtr;

    TemplatePtr ResourceLoad(std::string_view _charObjName);
    // Those that there are, in this order.
    std::vector<TemplatePtr> ResourceLoad(const std::vector<std::string>& _charObjNameList);
    // At once when it is held. An empty name is never answered.
    engine::Routine ResourceLoadAssetAsync(std::string _charObjName, engine::Action<TemplatePtr> _action);
    // Has an instance ready in its pool, when the template allows that.
    engine::Routine CreateCacheObject(std::string _charObjName, engine::Action<TemplatePtr> _action);

    bool HasLoadedPrefab(std::string_view inName) const { return GetLoadedPrefab(inName) != nullptr; }
    TemplatePtr GetLoadedPrefab(std::string_view inName) const;
    void AddLoadedPrefabObject(TemplatePtr loaded);
    void SubLoadedPrefabObject(std::string_view inName);
    // The pools keep instances; none is kept here.
    bool HasCacheObject(std::string_view inName) const { return bool(GetCacheObject(inName)); }
    engine::Ref<engine::Object> GetCacheObject(std::string_view /*inName*/) const { return {}; }
    void ClearCharacterObjectCaching();
    int GetCount() const { return static_cast<int>(Dic_CharLoadedPrefabObject.size()); }

    // Loads the templates of many characters, one after the other.
    engine::Routine InitCharacter_FreeLoading(std::vector<Row<JCharacterData>> _cachingObjList,
                                              engine::Action<> _endFunc);
    bool GetLoadingCondition() const { return isFreeLoadingCharacerObj; }
    float GetLoadingConditionPer() const;  // 1 when all are loaded
    int GetNowLoadingCount() const { return CharacterNowLoadingCount; }

private:
    engine::TextMap<TemplatePtr> Dic_CharLoadedPrefabObject;
    bool isFreeLoadingCharacerObj = false;
    int CharacterLoading_MaxCount = 0;
    int CharacterNowLoadingCount = 0;
};

}  // namespace zorvane
