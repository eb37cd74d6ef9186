/*
 * Works out what one throw or skill does to its target: how the catcher responds, then how much
 * damage is dealt. UpdateCatcherActionType belongs before UpdateDamageValue, because a catch
 * lowers the damage. Damage is built by stacking labelled stat groups in damageStat, summing them
 * with UpdateCurrentStat, and passing the sum through computeBase, the critical roll and the type
 * shares to finish. The random draws of a record form one sequence, so their number and order are
 * part of the result. UpdateDamageValue4AttackAverage shares the stacking but skips the draws, and
 * MakeSecond takes a ready amount.
 */
#include "game/match/combat/zv_in_game_damage_struct.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using enum eCharacterStat;
using Character = ZVInGameCharacterController;
using Damage = ZVInGameDamageStruct;
using Group = ZVInGameCharacterStatGroupSturct;
using engine::toInt;

// One set of switches serves all records, so a forced outcome affects every calculation that
// consults it.
Damage::DebugSwitch Damage::debugSwitch;

namespace {

// An attacker's bonus goes by the kind of its target, the target's resistance by that of the attacker.
constexpr eCharacterStat ofnCharElementalStatTable[] = {PassionDmgAdd, FightingDmgAdd, CourageDmgAdd};
// The rows here must keep the same order as the bonus table above, since entryOf picks from both
// by the number of the kind.
constexpr eCharacterStat defCharElementalStatTable[] = {PassionRes, FightingRes, CourageRes};
constexpr eCharacterStat ofnCharAttStatTable[] = {HealthDmgAdd, AttackDmgAdd, DefenceDmgAdd, AccuracyDmgAdd,
                                                  DexterityDmgAdd};
constexpr eCharacterStat defCharAttStatTable[] = {HealthRes, AttackRes, DefenceRes, AccuracyRes, DexterityRes};
// Whom each element beats.
constexpr eElementalType damageCharElementalTypeTable[] = {eElementalType::COURAGE, eElementalType::PASSION,
                                                           eElementalType::FIGHTING};

// These lists begin with kind 1. No kind, and one past the end, has a blank entry.
template <class List, class Kind>
auto entryOf(const List& list, Kind kind) {
    using Entry = std::remove_cvref_t<decltype(list[0])>;
    // Kind 0 wraps round to the largest size_t, so the one comparison below rejects it together
    // with kinds past the end. Kind 1 gives index 0.
    const auto index = static_cast<size_t>(kind) - 1;
    return index < std::size(list) ? list[index] : Entry{};
}

// An element without an entry yields a blank one. The test for NONE keeps such a blank from
// matching a target that has no element.
bool beats(eElementalType element, eElementalType other) {
    return other != eElementalType::NONE && entryOf(damageCharElementalTypeTable, element) == other;
}

// A character without charData is read from a default row, so the type sums need no branch for it.
const JEnemyData& enemyRow(const Character& character) {
    return character.info.charData ? *character.info.charData->refEnemyTableData : *Row<JEnemyData>();
}

// The minimum is applied before the conversion to int. Base, critical and final damage all pass
// through here.
int atLeastMinimum(float damage) { return toInt(std::max(Damage::MinDamage(), damage)); }
int atLeastMinimum(int damage) { return atLeastMinimum(static_cast<float>(damage)); }

// A step of 0 in the table switches the term off instead of dividing by zero. Parts of a step
// count: a stat of 175 with step 50 gives 3.5.
float perStep(float stat, int step) { return step == 0 ? 0 : stat / static_cast<float>(step); }

// Chance in percent that the throw is not dodged. With an aim term of 10, an evasion term of 5,
// AttackBasePer 80, ShotSuccess 0 and MissProb 3, it is 0 + (10 + 80 - 5) - 3 = 82.
float hitChance(const Character& attacker, const Character& target) {
    if (target.HasLock(eAbilityLock::isCantMiss)) return 100;
    const Row<JGameFormulaData> formula = tables().GetGameFormulaData();
    const float aim = formula->AtkPerAccBase * perStep(attacker.GetCharStatApplyValue(Accuracy), formula->AtkPerAcc);
    const float evasion = formula->AtkPerDexBase * perStep(target.GetCharStatApplyValue(Dexterity), formula->AtkPerDex);
    const float chance = attacker.GetCharStatApplyValue(ShotSuccess) + ((aim + formula->AttackBasePer) - evasion) -
                         target.GetCharStatApplyValue(MissProb);
    // Rounding up comes before the lower limit, so 81.2 counts as 82. There is no upper limit
    // here.
    return std::max(std::ceil(chance), formula->AtkMin);
}

// Other kinds of offence map to None, and addBonuses adds a group only when the value it reads is
// above zero.
eCharacterStat shotBonusOf(eOffenceActionType offence) {
    return offence == eOffenceActionType::NormalShoot    ? NormalShootAddDmgPer
           : offence == eOffenceActionType::PowerShoot   ? PowerShootAddDmgPer
           : offence == eOffenceActionType::SpecialShoot ? SpecialShootAddDmgPer
                                                         : None;
}

// Returns the group just added, still owned by the sheet, for the caller to fill. The reference
// must not outlive the next reset of damageStat, and curStat is read after UpdateCurrentStat has
// run over the finished groups.
Group& addGroup(ZVInGameCharacterStatObject& sheet, std::string label) {
    sheet.AddStat(std::make_shared<Group>(std::move(label), eCharacterStatGroupType::None), false);
    return *sheet.StatList.back();
}

}  // namespace

