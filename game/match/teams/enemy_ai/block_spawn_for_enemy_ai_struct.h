#pragma once

#include "game/match/teams/blocks/block_spawn_struct.h"
#include "game/tables/row.h"

namespace zorvane {

struct JBlockSpawnData;

// One block of the enemy's hand. It is drawn already merged.
struct ZVInGameUIPlayingBlockEnemyAIStruct : ZVInGamePlayingBlockBaseStruct {
    bool isSelect = false;        // the AI has picked it
    bool isNoUsedSelect = false;  // it may not be used now
    bool isNoSelectForce = false;
    bool isCharNoUsed = false;  // because of its character's locks
    int SpawnNo = 0;
    int blockStackCount = 1;

    void SetCharCtr(CharacterRef inCharCtr);
    void UpdateData() { UpdateDataNoUsedSelect(); }
    void UpdateDataNoUsedSelect();
};
using EnemyBlockPtr = std::shared_ptr<ZVInGameUIPlayingBlockEnemyAIStruct>;
using EnemyBlocks = std::vector<EnemyBlockPtr>;

// The enemy's hand, and how its blocks are drawn from the stage's row of the block-spawn table.
struct BlockSpawnForEnemyAIStruct : BlockSpawnStruct {
    Row<JBlockSpawnData> tableData;
    int doubleShootSpawnAbleCount = 15;  // blocks from one double shot until the next is possible
    int curBlockCountForDoubleShoot = 0;
    int curSpawnBlockCount = 0;
    EnemyBlocks curOffenceBlockList;

    // Without a row, a built-in one serves.
    void SetInfo(Row<JBlockSpawnData> inRow);
    // Looking for a double shot draws from the match's random source.
    std::vector<BlockChance> chances() const;
    // One new block; none without a row or a team.
    EnemyBlocks DoSpawnOffenceBlockInfoList();
};

}  // namespace zorvane
