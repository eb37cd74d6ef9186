/*
 * Turns a skill's table record into numbers and puts them on a target for a count of turns.
 * Invoking works the numbers out once into a stat group, from the record alone or from another
 * character's stats. Applying comes after that and needs a target: it renews the turns, asks
 * whether the target refuses, then adds the object, its group and its special action in that
 * order. Removal undoes what the on-sheet flag and the action's record say was done, so it copes
 * with an object removed half-way through.
 */
#include "game/match/skills/zv_in_game_skill_stat_object.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/skills/zv_in_game_skill_manager.h"

namespace zorvane {

namespace {

// The target's stat that makes effects of a class last longer.
eCharacterStat turnStatOf(eSkillEffectType type) {
    if (type == eSkillEffectType::Buff) return eCharacterStat::BuffTurn;
    if (type == eSkillEffectType::Debuff) return eCharacterStat::DebuffTurn;
    return type == eSkillEffectType::Unusual ? eCharacterStat::UnusualTurn : eCharacterStat::None;
}

eSkillActionType textKindOf(const ZVInGameSkillDataStruct& skill) {
    switch (skill.SkillEffect) {
        case eSkillEffect::Buff:
            return eSkillActionType::Buff;
        case eSkillEffect::DeBuff:
            return eSkillActionType::Debuff;
        case eSkillEffect::Heal:
            return eSkillActionType::Heal;
        case eSkillEffect::Shield:
            return eSkillActionType::Shield;
        default:
            const bool harms =
                skill.SkillEffectType == eSkillEffectType::Debuff || skill.SkillEffectType == eSkillEffectType::Unusual;
            return harms ? eSkillActionType::Debuff : eSkillActionType::Buff;
    }
}

}  // namespace

engine::Ref<ZVInGameSkillStatObject> ZVInGameSkillStatObject::CreateSkillStatObject(SkillDataPtr inTableData) {
    if (!inTableData) return nullptr;
    const auto made =
        engine::world().make("SkillStat_" + std::to_string(inTableData->Id))->add<ZVInGameSkillStatObject>();
    made->setRecord(std::move(inTableData));
    made->Init();
    return made;
}

void ZVInGameSkillStatObject::InvokeSkill() {
    // A group that exists is kept, so invoking again renews the turns but neither recalculates nor
    // registers a second time.
    if (!skillStatInfo) {
        CreateTargetSkillStat();
        ZVInGameSkillManager::ins()->AddSkillObj(*this);
    }
    ResetTurnCount();
}

void ZVInGameSkillStatObject::CreateTargetSkillStat() {
    const ZVInGameSkillDataStruct& skill = *tableData;
    skillStatInfo = std::make_shared<ZVInGameCharacterStatGroupSturct>(
        engine::format("{0}_{1}", object().name(), object().id()), eCharacterStatGroupType::Skill);
    const bool refersToStat =
        skill.RefTargetStatType != eCharacterStat::None || skill.RefTargetStatType1 != eCharacterStat::None;
    // Unless there is both a rule for picking a reference and a stat to read from it, the record's
    // value and percent are used as they stand.
    if (skill.refTargetSelectData.IsNullOrEmpty() || !refersToStat)
        return SetCharStat(*skillStatInfo, skill.StatNameType, skill.StatAddValue, skill.StatAddPercent);
    const std::vector<CharacterRef> references = select(skill.refTargetSelectData);
    const bool found = !references.empty() && references.front();
    // The percent has already been spent on the reference's stat in valueFrom, so the group gets 0
    // here; without a reference the value is 0 too.
    SetCharStat(*skillStatInfo, skill.StatNameType, found ? valueFrom(*references.front()) : 0, 0);
}

// The second share grows with the reference's turn stack, and uses that up.
float ZVInGameSkillStatObject::valueFrom(ZVInGameCharacterController& reference) const {
    const ZVInGameSkillDataStruct& skill = *tableData;
    const auto statOf = [&](eCharacterStat stat) {
        return stat == eCharacterStat::BaseDamage ? ZVInGameDamageStruct::GetBaseDamage(&reference, targetCtr)
                                                  : reference.GetCharStatApplyValue(stat);
    };
    // With a value of 10, a percent of 20 and a reference stat of 300, the first share is 10 + 60
    // = 70.
    float value = 0;
    if (skill.RefTargetStatType != eCharacterStat::None)
        value = skill.StatAddValue + statOf(skill.RefTargetStatType) * (skill.StatAddPercent * 0.01f);
    if (skill.RefTargetStatType1 == eCharacterStat::None) return value;
    // The factor is 1 without a stack. A stack of 3 with AddStackPer at 50 makes it 50 * 0.01 * 3
    // + 3 = 4.5, and it multiplies both the flat and the percentage part of the second share.
    float times = 1;
    if (reference.GetTurnStack() >= 1) {
        const auto stack = static_cast<float>(reference.SetTurnStackUsed());
        reference.ResetTurnStack();
        times = reference.GetCharStatApplyValue(eCharacterStat::AddStackPer) * 0.01f * stack + stack;
    }
    return value + times * skill.StatAddValue1 +
           times * (statOf(skill.RefTargetStatType1) * (skill.StatAddPercent1 * 0.01f));
}

void ZVInGameSkillStatObject::SetCharStat(ZVInGameCharacterStatGroupSturct& group, eCharacterStat stat, float value,
                                          float percent) const {
    // Shield power raises the flat value and leaves the percent alone: 200 with a power of 25
    // becomes 250, and Shield_Max below gets the raised figure.
    if (stat == eCharacterStat::Shield && targetCtr)
        value += value * targetCtr->GetCharStatApplyValue(eCharacterStat::ShieldPower) * 0.01f;
    group.SetStat(stat, value, percent);
    if (stat == eCharacterStat::Shield) group.SetStat(eCharacterStat::Shield_Max, value, percent);
    if (stat == eCharacterStat::HealthMax) group.SetStat(eCharacterStat::Health, value, percent);
}

void ZVInGameSkillStatObject::ApplySkill() {
    if (isRemoved || !targetCtr) return;
    // Adding the object or starting its action can remove it, and isRemoved is still read after
    // that.
    const engine::EngineCall staysInMemory;
    // Resetting before the addition keeps repeated applications from piling up the target's extra
    // turns.
    ResetTurnCount();
    if (const eCharacterStat longer = turnStatOf(tableData->SkillEffectType); longer != eCharacterStat::None)
        curActiveTurnTime += targetCtr->GetCharStatApplyValue(longer);
    if (isRefused()) return;
    AddSkillToTargetCharacter();
    // OnRemove has already run by then, so a group put on the sheet now would have nothing left to
    // take it off.
    if (isRemoved) return;
    AddTargetSkillStat();
    if (!m_specialAction)
        m_specialAction = ZVInGameSkillSpecialActionCollection::CreateSkillSpecialAction(tableData->SpecialActionType);
    if (!m_specialAction) return;
    m_specialAction->DoActionStart(*targetCtr);
    if (isRemoved) m_specialAction->DoActionFinish();  // it has cleansed away its own class
}

// Debuffs and unusual states don't take hold on a character with empty health, whereas buffs do.
// The Anti stats block just the effects named beside them: a Heal of the Buff class gets past
// AntiBuff.
bool ZVInGameSkillStatObject::isRefused() const {
    const eSkillEffect effect = tableData->SkillEffect;
    switch (tableData->SkillEffectType) {
        case eSkillEffectType::Buff:
            return (effect == eSkillEffect::Buff || effect == eSkillEffect::Shield) &&
                   targetCtr->GetCharStatApplyValue(eCharacterStat::AntiBuff) > 0;
        case eSkillEffectType::Debuff:
            return targetCtr->IsHPEmpty() ||
                   (effect == eSkillEffect::DeBuff && targetCtr->GetCharStatApplyValue(eCharacterStat::AntiDebuff) > 0);
        case eSkillEffectType::Unusual:
            return targetCtr->IsHPEmpty() || targetCtr->HasLock(eAbilityLock::isNoUnusual);
        default:
            return false;
    }
}

void ZVInGameSkillStatObject::AddSkillToTargetCharacter() { targetCtr->AddStatSkill(this); }

void ZVInGameSkillStatObject::AddTargetSkillStat() {
    if (std::exchange(m_onSheet, true)) return;
    targetCtr->info.statObject.AddStat(skillStatInfo, false);
    targetCtr->info.statObject.UpdateCurrentStat();
}

void ZVInGameSkillStatObject::SubTargetSkillStat() {
    if (!std::exchange(m_onSheet, false) || !targetCtr) return;
    ZVInGameCharacterStatObject& sheet = targetCtr->info.statObject;
    const bool stood = !targetCtr->IsHPEmpty();
    sheet.SubStat(skillStatInfo);
    sheet.UpdateCurrentStat();
    // Losing a health bonus is kept from felling a target that stood. If the total now reads -40,
    // the amount passed is 1 - (-40) = 41, which lifts it to 1. One that was already down gets
    // nothing.
    if (stood && targetCtr->IsHPEmpty())
        targetCtr->SetCharUpdateStat(eCharacterStat::Health,
                                     1 - sheet.totalStat.GetStatApplyValue(eCharacterStat::Health), 0);
}

void ZVInGameSkillStatObject::AddTargetSkillStatView() {
    if (!targetCtr || !skillStatInfo || engine::trimmed(tableData->StatText).empty()) return;
    const ZVInGameCharacterStatStruct* stat = skillStatInfo->GetStatData(tableData->StatNameType);
    // The group can hold a plain zero, for example when no reference was found, and that shows no
    // text.
    if (!stat || (stat->ApplyValue() == 0 && stat->ValueAddPercent == 0)) return;
    targetCtr->view->DoShowBuff(GetStatEffectText(*tableData, stat), textKindOf(*tableData));
}

void ZVInGameSkillStatObject::ApplySkillFx() {
    showKeepFx(tableData->SpecialActionType != eSkillSpecialActionType::None);
}

void ZVInGameSkillStatObject::OnRemove() {
    // Read before SubTargetSkillStat clears the flag behind it; otherwise the target would not be
    // told to drop the object.
    const bool wasApplied = isApplied();
    SubTargetSkillStat();
    DoActionCustomRemoveAction();
    if (m_specialAction) m_specialAction->DoActionFinish();
    RemoveAllFx();
    if (targetCtr && wasApplied) targetCtr->SubStatSkill(this);
}

}  // namespace zorvane