// The amount is taken as it stands: no defence, bonus, critical roll or minimum is applied, and
// base and final damage are equal.
DamagePtr Damage::MakeSecond(const CharacterRef& attacker, const CharacterRef& target, int amount) {
    const auto record = std::make_shared<Damage>();
    record->ofnCharCtr = attacker;
    record->defCharCtr = target;
    record->damageValue = record->damageValueAtBase = amount;
    record->isSkillDamage = true;
    record->isShootAttack = false;
    record->damageType = eDamageType::Second;
    return record;
}

void Damage::SetRandomData(const RandomPtr& inData) {
    randomData = inData;
    // Null data clears the generator but keeps the last seed number.
    if (inData) randomSeed = inData->randomSeed;
}

void Damage::SetRandomSeed(int inSeed) {
    if (!randomData) randomData = std::make_shared<ZVRandom>();
    // The generator is reseeded in place, so other records holding the same pointer are affected
    // too.
    randomData->SetRandomSeed(inSeed);
}

// Teams are compared by controller. Two characters without a team have equal null controllers and
// so do not count as opponents.
bool Damage::isBetweenOpponents() const {
    return ofnCharCtr && defCharCtr && ofnCharCtr->info.myTeamCtr != defCharCtr->info.myTeamCtr;
}

void Damage::UpdateCatcherActionType(bool inCanDodge, bool inCanCatch, bool inCanPerfectCatch) {
    if (!isBetweenOpponents()) return;
    if (debugSwitch.isForceCatcherAction && debugSwitch.forceCatcherActionType != eCatcherActionType::None) {
        // A forced action returns before any draw, so the random sequence does not advance.
        catcherActionType = debugSwitch.forceCatcherActionType;
        return;
    }
    Character& target = *defCharCtr;
    // Both sheets are brought up to date before the chances below are read from them.
    ofnCharCtr->info.statObject.UpdateCurrentStat();
    target.info.statObject.UpdateCurrentStat();
    const bool living = !target.IsMatter();
    const bool dodgeable =
        offenceType == eOffenceActionType::NormalShoot || offenceType == eOffenceActionType::PowerShoot;
    const float catchChance = target.HasLock(eAbilityLock::isCantCatch) ? 0 : target.GetCharStatApplyValue(CatchProb);

    // These draws are made whether or not the permissions allow the outcome, so the permissions do
    // not shift the first three places in the sequence.
    const float perfectRoll = roll();
    roll();  // decides nothing, but every later draw depends on it
    const float dodgeRoll = roll();
    if (inCanPerfectCatch && living && target.GetCharStatApplyValue(PerfectCatchProb) > perfectRoll) {
        catcherActionType = eCatcherActionType::PerfectCatch;
    } else if (inCanDodge && living && dodgeable && hitChance(*ofnCharCtr, target) < dodgeRoll) {
        catcherActionType = eCatcherActionType::Dodge;
    } else if (offenceType != eOffenceActionType::Pass) {
        // A fourth draw happens only when neither a perfect catch nor a dodge was chosen, even if
        // catching is not allowed. A pass that gets no perfect catch skips it and leaves
        // catcherActionType as it was.
        const float catchRoll = roll();
        const bool caught = inCanCatch && living && catchChance > catchRoll;
        catcherActionType = caught ? eCatcherActionType::Catch : eCatcherActionType::Normal;
    }
}

