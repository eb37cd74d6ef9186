#pragma once

#include <cstdint>

#include "game/tables/row.h"

namespace zorvane {

struct JCharacterData;
enum class eCharacterStat : int;

// Plain formulas of damage and timing. Results beyond an int stop at its end; a division by 0 gives 0.
namespace ZorvaneFormular {

int GetBasicDamageSub(int atk, int def, int hp);
int GetSpecialDamage(int dmg, int sp);  // with a bonus of `sp` percent
float GetAttackTimingGaugeSpeed(int acc);
float GetDefenceTimingGaugeSpeed(int def);
// What the character's equipment adds to one stat.
float CharacterStat_2Value(eCharacterStat _currentStat, int64_t _targetSn, const Row<JCharacterData>& _targetCharData);

}  // namespace ZorvaneFormular

}  // namespace zorvane
