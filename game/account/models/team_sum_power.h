#pragma once

#include <span>

#include "game/account/owned.h"

namespace zorvane {

class ZVInGameCharacterStatObject;

// A team's battle power: the sum of what its members have. Neither team marks nor team buffs enter it.
struct TeamSumPower {
    int battlePower = 0;

    TeamSumPower() = default;
    explicit TeamSumPower(const UserCharacters& members);  // some may be none
    // Of stat sheets in a match, which count without rarity and skill levels.
    explicit TeamSumPower(std::span<const ZVInGameCharacterStatObject> sheets);

    void Init(const TeamCharacterInfoData& team);
    void Init(const UserCharacters& members) { *this = TeamSumPower(members); }
    void Init(std::span<const ZVInGameCharacterStatObject> sheets) { *this = TeamSumPower(sheets); }
    void Clear() { battlePower = 0; }
};

}  // namespace zorvane