void Damage::UpdateDamageValue(bool inUseCritical) {
    if (!isBetweenOpponents()) return;
    ofnCharCtr->info.statObject.UpdateCurrentStat();
    defCharCtr->info.statObject.UpdateCurrentStat();
    // The attacker's freshly summed stats serve as the base group, and the calculation writes its
    // starting attack into the group it is given.
    UpdateDamageValue(StatGroupPtr(ofnCharCtr->info.statObject.curStat), inUseCritical);
}

// Accepts any two characters, team mates included, because the opponent test sits in the other
// overload. The group passed in is changed when it has no skill damage, so running it again
// without a refresh would add AddAttackPer a second time.
void Damage::UpdateDamageValue(const StatGroupPtr& inDamageBaseStat, bool inUseCritical) {
    if (!inDamageBaseStat || !ofnCharCtr || !defCharCtr) return;
    Group& base = *inDamageBaseStat;
    damageStat = {};
    damageStat.AddStat(inDamageBaseStat, false);
    int start = toInt(base.GetStatValue(SkillDamage));
    if (start <= 0) {
        // AddAttackPer is added as points, and the percent then applies to both. Attack 200,
        // AddAttackPer 20 and 50 percent give 220 * 1.5 = 330.
        start = toInt((base.GetStatValue(Attack) + base.GetStatApplyValue(AddAttackPer)) *
                      (1 + base.GetStatValueAddPercent(Attack) * 0.01f));
        // The percent is already inside start. Setting it to 0 keeps it from being applied again
        // when the groups are summed.
        base.SetStat(Attack, static_cast<float>(start), 0);
    }

    // Drawn before the critical roll, whatever the stat's value. When it succeeds the Defence
    // group is left out, but the target's DamageReduction still counts in computeBase.
    isDefThrough = base.GetStatApplyValue(DefThrough) >= roll();
    if (!isDefThrough) addDefence();
    addTargetDebuffs();
    addBonuses();
    damageStat.UpdateCurrentStat();
    // The flag can be switched on here but not off, so a record marked as skill damage beforehand
    // stays so and reads SkillDamage below.
    isSkillDamage |= damageStat.curStat->GetStatApplyValue(SkillDamage) > 0;
    computeBase(damageStat.curStat->GetStatApplyValue(isSkillDamage ? SkillDamage : Attack), start);
    rollCritical(base, inUseCritical);

    const int main = isCritical ? damageValueAtCritical : damageValueAtBase;
    // Both type shares are taken from the main damage and not from each other. With main 500,
    // element 20 percent and attribute -10 percent, they are 100 and -50, and the total is 550.
    const auto share = [&](float percent) { return toInt(percent * 0.01f * static_cast<float>(main)); };
    damageValueAtElementalType = share(GetCharElementalTypeDamageAddPercent(ofnCharCtr, defCharCtr));
    damageValueAtAttributeType = share(GetCharAttTypeDamageAddPercent(ofnCharCtr, defCharCtr));
    // Adding in double keeps the sum itself from overflowing int.
    finish(toInt(static_cast<double>(damageValueAtElementalType) + main + damageValueAtAttributeType));
}

