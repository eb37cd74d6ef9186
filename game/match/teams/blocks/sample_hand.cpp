/*
 * Builds a fixed hand from a string of letters. Each letter becomes one card, each card gets the
 * board's listeners, and the hand then goes as a whole to the spawn step, which places the cards,
 * slides them home and merges equal neighbours.
 */
#include "game/match/teams/blocks/sample_hand.h"

#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"

namespace zorvane {

namespace {

BlockCard cardOf(char letter, const std::vector<CharacterRef>& inside) {
    using enum eGamePlayingBlockType;
    using Card = ZVInGameUIPlayingBlockObject;
    // The distance from 'A' is the index, so 'C' asks for entry 2 of the characters inside.
    const auto character = [&](char name) { return ZVInGameUtil::GetValueInArray(inside, name - 'A'); };
    switch (letter) {
        case 'P':
            return Card::SpawnBlock(Offence_Pass, nullptr, nullptr);
        case 'W':
            return Card::SpawnBlock(Offence_DoubleShoot, character('A'), character('B'));
        case 'x':
            return Card::SpawnBlock(Offence_Disturb, nullptr, nullptr);
        default:
            return Card::SpawnBlock(Offence, character(letter), nullptr);
    }
}

}  // namespace

void dealSampleHand(ZVInGamePlayingBlockManager& board, std::string_view letters) {
    board.info.offenceBlockCtr.Clear();
    BlockCards hand;
    // Letters beyond the number of places are dropped without notice.
    for (const char letter : letters.substr(0, BLOCK_COUNT_MAX)) {
        hand.push_back(cardOf(letter, board.info.teamCtr->info.insideCharCtrList));
        board.InitOffenceBlockObject(hand.back());
    }
    board.DoUpdateOffenceBlocks_Spawn(hand, {});
}

}  // namespace zorvane
