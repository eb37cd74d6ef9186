#pragma once

#include <optional>

#include "game/match/skills/zv_in_game_skill_base_object.h"

namespace zorvane {

class ZVInGameSkillHitObject;

// One skill slot of a character, or the linked skills of another skill. Invoking it selects targets and gives each a
// hit object; hitting applies those and starts the cool-down. With several ids it hands everything on to a child for
// each.
class ZVInGameSkillInvokeObject final : public ZVInGameSkillBaseObject {
    FIELDS(ZVInGameSkillInvokeObject, ZVInGameSkillBaseObject)
public:
    ZVInGameSkillInvokeObject() : ZVInGameSkillBaseObject(eSkillObjType::Invoke) {}
    // None for no ids, or for a single one below 1.
    static engine::Ref<ZVInGameSkillInvokeObject> CreateSkillInvokObject(std::vector<int> inIdList, int inLevel);

    bool isUseShowSkillActionFail = true;
    bool isLinkSkill = false;
    float curCooltime = 0;  // turns
    eSkillStatus curSkillStatus = eSkillStatus::None;
    std::vector<int> skillIdList;
    std::vector<SkillDataPtr> skillTableDataList;             // one for each id; `tableData` is the first
    engine::Ref<ZVInGameSkillInvokeObject> shootAttackSkill;  // this or the child that throws a ball
    engine::Ref<ZVInGameSkillInvokeObject> parentSkillInvoke;
    std::vector<engine::Ref<ZVInGameSkillInvokeObject>> skillInvokeList;  // the children
    std::vector<CharacterRef> targetCtrList;
    std::vector<engine::Ref<ZVInGameSkillHitObject>> skillHitObjectList;  // not applied yet
    std::vector<engine::Ref<ZVInGameSkillHitObject>> applySkillHitObjectList;

    // A linked skill that finds nobody fails unseen.
    void MakeLinkSkill();
    void SetSkillStarter(const CharacterRef& inCharCtr);
    void SetSkillInvoker(const CharacterRef& inCharCtr);
    void SetCharacterSkillType(eCharacterSkillType inSlot);
    void SetRandomData(RandomPtr inRandomData) override;
    // These two reach the hit objects that wait to be applied: the first those of the ball skill.
    void SetRefDamageInfo(const DamagePtr& inStruct);
    void SetSkillAddEffectType(eOfnBlockTimingEventResultType inType);
    // Another target rule in place of the record's, for this object alone.
    void SetSelectSkillTargetId(int inId);

    void InvokeSkill();
    void UpdateTargetCtrList();
    void SpawnHitSkill();
    // Children are always hit with `Normal`.
    void HitSkill(eCatcherActionType inCatcherActionType);
    void DoActionSkillActiveFail(const engine::Action<>& inOnFinish = {});
    // With all that it has put on characters.
    void RemoveWithAppliedHits();

    void ResetTurnCount() override { curCooltime = 0; }
    void UpdateTurnCount(float inAddTurnCount) override;

private:
    void Load() override;  // a record for each id
    void Init() override;  // not of a parent
    bool isParent() const { return skillIdList.size() > 1; }
    template <class Call>
    void forChildren(const Call& call) const;
    bool takesHoldAtOnce(const ZVInGameCharacterController& target) const;

    std::optional<ZVInGameTargetSelectData> m_targetRule;
};

}  // namespace zorvane
