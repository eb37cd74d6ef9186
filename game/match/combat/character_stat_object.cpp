/*
 * Adds up the stat groups listed for a character or an item and derives its current stats and
 * battle power from them. AddStat and SubStat only change the list, and the numbers follow when
 * UpdateCurrentStat runs. That sums the groups into totalStat, adds the player match bonuses if
 * they are switched on, clamps, and then lays updateStat over a fresh copy that becomes curStat.
 * The battle power comes last, because its parts read curStat through cur().
 */
#include "game/match/combat/character_stat_object.h"

#include <algorithm>
#include <cmath>

#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using enum eCharacterStat;
using Group = ZVInGameCharacterStatGroupSturct;

namespace {

// What each stat gains in a match against another player, in this order.
constexpr struct {
    // The applied value of `value` is added to the flat part of `stat`, that of `percent` to its
    // percentage; None adds no percentage. Health and HealthMax take the same bonus, since the
    // clamp would otherwise cut the added health off again.
    eCharacterStat stat, value, percent;
} kPvpBonuses[] = {{Health, PvpHealth, PvpHealthPer},
                   {HealthMax, PvpHealth, PvpHealthPer},
                   {Attack, PvpAttack, PvpAttackPer},
                   {Defence, PvpDefence, PvpDefencePer},
                   {Dexterity, PvpDexterity, PvpDexterityPer},
                   {Accuracy, PvpAccuracy, PvpAccuracyPer},
                   {CriticalDamage, PvpCriticalDmg, None},
                   {CriticalProb, PvpCriticalProb, None},
                   {MissProb, PvpMissProb, None},
                   {StealProb, PvpStealProb, None},
                   {CatchProb, PvpCatchProb, None},
                   {DefThrough, PvpDefThrough, None}};

// A bonus for every `step` points of a stat; none without steps.
float perStep(float stat, int step, float bonus) { return step == 0 ? 0 : stat / static_cast<float>(step) * bonus; }

}  // namespace

// A group joining as an initial one gets its maxima from its own health and shield: Health 1000
// with 10% also becomes HealthMax 1000 with 10%. This writes into the shared group, so its other
// holders see it too. A group that is already listed keeps the maxima it has, but is still listed
// once more.
void ZVInGameCharacterStatObject::AddStat(StatGroupPtr group, bool isInit) {
    if (!group) return;
    if (isInit && !engine::contains(StatList, group)) {
        if (const auto* health = group->GetStatData(Health))
            group->SetStat(HealthMax, health->Value, health->ValueAddPercent);
        if (const auto* shield = group->GetStatData(Shield))
            group->SetStat(Shield_Max, shield->Value, shield->ValueAddPercent);
    }
    StatList.push_back(std::move(group));
}

void ZVInGameCharacterStatObject::AddStat(std::span<const StatGroupPtr> groups, bool isInit) {
    for (const StatGroupPtr& group : groups) AddStat(group, isInit);
}

// Groups are compared by pointer, so another group with equal stats stays. Of a group listed
// twice, one entry remains.
void ZVInGameCharacterStatObject::SubStat(const StatGroupPtr& group) {
    const auto place = std::ranges::find(StatList, group);
    if (place != StatList.end()) StatList.erase(place);
}

void ZVInGameCharacterStatObject::SubStat(std::span<const StatGroupPtr> groups) {
    // Walks a copy, because the span may view StatList itself, whose elements shift with each
    // erase.
    for (const StatGroupPtr& group : std::vector(groups.begin(), groups.end())) SubStat(group);
}

// An empty name removes nothing; otherwise it would take out every group that has no name.
void ZVInGameCharacterStatObject::SubStat(std::string_view codeName) {
    if (!codeName.empty())
        std::erase_if(StatList, [&](const StatGroupPtr& group) { return group->codeName == codeName; });
}

void ZVInGameCharacterStatObject::SubStat(eCharacterStatGroupType type) {
    std::erase_if(StatList, [&](const StatGroupPtr& group) { return group->type == type; });
}

// curStat is replaced, not emptied, so whoever holds the former one keeps its numbers. The battle
// power, the character info and the player match switch stay as they are.
void ZVInGameCharacterStatObject::Clear() {
    StatList.clear();
    updateStat.Clear();
    totalStat.Clear();
    curStat = std::make_shared<Group>();
}

