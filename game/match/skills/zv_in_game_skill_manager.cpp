/*
 * Answers skill lookups from the app's data storage and passes live skill objects on to an object
 * manager on the same engine object. Records are sorted into groups at creation and again when the
 * game scene starts, while level-specific data is built at its first request and then shared.
 */
#include "game/match/skills/zv_in_game_skill_manager.h"

#include "engine/base/format.h"
#include "game/app/zorvane_data_storage.h"
#include "game/match/lifecycle/hang_event_manager.h"

namespace zorvane {

COMPONENT(ZVInGameSkillManager)

void ZVInGameSkillManager::created() {
    MonoSingletonForOneScene::created();
    localMgr = object().getOrAdd<ZVInGameSkillObjMgr>();
    OnInitParams();
    // A scene that is started by itself loads the tables only after this.
    HangEventManager::Receive("OnGameSceneStart", this, [this](const HangEventSendStruct&) { OnInitParams(); });
}

void ZVInGameSkillManager::OnInitParams() {
    // This runs more than once, and without clearing each record would be in its group twice.
    skillGroupTable.clear();
    if (!isUsed) return;
    for (const SkillPtr& skill : ZorvaneDataStorage::Instance()->ListSkillTableData)
        if (skill->SkillGroupId > 0) skillGroupTable[skill->SkillGroupId].push_back(skill);
}

SkillPtr ZVInGameSkillManager::GetSkillTableData(int inSkillId) const {
    if (inSkillId <= 0) return nullptr;
    const SkillPtr skill = isUsed ? ZorvaneDataStorage::Instance()->GetSkillData(inSkillId) : nullptr;
    if (!skill) engine::logError(engine::format("There is no skill {0}", inSkillId));
    return skill;
}

const std::vector<SkillPtr>& ZVInGameSkillManager::GetSkillGroupTableDataList(int inSkillGroupId, bool inIsShowLog) {
    // An unknown group gets an empty entry here, so its error is logged once and not at every
    // call. The returned reference lasts until OnInitParams clears the table.
    const auto [entry, isNew] = skillGroupTable.try_emplace(inSkillGroupId);
    const std::vector<SkillPtr>& group = entry->second;
    if (isNew && inSkillGroupId > 0) engine::logError(engine::format("There is no skill group {0}", inSkillGroupId));
    for (size_t i = 0; inIsShowLog && i < group.size(); ++i)
        engine::logInfo(engine::format("{0}: skill {1}, {2}, place {3}", i, group[i]->Id,
                                       engine::enumName(group[i]->SkillTypeId), group[i]->SkillPattenNumberId));
    return group;
}

SkillDataPtr ZVInGameSkillManager::GetSkillData(int inSkillId, int inLevel) {
    // The reference stays valid while other entries are added to the map, so the finished record
    // can be stored through it below.
    SkillDataPtr& resolved = m_resolved[{inSkillId, inLevel}];
    if (resolved) return resolved;
    const auto data = std::make_shared<ZVInGameSkillDataStruct>();
    data->level = inLevel;
    data->Id = inSkillId;
    // For an unknown skill SetInfo receives null, but the record still carries the id and level
    // asked for.
    data->SetInfo(inLevel, GetSkillTableData(inSkillId));
    return resolved = data;
}

void ZVInGameSkillManager::Clear() {
    if (localMgr) localMgr->Clear();
}

}  // namespace zorvane
