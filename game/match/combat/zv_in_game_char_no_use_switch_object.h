#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/fields.h"

namespace zorvane {

// What a special action can forbid a character.
ENUM(eAbilityLock, isNoTurnAction, isNoMoveFormation, isNoUseBlock, isNoSpawnBlock, isNoBuff, isNoDebuff, isNoUnusual,
     isForceTargeting, isUntargetable, isCantOffenceSkill, isCantDefenceSkill, isCantMiss, isCantHeal, isCantCatch,
     isCantSteal)

// A set of locks.
struct ZVInGameCharNoUseSwitchStruct {
    constexpr ZVInGameCharNoUseSwitchStruct() = default;
    constexpr ZVInGameCharNoUseSwitchStruct(std::initializer_list<eAbilityLock> locks) {
        for (const eAbilityLock lock : locks) set(lock);
    }

    constexpr bool has(eAbilityLock lock) const { return m_bits & bit(lock); }
    constexpr void set(eAbilityLock lock, bool on = true) { m_bits = on ? m_bits | bit(lock) : m_bits & ~bit(lock); }
    static void AddFrom(ZVInGameCharNoUseSwitchStruct& to, const ZVInGameCharNoUseSwitchStruct& from) {
        to.m_bits |= from.m_bits;
    }

private:
    static constexpr uint32_t bit(eAbilityLock lock) { return 1u << static_cast<int>(lock); }
    uint32_t m_bits = 0;
};
using NoUseSwitchPtr = std::shared_ptr<const ZVInGameCharNoUseSwitchStruct>;

// Sets or lifts one lock, whatever the placed ones say.
struct ZVInGameForceCharNoUseSwitchStruct {
    std::string name;  // an eAbilityLock
    bool value = false;
};
using ForceNoUseSwitchPtr = std::shared_ptr<const ZVInGameForceCharNoUseSwitchStruct>;

// The locks of one character. Each special action places its own set and lifts the same again; a lock holds while any
// placed set has it.
class ZVInGameCharNoUseSwitchObject {
public:
    ZVInGameCharNoUseSwitchStruct currentNoUseSwitch;

    void AddNoUseSwitchInfo(const NoUseSwitchPtr& locks);
    void SubNoUseSwitchInfo(const NoUseSwitchPtr& locks);
    // Replaces one of the same name.
    void AddForceCharNoUseSwitch(const ForceNoUseSwitchPtr& forced);
    void SubForceCharNoUseSwitch(const ForceNoUseSwitchPtr& forced);
    void RemoveForceCharNoUseSwitch();
    void UpdateCurrentNoUseSwitch();

private:
    std::vector<NoUseSwitchPtr> noUseSwitchInfoList;
    std::vector<ForceNoUseSwitchPtr> forceNoUseSwitchInfoList;
};

}  // namespace zorvane