// Damage from the team's average attack, without pass, shot, rank, critical or type bonuses. It
// makes no random draw, and defence is not skipped.
void Damage::UpdateDamageValue4AttackAverage(float /*inStatAddValue*/, float inStatAddPercent) {
    if (!ofnCharCtr || !defCharCtr) return;
    float sum = 0, count = 0;
    if (const auto team = ofnCharCtr->info.myTeamCtr) {
        for (const CharacterRef& mate : team->info.charCtrList) {
            // Empty places are left out of the count as well as the sum, so they do not pull the
            // average down. With no one to count the average is 0.
            if (!mate) continue;
            sum += mate->GetCharStatApplyValue(Attack) + mate->GetCharStatApplyValue(AddAttackPer);
            ++count;
        }
    }
    const float average = count > 0 ? sum / count : 0;
    damageStat = {};
    addGroup(damageStat, "AttackAverage").AddStat(Attack, average, 0);
    // This cancels the average's own 100 percent, so inStatAddPercent acts as a share of the
    // average and not as an addition to it: 150 leaves -100 + 150 = 50 percent on top.
    addGroup(damageStat, "SetPercent -100").AddStat(Attack, 0, -100);
    addDefence();
    addTargetDebuffs();
    if (inStatAddPercent > 0)
        addGroup(damageStat, std::string(engine::enumName(offenceType))).AddStat(Attack, 0, inStatAddPercent);
    damageStat.UpdateCurrentStat();
    computeBase(damageStat.curStat->GetStatApplyValue(Attack), toInt(average));
    finish(damageValueAtBase);
}

void Damage::addDefence() {
    // Defence goes in as negative flat damage: 80 becomes an AddDmg of -80, which computeBase adds
    // to the attack.
    addGroup(damageStat, std::to_string(defCharCtr->info.charId) + "DefenceCharStat")
        .AddStat(AddDmg, -defCharCtr->GetCharStatApplyValue(Defence), 0);
}

void Damage::addTargetDebuffs() {
    Group& group = addGroup(damageStat, std::to_string(defCharCtr->info.charId) + "DefenceCharDebuff");
    group.AddStat(AddDmg, defCharCtr->GetCharStatApplyValue(ReceiveAddDmg), 0);
    // The percent is stored as the plain value of AddDmgPer, because computeBase does the percent
    // arithmetic itself.
    group.AddStat(AddDmgPer, defCharCtr->GetCharStatApplyValue(ReceiveAddDmgPer), 0);
}

void Damage::addBonuses() {
    const Character& attacker = *ofnCharCtr;
    if (isUsePassBuff && passCount >= 1 && attacker.info.myTeamCtr) {
        // Starts at 100 so that the mates' PassDamagePer scales the table's bonus. With 10 and 15
        // from two mates, PassAddPer 10 and two passes, it is 1.25 * 20 = 25 percent.
        float sum = 100;
        for (const CharacterRef& mate : attacker.info.myTeamCtr->info.insideCharCtrList)
            if (mate) sum += mate->GetCharStatApplyValue(PassDamagePer);
        raise("PassBuff", (sum * 0.01f) * (tables().GetGameFormulaData()->PassAddPer * static_cast<float>(passCount)));
    }
    if (isUseOfnBlockAddDamagePercnet && ofnBlockAddDamagePercent != 0)
        raise("OfnBlockTimingBuff", ofnBlockAddDamagePercent);
    if (const float bonus = attacker.GetCharStatApplyValue(shotBonusOf(offenceType)); bonus > 0)
        raise(std::string(engine::enumName(offenceType)), bonus);
    // The sign in the table does not matter: a rate of 30 or -30 lowers the damage by 30 percent.
    // This reads the action chosen earlier by UpdateCatcherActionType.
    if (catcherActionType == eCatcherActionType::Catch)
        raise("Catch", static_cast<float>(-std::abs(tables().GetGlobalData()->CatchDmgRate)));
    const eCharacterRankType rank =
        defCharCtr->info.charData ? defCharCtr->info.charData->rankType : eCharacterRankType::None;
    if (rank == eCharacterRankType::Elite) raise("Elite", attacker.GetCharStatApplyValue(EliteAddDmgPer));
    if (rank == eCharacterRankType::Boss) raise("Boss", attacker.GetCharStatApplyValue(BossDmg));
}

