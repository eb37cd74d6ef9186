// What a hit object does when it fires.

#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/skills/skill_slots.h"
#include "game/match/skills/zv_in_game_skill_hit_object.h"
#include "game/match/skills/zv_in_game_skill_stat_object.h"

namespace zorvane {

namespace {

void redrawShield(ZVInGameCharacterController& character) { character.view->DoAnimationUpdateHealthBar(true, 0.3f); }

// What a shield has taken is forgotten with it; what went beyond stays charged to the others.
void forgetAbsorbedDamage(ZVInGameSkillBaseObject& shield) {
    if (!shield.targetCtr) return;
    ZVInGameCharacterController& target = *shield.targetCtr;
    const float size =
        static_cast<ZVInGameSkillStatObject&>(shield).skillStatInfo->GetStatApplyValue(eCharacterStat::Shield);
    // Damage taken is kept as a negative Shield value. With a shield of 100, -130 leaves -30 for
    // the other shields, and -60 leaves 0.
    const float absorbed = target.info.statObject.updateStat.GetStatValue(eCharacterStat::Shield);
    target.SetCharUpdateStat(eCharacterStat::Shield, absorbed < 0 ? std::min(absorbed + size, 0.f) : 0, 0);
    redrawShield(target);
}

// For the effects that do not pass through ApplyTargetSkillStat but still show their stat and its
// visual effect on the target.
void announce(ZVInGameSkillStatObject& stat) {
    stat.AddTargetSkillStatView();
    stat.ApplySkillFx();
}

}  // namespace

void ZVInGameSkillHitObject::applyEffect() {
    // Tested before the table's effect, so a damage skill does not reach the switch; its Chain,
    // Continue or DotDamage effect is handled in updateDamageValue.
    if (isDamageSkill) return ApplyDamageSkill();
    switch (tableData->SkillEffect) {
        case eSkillEffect::Heal:
        case eSkillEffect::DotHeal:
            return ApplyHealth();
        case eSkillEffect::PerUp:
            // PerUp does nothing at the moment of the hit.
            return;
        case eSkillEffect::Shield:
            return ApplyShield();
        case eSkillEffect::TurnCancel:
            return ApplyTurnCountChange();
        case eSkillEffect::StackStat:
            return ApplyStackStat();
        default:
            return ApplyTargetSkillStat();
    }
}

// The damage is worked out anew for each hit, so UpdateDamageInfo has to come before it is
// applied.
void ZVInGameSkillHitObject::ApplyDamageSkill() {
    UpdateDamageInfo();
    targetCtr->DoApplyDamage(damageInfo);
}

void ZVInGameSkillHitObject::UpdateDamageInfo() {
    // A new record each time, so one handed out by an earlier hit keeps its numbers. It becomes
    // damageInfo once it is complete.
    const auto damage = std::make_shared<ZVInGameDamageStruct>();
    damage->ofnCharCtr = starterCtr;
    damage->defCharCtr = targetCtr;
    damage->isSkillDamage = true;
    damage->isShootAttack = tableData->BallType != 0;
    damage->offenceType = skillSlot(curCharSkillType).offence;
    // A skill without a ball uses this object's own catcher action. A team pass shot forces Normal
    // and writes that into the shared refDamageInfo as well, so other holders of that record see
    // it. Any other shot follows refDamageInfo, or keeps the default if there is none.
    if (!damage->isShootAttack) {
        damage->catcherActionType = catcherActionType;
    } else if (damage->offenceType == eOffenceActionType::TeamPassShoot) {
        damage->catcherActionType = eCatcherActionType::Normal;
        if (refDamageInfo) refDamageInfo->catcherActionType = eCatcherActionType::Normal;
    } else if (refDamageInfo) {
        damage->catcherActionType = refDamageInfo->catcherActionType;
    }
    // Pass and block bonuses belong to the action this hit came from, so they are carried over
    // from its record.
    if (refDamageInfo) {
        damage->isUsePassBuff = refDamageInfo->isUsePassBuff;
        damage->passCount = refDamageInfo->passCount;
        damage->isUseOfnBlockAddDamagePercnet = refDamageInfo->isUseOfnBlockAddDamagePercnet;
        damage->ofnBlockAddDamagePercent = refDamageInfo->ofnBlockAddDamagePercent;
    }
    updateDamageValue(*damage);
    damageInfo = damage;
}

void ZVInGameSkillHitObject::updateDamageValue(ZVInGameDamageStruct& damage) {
    const ZVInGameSkillDataStruct& skill = *tableData;
    // The first stat object carries the skill's damage, so the list must not be empty here.
    ZVInGameCharacterStatGroupSturct& group = *skillStatList.front()->skillStatInfo;
    // The weakening stays in the group, so it grows with each application.
    if (skill.SkillEffect == eSkillEffect::Chain && childNo > 0)
        group.AddStat(eCharacterStat::SkillDamage, 0, -(skill.subValue_1 * static_cast<float>(childNo)));
    // The first application is in full. With subValue_1 at 10, the next ones stand at -10, then
    // -20, because the group keeps each cut.
    if (skill.SkillEffect == eSkillEffect::Continue && applySkillCount > 0)
        group.AddStat(eCharacterStat::SkillDamage, 0, -skill.subValue_1);

    const int plain = engine::toInt(group.GetStatApplyValue(eCharacterStat::SkillDamage));
    damage.isDotDamage = skill.SkillEffect == eSkillEffect::DotDamage;
    if (damage.isDotDamage) {
        // The target's DotDamagePer is a percentage, limited below at -100 so that it can at most
        // cancel the damage. For a plain 200, a value of 50 gives 300, -50 gives 100 and -150
        // gives 0.
        const float factor = std::max(targetCtr->GetCharStatApplyValue(eCharacterStat::DotDamagePer) * 0.01f, -1.f);
        const double added = engine::toInt(factor * static_cast<float>(plain));
        damage.damageValue = damage.damageValueAtBase = engine::toInt(plain + added);
    } else if (skill.SpecialActionType == eSkillSpecialActionType::PureDamage) {
        // Pure damage takes the skill's own number, with neither the starter's stats nor the
        // random data.
        damage.damageValue = damage.damageValueAtBase = plain;
    } else if (skill.RefTargetStatType == eCharacterStat::AttackAverage) {
        damage.SetRandomData(randomData);
        damage.UpdateDamageValue4AttackAverage(skill.StatAddValue, skill.StatAddPercent);
    } else {
        // The sum goes into a group of its own, since adding the starter's stats to the skill's
        // group would pile them up with each hit. Without a starter the skill's stats stand alone.
        const auto stats = std::make_shared<ZVInGameCharacterStatGroupSturct>(object().name(), group.type);
        stats->AddStat(group);
        if (starterCtr) stats->AddStat(*starterCtr->info.statObject.curStat);
        damage.SetRandomData(randomData);
        damage.UpdateDamageValue(stats, true);
    }
}

void ZVInGameSkillHitObject::ApplyHealth() {
    // Walks a copy, so the loop stays valid even if healing changes skillStatList. Each stat
    // object makes a heal of its own, credited to the invoker, not the starter.
    for (const auto& stat : std::vector(skillStatList)) {
        if (!stat) continue;
        const auto heal = std::make_shared<ZVInGameDamageStruct>();
        heal->isSkillDamage = heal->isHeal = true;
        heal->ofnCharCtr = invokerCtr;
        heal->defCharCtr = targetCtr;
        heal->offenceType = eOffenceActionType::Heal;
        heal->catcherActionType = eCatcherActionType::Heal;
        heal->damageValue = heal->damageValueAtBase =
            engine::toInt(stat->skillStatInfo->GetStatApplyValue(eCharacterStat::Health));
        targetCtr->DoApplyHeal(heal);
    }
}

void ZVInGameSkillHitObject::ApplyShield() {
    isRemoveStatSkill = true;
    // The object may fire more than once; addOnce keeps the shield's removal check from being
    // listed twice.
    engine::addOnce(customRemoveSkillConditionFuncList, &ZVInGameSkillHitObject::CheckRemoveFunc_Shield);
    ApplyTargetSkillStat();
    // Done after the stats have been applied, because one that did not take hold has no absorbed
    // damage to forget.
    for (const auto& stat : skillStatList)
        if (stat && stat->isApplied()) stat->AddCustomRemoveAction(forgetAbsorbedDamage);
    redrawShield(*targetCtr);
}

void ZVInGameSkillHitObject::ApplyTurnCountChange() {
    // Pairs each turn stat with the kind of effect whose turns it changes.
    static constexpr std::pair<eCharacterStat, eSkillEffectType> checkStatTypeList[] = {
        {eCharacterStat::BuffTurn, eSkillEffectType::Buff},
        {eCharacterStat::DebuffTurn, eSkillEffectType::Debuff},
        {eCharacterStat::UnusualTurn, eSkillEffectType::Unusual},
        {eCharacterStat::CoolTime, eSkillEffectType::DefenceSkill}};
    for (const auto& stat : std::vector(skillStatList)) {
        for (const auto& [turnStat, effectType] : checkStatTypeList) {
            // A missing stat object counts as 0 turns and is skipped. One stat object can change
            // several kinds: BuffTurn -1 with CoolTime 2 makes two changes, and is announced
            // twice.
            const float turns = stat ? stat->skillStatInfo->GetStatApplyValue(turnStat) : 0;
            if (turns == 0) continue;
            targetCtr->AddSkillStatTurnCount(effectType, turns);
            if (stat) announce(*stat);
        }
    }
}

void ZVInGameSkillHitObject::ApplyStackStat() {
    for (const auto& stat : std::vector(skillStatList)) {
        // Added straight to the character's running stats, so each firing stacks on the ones
        // before.
        targetCtr->AddCharUpdateStat(*stat->skillStatInfo);
        announce(*stat);
    }
}

}  // namespace zorvane
