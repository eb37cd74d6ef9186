#pragma once

#include "game/content/zv_resource_manager.h"
#include "game/match/teams/zv_in_game_team_base_params.h"

namespace zorvane {

// Loads a match's templates into the template cache before play, one after another, and holds the stadium.
class ZVInGameResourceManager : public MonoSingletonForOneScene<ZVInGameResourceManager> {
    FIELDS(ZVInGameResourceManager, MonoSingletonForOneScene<ZVInGameResourceManager>)
public:
    using CharData = std::shared_ptr<ZVInGameCharacterData>;
    using CharDataList = std::vector<CharData>;
    using Paths = std::vector<std::string>;

    // Raises the loading bar.
    static void AddProgress(float share);

    // Does not wait: the stadium appears when it has arrived.
    engine::Routine LoadPrefabsMap(int inStadiumId, eResourceUseType inResourceUseType);
    // Bodies, pictures and voices. Those for a list raise the loading bar.
    engine::Routine LoadCharacterPrefabListAsync(CharDataList inCharDataList, eResourceUseType inResourceUseType);
    engine::Routine LoadCharacterPrefabListAsync(CharData inCharData, eResourceUseType inResourceUseType);
    engine::Routine LoadCharacterObjectPrefabAsyc(std::string inPath, eResourceUseType inResourceUseType);
    engine::Routine LoadCharSkillPrefabList(CharDataList inCharDataList, eResourceUseType inResourceUseType);
    engine::Routine LoadCharSkillPrefabList(CharData inCharData, eResourceUseType inResourceUseType);
    engine::Routine LoadAndCachePrefab(Paths inResourceNameList, eResourceUseType inResourceUseType);
    engine::Routine LoadAsyncPrefab(std::string inPath, eResourceUseType inResourceUseType);

    engine::TemplatePtr LoadPrefab(std::string_view inPath, bool inIsNoUseCache, eResourceUseType inResourceUseType);
    // Leaves one of each skill effect waiting in its pool.
    void SpawnCacheCharSkillPrefabList(const CharDataList& inCharDataList, eResourceUseType inResourceUseType);

    static Paths GetResourcePathList(const CharData& inCharData);
    static Paths GetResourcePathList(const CharDataList& inCharDataList);
    static Paths GetCharacterSkillPrefabList(const CharData& inCharData);
    static Paths GetCharacterSkillPrefabList(const CharDataList& inCharDataList);

private:
    engine::Routine CoShowStadium(std::string name, eResourceUseType useType);

    engine::Ref<engine::Object> m_stadium;
};

}  // namespace zorvane