// Both stats are raised because computeBase is later given one or the other, depending on
// isSkillDamage.
void Damage::raise(std::string label, float percent) {
    Group& group = addGroup(damageStat, std::move(label));
    group.AddStat(Attack, 0, percent);
    group.AddStat(SkillDamage, 0, percent);
}

// What is added in percent counts from `start`, the attack before any bonus.
void Damage::computeBase(float attack, int start) {
    const Group& sum = *damageStat.curStat;
    // With attack 300, start 200, AddDmg -80, AddDmgPer 20 and DamageReduction 5, the percent is
    // 15, worth 30 points. Added is then -50 and the base damage 250.
    const float percent = sum.GetStatApplyValue(AddDmgPer) - defCharCtr->GetCharStatApplyValue(DamageReduction);
    const float added = sum.GetStatApplyValue(AddDmg) + percent * 0.01f * static_cast<float>(start);
    // The attack is lifted to the minimum before the additions and the result once more after
    // them, since a high defence can push it below again.
    damageValueAtBase = atLeastMinimum(std::max(MinDamage(), attack) + added);
    // The test multiplier changes the base itself, so critical damage and type shares grow with
    // it.
    if (debugSwitch.isAttackDamageMultiply)
        damageValueAtBase = atLeastMinimum(debugSwitch.attackDamageMultiply * static_cast<float>(damageValueAtBase));
}

// Takes the attacker's base group and not the summed sheet, so the target's debuffs and the bonus
// groups do not affect the chance.
void Damage::rollCritical(const Group& stats, bool allowed) {
    const Row<JGameFormulaData> formula = tables().GetGameFormulaData();
    const float accuracy = stats.GetStatApplyValue(Accuracy), dexterity = stats.GetStatApplyValue(Dexterity);
    damageValueAtCritical = 0;
    criticalMultiplyValue = 1;

    const float skill = formula->CriProbAccBase * perStep(accuracy, formula->CriProbAcc) +
                        formula->CriProbDexBase * perStep(dexterity, formula->CriProbDex);
    const float revised = formula->CriProbRevise == 0 ? 0 : skill / formula->CriProbRevise;
    // With CriticalProb 10, skill 30 and CriProbRevise 2 the chance is 10 + 15 = 25, or 20 if
    // CriProbMax is 20.
    const float chance = std::min(stats.GetStatApplyValue(CriticalProb) + revised, formula->CriProbMax);
    // Forcing wins over a critical that is not allowed. The draw below happens in each case, so
    // the setting does not shift later draws.
    const float threshold = debugSwitch.isForceCritical ? 100 : allowed ? chance : 0;
    if (threshold <= roll()) return;

    const float force = formula->CriDmgAccBase * perStep(accuracy, formula->CriDmgAcc) +
                        formula->CriDmgDexBase * perStep(dexterity, formula->CriDmgDex);
    isCritical = true;
    // The multiplier is a percentage of the base damage: 150 turns a base of 250 into 375.
    // CriDmgRevise multiplies here, whereas CriProbRevise divides in the chance.
    criticalMultiplyValue =
        std::min(stats.GetStatApplyValue(CriticalDamage) + formula->CriDmgRevise * force, formula->CriDmgMax);
    damageValueAtCritical = atLeastMinimum(criticalMultiplyValue * 0.01f * static_cast<float>(damageValueAtBase));
}

void Damage::finish(int total) {
    // Negative type shares can bring the total under the minimum, so it is applied again.
    // damageValue is set before CheckWillDead receives the record, and before UpdateName prints
    // it.
    damageValue = atLeastMinimum(total);
    isAbleDead = defCharCtr->CheckWillDead(*this);
    UpdateName();
}

