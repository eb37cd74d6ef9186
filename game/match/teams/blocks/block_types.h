#pragma once

#include "game/match/combat/combat_types.h"
#include "game/match/turns/turn_types.h"

namespace zorvane {

class ZVInGameSkillInvokeObject;

inline constexpr int BLOCK_COUNT_MAX = 9;
inline constexpr int POWERBLOCK_GROUP_COUNT = 2;
inline constexpr int SPECIALBLOCK_GROUP_COUNT = 4;

// One attack that a side may choose, on the player's board or in the enemy's hand.
struct ZVInGamePlayingBlockBaseStruct {
    int no = 0;  // its place; on the board 0 is the rightmost
    eGamePlayingBlockType curBlockType = eGamePlayingBlockType::None;
    CharacterRef charCtr;                                      // none on pass and disturb blocks
    CharacterRef subCharCtr;                                   // the partner of a double shot
    engine::Ref<ZVInGameSkillInvokeObject> skillInvokeObject;  // whose cool time holds back a special shot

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

// From the template that a family of cards has for the kind; none, with an error line, when there is none.
engine::Ref<engine::Object> instantiateCard(std::string_view family, eGamePlayingBlockType kind,
                                            const engine::Ref<engine::Object>& parent = {});

}  // namespace zorvane
