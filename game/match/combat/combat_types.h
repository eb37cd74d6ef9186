#pragma once

#include <memory>

#include "engine/objects/ref.h"
#include "game/match/combat/char_gender_type.h"
#include "game/match/combat/character_types.h"

namespace zorvane {

class ZVInGameCharacterController;
struct ZVInGameCharacterData;
struct ZVInGameDamageStruct;

using CharacterRef = engine::Ref<ZVInGameCharacterController>;
using CharacterDataPtr = std::shared_ptr<ZVInGameCharacterData>;
using DamagePtr = std::shared_ptr<ZVInGameDamageStruct>;

ENUM(eCharBodyType, None = 0, Small = 1, Thin = 2, Tall = 3, Heavy = 4, BigTall = 5)
ENUM(eCharacterRankType, None = 0, Normal = 1, Elite = 2, Boss = 3)

// Matter: the targets of an athletic match, which neither catch nor dodge.
ENUM(eCharSpecies, Person = 0, Matter = 1)

ENUM(eDirectionType, None = 0, Right = 1, Left = 2)

// The points of a body that effects and the ball hang on.
ENUM(eCharacterBodyFxType, None = 0, Head = 1, Body = 2, Arm = 3, Foot = 4, Center = 5, ShootThrow = 6, Ball = 7)

// How a struck character reacts. Normal is a plain hit.
ENUM(eCatcherActionType, None = 0, Normal = 1, PerfectCatch = 2, Catch = 3, Dodge = 4, Miss = 5, Heal = 6)

// Second: derived from other damage, by a team mate's share, a reflection or a reversed heal.
ENUM(eDamageType, Normal = 0, Second = 1)

}  // namespace zorvane
