/*
 * Runs a skill that sits on one target and waits for its trigger. InvokeSkill puts it on the
 * character and makes its stat object; later events come in through ApplySkillForActionEvent,
 * which either applies the skill or checks whether the failure should stop or remove it. Applying
 * can start linked skills that trigger others in turn, so a shared depth counter cuts circles off.
 * Stat objects are children of the hit object and are made again when they are gone.
 */
#include "game/match/skills/zv_in_game_skill_hit_object.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/effects/effects.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/skills/zv_in_game_skill_stat_object.h"

namespace zorvane {

namespace {

// Counts how deep skills are triggering each other. Once the limit is met nothing more fires until the first of them
// has returned: a circle with several targets would otherwise branch at every level.
class SkillChain {
public:
    // Depths 1 to 16 pass; the 17th nested skill sets the cut and logs one warning. While the cut
    // holds, further skills are still counted, so that each destructor has its match.
    explicit SkillChain(int skillId) {
        if (++s_depth <= kDeepest || s_cut) return;
        s_cut = true;
        engine::logWarning(engine::format("Skills trigger each other in a circle; stopped at skill {0}", skillId));
    }
    ~SkillChain() {
        // The cut is lifted only when the outermost skill returns, not when the depth falls below
        // the limit again.
        if (--s_depth == 0) s_cut = false;
    }
    bool isCut() const { return s_cut; }

private:
    static constexpr int kDeepest = 16;
    inline static int s_depth = 0;
    inline static bool s_cut = false;
};

// Power, transcend and AI skills are left out and keep their table chance.
bool takesSubSkillBonus(eSkillType type) {
    using enum eSkillType;
    return type == SpecialSkill || type == DefenceSkill || type == LeaderSkill || type == DoubleShotSkill ||
           type == TeamSkill;
}

}  // namespace

// A null record gives a null object. The record has to be set before Init, which reads it.
engine::Ref<ZVInGameSkillHitObject> ZVInGameSkillHitObject::CreateSkillHitObject(SkillDataPtr inTableData) {
    if (!inTableData) return nullptr;
    const auto made =
        engine::world().make("SkillHit_" + std::to_string(inTableData->Id))->add<ZVInGameSkillHitObject>();
    made->setRecord(std::move(inTableData));
    made->Init();
    return made;
}

void ZVInGameSkillHitObject::Init() {
    // A skill with a ball of its own counts as damage whatever its effect is. Only damage skills
    // keep the damage info given to SetRefDamageInfo.
    isDamageSkill = tableData->SkillEffect == eSkillEffect::Damage ||
                    tableData->SkillEffect == eSkillEffect::DotDamage || tableData->BallType == 1;
}

// A conditional passive may sit on a target only once. The test goes by skill id alone, so another
// level or another starter does not make a second one.
bool ZVInGameSkillHitObject::IsCreateableSkillHitObject(const ZVInGameSkillDataStruct& inTableData,
                                                        const ZVInGameCharacterController& inTarget) {
    if (inTableData.SkillEffectType != eSkillEffectType::Passive_Condition) return true;
    return std::ranges::none_of(inTarget.info.addSkillHitList,
                                [&](const auto& hit) { return hit && hit->skillId == inTableData.Id; });
}

void ZVInGameSkillHitObject::SetRefDamageInfo(const DamagePtr& inStruct) {
    if (inStruct && isDamageSkill) refDamageInfo = inStruct;
}

void ZVInGameSkillHitObject::SetSkillAddEffectType(eOfnBlockTimingEventResultType inType) {
    curSkillAddEffectType = inType;
    // Stat objects that already exist must be told; those made later get the value through adopt.
    for (const auto& stat : skillStatList)
        if (stat) stat->SetSkillAddEffectType(inType);
}

void ZVInGameSkillHitObject::SetCurTurnCountType(eSkillTurnCountType inType) {
    using enum eSkillTurnCountType;
    // Both kinds of real time become TurnCount_Team. SetTurnCount acts on TurnCount alone, so it
    // leaves such objects as they are.
    curTurnCountType = inType == Time || inType == Time_NoTimeScale ? TurnCount_Team : inType;
}

// The target must be set before this call. The keep effect of damage that falls due at each whole
// turn is shown at once, without waiting for the first of those turns.
void ZVInGameSkillHitObject::InvokeSkill() {
    if (tableData->SkillEffect == eSkillEffect::DotDamage && tableData->SkillProbType == Event::SkillTurnDown)
        ApplySkillFx_Keep();
    m_onTarget = true;
    ResetTurnCount();  // before its icon is drawn
    targetCtr->AddHitSkill(this);
    CreateTargetSkillStat();
    ZVInGameSkillManager::ins()->AddSkillObj(*this);
}

bool ZVInGameSkillHitObject::isSpent() const {
    // An empty list also counts as having no live stat object.
    return !m_onTarget && std::ranges::all_of(skillStatList, [](const auto& stat) { return !stat; });
}

// Keeps one live stat object at most, made from the same record as the hit. ApplySkill calls this
// too, so a stat object that was removed in the meantime is made anew.
void ZVInGameSkillHitObject::CreateTargetSkillStat() {
    RefleshStatSkillList();
    if (!skillStatList.empty()) return;
    const auto stat = ZVInGameSkillStatObject::CreateSkillStatObject(tableData);
    adopt(*stat);
    stat->InvokeSkill();
    skillStatList.push_back(stat);
}

void ZVInGameSkillHitObject::ApplySkillForActionEvent(Event inEvent, const InvokeRef& inInvoke) {
    if (CheckInvokeSkillCondition(inEvent, inInvoke))
        ApplySkill(true);
    else if (inEvent == Event::None && tableData->SkillProbType == Event::None)
        RemoveSelf();
    else
        DoActionConditionFail(inEvent);
}

// Decides whether an event sets the skill off. The event, the life of those involved and the
// origin of the throw are checked first, and the debug switch does not skip these. It does skip
// the target rule and the chance.
bool ZVInGameSkillHitObject::CheckInvokeSkillCondition(Event inEvent, const InvokeRef& inInvoke) const {
    const ZVInGameSkillDataStruct& skill = *tableData;
    if (isRemoved || inEvent != skill.SkillProbType) return false;
    if (skill.SkillEffectType == eSkillEffectType::Passive_Condition && (!starterCtr || starterCtr->IsHPEmpty()))
        return false;
    if (!targetCtr || targetCtr->info.isDead) return false;
    if (skill.isSkillProbMyself && (!inInvoke || inInvoke != parentSkillInvoke)) return false;
    if (ZVInGameSkillManager::ins()->debugSwitch.isForceHitSkillProbSuceess) return true;
    if (skill.skillProbTargetId > 0 && select(skill.skillProbTargetSelectData).empty()) return false;
    // The tick at a whole turn does not depend on the chance.
    if (inEvent == Event::SkillTurnDown) return true;
    const float percent = chance();
    // Draws a number only when the chance lies strictly between 0 and 100. At 30, a draw of 29
    // fires and a draw of 30 does not.
    return percent >= 100 || (percent > 0 && percent > static_cast<float>(GetRandom(0, 100)));
}

// The caller must have checked the target. A sub skill with 30 percent and a bonus of 12.7 gets
// 42, as the bonus loses its fraction; an Unusual effect against a Restoration of 15 then has 27.
// The result may be below 0 or above 100, which the caller allows for.
float ZVInGameSkillHitObject::chance() const {
    float percent = tableData->SkillProb;
    const bool isAiSkill = skillSlot(curCharSkillType).group == SkillGroup::AI;
    if (invokerCtr && !isAiSkill && takesSubSkillBonus(tableData->SkillType) &&
        tableData->skillGroupChildType == eSkillGroupChildType::Sub)
        percent += std::trunc(invokerCtr->GetCharStatApplyValue(eCharacterStat::OffenceSubSkillProb));
    if (tableData->SkillEffectType != eSkillEffectType::Unusual) return percent;
    return targetCtr->IsMatter() ? 0 : percent - targetCtr->GetCharStatApplyValue(eCharacterStat::Restoration);
}

void ZVInGameSkillHitObject::ApplySkill(bool inShowFxOnce) {
    if (isRemoved || !targetCtr) return;
    const engine::EngineCall staysInMemory;
    const SkillChain chain(skillId);
    if (chain.isCut()) return;
    if (tableData->SkillEffectType == eSkillEffectType::Passive_Condition) {
        // The exchange gives the old value: the first firing switches the passive on and goes
        // through all the steps below, while later ones run only the linked skills.
        if (std::exchange(isPassiveConditionOn, true)) return ApplyLinkActiveSkill();
        // The event that starts the passive can also stop it. This condition is asked only after
        // CheckInvokeSkillCondition has refused, so the skill stops when its event comes but its
        // requirements no longer hold.
        engine::addOnce(customStopSkillConditionFuncList, &ZVInGameSkillHitObject::CheckRemoveFunc_Passive_Condition);
    }
    CreateTargetSkillStat();
    // The target may react by ending this object. The two steps that follow test isRemoved
    // themselves, so then no effect is shown and no link starts.
    applyEffect();
    if (inShowFxOnce) ApplySkillFx();
    // A bomb keeps its link for the end of its carrier.
    if (tableData->SpecialActionType != eSkillSpecialActionType::Boom) ApplyLinkActiveSkill();
    ++applySkillCount;
}

// One condition that holds is enough; an empty list never holds.
bool ZVInGameSkillHitObject::CheckCustomConditionFuncList(const Conditions& conditions, Event event) const {
    return std::ranges::any_of(conditions, [&](auto holds) { return (this->*holds)(event); });
}

bool ZVInGameSkillHitObject::CheckRemoveFunc_Shield(Event event) const {
    return !isRemoved && targetCtr && event == Event::ChangeShild &&
           targetCtr->GetCharStatApplyValue(eCharacterStat::Shield) <= 0;
}

bool ZVInGameSkillHitObject::CheckRemoveFunc_Passive_Condition(Event event) const {
    return !isRemoved && targetCtr && event == tableData->SkillProbType;
}

bool ZVInGameSkillHitObject::DoCheckAndRemoveSkillForActionEvent(Event inEvent) {
    if (!CheckCustomConditionFuncList(customRemoveSkillConditionFuncList, inEvent)) return false;
    RemoveSelf();
    return true;
}

void ZVInGameSkillHitObject::DoActionConditionFail(Event inEvent) {
    // Removal goes before stopping: a removed object has already taken back its stats.
    if (DoCheckAndRemoveSkillForActionEvent(inEvent)) return;
    if (CheckCustomConditionFuncList(customStopSkillConditionFuncList, inEvent)) StopSkill();
}

void ZVInGameSkillHitObject::StopSkill_Auto() {
    if (CheckCustomConditionFuncList(customStopSkillConditionFuncList, Event::None)) StopSkill();
}

// Takes back the stat objects and linked skills but leaves the hit object on its target, unlike
// RemoveSelf.
void ZVInGameSkillHitObject::StopSkill() {
    const engine::EngineCall staysInMemory;
    RemoveTargetSkillStat();
    RemoveLinkSkill();
}

void ZVInGameSkillHitObject::InvokeTargetSkillStat() {
    for (const auto& stat : skillStatList)
        if (stat) stat->InvokeSkill();
}

void ZVInGameSkillHitObject::ApplyTargetSkillStat() {
    // Loops over a copy, since applying a stat can change the list.
    for (const auto& stat : std::vector(skillStatList))
        if (stat) stat->ApplySkill();
}

void ZVInGameSkillHitObject::RemoveTargetSkillStat() {
    for (const auto& stat : std::exchange(skillStatList, {}))
        if (stat) stat->RemoveSelf();
}

void ZVInGameSkillHitObject::RefleshStatSkillList() { std::erase(skillStatList, nullptr); }

void ZVInGameSkillHitObject::ApplySkillFx() {
    const std::string& name = tableData->TargetResourceNameOnce;
    if (!canShowFx(name)) return;
    // Names that contain "StatFX", in exactly this case, are looked up in the StatFx folder, the
    // others one level above it.
    playFx((name.find("StatFX") == std::string::npos ? "InGame/FX/" : "InGame/FX/StatFx/") + name, {.on = targetCtr});
}

void ZVInGameSkillHitObject::ApplySkillFx_Keep() { showKeepFx(true); }

// The parent invocation is passed so that a skill bound to its own throw passes that test while
// the parent lives. The base class calls this before it ends the object at 0, so a skill of 3
// turns ticks at 2, 1 and 0.
void ZVInGameSkillHitObject::OnWholeTurnDown() {
    if (tableData->SkillProbType == Event::SkillTurnDown)
        ApplySkillForActionEvent(Event::SkillTurnDown, parentSkillInvoke);
}

// The custom actions run first, while the stat objects, effects and target list are still in
// place. The target may be gone by now, so it is tested before the object leaves its list.
void ZVInGameSkillHitObject::OnRemove() {
    DoActionCustomRemoveAction();
    if (isRemoveStatSkill) RemoveTargetSkillStat();
    RemoveAllFx();
    if (targetCtr) targetCtr->SubHitSkill(this);
}

}  // namespace zorvane
