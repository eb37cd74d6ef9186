#pragma once

#include "game/match/skills/zv_in_game_skill_base_object.h"

namespace zorvane {

class ZVInGameSkillStatObject;

// One skill on one character. Without a trigger it fires when its invocation hits, or vanishes; with one it waits on
// the character and fires at each such event until its turns are over.
class ZVInGameSkillHitObject final : public ZVInGameSkillLastingObject {
    FIELDS(ZVInGameSkillHitObject, ZVInGameSkillLastingObject)
public:
    using Event = eSkillActiveActionEventType;
    using InvokeRef = engine::Ref<ZVInGameSkillInvokeObject>;

    ZVInGameSkillHitObject() : ZVInGameSkillLastingObject(eSkillObjType::Hit) {}
    static engine::Ref<ZVInGameSkillHitObject> CreateSkillHitObject(SkillDataPtr inTableData);
    // A conditional passive is never doubled on one character.
    static bool IsCreateableSkillHitObject(const ZVInGameSkillDataStruct& inTableData,
                                           const ZVInGameCharacterController& inTarget);

    int childNo = 0;  // the target's place in the invocation's list
    int applySkillCount = 0;
    bool isDamageSkill = false;
    bool isPassiveConditionOn = false;
    eCatcherActionType catcherActionType = eCatcherActionType::Normal;
    InvokeRef parentSkillInvoke;
    std::vector<engine::Ref<ZVInGameSkillStatObject>> skillStatList;  // carry the skill's numbers
    DamagePtr refDamageInfo;                                          // of the shot that brought it
    DamagePtr damageInfo;                                             // of its last damage

    void SetRefDamageInfo(const DamagePtr& inStruct);
    void SetSkillAddEffectType(eOfnBlockTimingEventResultType inType);
    void SetCurTurnCountType(eSkillTurnCountType inType);

    // Puts it on its target.
    void InvokeSkill();
    // It never got onto its target, and nothing that it made is left.
    bool isSpent() const;
    void ApplySkillForActionEvent(Event inEvent, const InvokeRef& inInvoke);
    // Draws only for a chance between 0 and 100, after every other test has passed.
    bool CheckInvokeSkillCondition(Event inEvent, const InvokeRef& inInvoke) const;
    // Skills that trigger each other in a circle are cut off here.
    void ApplySkill(bool inShowFxOnce);
    // True when the event has ended it, as it ends a spent shield.
    bool DoCheckAndRemoveSkillForActionEvent(Event inEvent);
    void DoActionConditionFail(Event inEvent);
    // Removes its stat objects and linked skills; the hit itself stays.
    void StopSkill();
    void StopSkill_Auto();  // when a condition for it holds without any event

    void InvokeTargetSkillStat();
    void ApplyTargetSkillStat();
    void RemoveTargetSkillStat();
    void RefleshStatSkillList();

    void ApplySkillFx() override;
    void ApplySkillFx_Keep();

private:
    using Conditions = std::vector<bool (ZVInGameSkillHitObject::*)(Event) const>;

    void Init() override;
    void OnRemove() override;
    void OnWholeTurnDown() override;

    float chance() const;
    bool CheckCustomConditionFuncList(const Conditions& conditions, Event event) const;  // any of them
    bool CheckRemoveFunc_Shield(Event event) const;
    bool CheckRemoveFunc_Passive_Condition(Event event) const;
    void CreateTargetSkillStat();  // unless it has one

    void applyEffect();
    void ApplyDamageSkill();
    void UpdateDamageInfo();
    void updateDamageValue(ZVInGameDamageStruct& damage);
    void ApplyHealth();
    void ApplyShield();
    void ApplyTurnCountChange();
    void ApplyStackStat();

    Conditions customStopSkillConditionFuncList;
    Conditions customRemoveSkillConditionFuncList;
    bool m_onTarget = false;
    bool isRemoveStatSkill = false;  // it has raised a shield, and both end together
};

}  // namespace zorvane
