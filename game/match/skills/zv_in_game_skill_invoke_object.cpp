/*
 * Carries a skill from its use to its effect on characters and then through its cool-down. The
 * factory makes a leaf for one id, or for several a parent that hands the steps down to its
 * leaves. InvokeSkill lists the object with the manager, selects targets and spawns waiting hits;
 * HitSkill then moves those to the applied list, fires them and sets the cool-down, which
 * UpdateTurnCount runs down. Invoker and slot have to be set before InvokeSkill, because the
 * manager files the object by both.
 */
#include "game/match/skills/zv_in_game_skill_invoke_object.h"

#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/skills/zv_in_game_skill_hit_object.h"
#include "game/match/skills/zv_in_game_skill_manager.h"

namespace zorvane {

using engine::Ref;

template <class Call>
void ZVInGameSkillInvokeObject::forChildren(const Call& call) const {
    // Walks a copy, so a call that changes skillInvokeList does not upset the loop. A child can be
    // null from the start, because the factory keeps a place for an id below 1.
    for (const auto& child : std::vector(skillInvokeList))
        if (child) call(*child);
}

Ref<ZVInGameSkillInvokeObject> ZVInGameSkillInvokeObject::CreateSkillInvokObject(std::vector<int> inIdList,
                                                                                 int inLevel) {
    if (inIdList.empty() || (inIdList.size() == 1 && inIdList.front() < 1)) return nullptr;
    std::string name = "SkillInvoker";
    for (const int id : inIdList) name += "_" + std::to_string(id);
    const auto made = engine::world().make(std::move(name))->add<ZVInGameSkillInvokeObject>();
    made->skillIdList = std::move(inIdList);
    made->curTurnCountType = ZVInGameSkillManager::ins()->initParams.turnCountType;
    made->level = inLevel;
    // Load reads skillIdList and level, so both are set by now. It also takes the first record as
    // the object's own, which the test for an empty id list above makes possible.
    made->Load();
    if (!made->isParent()) {
        made->Init();
        return made;
    }
    for (const int id : made->skillIdList) {
        // A list of one id makes a leaf, so the recursion ends one level down. A null child still
        // takes its place, which keeps skillInvokeList in step with skillIdList.
        const auto child = made->skillInvokeList.emplace_back(CreateSkillInvokObject({id}, inLevel));
        if (!child) continue;
        made->adopt(*child);
        child->parentSkillInvoke = made;
        // With several ball skills among the ids, the last one is kept.
        if (child->shootAttackSkill) made->shootAttackSkill = child;
    }
    return made;
}

void ZVInGameSkillInvokeObject::Load() {
    for (const int id : skillIdList) skillTableDataList.push_back(ZVInGameSkillManager::ins()->GetSkillData(id, level));
    setRecord(skillTableDataList.front());
}

void ZVInGameSkillInvokeObject::Init() {
    if (tableData->BallType == 1) shootAttackSkill = this;
    curSkillStatus = eSkillStatus::Ready;
}

void ZVInGameSkillInvokeObject::MakeLinkSkill() {
    isLinkSkill = true;
    isUseShowSkillActionFail = false;
    forChildren([](auto& child) { child.MakeLinkSkill(); });
}

void ZVInGameSkillInvokeObject::SetSkillStarter(const CharacterRef& inCharCtr) {
    starterCtr = inCharCtr;
    forChildren([&](auto& child) { child.SetSkillStarter(inCharCtr); });
}

void ZVInGameSkillInvokeObject::SetSkillInvoker(const CharacterRef& inCharCtr) {
    invokerCtr = inCharCtr;
    forChildren([&](auto& child) { child.SetSkillInvoker(inCharCtr); });
}

void ZVInGameSkillInvokeObject::SetCharacterSkillType(eCharacterSkillType inSlot) {
    curCharSkillType = inSlot;
    curSkillType = skillSlot(inSlot).type;
    forChildren([&](auto& child) { child.SetCharacterSkillType(inSlot); });
}

// The object manager calls this too when it lists an invocation, so a parent's children have the
// source before they are invoked themselves.
void ZVInGameSkillInvokeObject::SetRandomData(RandomPtr inRandomData) {
    randomData = std::move(inRandomData);
    forChildren([&](auto& child) { child.SetRandomData(randomData); });
    for (const auto& hit : skillHitObjectList)
        if (hit) hit->SetRandomData(randomData);
}

// Works only between SpawnHitSkill and HitSkill, since the latter empties the list that is walked
// here. Without a ball skill nothing happens.
void ZVInGameSkillInvokeObject::SetRefDamageInfo(const DamagePtr& inStruct) {
    if (!shootAttackSkill) return;
    for (const auto& hit : shootAttackSkill->skillHitObjectList)
        if (hit) hit->SetRefDamageInfo(inStruct);
}

void ZVInGameSkillInvokeObject::SetSkillAddEffectType(eOfnBlockTimingEventResultType inType) {
    curSkillAddEffectType = inType;
    for (const auto& hit : skillHitObjectList)
        if (hit) hit->SetSkillAddEffectType(inType);
}

void ZVInGameSkillInvokeObject::SetSelectSkillTargetId(int inId) {
    if (isParent()) return forChildren([&](auto& child) { child.SetSelectSkillTargetId(inId); });
    m_targetRule.emplace(inId);
}

void ZVInGameSkillInvokeObject::InvokeSkill() {
    curSkillStatus = eSkillStatus::Invoke;
    // Listing comes first because it also sets the random source, before targets are selected and
    // before a hit may be decided by a draw.
    ZVInGameSkillManager::ins()->AddSkillObj(*this);
    if (isParent()) return forChildren([](auto& child) { child.InvokeSkill(); });
    UpdateTargetCtrList();
    if (targetCtrList.empty()) return DoActionSkillActiveFail();
    SpawnHitSkill();
}

void ZVInGameSkillInvokeObject::UpdateTargetCtrList() {
    if (isParent()) return forChildren([](auto& child) { child.UpdateTargetCtrList(); });
    const ZVInGameTargetSelectData& rule = m_targetRule ? *m_targetRule : tableData->targetSelectData;
    // An empty rule leaves targetCtrList as it is, so targets put there beforehand are kept.
    if (!rule.IsNullOrEmpty()) targetCtrList = select(rule);
}

void ZVInGameSkillInvokeObject::SpawnHitSkill() {
    if (isParent()) return forChildren([](auto& child) { child.SpawnHitSkill(); });
    const engine::EngineCall staysInMemory;
    std::erase(skillHitObjectList, nullptr);
    // hit->InvokeSkill() runs further code, so the size and isRemoved are read anew on each pass,
    // and a removal halfway stops the spawning.
    for (size_t i = 0; i < targetCtrList.size() && !isRemoved; ++i) {
        const CharacterRef target = targetCtrList[i];
        if (!target || !ZVInGameSkillHitObject::IsCreateableSkillHitObject(*tableData, *target)) continue;
        const auto hit = ZVInGameSkillHitObject::CreateSkillHitObject(tableData);
        adopt(*hit);
        // The index counts skipped targets as well: for a first, a null and a third target the
        // hits get 0 and 2.
        hit->childNo = static_cast<int>(i);
        hit->parentSkillInvoke = this;
        hit->targetCtr = target;
        hit->SetCurTurnCountType(curTurnCountType);
        // The hit needs its target, parent and count type before it is invoked. One that does not
        // take hold now still joins the list and waits for HitSkill.
        if (takesHoldAtOnce(*target)) hit->InvokeSkill();
        skillHitObjectList.push_back(hit);
    }
}

// An unusual state that ticks has its one chance here; any other has it when the invocation hits.
bool ZVInGameSkillInvokeObject::takesHoldAtOnce(const ZVInGameCharacterController& target) const {
    if (tableData->SkillEffectType != eSkillEffectType::Unusual) return true;
    if (tableData->SkillProbType != eSkillActiveActionEventType::SkillTurnDown || target.IsMatter()) return false;
    // With SkillProb 60 and Restoration 15 the chance is 45: a draw of 44 takes hold, a draw of 45
    // does not. The draw comes before the health test, so it is used up even on a target without
    // health.
    const float chance = tableData->SkillProb - target.GetCharStatApplyValue(eCharacterStat::Restoration);
    return chance > static_cast<float>(GetRandom(0, 100)) && !target.IsHPEmpty();
}

void ZVInGameSkillInvokeObject::HitSkill(eCatcherActionType inCatcherActionType) {
    if (isParent()) return forChildren([](auto& child) { child.HitSkill(eCatcherActionType::Normal); });
    const engine::EngineCall staysInMemory;
    // Only a leaf gets here, so each child has a cool-down of its own. Without a starter it is 0,
    // and the next count can make the skill ready.
    curCooltime = starterCtr ? starterCtr->GetCharStatApplyValue(eCharacterStat::CoolTime) : 0;
    // The waiting list is emptied before any hit fires, so a nested HitSkill cannot apply the same
    // hit twice. Each hit joins the applied list first, where RemoveWithAppliedHits can find it
    // while it fires.
    for (const auto& hit : std::exchange(skillHitObjectList, {})) {
        if (!hit) continue;
        applySkillHitObjectList.push_back(hit);
        hit->catcherActionType = inCatcherActionType;
        hit->ApplySkillForActionEvent(eSkillActiveActionEventType::None, {});
    }
    for (const auto& hit : std::vector(applySkillHitObjectList))
        if (hit && hit->isSpent()) hit->RemoveSelf();
    // References to removed objects turn null, so this drops the spent hits removed just above.
    std::erase(applySkillHitObjectList, nullptr);
}

// inOnFinish runs whether or not the failure is shown, so a caller that waits for it goes on in
// both cases.
void ZVInGameSkillInvokeObject::DoActionSkillActiveFail(const engine::Action<>& inOnFinish) {
    if (isUseShowSkillActionFail && starterCtr && !isLinkSkill) starterCtr->DoActionSkillActiveFail();
    inOnFinish();
}

void ZVInGameSkillInvokeObject::RemoveWithAppliedHits() {
    const engine::EngineCall staysInMemory;
    forChildren([](auto& child) { child.RemoveWithAppliedHits(); });
    for (const auto& hit : std::exchange(applySkillHitObjectList, {})) {
        // The stats go first, while the hit still exists. The test is repeated on the next line
        // because removing them may take the hit along.
        if (hit) hit->RemoveTargetSkillStat();
        if (hit) hit->RemoveSelf();
    }
    RemoveSelf();
}

// Counts only while the invoker is inside, except in the GameRule slot. A parent passes nothing
// on, since its children were listed by their own InvokeSkill and are counted separately.
void ZVInGameSkillInvokeObject::UpdateTurnCount(float inAddTurnCount) {
    const bool isInside = invokerCtr && invokerCtr->IsInside();
    if (!isInside && curCharSkillType != eCharacterSkillType::GameRule) return;
    if (curTurnCountType != eSkillTurnCountType::TurnCount) return;
    // From 2 turns, a step of -1 leaves 1 and Cooltime; the next gives 0 and Ready, and the object
    // leaves the manager's lists until it is invoked again. A larger step stops at 0.
    curCooltime = std::max(curCooltime + inAddTurnCount, 0.f);
    curSkillStatus = curCooltime > 0 ? eSkillStatus::Cooltime : eSkillStatus::Ready;
    if (curSkillStatus == eSkillStatus::Ready) ZVInGameSkillManager::ins()->SubSkillObj(*this);
    DoOnChangeTurnCountListener();
}

}  // namespace zorvane
