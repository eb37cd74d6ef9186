#pragma once

#include <string_view>

namespace zorvane {

class ZVInGamePlayingBlockManager;

// Replaces the board's cards, for scripts and tests that cannot leave them to luck. A letter for each place from 0 on:
// A to D are the characters inside, P is a pass, W a double shot of A and B, x a disturb block.
void dealSampleHand(ZVInGamePlayingBlockManager& board, std::string_view letters);

}  // namespace zorvane
