#pragma once

#include <memory>
#include <string>

#include "engine/objects/ref.h"

namespace zorvane {

class ZVInGameCharacterController;
class ZVInGameSkillInvokeObject;
enum class eOffenceActionType : int;

// `Offence` is a character's shot. A disturb block wastes a place, and choosing it makes a miss shot.
ENUM(eGamePlayingBlockType, None = 0, Offence = 1, Offence_DoubleShoot = 2, Offence_Pass = 3, Offence_Disturb = 4)

// The role of a side, a board or a panel in the current turn.
ENUM(eGamePlayingTurnType, None = 0, Offence = 1, Defence = 2)

// How well the player stopped the timing gauge.
ENUM(eOfnBlockTimingEventResultType, None = 0, Bad = 1, Good = 2, Great = 3, Perfect = 4, Miss = 5)

inline constexpr int BLOCK_COUNT_MAX = 9;
inline constexpr int POWERBLOCK_GROUP_COUNT = 2;
inline constexpr int SPECIALBLOCK_GROUP_COUNT = 4;

// One attack that a side may choose, on the player's board or in the enemy's hand.
struct ZVInGamePlayingBlockBaseStruct {
    int no = 0;  // its place; on the board 0 is the rightmost
    eGamePlayingBlockType curBlockType = eGamePlayingBlockType::None;
    engine::Ref<ZVInGameCharacterController> charCtr;              // none on pass and disturb blocks
    engine::Ref<ZVInGameCharacterController> subCharCtr;           // the partner of a double shot
    std::shared_ptr<ZVInGameSkillInvokeObject> skillInvokeObject;  // whose cool time holds back a special shot

    bool isShot() const {
        return curBlockType == eGamePlayingBlockType::Offence ||
               curBlockType == eGamePlayingBlockType::Offence_DoubleShoot;
    }
    bool isCoolingDown() const;
    // Whether its character's ability locks forbid it, as a special shot or as a lesser one.
    bool isLocked(bool special) const;
};

// The attack that `count` merged blocks of a kind make; no action, with an error line, when they make none.
eOffenceActionType offenceActionOf(eGamePlayingBlockType kind, int count);

}  // namespace zorvane
