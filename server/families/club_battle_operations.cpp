// The application for a club battle, its two sides, and the attacks.

#include "game/net/protocol/club_battle_operations.h"
#include "engine/base/lists.h"
#include "server/players/players.h"
#include "server/rules/club_battles.h"
#include "server/rules/clubs.h"
#include "server/rules/matches.h"
#include "server/rules/rewards.h"
#include "server/rules/supporters.h"
#include "server/rules/teams.h"

namespace server {

using enum ResponseResult;

namespace {

constexpr int kAttacksOnPage = 30;
constexpr int kLongestAttack = 10;  // minutes; a defender is free again then

// The battle that the player's club fights now. It lasts until a club is changed.
ResponseResult findBattle(Call& call, const ClubBattle*& battle) {
    // This comes before the club is looked up, so the pointers below are taken from the clubs as
    // drawBattles leaves them.
    drawBattles(call);
    const Club* club = ownClub(call);
    if (!club) return I_DONT_HAVE_A_GUILD;
    const Stretch now = stretchAt(call.now);
    if (!now.phase.isBattle) return INVALID_BATTLE_STATUS;
    battle = battleOf(*club, now.begins);
    return battle ? OK : NOT_A_MATCHED_GUILD;
}

// Finds the battle and checks that the target can be attacked in it: the code must be the
// opponent's, the serial must have a place among its fighters, and that place must lie in a zone
// other than 0. After OK, callers may index battle->other.fighters with placeOf without checking
// for a negative place.
ResponseResult findTarget(Call& call, const std::string& code, int64_t serial, const ClubBattle*& battle) {
    if (const ResponseResult result = findBattle(call, battle); result != OK) return result;
    if (battle->other.code != code) return NOT_A_MATCHED_GUILD;
    const int place = placeOf(battle->other, serial);
    return place >= 0 && zoneOf(place) != 0 ? OK : TARGET_USER_NOT_GUILD_MEMBER;
}

// Both clubs hear of it.
void keepAttacks(Call& call, ClubBattle battle) {
    // Attacks with the same time keep their order, so the list stays chronological for whoever
    // reads the last entry as the newest.
    std::ranges::stable_sort(battle.own.attacks, {}, &Attack::time);
    // The opponent's record of the same battle has the sides swapped, so there the list belongs to
    // other, not own. The two records are matched by begins; a club that cannot be changed or has
    // no such battle is passed over.
    for (const std::string& code : {battle.own.code, battle.other.code})
        if (Club* club = changeClub(call, code))
            if (ClubBattle* kept = findBy(club->battles.fought, &ClubBattle::begins, battle.begins))
                (code == battle.own.code ? kept->own : kept->other).attacks = battle.own.attacks;
}

// An attack runs while it has no result and is less than ten minutes old. One that was never
// reported therefore stops blocking its defender at exactly ten minutes, without anything being
// written.
bool isRunning(const Call& call, const Attack& attack) {
    return attack.result == 0 && call.now < attack.time + kLongestAttack * engine::oneMinute.count;
}

// An attack without a result counts as lost, so one that was broken off shows as a defeat.
int resultOf(const Attack& attack) { return attack.result != 0 ? attack.result : static_cast<int>(BattleResult::LOSE); }

// Takes the score of the side that attacks, not that of the defender's own side.
bool isAttacked(const Call& call, const Score& attackers, int64_t defender) {
    return std::ranges::any_of(attackers.attacks, [&](const Attack& attack) {
        return attack.defender == defender && isRunning(call, attack);
    });
}

// Adds up the stars of all attacks on one defender: attacks worth 1 and 2 stars give 3. Callers
// subtract the sum from STAR_MAX to show what is left.
int starsLost(const Score& attackers, int64_t defender) {
    int stars = 0;
    for (const Scored& attack : attackers.attacks) stars += attack.defender == defender ? attack.stars : 0;
    return stars;
}

BattleMember memberOf(const BattleSide& side, int64_t serial) {
    // An absent serial gives a negative place, which at() turns into an exception instead of
    // reading a wrong fighter.
    const Fighter& fighter = side.fighters.at(placeOf(side, serial));
    return {fighter.name, fighter.level};
}

// The others move up for a character that has been sold or stored.
TeamInfo defenceOf(const Player& player, const UserTeam& team, int battlePower) {
    // Keeps the members that the player still owns, in team order. With 12 sold, a team of 11, 12,
    // 13, 14, 15 becomes 11, 13, 14, 15, 0, and if 12 was the leader, 11 leads.
    std::vector<int64_t> left;
    for (const int64_t sn : members(team))
        if (std::ranges::count(player.characters, sn, &UserCharacter::sn) > 0) left.push_back(sn);
    // Asked before the list is padded with zeros, or a leaderSn of 0 would match the padding and
    // leave the team without a leader.
    const bool hasLeader = engine::contains(left, team.leaderSn);
    // Fills the gaps at the end with zeros, so that the five places read below exist. If nobody is
    // left, the leader becomes 0 too, which the overload for a fighter takes as the sign of an
    // empty defence.
    left.resize(members(team).size());
    return teamInfo(player,
                    {.team = {0, left[0], left[1], left[2], left[3], left[4], hasLeader ? team.leaderSn : left[0]},
                     .battlePower = battlePower});
}

// The first team stands in for a defence of which nobody is left.
TeamInfo defenceOf(const Player& player, const Fighter& fighter) {
    // The battle power stays the one recorded for the fighter, even where the first team is shown
    // instead.
    const TeamInfo team = defenceOf(player, fighter.team, fighter.battlePower);
    return team.leaderSn != 0 || player.teams.empty() ? team : defenceOf(player, player.teams[0], fighter.battlePower);
}

ResponseResult applyInfo(Call& call, const ReqGuildMatchApplyInfo&, ResGuildMatchApplyInfo& reply) {
    drawBattles(call);
    const Club* club = ownClub(call);
    // Having no club is no error here: the reply keeps its defaults.
    if (!club) return OK;
    const int64_t begins = battleFrom(call.now).begins;
    reply.isMatch = battleOf(*club, begins) != nullptr;
    // Applications and draws are stored as the start of the battle they are for, so those for an
    // earlier battle stop counting without being reset. A club that was drawn for this battle but
    // has no opponent answers isApply and noMatch as true and isMatch as false.
    reply.isApply = club->battles.appliedFor == begins || club->battles.drawnFor == begins;
    reply.noMatch = club->battles.drawnFor == begins && !reply.isMatch;
    const ClubStanding standing = standingOf(clubStandings(call), club->code);
    reply.totalWin = standing.wins;
    reply.totalLose = standing.losses;
    reply.rank = standing.rank;
    return OK;
}

ResponseResult apply(Call& call, const ReqGuildMatchApply&, ResEmpty&) {
    drawBattles(call);
    const Club* club = ownClub(call);
    if (!club) return I_DONT_HAVE_A_GUILD;
    if (!leads(*club, call.player.serial)) return GUILD_UNAUTHORIZED;
    if (!stretchAt(call.now).phase.takesApplications) return INVALID_MATCH_APPLY_DAY;
    if (club->level < battleRules(call).ClubMinLv) return NOT_ENOUGH_GUILD_LEVEL;
    if (std::ssize(club->members) < battleRules(call).ClubMinMember) return NOT_ENOUGH_GUILD_MEMBER_COUNT;
    const int64_t begins = battleFrom(call.now).begins;
    if (club->battles.appliedFor == begins) return ALREADY_MATCH_APPLY;
    // The code is passed as a copy, so that it does not refer into the club that is being changed.
    changeClub(call, std::string(club->code))->battles.appliedFor = begins;
    return OK;
}

// Fills the reply for one side, and serves both the home and the away page: the caller decides by
// the order of the arguments. What the side did comes from made, what was done to it from
// suffered. Reply needs the fields matchGuild and memberInfo.
template <class Reply>
void describe(Call& call, const BattleSide& side, const BattleSide& other, Reply& reply) {
    const Score made = scoreOf(call, side, other), suffered = scoreOf(call, other, side);
    const ClubStanding standing = standingOf(clubStandings(call), side.code);
    reply.matchGuild = GuildMatchGuildInfo{side.code,
                                           side.mark,
                                           side.name,
                                           side.level,
                                           static_cast<int>(side.fighters.size()),
                                           static_cast<int>(made.attacks.size()),
                                           standing.wins,
                                           standing.losses,
                                           made.stars,
                                           made.points};
    // place counts along with the fighters, because the zone follows from the position in the
    // list. memberInfo gets one entry per fighter in the same order, and homeInfo relies on that
    // to find the player's own entry.
    for (int place = 0; const Fighter& fighter : side.fighters) {
        // A fighter whose player cannot be found is still listed: name, level and power come from
        // the battle's record, and only the face stays at its defaults.
        const Player* player = call.players->find(fighter.serial);
        const FriendInfo face = player ? friendInfoOf(call, *player) : FriendInfo{};
        GuildMatchMemberInfo member{fighter.serial, face.friendCode,      fighter.name,
                                    fighter.level,  face.mainCharacterID, face.transcendGrade,
                                    face.awaken,    fighter.battlePower,  zoneOf(place++)};
        // Stars and the running fight describe the fighter as a defender, the count and points
        // below describe the same fighter as an attacker.
        member.starCount = starsLost(suffered, fighter.serial);
        member.isFight = isAttacked(call, suffered, fighter.serial);
        for (const Scored& attack : made.attacks) {
            if (attack.attacker != fighter.serial) continue;
            ++member.attackCount;
            member.battlePoint += attack.points;
        }
        reply.memberInfo.push_back(std::move(member));
    }
}

ResponseResult homeInfo(Call& call, const ReqGuildMatchInfo&, ResGuildMatchInfo& reply) {
    const ClubBattle* battle = nullptr;
    if (const ResponseResult result = findBattle(call, battle); result != OK) return result;
    describe(call, battle->own, battle->other, reply);
    // A member who is not among the fighters sees the battle too, but gets no entry of their own.
    if (const int place = placeOf(battle->own, call.player.serial); place >= 0)
        reply.myMemberInfo = reply.memberInfo[place];
    return OK;
}

ResponseResult awayInfo(Call& call, const ReqGuildMatchTargetInfo&, ResGuildMatchTargetInfo& reply) {
    const ClubBattle* battle = nullptr;
    if (const ResponseResult result = findBattle(call, battle); result != OK) return result;
    describe(call, battle->other, battle->own, reply);
    return OK;
}

ResponseResult mateTeam(Call& call, const ReqGetGuildBattleTeam& request, TeamInfo& reply) {
    const Club* club = ownClub(call);
    if (!club) return I_DONT_HAVE_A_GUILD;
    // Members do not know their own serial before they have seen the list.
    const Player* mate = request.userSn == 0 ? &call.player : call.players->find(request.userSn);
    if (!mate || club->code != request.guildCode || gradeIn(*club, mate->serial) == GuildMemberLevel::NONE)
        return TARGET_USER_NOT_GUILD_MEMBER;
    // With useBattle the team recorded for the battle is shown; otherwise, or if the mate does not
    // fight in it, the team that the mate has set now.
    const ClubBattle* battle = request.useBattle ? battleOf(*club, stretchAt(call.now).begins) : nullptr;
    const int place = battle ? placeOf(battle->own, mate->serial) : -1;
    reply = place >= 0 ? defenceOf(*mate, battle->own.fighters[place])
                       : defenceOf(*mate, mate->clubTeam.team, mate->clubTeam.battlePower);
    return OK;
}

ResponseResult history(Call& call, const ReqGuildBattleHistory& request, ResGuildBattleHistory& reply) {
    const ClubBattle* battle = nullptr;
    if (const ResponseResult result = findBattle(call, battle); result != OK) return result;
    const BattleSide &own = battle->own, &other = battle->other;
    std::vector<GuildBattleHistory> all;
    // The first round lists the attacks of the player's club, the second those of the opponent.
    // The own member comes first in both, so attacker and defender change places, and the flag
    // tells the direction. Attacks still running are left out.
    for (const bool attacks : {true, false})
        for (const Scored& attack : (attacks ? scoreOf(call, own, other) : scoreOf(call, other, own)).attacks)
            if (!isRunning(call, attack))
                all.push_back({memberOf(own, attacks ? attack.attacker : attack.defender),
                               memberOf(other, attacks ? attack.defender : attack.attacker), attack.time, attacks,
                               attack.points, attack.stars, resultOf(attack)});
    std::ranges::stable_sort(all, std::greater(), &GuildBattleHistory::BattleTime);
    // Pages count from 1, and 0 or less means the first. With 70 attacks, page 3 starts at 60 and
    // holds the last ten. The upper bound keeps the product below small for a huge page number,
    // and its + 1 keeps it from falling under the lower bound when there are no attacks.
    const int pagesBefore = std::clamp(request.page, 1, static_cast<int>(all.size()) + 1) - 1;
    page(all, pagesBefore * kAttacksOnPage, reply.guildBattleHistories, kAttacksOnPage);
    // This is the size of a page, not the number of pages.
    reply.pageCount = kAttacksOnPage;
    reply.totalCount = std::ssize(all);
    return OK;
}

// Lists one attacker's attacks in the order of the score, which battleEnd needs to take the last
// as the newest. defenders must be the side that was attacked, since the names are looked up
// there.
std::vector<UserGuildBattleAttackHistory> attacksOf(const Score& score, int64_t attacker, const BattleSide& defenders) {
    std::vector<UserGuildBattleAttackHistory> attacks;
    for (const Scored& attack : score.attacks)
        if (attack.attacker == attacker)
            attacks.push_back(
                {memberOf(defenders, attack.defender).Name, resultOf(attack), attack.stars, attack.points});
    return attacks;
}

ResponseResult battleIn(Call& call, const ReqGuildBattleIn& request, ResGuildBattleIn& reply) {
    const ClubBattle* battle = nullptr;
    if (const ResponseResult result = findTarget(call, request.targetGuildCode, request.targetSn, battle); result != OK)
        return result;
    const Player* target = call.players->find(request.targetSn);
    if (!target) return TARGET_USER_NOT_GUILD_MEMBER;
    const Fighter& defender = battle->other.fighters[placeOf(battle->other, target->serial)];
    const Outcome outcome = outcomeOf(call, *battle);
    // Only the TeamInfo part of the reply is assigned; the fields of the derived type follow one
    // by one.
    static_cast<TeamInfo&>(reply) = defenceOf(*target, defender);
    reply.level = defender.level;
    reply.isFighting = isAttacked(call, outcome.own, target->serial);
    // Both counts are stars still to be won: the player's own depend on the opponent's attacks,
    // the target's on the attacks of the player's club.
    reply.myStarCount = STAR_MAX - starsLost(outcome.other, call.player.serial);
    reply.myAttackHistory = attacksOf(outcome.own, call.player.serial, battle->other);
    reply.targetStarCount = STAR_MAX - starsLost(outcome.own, target->serial);
    reply.targetAttackHistory = attacksOf(outcome.other, target->serial, battle->own);
    return OK;
}

ResponseResult battleStart(Call& call, const ReqGuildBattleStart& request, ResEmpty&) {
    const ClubBattle* found = nullptr;
    if (const ResponseResult result = findTarget(call, request.targetGuildCode, request.targetSn, found); result != OK)
        return result;
    // The battle found is const, so the change is made on a copy and written to both clubs by
    // keepAttacks.
    ClubBattle battle = *found;
    const int64_t attacker = call.player.serial;
    if (placeOf(battle.own, attacker) < 0) return GUILD_BATTLE_DEFTEAM_IS_EMPTY;
    // Attacks count from their start, whatever became of them, so one that was broken off has used
    // up a turn.
    if (std::ranges::count(battle.own.attacks, attacker, &Attack::attacker) >= battleRules(call).AttackCount)
        return GUILD_BATTLE_ATTACK_COUNT_OVER;
    if (isAttacked(call, scoreOf(call, battle.own, battle.other), request.targetSn))
        return TARGET_USER_ALREADY_IN_BATTLE;
    // The request names no team, and the match gives no experience.
    call.player.match = {.protocol = static_cast<int>(Protocol::GuildBattleIn), .begun = true};
    // It has no result yet, so isRunning holds the target from this moment on.
    battle.own.attacks.push_back({call.now, attacker, request.targetSn});
    keepAttacks(call, std::move(battle));
    return OK;
}

ResponseResult battleEnd(Call& call, const ReqGuildBattleEnd& report, ResGuildBattleEnd& reply) {
    // Names the same protocol that battleStart put into player.match. A refusal ends the request
    // before the battle is touched.
    if (const ResponseResult result = endMatch(call, Protocol::GuildBattleIn, 0, report); result != OK) return result;
    const ClubBattle* found = nullptr;
    if (const ResponseResult result = findTarget(call, report.targetGuildCode, report.targetSn, found); result != OK)
        return result == INVALID_BATTLE_STATUS ? GUILD_BATTLE_TIME_OVER : result;
    ClubBattle battle = *found;
    const auto isOwn = [&](const Attack& attack) { return attack.attacker == call.player.serial; };
    // Searched from the end, because only the player's newest attack can be the one reported. It
    // must also be without a result and aimed at the same target, so a second report of one fight
    // is refused.
    const auto attack = std::find_if(battle.own.attacks.rbegin(), battle.own.attacks.rend(), isOwn);
    if (attack == battle.own.attacks.rend() || attack->result != 0 || attack->defender != report.targetSn)
        return INVALID_BATTLE_SEQUENCE;

    // The table tells the stars of a win by the characters that are left.
    const std::vector<int>& stars = battleRules(call).WinStarCount;
    const bool won = isWon(report);
    // With a table of 1, 2, 3, two characters left give 2 stars, and five left are clamped to the
    // last entry, 3. A win reported with nobody left counts as one left. A defeat or an empty
    // table leaves the stars alone.
    if (won && !stars.empty()) attack->stars = stars[std::clamp<int>(report.remainCount, 1, stars.size()) - 1];
    attack->result = static_cast<int>(won ? BattleResult::WIN : BattleResult::LOSE);
    // The time changes from the start of the attack to its end, so the list must be sorted again.
    // The iterator marks a position and may stand for another attack after that.
    attack->time = call.now;
    std::ranges::stable_sort(battle.own.attacks, {}, &Attack::time);
    // Points depend on the score of the whole battle, so they are read only once the result is in.
    // The attack just ended is the player's latest, hence back().
    const UserGuildBattleAttackHistory scored =
        attacksOf(scoreOf(call, battle.own, battle.other), call.player.serial, battle.other).back();
    reply.starCount = scored.starCount;
    reply.battlePoint = scored.battlePoint;
    keepAttacks(call, std::move(battle));

    // The losing side has a reward of its own. A phase without a row in the table gives none.
    if (const auto* row = call.tables.find<T::JClubBattleResult>(stretchAt(call.now).phase.resultId))
        grant(call, won ? row->WinRewardId : row->LoseRewardId, reply.rewardDatabase);
    return OK;
}

}  // namespace

void addClubBattleOperations(Operations& operations) {
    operations.add<Protocol::GuildMatchApplyInfo>(applyInfo);
    operations.add<Protocol::GuildMatchApply>(apply);
    operations.add<Protocol::GuildMatchInfo>(homeInfo);
    operations.add<Protocol::GuildMatchTargetInfo>(awayInfo);
    operations.add<Protocol::GetGuildBattleTeam>(mateTeam);
    operations.add<Protocol::GuildBattleHistory>(history);
    operations.add<Protocol::GuildBattleIn>(battleIn);
    operations.add<Protocol::GuildBattleStart>(battleStart);
    operations.add<Protocol::GuildBattleEnd>(battleEnd);
}

}  // namespace server
