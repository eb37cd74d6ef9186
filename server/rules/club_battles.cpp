/*
 * Draws the weekly club battles and reads their results. `drawBattles` walks the stretches of last
 * week and this one in order and stores each due battle with both clubs, together with the attacks
 * that sample players will make. Nothing is updated while a battle runs: `scoreOf` counts the
 * attacks up to `call.now`, `outcomeOf` names the winner from two scores, and `clubStandings` adds
 * up the outcomes. The finals take their entrants from these same results, so the draws depend on
 * the order of time.
 */
#include "server/rules/club_battles.h"

#include "server/players/sample_players.h"
#include "server/rules/clubs.h"
#include "server/rules/goods.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"

namespace server {

namespace {

using enum eGUILD_MATCH_STATUS;

const int64_t kWeek = 7 * engine::oneDay.count;
constexpr int kWeeksKept = 4;
constexpr size_t kSemiFinalists = 4;

// In hours from Monday's midnight. A battle is drawn when the stretch before it begins.
constexpr std::pair<eGUILD_MATCH_STATUS, int> kEnds[] = {
    {FIRST_BATTLE_APPLY, 22}, {BREAK_TIME, 24},    {FIRST_BATTLE, 48},      {SECOND_BATTLE_APPLY, 70},
    {BREAK_TIME, 72},         {SECOND_BATTLE, 96}, {SEMI_FINAL_CHEER, 108}, {SEMI_FINAL, 120},
    {FINAL_CHEER, 132},       {FINAL, 144},        {BREAK_TIME, 168}};

// A copy of the club as it is at the draw, so later changes to teams or members don't reach a
// battle already drawn. Members without a defence team are left out, and the side may end up
// empty.
BattleSide sideOf(const Call& call, const Club& club) {
    BattleSide side{club.code, club.name, club.mark, club.level};
    for (const auto& member : club.members)
        if (const Player* player = call.players->find(member.serial); player && player->clubTeam.team.leaderSn != 0)
            side.fighters.push_back({player->serial, player->info.name, player->info.level, player->clubTeam.team,
                                     player->clubTeam.battlePower});
    // The order matters beyond display: a fighter's place in it picks the zone whose points an
    // attack brings, and the sample players aim at the first places only. Equals keep the order of
    // the member list.
    std::ranges::stable_sort(side.fighters, std::greater(), &Fighter::battlePower);
    return side;
}

// Sample players attack by lot, at times spread over the battle.
void planAttacks(Call& call, BattleSide& attackers, const BattleSide& defenders, const Stretch& battle) {
    // The seed hangs on the battle's hour and the first attacker, so the same draw plans the same
    // attacks again. It needs at least one attacker, which `draw` sees to by leaving out empty
    // sides.
    engine::Random random(static_cast<uint32_t>(battle.begins / engine::oneHour.count + attackers.fighters[0].serial));
    const auto minutes = static_cast<int>((battle.ends - battle.begins) / engine::oneMinute.count);
    const int targets = std::min(static_cast<int>(defenders.fighters.size()), CLUB_BATTLE_DEF_MEMBER_MAX);
    for (const Fighter& fighter : attackers.fighters)
        for (int i = 0; playsByItself(fighter.serial) && i < battleRules(call).AttackCount; ++i) {
            const int stars = random.whole(0, STAR_MAX + 1);
            // The upper bound is left out, so a battle of 24 hours gets attacks from minute 1 to
            // minute 1439, all inside the stretch.
            attackers.attacks.push_back({battle.begins + random.whole(1, minutes) * engine::oneMinute.count,
                                         fighter.serial, defenders.fighters[random.whole(0, targets)].serial,
                                         static_cast<int>(stars > 0 ? BattleResult::WIN : BattleResult::LOSE), stars});
        }
    // `scoreOf` stops at the first attack that lies ahead, so the list has to be in order of time.
    std::ranges::stable_sort(attackers.attacks, {}, &Attack::time);
}

// A club whose owner is a sample player takes part without applying.
bool entersByItself(const Club& club) {
    return std::ranges::any_of(club.members, [&](const auto& member) {
        return playsByItself(member.serial) && gradeIn(club, member.serial) == GuildMemberLevel::OWNER;
    });
}

// Those who have applied, the clubs of real players first: they are not the ones to be left over.
std::vector<std::string> applicants(const Call& call, int64_t begins) {
    std::vector<std::string> codes;
    for (const Club* club : allClubs(call))
        if (club->battles.appliedFor == begins) codes.push_back(club->code);
    // Clubs that did apply are skipped here, or they would be listed twice.
    for (const Club* club : allClubs(call))
        if (club->battles.appliedFor != begins && entersByItself(*club)) codes.push_back(club->code);
    return codes;
}

// Neighbours in the list meet.
std::vector<std::string> entrants(const Call& call, const Stretch& battle, int64_t battleBefore) {
    if (!battle.phase.isFinals) return applicants(call, battle.begins);
    std::vector<std::string> codes;
    if (battle.phase.status == FINAL) {
        // The final is drawn once the cheering before it begins, which is the moment the
        // semi-finals end, so their winners are settled by then.
        for (const ClubBattle& semiFinal : battlesAt(call, battleBefore))
            codes.push_back(outcomeOf(call, semiFinal).isWon ? semiFinal.own.code : semiFinal.other.code);
    } else if (const auto best = clubStandings(call, startOf(Period::Week, battle.begins));
               best.size() >= kSemiFinalists) {
        // First meets fourth and second meets third. With fewer than four clubs in the standings
        // the list stays empty and there are no semi-finals, and so no final either.
        codes = {best[0].code, best[3].code, best[1].code, best[2].code};
    }
    return codes;
}

// Those drawn by a clock that was ahead. The last one left tells how far the draws have come.
void dropFutureBattles(Call& call) {
    // The codes are gathered first because `changeClub` may leave the pointers from `allClubs`
    // outdated.
    std::vector<std::string> ahead;
    for (const Club* club : allClubs(call))
        if (!isDue(club->battles.drawnFor, call.now)) ahead.push_back(club->code);
    for (const std::string& code : ahead) {
        ClubBattles& battles = changeClub(call, code)->battles;
        std::erase_if(battles.fought, [&](const ClubBattle& battle) { return !isDue(battle.begins, call.now); });
        // Battles are appended as they are drawn, so the last one left is the latest. Going back
        // to it lets `drawBattles` make the dropped draws again when they are due.
        battles.drawnFor = battles.fought.empty() ? 0 : battles.fought.back().begins;
    }
}

void draw(Call& call, const Stretch& battle, const std::vector<std::string>& codes) {
    std::vector<BattleSide> sides;
    for (const std::string& code : codes) {
        Club* club = changeClub(call, code);
        if (!club) continue;
        // Set even for a club that finds no opponent or has no fighters, so that the draw counts
        // as made.
        club->battles.drawnFor = battle.begins;
        // A battle exactly four weeks older than this one goes as well.
        std::erase_if(club->battles.fought,
                      [&](const ClubBattle& old) { return old.begins <= battle.begins - kWeeksKept * kWeek; });
        // Clubs without fighters drop out before the pairing, so the clubs on either side of them
        // in the list become neighbours.
        if (BattleSide side = sideOf(call, *club); !side.fighters.empty()) sides.push_back(std::move(side));
    }
    // With five sides, 0 meets 1 and 2 meets 3, while the last is left without a battle.
    for (size_t i = 0; i + 1 < sides.size(); i += 2) {
        BattleSide &home = sides[i], &away = sides[i + 1];
        // Both plans must be complete before the sides are stored, since each club gets its own
        // copy of the two, attacks included.
        planAttacks(call, home, away, battle);
        planAttacks(call, away, home, battle);
        changeClub(call, home.code)->battles.fought.push_back({battle.begins, home, away});
        changeClub(call, away.code)->battles.fought.push_back({battle.begins, away, home});
    }
}

}  // namespace

// Each stretch begins where the one before ends. Hour 58 of the week, Wednesday at ten, lies past
// 48 and before 70, so it falls into the stretch for applying to the second battle.
Stretch stretchAt(int64_t moment) {
    const int64_t week = startOf(Period::Week, moment);
    int64_t begins = week;
    for (const auto& [status, hour] : kEnds) {
        const int64_t ends = week + hour * engine::oneHour.count;
        if (moment < ends) return {phaseOf(status), begins, ends};
        begins = ends;
    }
    return stretchAt(begins);
}

Stretch battleFrom(int64_t moment) {
    const Stretch stretch = stretchAt(moment);
    return stretch.phase.isBattle ? stretch : battleFrom(stretch.ends);
}

// While a battle of this week is still running or to come, this is last week. From hour 144 on the
// next battle belongs to the coming week, so the current week counts as finished.
int64_t lastFinishedWeek(int64_t now) { return startOf(Period::Week, battleFrom(now).begins) - kWeek; }

void forgetFutureBattles(Call& call) {
    ClubBattleClaims& claims = call.player.clubBattle;
    // Marks of what was already rewarded are lowered to what this clock allows; otherwise they
    // would block the rewards when those battles really come.
    claims.battleRewarded = std::min(claims.battleRewarded, stretchAt(call.now).begins);
    claims.weekRewarded = std::min(claims.weekRewarded, lastFinishedWeek(call.now));
    RewardDatabase returned;
    std::erase_if(claims.cheers, [&](const Cheer& cheer) {
        if (isDue(cheer.battleBegins, call.now)) return false;
        give(call, {ProductType::GOODS, kGold, cheer.gold}, returned);
        return true;
    });
}

void drawBattles(Call& call) {
    // Has to come first: a mark left by a later clock would make the draws up to it look done.
    dropFutureBattles(call);
    int64_t drawn = 0, before = 0;
    // One mark for all clubs, since a draw is made for everybody at once.
    for (const Club* club : allClubs(call)) drawn = std::max(drawn, club->battles.drawnFor);
    for (int64_t moment = startOf(Period::Week, call.now) - kWeek;;) {
        const Stretch battle = battleFrom(moment);
        // Battles come in order of time, so none after this one can be due.
        if (!isDue(battle.begins, call.now)) return;
        if (battle.begins > drawn) draw(call, battle, entrants(call, battle, before));
        // Kept for battles drawn earlier too, because the final needs the start of the semi-finals
        // even when only the final is new.
        before = battle.begins;
        moment = battle.ends;
    }
}

const ClubBattle* battleOf(const Club& club, int64_t begins) {
    const auto found = std::ranges::find(club.battles.fought, begins, &ClubBattle::begins);
    return found == club.battles.fought.end() ? nullptr : &*found;
}

std::vector<ClubBattle> battlesAt(const Call& call, int64_t begins) {
    std::vector<ClubBattle> battles;
    for (const Club* club : allClubs(call))
        if (const ClubBattle* battle = battleOf(*club, begins);
            battle && (battle->own.code < battle->other.code || !findClub(call, battle->other.code)))
            battles.push_back(*battle);
    return battles;
}

int placeOf(const BattleSide& side, int64_t serial) {
    const auto found = std::ranges::find(side.fighters, serial, &Fighter::serial);
    return found == side.fighters.end() ? -1 : static_cast<int>(found - side.fighters.begin());
}

// Stars count once for each defender. If the first attack on someone takes 2 stars and the next
// takes 3, the second adds just 1, and a later one with 2 adds none. Points come from these new
// stars, plus what the defender's zone gives for a win or a loss, even when no star was new.
Score scoreOf(const Call& call, const BattleSide& attackers, const BattleSide& defenders) {
    Score score;
    std::map<int64_t, int> taken;
    for (const Attack& attack : attackers.attacks) {
        // Planned attacks that still lie ahead stay hidden until the clock reaches them.
        if (attack.time > call.now) break;
        Scored scored{attack};
        scored.stars = std::max(0, attack.stars - taken[attack.defender]);
        taken[attack.defender] += scored.stars;
        scored.points = scored.stars * battleRules(call).StarBattlePoint;
        const auto* zone = call.tables.find<T::JClubBattleArea>(zoneOf(placeOf(defenders, attack.defender)));
        if (const auto result = BattleResult(attack.result); zone && result != BattleResult::NONE)
            scored.points += result == BattleResult::WIN ? zone->WinBattlePoint : zone->LoseBattlePoint;
        score.stars += scored.stars;
        score.points += scored.points;
        score.attacks.push_back(scored);
    }
    return score;
}

// Until the battle is over `isWon` is false for both sides and means nothing yet. The codes are
// swapped in the comparison, so the two clubs, each looking from its own side, agree on the
// winner. The bonus is added after the comparison and can't influence it.
Outcome outcomeOf(const Call& call, const ClubBattle& battle) {
    Outcome outcome{scoreOf(call, battle.own, battle.other), scoreOf(call, battle.other, battle.own)};
    const Stretch stretch = stretchAt(battle.begins);
    outcome.isOver = call.now >= stretch.ends && stretch.phase.isBattle;
    if (!outcome.isOver) return outcome;
    // Stars break a tie, then the lower code.
    outcome.isWon = std::tie(outcome.own.points, outcome.own.stars, battle.other.code) >
                    std::tie(outcome.other.points, outcome.other.stars, battle.own.code);
    (outcome.isWon ? outcome.own : outcome.other).points += battleRules(call).*stretch.phase.victoryBonus;
    return outcome;
}

std::vector<ClubStanding> clubStandings(const Call& call, std::optional<int64_t> week) {
    std::vector<ClubStanding> standings;
    for (const Club* club : allClubs(call)) {
        ClubStanding standing{club->code};
        for (const ClubBattle& battle : club->battles.fought) {
            if (week && startOf(Period::Week, battle.begins) != *week) continue;
            const Outcome outcome = outcomeOf(call, battle);
            // A running battle adds neither points nor a loss.
            if (!outcome.isOver) continue;
            standing.points += outcome.own.points;
            ++(outcome.isWon ? standing.wins : standing.losses);
        }
        if (standing.wins + standing.losses > 0) standings.push_back(standing);
    }
    std::ranges::stable_sort(standings, std::greater(), &ClubStanding::points);
    // Equal points still give different ranks: two clubs with 50 points each become first and
    // second, in the order of `allClubs`.
    for (int rank = 0; ClubStanding & standing : standings) standing.rank = ++rank;
    return standings;
}

ClubStanding standingOf(const std::vector<ClubStanding>& standings, std::string_view code) {
    const auto found = std::ranges::find(standings, code, &ClubStanding::code);
    return found == standings.end() ? ClubStanding{} : *found;
}

// Goes by the fighters recorded at the draw, so whoever joined the club later gets nothing for
// that week. The battles are in order of time, which makes the first match the earliest week.
std::optional<int64_t> weekToReward(const Call& call) {
    const Club* club = ownClub(call);
    if (!club) return std::nullopt;
    for (const ClubBattle& battle : club->battles.fought) {
        const int64_t week = startOf(Period::Week, battle.begins);
        if (week > call.player.clubBattle.weekRewarded && week <= lastFinishedWeek(call.now) &&
            placeOf(battle.own, call.player.serial) >= 0)
            return week;
    }
    return std::nullopt;
}

}  // namespace server
