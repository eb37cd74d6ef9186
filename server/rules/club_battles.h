#pragma once

// The week of the club battles. Only the draws and the attacks are kept, for four weeks: scores, winners and ranks
// follow from them and from the clock.

#include "game/tables/club_phases.h"
#include "server/operations.h"

namespace server {

inline const JClubBattleSetData& battleRules(const Call& call) { return call.tables.only<T::JClubBattleSet>(); }

// A stretch of the week.
struct Stretch {
    const ClubPhase& phase;
    int64_t begins, ends;
};
Stretch stretchAt(int64_t moment);
Stretch battleFrom(int64_t moment);     // the one that runs then, or else the next
int64_t lastFinishedWeek(int64_t now);  // its start

// Whether the battle that begins then may be drawn: the stretch before it has begun.
inline bool isDue(int64_t begins, int64_t now) { return begins <= now || stretchAt(begins - 1).begins <= now; }
// Drops what the player has claimed of battles that were drawn by a clock ahead of this one, and gives the stakes back.
void forgetFutureBattles(Call& call);

// Makes the draws that are due, of this week and the one before. It comes before every change to a club's members or
// to a defence team: a late draw must find them as they were at its time.
void drawBattles(Call& call);
const ClubBattle* battleOf(const Club& club, int64_t begins);  // none when it had no opponent
// Each battle of that time once, from the side of its club with the lower code.
std::vector<ClubBattle> battlesAt(const Call& call, int64_t begins);
int placeOf(const BattleSide& side, int64_t serial);  // among its fighters; -1 for a stranger

// An attack with the stars that it was the first to take.
struct Scored : Attack {
    int points = 0;
};
struct Score {
    std::vector<Scored> attacks;  // so far
    int stars = 0, points = 0;
};
Score scoreOf(const Call& call, const BattleSide& attackers, const BattleSide& defenders);

// The winner's points hold the bonus, once the battle is over.
struct Outcome {
    Score own, other;
    bool isOver = false, isWon = false;
};
Outcome outcomeOf(const Call& call, const ClubBattle& battle);

struct ClubStanding {
    std::string code;
    int rank = 0, points = 0, wins = 0, losses = 0;
};
// By the points of the finished battles of a week, or of all weeks; without the clubs that have none.
std::vector<ClubStanding> clubStandings(const Call& call, std::optional<int64_t> week = {});
ClubStanding standingOf(const std::vector<ClubStanding>& standings, std::string_view code);  // rank 0 without one

// The first finished week in which the player has fought and not yet taken what the club's rank brings: its start.
std::optional<int64_t> weekToReward(const Call& call);
inline bool isInBattle(const Club& club, int64_t now) { return battleOf(club, stretchAt(now).begins); }

}  // namespace server
