#pragma once

#include <string>

#include "game/match/combat/character_stat_object.h"
#include "game/match/combat/combat_types.h"
#include "game/match/lifecycle/zv_random.h"
#include "game/match/turns/turn_types.h"

namespace zorvane {

// One action of a character on another: how the target reacts and how much it suffers. Made with `std::make_shared`.
// The reaction is decided first, because the damage depends on it. The number and order of draws are rules of the game.
struct ZVInGameDamageStruct {
    struct DebugSwitch {
        bool isForceNoDamage = false;
        bool isForceNoDamage_MyTeam = false;
        bool isForceNoDead = false;
        bool isForceCritical = false;
        bool isForceSubDamageType_1 = false;
        bool isForceSubDamageType_2 = false;
        bool isAttackDamageMultiply = false;
        float attackDamageMultiply = 1;
        bool isForceCatcherAction = false;
        eCatcherActionType forceCatcherActionType = eCatcherActionType::None;
    };
    static DebugSwitch debugSwitch;

    // Damage that follows from other damage.
    static DamagePtr MakeSecond(const CharacterRef& attacker, const CharacterRef& target, int amount);

    // Three draws, and a fourth when it comes to catching. None between team mates.
    void UpdateCatcherActionType(bool inCanDodge, bool inCanCatch, bool inCanPerfectCatch);
    // Two draws: for piercing the defence, then for a critical hit. None between team mates.
    void UpdateDamageValue(bool inUseCritical);
    // Without skill damage in it, the group's `Attack` is replaced by the whole number that the damage starts from.
    void UpdateDamageValue(const StatGroupPtr& inDamageBaseStat, bool inUseCritical);
    // A share of the average attack of the attacker's team. No draws.
    void UpdateDamageValue4AttackAverage(float inStatAddValue, float inStatAddPercent);
    void UpdateName();

    void SetRandomData(const RandomPtr& inData);
    void SetRandomSeed(int inSeed);
    float GetRandom(float inMin, float inMax) { return ZVRandom::GetRandom(inMin, inMax, randomData); }
    int GetRandom(int inMin, int inMax) { return ZVRandom::GetRandom(inMin, inMax, randomData); }

    static float MinDamage();
    // These are 0 when a character is missing.
    static float GetBaseDamage(const CharacterRef& inOfnCharCtr, const CharacterRef& inDefCharCtr);
    // In percent: by the wheel of the elements alone, and with all bonuses and resistances.
    static float GetCharElementalTypeValue(const CharacterRef& inOfnCharCtr, const CharacterRef& inDefCharCtr);
    static float GetCharElementalTypeDamageAddPercent(const CharacterRef& inOfnCharCtr,
                                                      const CharacterRef& inDefCharCtr);
    static float GetCharAttTypeDamageAddPercent(const CharacterRef& inOfnCharCtr, const CharacterRef& inDefCharCtr);

    std::string name;  // for logs
    CharacterRef ofnCharCtr;
    CharacterRef defCharCtr;
    eOffenceActionType offenceType = eOffenceActionType::None;
    eCatcherActionType catcherActionType = eCatcherActionType::None;
    eDamageType damageType = eDamageType::Normal;

    int damageValue = 0;  // in all; of a heal, its amount
    int damageValueAtBase = 0;
    int damageValueAtCritical = 0;  // takes the base's place
    int damageValueAtElementalType = 0;
    int damageValueAtAttributeType = 0;
    float criticalMultiplyValue = 0;  // percent

    bool isAbleDead = false;
    bool isSkillDamage = false;
    bool isShootAttack = true;  // by a thrown ball
    bool isHeal = false;
    bool isCritical = false;
    bool isDefThrough = false;
    bool isDotDamage = false;

    bool isUsePassBuff = true;
    int passCount = 0;
    bool isUseOfnBlockAddDamagePercnet = true;
    float ofnBlockAddDamagePercent = 0;  // for the timing of the throw

    RandomPtr randomData;  // without one, the game's own source
    int randomSeed = 0;
    ZVInGameCharacterStatObject damageStat;  // what the last computation summed up

private:
    bool isBetweenOpponents() const;
    float roll() { return static_cast<float>(GetRandom(0, 100)); }
    void addDefence();
    void addTargetDebuffs();
    void addBonuses();
    void raise(std::string label, float percent);
    void computeBase(float attack, int start);
    void rollCritical(const ZVInGameCharacterStatGroupSturct& stats, bool allowed);
    void finish(int total);
};

}  // namespace zorvane