// The groups and curStat are shared with the copy, not cloned. An update of either sheet gives
// that sheet a new curStat and leaves the other's alone. The copy's battle power is 0 until its
// own update.
ZVInGameCharacterStatObject ZVInGameCharacterStatObject::statsAlone() const {
    ZVInGameCharacterStatObject copy;
    copy.StatList = StatList;
    copy.updateStat = updateStat;
    copy.totalStat = totalStat;
    copy.curStat = curStat;
    return copy;
}

// Nothing is recalculated here; the battle power takes these in at the next UpdateCurrentStat().
void ZVInGameCharacterStatObject::SetCharacterInfo(int rarity, int specialSkill, int powerSkill, int defenceSkill,
                                                   int transcendSkill) {
    m_Rarity = rarity;
    m_SpecialSkillLevel = specialSkill;
    m_PowerSkillLevel = powerSkill;
    m_DefenceSkillLevel = defenceSkill;
    m_TranscendSkillLevel = transcendSkill;
}

void ZVInGameCharacterStatObject::UpdateCurrentStat() {
    totalStat = Group::Sum(StatList);
    if (isUsePvpStat) GetUpdatePvpStatGroup(totalStat);
    // Besides limiting, this turns health and shield into flat values before the match's changes
    // are added. Health 1000 with 10% becomes 1100, and damage of 300 leaves 800; with the
    // percentage still in place it would leave 770.
    UpdateMinMaxStatValue_Auto(totalStat);
    // The changes themselves are not clamped: healing beyond the maximum is there to be lost first.
    curStat = std::make_shared<Group>(totalStat);
    // With a maximum of 1000 and 200 healed beyond it, the sum of 1200 is clamped to 1000 below.
    // Damage of 250 then brings updateStat to -50 and the health to 950.
    curStat->AddStat(updateStat);
    UpdateMinMaxStatValue_Auto(*curStat);
    battlePower = GetBattlePowerValue();
}

// Changes the group it is given, so a second call on the same group would add the bonuses again.
// UpdateCurrentStat passes a newly summed one each time.
Group& ZVInGameCharacterStatObject::GetUpdatePvpStatGroup(Group& group) {
    for (const auto& [stat, value, percent] : kPvpBonuses)
        group.AddStat(stat, group.GetStatApplyValue(value), percent == None ? 0 : group.GetStatApplyValue(percent));
    return group;
}

// The percentage is set to 0 because the value written already includes it. A group that lacks the
// maximum reads it as 0, which brings a positive value down to 0.
void ZVInGameCharacterStatObject::UpdateMinMaxStatValue(Group& group, eCharacterStat stat, eCharacterStat max,
                                                        float min) {
    const float value = group.GetStatApplyValue(stat);
    const float most = group.GetStatApplyValue(max);
    group.SetStat(stat, value < min ? min : value > most ? most : value, 0);
}

void ZVInGameCharacterStatObject::UpdateShildStatValue(Group& group) {
    UpdateMinMaxStatValue(group, Shield, Shield_Max, 0);
}

void ZVInGameCharacterStatObject::UpdateHPStatValue(Group& group) {
    UpdateMinMaxStatValue(group, Health, HealthMax, 0);
}

void ZVInGameCharacterStatObject::UpdateMinMaxStatValue_Auto(Group& group) {
    UpdateShildStatValue(group);
    UpdateHPStatValue(group);
}

