#pragma once

#include "game/match/combat/character_stat_group.h"
#include "game/match/skills/zv_in_game_skill_base_object.h"
#include "game/match/skills/zv_in_game_skill_special_action.h"

namespace zorvane {

// A skill's numbers, worked out once for its target. Applied, it is a buff, debuff, shield or unusual state: its group
// stays on the target's sheet and its special action lasts until it is removed.
class ZVInGameSkillStatObject final : public ZVInGameSkillLastingObject {
    FIELDS(ZVInGameSkillStatObject, ZVInGameSkillLastingObject)
public:
    ZVInGameSkillStatObject() : ZVInGameSkillLastingObject(eSkillObjType::Stat) {}
    static engine::Ref<ZVInGameSkillStatObject> CreateSkillStatObject(SkillDataPtr inTableData);

    StatGroupPtr skillStatInfo;  // none until it is invoked

    void SetSkillAddEffectType(eOfnBlockTimingEventResultType inType) { curSkillAddEffectType = inType; }
    void InvokeSkill();
    // Applied again, it counts its turns anew and still holds one copy of its group.
    void ApplySkill();
    bool isApplied() const { return m_onSheet; }
    // A shield is raised by the target's shield power; it and a health maximum bring their companion stats.
    void SetCharStat(ZVInGameCharacterStatGroupSturct& group, eCharacterStat stat, float value, float percent) const;

    // The text that floats over the target.
    void AddTargetSkillStatView();
    void ApplySkillFx() override;

private:
    void Init() override { ResetTurnCount(); }
    void OnRemove() override;
    void CreateTargetSkillStat();
    float valueFrom(ZVInGameCharacterController& reference) const;
    bool isRefused() const;
    void AddSkillToTargetCharacter();
    void AddTargetSkillStat();
    void SubTargetSkillStat();

    bool m_onSheet = false;
    std::unique_ptr<ZVInGameSkillSpeicialActionBase> m_specialAction;
};

}  // namespace zorvane
