// What surrounds the club battles: the phase, ranks, rewards and the cheering.

#include "game/net/protocol/club_battle_operations.h"
#include "server/rules/club_battles.h"
#include "server/rules/clubs.h"
#include "server/rules/goods.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"

namespace server {

using enum ResponseResult;

namespace {

bool involves(const ClubBattle& battle, std::string_view code) {
    return battle.own.code == code || battle.other.code == code;
}

// A stake on a winner comes back by mail, several times over.
void settleCheers(Call& call) {
    // A cheer stays until the stretch of its battle has ended. After that it is erased whether the
    // stake was won or lost, so it is paid out once at most. With a payout of 3, a stake of 200 on
    // the winner mails 600 gold; a stake on the loser mails nothing.
    std::erase_if(call.player.clubBattle.cheers, [&](const Cheer& cheer) {
        if (call.now < stretchAt(cheer.battleBegins).ends) return false;
        // cheer() files a stake under the end of the cheering stretch, which is the moment the
        // battle begins. One unit earlier therefore lies in that cheering stretch, whose phase
        // names the payout and the mail title.
        const ClubPhase& cheering = stretchAt(cheer.battleBegins - 1).phase;
        for (const ClubBattle& battle : battlesAt(call, cheer.battleBegins))
            if (cheering.isCheering &&
                (outcomeOf(call, battle).isWon ? battle.own : battle.other).code == cheer.clubCode)
                mail(call, ActionType::USER_POST_INSERT, battleRules(call).*cheering.payoutTitle,
                     {ProductType::GOODS, kGold, cheer.gold * (battleRules(call).*cheering.payout)});
        return true;
    });
}

ResponseResult status(Call& call, const ReqGuildMatchStatus&, ResGuildMatchStatus& reply) {
    const Stretch now = stretchAt(call.now);
    reply = {static_cast<int>(now.phase.status), static_cast<int>(stretchAt(now.ends).phase.status), now.ends};
    // Comes before the early return, because stakes may fall due in a phase outside the finals.
    settleCheers(call);
    if (!now.phase.isFinals) return OK;
    drawBattles(call);
    if (battlesAt(call, battleFrom(call.now).begins).empty())
        reply.nowStatus = static_cast<int>(eGUILD_MATCH_STATUS::NO_FINAL_MATCH);
    return OK;
}

// Without a week the standings are not tied to one, which is how totalRanks asks. Battles are
// drawn first so that the standings can take them in.
std::vector<GuildMatchRankInfo> ranks(Call& call, std::optional<int64_t> week) {
    drawBattles(call);
    std::vector<GuildMatchRankInfo> list;
    for (const ClubStanding& standing : clubStandings(call, week)) {
        const Club& club = *findClub(call, standing.code);
        list.push_back({club.code, club.name, club.mark, club.level, standing.rank, standing.points});
    }
    return list;
}

ResponseResult totalRanks(Call& call, const ReqGuildMatchTotalRankList&, ResGuildMatchTotalRankList& reply) {
    reply.RankList = ranks(call, {});
    return OK;
}

ResponseResult currentRanks(Call& call, const ReqGuildMatchCurrentRankList&, ResGuildMatchCurrentRankList& reply) {
    reply.RankList = ranks(call, startOf(Period::Week, call.now));
    return OK;
}

ResponseResult lastRanks(Call& call, const ReqGuildMatchLastWeekRankList&, ResGuildMatchLastWeekRankList& reply) {
    const int64_t week = lastFinishedWeek(call.now);
    reply.RankList = ranks(call, week);
    // Steps from stretch to stretch until the phase is FINAL; finalBegins is then the key under
    // which battlesAt finds the final. The loop has no other exit, so a FINAL must follow.
    int64_t finalBegins = week;
    while (stretchAt(finalBegins).phase.status != eGUILD_MATCH_STATUS::FINAL) finalBegins = stretchAt(finalBegins).ends;
    // One comparison sorts both finalists. If the own side lost, isWon is false: the own club
    // compares false with true and becomes RunnerUp, the other compares false with false and
    // becomes Winner. Without a battle both fields keep their defaults.
    for (const ClubBattle& battle : battlesAt(call, finalBegins))
        for (const GuildMatchRankInfo& club : reply.RankList)
            if (involves(battle, club.GuildCode))
                (outcomeOf(call, battle).isWon == (club.GuildCode == battle.own.code) ? reply.Winner : reply.RunnerUp) =
                    club;
    return OK;
}

// Told from the own side: the Target fields are the opponent's. Names, marks and levels come from
// the battle, not from the clubs.
GuildMatchHistory historyOf(const ClubBattle& battle, const Outcome& outcome) {
    const Stretch stretch = stretchAt(battle.begins);
    return {.GuildCode = battle.own.code,
            .GuildName = battle.own.name,
            .GuildMark = battle.own.mark,
            .GuildLevel = battle.own.level,
            .Star = outcome.own.stars,
            .BattlePoint = outcome.own.points,
            .TargetGuildCode = battle.other.code,
            .TargetGuildName = battle.other.name,
            .TargetGuildMark = battle.other.mark,
            .TargetGuildLevel = battle.other.level,
            .TargetStar = outcome.other.stars,
            .TargetBattlePoint = outcome.other.points,
            .BattleResult = static_cast<int>(outcome.isWon ? BattleResult::WIN : BattleResult::LOSE),
            .Status = static_cast<int>(stretch.phase.status),
            .BattleTime = battle.begins};
}

ResponseResult history(Call& call, const ReqGuildMatchHistory&, ResGuildMatchHistory& reply) {
    drawBattles(call);
    const Club* club = ownClub(call);
    if (!club) return I_DONT_HAVE_A_GUILD;
    for (const ClubBattle& battle : club->battles.fought)
        if (const Outcome outcome = outcomeOf(call, battle); outcome.isOver)
            reply.guildMatchHistories.push_back(historyOf(battle, outcome));
    std::ranges::reverse(reply.guildMatchHistories);
    return OK;
}

// The oldest first, whichever club it was for: members who have left it since keep what they have fought for.
std::vector<const ClubBattle*> battlesFoughtBy(const Call& call) {
    // The pointers lead into the clubs' own lists of battles, so those lists must not change while
    // the result is in use; battleRewards draws the battles before it asks.
    std::vector<const ClubBattle*> battles;
    for (const Club* club : allClubs(call))
        for (const ClubBattle& battle : club->battles.fought)
            if (placeOf(battle.own, call.player.serial) >= 0) battles.push_back(&battle);
    std::ranges::stable_sort(battles, {}, &ClubBattle::begins);
    return battles;
}

ResponseResult battleRewards(Call& call, const ReqGuldMatchReward&, ResGuldMatchReward& reply) {
    drawBattles(call);
    // The beginning of the latest battle rewarded. With the mark at 100 and battles at 100, 200
    // and 300, the last not over, only 200 is rewarded and becomes the mark. This needs the
    // oldest-first order: a later battle taken first would raise the mark past the earlier ones.
    int64_t& rewarded = call.player.clubBattle.battleRewarded;
    for (const ClubBattle* battle : battlesFoughtBy(call)) {
        if (battle->begins <= rewarded) continue;
        const Outcome outcome = outcomeOf(call, *battle);
        if (!outcome.isOver) continue;
        rewarded = battle->begins;
        reply.histories.push_back(historyOf(*battle, outcome));
        const int rowId = stretchAt(battle->begins).phase.resultId;
        if (const auto* row = call.tables.find<T::JClubBattleResult>(rowId))
            grant(call, outcome.isWon ? row->ClubBattleWinRewardId : row->ClubBattleLoseRewardId, reply.rewardDatabase);
    }
    return OK;
}

ResponseResult weeklyReward(Call& call, const ReqGuildMatchWeeklyReward&, ResGuildMatchWeeklyReward& reply) {
    drawBattles(call);
    const auto week = weekToReward(call);
    // Nothing to reward is no error: the reply stays empty. What follows needs both a week and a
    // club.
    if (!week) return OK;
    call.player.clubBattle.weekRewarded = *week;
    const ClubStanding standing = standingOf(clubStandings(call, *week), ownClub(call)->code);
    reply.rank = standing.rank;
    reply.score = standing.points;
    const auto& brackets = call.tables.rows<T::JClubRankingReward>();
    // Takes the first bracket that reaches the rank, so the rows must stand in ascending order of
    // Rank. With brackets 1, 3 and 10, rank 2 gets the reward of 3 and rank 11 gets none, though
    // its week counts as rewarded.
    const auto bracket = std::ranges::find_if(brackets, [&](const auto& row) { return standing.rank <= row.Rank; });
    if (bracket != brackets.end()) give(call, rankRewardsOf(*bracket), reply.rewardDatabase);
    return OK;
}

// Empty while the player cheers for neither club.
std::string cheeredIn(const Player& player, const ClubBattle& battle) {
    for (const Cheer& cheer : player.clubBattle.cheers)
        if (cheer.battleBegins == battle.begins && involves(battle, cheer.clubCode)) return cheer.clubCode;
    return {};
}

GuildCheerInfo cheerInfoOf(const BattleSide& side, const Score& score, const ClubStanding& standing) {
    int64_t power = 0;
    // The place in the list decides the zone, and fighters in zone 0 add no power, though the size
    // below counts them. Powers 50, 40 and 30 with the third in zone 0 make 90.
    for (int place = 0; const Fighter& fighter : side.fighters) power += zoneOf(place++) != 0 ? fighter.battlePower : 0;
    return {0,
            side.code,
            side.name,
            side.mark,
            side.level,
            static_cast<int>(side.fighters.size()),
            standing.rank,
            standing.wins,
            standing.losses,
            power,
            score.points,
            static_cast<int>(score.attacks.size()),
            score.stars};
}

ResponseResult finalists(Call& call, const ReqHighRankGuildList&, ResHighRankGuildList& reply) {
    const ClubPhase& phase = stretchAt(call.now).phase;
    if (!phase.isFinals) return INVALID_CHEER_STATUS;
    drawBattles(call);
    reply.currentStatus = static_cast<int>(phase.status);
    const auto standings = clubStandings(call, startOf(Period::Week, call.now));
    for (const ClubBattle& battle : battlesAt(call, battleFrom(call.now).begins)) {
        const Outcome outcome = outcomeOf(call, battle);
        // Each pair goes with two club entries, own before other, so pair i has entries 2i and 2i
        // + 1.
        reply.matchPairs.push_back({battle.own.code, battle.other.code, cheeredIn(call.player, battle)});
        reply.guildInfos.push_back(cheerInfoOf(battle.own, outcome.own, standingOf(standings, battle.own.code)));
        reply.guildInfos.push_back(cheerInfoOf(battle.other, outcome.other, standingOf(standings, battle.other.code)));
    }
    return OK;
}

ResponseResult cheer(Call& call, const ReqGuildMatchCheer& request, ResGuildMatchCheer& reply) {
    const Stretch now = stretchAt(call.now);
    if (!now.phase.isCheering) return INVALID_CHEER_STATUS;
    drawBattles(call);
    const std::vector<ClubBattle> battles = battlesAt(call, now.ends);
    const auto battle =
        std::ranges::find_if(battles, [&](const auto& one) { return involves(one, request.guildCode); });
    if (battle == battles.end()) return NOT_A_MATCHED_GUILD;
    // Looks for a stake on either club, so a player cannot back both sides of one battle.
    if (!cheeredIn(call.player, *battle).empty()) return ALREADY_CHEER_GUILD;
    // At least 1, since the stake is divided by it below. With a step of 100, 250 is refused for
    // its remainder and 300 passes if the phase's mostStake allows it.
    const int step = std::max(battleRules(call).CheerMinGold, 1);
    if (request.gold < step || request.gold % step != 0 || request.gold > battleRules(call).*now.phase.mostStake)
        return INVALID_CHEER_GOLD;
    call.player.clubBattle.cheers.push_back({now.ends, request.guildCode, request.gold});
    return pay(call, kGold, request.gold, reply.updateGoods);
}

}  // namespace

// GuildMatchStatus is also what pays out finished cheers, as no other handler here calls
// settleCheers.
void addClubSeasonOperations(Operations& operations) {
    operations.add<Protocol::GuildMatchStatus>(status);
    operations.add<Protocol::GuildMatchTotalRankList>(totalRanks);
    operations.add<Protocol::GuildMatchCurrentRankList>(currentRanks);
    operations.add<Protocol::GuildMatchLastWeekRankList>(lastRanks);
    operations.add<Protocol::GuildMatchHistory>(history);
    operations.add<Protocol::GuldMatchReward>(battleRewards);
    operations.add<Protocol::GuildMatchWeeklyReward>(weeklyReward);
    operations.add<Protocol::HighRankGuildList>(finalists);
    operations.add<Protocol::GuildMatchCheer>(cheer);
}

}  // namespace server
