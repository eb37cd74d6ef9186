#pragma once

#include "game/match/combat/combat_types.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_object.h"

namespace zorvane {

class ZVInGamePlayingBlockManager;
class ZVInGamePlayingManager;

// Plays the attacks of a match by hand, as somebody who knows the rules does: merges equal cards, passes first, uses
// the team pass when it is full, saves pairs for a special shot, aims at whom the thrower's element beats, and taps the
// ring late. `play` is called once a frame.
class CarefulPlayer {
public:
    explicit CarefulPlayer(ZVInGamePlayingManager& turns) : m_turns(turns) {}
    void play();

private:
    struct Attack {
        BlockCard card;
        CharacterRef target;
        float worth = -1;
    };

    bool merge();
    bool passAsTeam();
    Attack bestAttack() const;
    ZVInGamePlayingBlockManager& board() const;

    ZVInGamePlayingManager& m_turns;
    int m_moves = 0;
    int m_framesToThink = 0;
};

}  // namespace zorvane
