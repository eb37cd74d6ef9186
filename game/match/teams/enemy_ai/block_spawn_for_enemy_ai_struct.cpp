/*
 * Decides which block the enemy draws next and whether a held one can be used. The chances come
 * from the table row and the number of the team's characters inside, and the draw turns one of
 * them into a single block that already carries its stack. A running count of drawn stacks holds
 * double shots back. A row and a team have to be set before anything is drawn.
 */
#include "game/match/teams/enemy_ai/block_spawn_for_enemy_ai_struct.h"

#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/tables/settings_records.h"

namespace zorvane {

using enum eGamePlayingBlockType;

void ZVInGameUIPlayingBlockEnemyAIStruct::SetCharCtr(CharacterRef inCharCtr) {
    if (!inCharCtr) return;
    charCtr = inCharCtr;
    UpdateDataNoUsedSelect();
}

// Waiting comes before locks: a block that is forbidden or cooling down is unusable but not marked
// `isCharNoUsed`, which is left to locks alone. Blocks without a character keep their flags, which
// are false on a new block.
void ZVInGameUIPlayingBlockEnemyAIStruct::UpdateDataNoUsedSelect() {
    if (!charCtr || !isShot()) return;
    const bool special = blockStackCount > POWERBLOCK_GROUP_COUNT;
    const bool waits = isNoSelectForce || (special && isCoolingDown());
    isCharNoUsed = !waits && isLocked(special);
    isNoUsedSelect = waits || isCharNoUsed;
}

void BlockSpawnForEnemyAIStruct::SetInfo(Row<JBlockSpawnData> inRow) {
    // The built-in row has type 1, so the enemy manager, which shuffles only for type 0, keeps its
    // blocks in the order drawn.
    tableData = inRow ? inRow
                      : Row(JBlockSpawnData{.Type = 1,
                                            .OneBlockProb = {70, 60, 50, 45},
                                            .TwoBlockProb = {9, 14, 20, 25},
                                            .ThreeBlockProb = {1, 6, 10, 10},
                                            .PassBlockProb = 10});
    blockSelectTypeNo = tableData->Type;
}

std::vector<BlockChance> BlockSpawnForEnemyAIStruct::chances() const {
    if (!tableData || !teamCtr) return {};
    // The count is tested first, so the team is not asked, and its random source not used, until
    // enough blocks have been drawn.
    const bool canDoubleShoot =
        curBlockCountForDoubleShoot >= doubleShootSpawnAbleCount && !teamCtr->GetDoubleShootableCharacterList().empty();
    const int inside = static_cast<int>(teamCtr->info.insideCharCtrList.size());
    return {
        {Offence, atLevel(tableData->OneBlockProb, inside)},
        {Offence, atLevel(tableData->TwoBlockProb, inside), POWERBLOCK_GROUP_COUNT},
        {Offence, atLevel(tableData->ThreeBlockProb, inside), SPECIALBLOCK_GROUP_COUNT},
        {Offence_Pass, canPass() ? tableData->PassBlockProb : 0},
        {Offence_DoubleShoot, canDoubleShoot ? tableData->DoubleShotProb : 0},
        {Offence_Disturb, 0},
    };
}

EnemyBlocks BlockSpawnForEnemyAIStruct::DoSpawnOffenceBlockInfoList() {
    const BlockChance drawn = drawBlock(chances());
    if (drawn.kind == None) return {};
    const auto block = std::make_shared<ZVInGameUIPlayingBlockEnemyAIStruct>();
    block->curBlockType = drawn.kind;
    block->blockStackCount = drawn.stackCount;
    block->SpawnNo = ++curSpawnBlockCount;
    if (drawn.kind == Offence) block->charCtr = drawInsideCharacter();
    if (drawn.kind == Offence_DoubleShoot) {
        block->charCtr = teamCtr->GetDoubleShootCharForRandom();
        curBlockCountForDoubleShoot = 0;
    }
    // Counts stacks, not blocks, and comes after the reset, so a double shot counts towards the
    // next one. If its stack is 1, the blocks after it have to add 14 to reach the limit of 15.
    curBlockCountForDoubleShoot += drawn.stackCount;
    return {block};
}

}  // namespace zorvane