// The label is a snapshot with the time at its end; fields changed after finish do not show in it
// until this runs again.
void Damage::UpdateName() {
    const auto who = [](const CharacterRef& character) {
        return character ? engine::format("{0} {1}", character->info.teamTypeNo, character->info.charName) : "";
    };
    name = engine::format("({0}->{1})[{2}][{3}][{4}]{5}_{6}_{7}_{8}[{9}]", who(ofnCharCtr), who(defCharCtr),
                          damageValue, engine::enumName(offenceType), engine::enumName(catcherActionType),
                          damageValueAtBase, damageValueAtElementalType, damageValueAtAttributeType,
                          damageValueAtCritical, engine::realTime());
}

float Damage::MinDamage() { return static_cast<float>(tables().GetGlobalData()->MinDamage); }

float Damage::GetBaseDamage(const CharacterRef& inOfnCharCtr, const CharacterRef& inDefCharCtr) {
    if (!inOfnCharCtr || !inDefCharCtr) return 0;
    const float attack = inOfnCharCtr->GetCharStatApplyValue(Attack);
    // A plain estimate with its own lower limit of 5 percent of the attack. Attack 200 against
    // defence 195 leaves 5, so the result is 10.
    return std::max(attack - inDefCharCtr->GetCharStatApplyValue(Defence), attack * 0.05f);
}

// The match-up alone, in percent: positive when the attacker's element beats the target's,
// negative when it is beaten, and 0 otherwise.
float Damage::GetCharElementalTypeValue(const CharacterRef& inOfnCharCtr, const CharacterRef& inDefCharCtr) {
    if (!inOfnCharCtr || !inDefCharCtr) return 0;
    const eElementalType own = inOfnCharCtr->info.playerType, other = inDefCharCtr->info.playerType;
    if (beats(own, other)) return tables().GetGameFormulaData()->ElementAddDmg;
    return beats(other, own) ? -tables().GetGameFormulaData()->ElementDecreaseDmg : 0;
}

// Adds the match-up, the enemy rows and both characters' stats into one percentage, which may be
// negative. A match-up of 20, bonuses of 10 and 5 and resistances of 8 and 2 give 25. Matter takes
// no type damage.
float Damage::GetCharElementalTypeDamageAddPercent(const CharacterRef& inOfnCharCtr, const CharacterRef& inDefCharCtr) {
    if (!inOfnCharCtr || !inDefCharCtr || inDefCharCtr->IsMatter()) return 0;
    const Character &attacker = *inOfnCharCtr, &target = *inDefCharCtr;
    const eElementalType own = attacker.info.playerType, other = target.info.playerType;
    // An enemy's lists go by the element that its opponent beats.
    return GetCharElementalTypeValue(inOfnCharCtr, inDefCharCtr) +
           entryOf(enemyRow(attacker).ElementalDmg, entryOf(damageCharElementalTypeTable, other)) -
           entryOf(enemyRow(target).ElementalRes, entryOf(damageCharElementalTypeTable, own)) +
           attacker.GetCharStatApplyValue(entryOf(ofnCharElementalStatTable, other)) +
           attacker.GetCharStatApplyValue(AllElementalDmg) -
           target.GetCharStatApplyValue(entryOf(defCharElementalStatTable, own)) -
           target.GetCharStatApplyValue(AllElementalRes);
}

float Damage::GetCharAttTypeDamageAddPercent(const CharacterRef& inOfnCharCtr, const CharacterRef& inDefCharCtr) {
    if (!inOfnCharCtr || !inDefCharCtr || inDefCharCtr->IsMatter()) return 0;
    const Character &attacker = *inOfnCharCtr, &target = *inDefCharCtr;
    const eAttributeType own = attacker.info.subPlayerType, other = target.info.subPlayerType;
    // Attributes have no match-up term, and the enemy lists are read directly by the opponent's
    // kind, without the detour through the table of beaten elements.
    return entryOf(enemyRow(attacker).AttributeDmg, other) - entryOf(enemyRow(target).AttributeRes, own) +
           attacker.GetCharStatApplyValue(entryOf(ofnCharAttStatTable, other)) +
           attacker.GetCharStatApplyValue(AllAttributeDmg) -
           target.GetCharStatApplyValue(entryOf(defCharAttStatTable, own)) -
           target.GetCharStatApplyValue(AllAttributeRes);
}

}  // namespace zorvane