float ZVInGameCharacterStatObject::GetAttackTotalValue() const {
    const Row<JGameFormulaData> formula = tables().GetGameFormulaData();
    if (!formula) return 0;
    const float attack = cur(Attack);
    // The mean of eleven bonuses, weighed against 70: with an attack of 1000 and a mean of 7, the
    // bonus score is 100.
    const float bonus = (cur(PassionDmgAdd) + cur(FightingDmgAdd) + cur(CourageDmgAdd) + cur(HealthDmgAdd) +
                         cur(AttackDmgAdd) + cur(DefenceDmgAdd) + cur(AccuracyDmgAdd) + cur(DexterityDmgAdd) +
                         cur(AllElementalDmg) + cur(AllAttributeDmg) + cur(BossDmg)) /
                        11;
    const float bonusScore = attack * (bonus / 70);
    // Parts of a step count too: an accuracy of 250 with a step of 100 and a bonus of 2 adds 5.
    const float chance = cur(CriticalProb) + (perStep(cur(Accuracy), formula->CriProbAcc, formula->CriProbAccBase) +
                                              perStep(cur(Dexterity), formula->CriProbDex, formula->CriProbDexBase));
    const float damage = cur(CriticalDamage) + (perStep(cur(Accuracy), formula->CriDmgAcc, formula->CriDmgAccBase) +
                                                perStep(cur(Dexterity), formula->CriDmgDex, formula->CriDmgDexBase));
    // Chance and damage are capped separately before they are multiplied. Within the caps, a
    // chance of 35 and a damage of 140 give 0.5 * 2, so the score equals the attack.
    const float criticalScore =
        attack * ((std::min(chance, formula->CriProbMax) / 70) * (std::min(damage, formula->CriDmgMax) / 70));
    const float pierceScore = attack * (cur(DefThrough) / 100);
    const float skillScore = (attack * (static_cast<float>(m_SpecialSkillLevel) / 35) +
                              attack * (static_cast<float>(m_PowerSkillLevel) / 70)) *
                             (static_cast<float>(m_Rarity) / 10 + 1);
    return (pierceScore + ((attack + bonusScore) + criticalScore)) + skillScore;
}

float ZVInGameCharacterStatObject::GetDefenceTotalValue() const {
    // Each term below is a multiple of this base, so lost health lowers the whole defence part,
    // and at zero health it is 0. Defence 500 and health 1000 give a base of 100.
    const float base = (cur(Defence) * cur(Health)) / 5000;
    const float resistance = (cur(PassionRes) + cur(FightingRes) + cur(CourageRes) + cur(HealthRes) + cur(AttackRes) +
                              cur(DefenceRes) + cur(AccuracyRes) + cur(DexterityRes) + cur(AllElementalRes) +
                              cur(AllAttributeRes) + cur(DamageReduction) + cur(Restoration) + cur(HealPower)) /
                             13;
    const float resistanceScore = base * (resistance / 70);
    const float skillScore =
        (base * (static_cast<float>(m_DefenceSkillLevel) / 70)) * (static_cast<float>(m_Rarity) / 10 + 1);
    return (base + resistanceScore) + skillScore;
}

float ZVInGameCharacterStatObject::GetDexToTalValue() const {
    const Row<JGameFormulaData> formula = tables().GetGameFormulaData();
    if (!formula) return 0;
    const float shotScore =
        (cur(ShotSuccess) + perStep(cur(Accuracy), formula->AtkPerAcc, formula->AtkPerAccBase)) * 10;
    const float passScore = perStep(cur(Accuracy), formula->PassPerAcc, formula->PassPerAccBase) * 10;
    // Dexterity counts twice, once through the miss chance and once through the steal chance, each
    // with its own step and bonus.
    const float miss = cur(MissProb) + perStep(cur(Dexterity), formula->AtkPerDex, formula->AtkPerDexBase);
    const float steal = cur(StealProb) + perStep(cur(Dexterity), formula->PassPerDex, formula->PassPerDexBase);
    const float evadeScore = (cur(PerfectCatchProb) + (cur(CatchProb) + (miss + steal))) * 10;
    return (shotScore + passScore) + evadeScore;
}

// Rarity counts only from skill level 1 on: level 3 at rarity 5 gives (3 + 5) * 99 = 792, level 0
// gives 0.
int ZVInGameCharacterStatObject::GetTranscendValue() const {
    if (m_TranscendSkillLevel < 1) return 0;
    return engine::toInt((static_cast<double>(m_TranscendSkillLevel) + m_Rarity) * 99);
}

int ZVInGameCharacterStatObject::GetBattlePowerValue() const {
    // Float sums depend on their order, so regrouping the terms could shift the floored result.
    const float score = ((GetAttackTotalValue() + GetDefenceTotalValue()) + GetDexToTalValue()) +
                        static_cast<float>(GetTranscendValue());
    return engine::floorToInt(score);
}

}  // namespace zorvane
