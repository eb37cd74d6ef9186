/*
 * Merges placed lock sets and forced single locks into currentNoUseSwitch, which holds only the
 * result. Both Sub methods match by pointer, so the caller must hand back the very object it
 * placed.
 */
#include "game/match/combat/zv_in_game_char_no_use_switch_object.h"

#include <algorithm>

namespace zorvane {

void ZVInGameCharNoUseSwitchObject::AddNoUseSwitchInfo(const NoUseSwitchPtr& locks) {
    if (!locks) return;
    // Equality is that of the pointers: one set placed twice is held once and lifted by a single
    // Sub, while two sets with equal bits count separately.
    if (!std::ranges::count(noUseSwitchInfoList, locks)) noUseSwitchInfoList.push_back(locks);
    UpdateCurrentNoUseSwitch();
}

void ZVInGameCharNoUseSwitchObject::SubNoUseSwitchInfo(const NoUseSwitchPtr& locks) {
    std::erase(noUseSwitchInfoList, locks);
    UpdateCurrentNoUseSwitch();
}

void ZVInGameCharNoUseSwitchObject::AddForceCharNoUseSwitch(const ForceNoUseSwitchPtr& forced) {
    if (!forced || forced->name.empty()) return;
    std::erase_if(forceNoUseSwitchInfoList, [&](const auto& held) { return held->name == forced->name; });
    forceNoUseSwitchInfoList.push_back(forced);
    UpdateCurrentNoUseSwitch();
}

void ZVInGameCharNoUseSwitchObject::SubForceCharNoUseSwitch(const ForceNoUseSwitchPtr& forced) {
    std::erase(forceNoUseSwitchInfoList, forced);
    UpdateCurrentNoUseSwitch();
}

void ZVInGameCharNoUseSwitchObject::RemoveForceCharNoUseSwitch() {
    forceNoUseSwitchInfoList.clear();
    UpdateCurrentNoUseSwitch();
}

void ZVInGameCharNoUseSwitchObject::UpdateCurrentNoUseSwitch() {
    currentNoUseSwitch = {};
    for (const NoUseSwitchPtr& locks : noUseSwitchInfoList)
        ZVInGameCharNoUseSwitchStruct::AddFrom(currentNoUseSwitch, *locks);
    // Forced entries come after the union, so a false value can clear a lock that a placed set
    // has. A name that does not convert to a lock and back unchanged is ignored.
    for (const ForceNoUseSwitchPtr& forced : forceNoUseSwitchInfoList)
        if (eAbilityLock lock; engine::parseEnum(forced->name, lock) && engine::enumName(lock) == forced->name)
            currentNoUseSwitch.set(lock, forced->value);
}

}  // namespace zorvane
