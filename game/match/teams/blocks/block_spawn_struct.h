#pragma once

#include <vector>

#include "game/match/teams/blocks/block_types.h"

namespace zorvane {

class ZVInGameTeamController;
class ZVInGameUIPlayingBlockObject;

// One line of a draw for the next block.
struct BlockChance {
    eGamePlayingBlockType kind = eGamePlayingBlockType::None;
    float weight = 0;
    int stackCount = 1;

    friend bool operator==(const BlockChance&, const BlockChance&) = default;
};

// By weight, from the engine's random source. Of kind `None` when there are no lines.
BlockChance drawBlock(const std::vector<BlockChance>& chances);

// What the spawn rules of both sides share.
struct BlockSpawnStruct {
    bool isNoUseSpawnDisturbBlock = false;
    bool isNoUseSpawnDoubleShoot = false;
    bool isNoUseSpawnPass = false;
    bool alwaysSpawnPassBlock = false;  // also with nobody outside the court
    int blockSelectTypeNo = 0;
    engine::Ref<ZVInGameTeamController> teamCtr;

    void SetTeamCtr(engine::Ref<ZVInGameTeamController> inTeamCtr) { teamCtr = inTeamCtr; }
    bool canPass() const;
    bool isInside(const CharacterRef& character) const;
    // From the engine's random source; none when nobody is inside.
    CharacterRef drawInsideCharacter() const;
};

// Which kind the player's next block gets. Weights are percentages, and the four places of the court share the rest.
struct BlockSpawnForPlayerStruct : BlockSpawnStruct {
    float doubleShotProb = 0;
    float passBlockProb = 0;
    float disturbBlockProb = 10;
    int passBlockMaxCount = 4;
    int doubleShotMaxCount = 1;
    // What lies on the board.
    int curCharBlockCount = 0;
    int curDoubleShotCount = 0;
    int curPassBlockCount = 0;
    int curDisturbBlockCount = 0;

    // Takes the weights of the game's formula.
    void Init();
    int& countOf(eGamePlayingBlockType kind);
    // Looking for a double shot draws from the match's random source.
    std::vector<BlockChance> chances(bool inForceSpawnCharBlock) const;
    // None when no kind is possible.
    engine::Ref<ZVInGameUIPlayingBlockObject> DoSpawnOffenceBlock(bool inForceSpawnCharBlock);
};

}  // namespace zorvane
