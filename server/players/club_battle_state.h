#pragma once

#include "game/net/protocol/payload_records.h"

namespace server {

// A member as the battle found them.
struct Fighter {
    int64_t serial = 0;
    std::string name;
    int level = 0;
    zorvane::UserTeam team;
    int battlePower = 0;
    FIELDS(Fighter, void, serial, name, level, team, battlePower)
};

// It counts as lost from its start until its end is reported.
struct Attack {
    int64_t time = 0;  // of its start, then of its end; those of sample players are drawn ahead and count from then
    int64_t attacker = 0, defender = 0;
    int result = 0;  // BattleResult
    int stars = 0;   // also those that an earlier attack has taken
    FIELDS(Attack, void, time, attacker, defender, result, stars)
};

// One club's side of a battle.
struct BattleSide {
    std::string code, name;
    int mark = 0, level = 0;
    std::vector<Fighter> fighters;  // the strongest first
    std::vector<Attack> attacks;    // that they make, by time
    FIELDS(BattleSide, void, code, name, mark, level, fighters, attacks)
};

// Both clubs keep the whole of it, each as `own`, so that it outlasts the other club.
struct ClubBattle {
    int64_t begins = 0;  // tells its phase
    BattleSide own, other;
    FIELDS(ClubBattle, void, begins, own, other)
};

// A club's share in the club battles. Scores, ranks and results follow from it: see server/rules/club_battles.h.
struct ClubBattles {
    int64_t appliedFor = 0, drawnFor = 0;  // when those battles begin
    std::vector<ClubBattle> fought;        // the oldest first, with the one that runs or is announced
    FIELDS(ClubBattles, void, appliedFor, drawnFor, fought)
};

struct Cheer {
    int64_t battleBegins = 0;
    std::string clubCode;
    int gold = 0;
    FIELDS(Cheer, void, battleBegins, clubCode, gold)
};

// A player's share in them.
struct ClubBattleClaims {
    int64_t battleRewarded = 0, weekRewarded = 0;  // when the last such one began
    std::vector<Cheer> cheers;                     // not yet decided
    FIELDS(ClubBattleClaims, void, battleRewarded, weekRewarded, cheers)
};

}  // namespace server
