#pragma once

#include <map>
#include <unordered_map>

#include "game/app/common/singletons.h"
#include "game/match/skills/zv_in_game_skill_data.h"
#include "game/match/skills/zv_in_game_skill_obj_mgr.h"

namespace zorvane {

// The skill registry: everything in a match reaches skills through it, their records and their live objects alike. It
// brings its object manager along.
class ZVInGameSkillManager : public MonoSingletonForOneScene<ZVInGameSkillManager> {
public:
    struct InitParams {
        eSkillTurnCountType turnCountType = eSkillTurnCountType::TurnCount;
        bool isNoUseSkillCooltime = false;  // skill blocks show no countdown
        FIELDS(InitParams, void, turnCountType, isNoUseSkillCooltime)
    } initParams;
    struct DebugSwitch {
        bool isForceHitSkillProbSuceess = false;
    } debugSwitch;
    bool isUsed = true;  // without it no skill is found

    void created() override;
    void OnInitParams();  // sorts the records into their groups

    engine::Ref<ZVInGameSkillObjMgr> LocalMgr() const { return localMgr; }
    engine::Ref<ZVInGameSkillObjMgr> GetSkillObjMgr() const { return localMgr; }

    // None and an empty list for ids below 1; for unknown ones too, which is reported.
    SkillPtr GetSkillTableData(int inSkillId) const;
    const std::vector<SkillPtr>& GetSkillGroupTableDataList(int inSkillGroupId, bool inIsShowLog = false);
    // Resolved once for each id and level. Never none: an unknown skill has a blank record.
    SkillDataPtr GetSkillData(int inSkillId, int inLevel);

    void AddSkillObj(ZVInGameSkillBaseObject& inObject) { localMgr->AddSkillObj(inObject); }
    void SubSkillObj(ZVInGameSkillBaseObject& inObject) { localMgr->SubSkillObj(inObject); }
    void UpdateTurnCount(float inAddTurnCount) { localMgr->UpdateTurnCount(inAddTurnCount); }
    void UpdateTurnCountCharacter(const CharacterRef& inCharCtr, float inAddTurnCount) {
        localMgr->UpdateTurnCountCharacter(inCharCtr, inAddTurnCount);
    }

    void SetRandomData(RandomPtr inRandomData) { localMgr->SetRandomData(std::move(inRandomData)); }
    int GetRandom(int inMin, int inMax) const { return localMgr->GetRandom(inMin, inMax); }
    float GetRandom(float inMin, float inMax) const { return localMgr->GetRandom(inMin, inMax); }

    void Clear();
    void ResetGame() { localMgr->ResetGame(); }

private:
    engine::Ref<ZVInGameSkillObjMgr> localMgr;
    std::unordered_map<int, std::vector<SkillPtr>> skillGroupTable;
    std::map<std::pair<int, int>, SkillDataPtr> m_resolved;

    FIELDS(ZVInGameSkillManager, MonoSingletonForOneScene<ZVInGameSkillManager>, isUsed, initParams)
};

}  // namespace zorvane
