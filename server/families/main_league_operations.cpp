/*
 * Runs a weekly league in which players attack the defence teams of others or computer teams for
 * score. Nearly all requests pass through a wrapper that refuses while the league is closed and
 * turns the season when a new week has begun. A rival list is drawn, one rival is challenged, the
 * match is started for a ticket, and its end changes the scores, the history and the defender's
 * standing. Rank and tier are not kept in step by themselves: they are derived from the score by
 * comparing all players, which has to be done again after the caller's score changes.
 */
#include "server/rules/leagues.h"

#include <algorithm>

#include "game/net/protocol/enums.h"
#include "game/net/protocol/league_operations.h"
#include "game/tables/league_records.h"
#include "server/players/players.h"
#include "server/rules/goods.h"
#include "server/rules/matches.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"
#include "server/rules/supporters.h"
#include "server/rules/teams.h"

namespace server {

namespace {

using enum ResponseResult;
using Tier = JMainLeagueTierData;

constexpr int64_t kCounting = 30 * engine::oneMinute.count;  // a week begins with the count of the last one
constexpr size_t kHistoryLength = 20;
constexpr int kTopRanks = 20, kNearRanks = 5;
constexpr int kTicket = static_cast<int>(GoodsId::LEAGUE_TICKET);

const JMainLeagueData& rules(Call& call) { return call.tables.only<T::JMainLeague>(); }

// The best first, in their rows and in their ids.
const std::vector<Tier>& tiers(Call& call) { return call.tables.rows<T::JMainLeagueTier>(); }

// An id without a row falls back to the last tier, which is the lowest. There must be at least one
// row, which isOpen checks for the requests that go through inSeason.
const Tier& tier(Call& call, int id) {
    const Tier* row = call.tables.find<T::JMainLeagueTier>(id);
    return row ? *row : tiers(call).back();
}

// The league is closed for the first 30 minutes of the week: at minute 29 it is shut, at minute 30
// it is open. Without tiers it stays shut.
bool isOpen(Call& call) { return !tiers(call).empty() && call.now - startOf(Period::Week, call.now) >= kCounting; }

int scoreOf(const Player* player) { return player->league.standing.currentScore; }

// All who have a defence, and the caller, from the highest score down.
std::vector<const Player*> ranking(Call& call) {
    // The caller is taken from the call, which holds the changes of this request, and the entry
    // with the same serial number is skipped below. Standing first, the caller also comes before
    // others with the same score, since the sort is stable.
    std::vector<const Player*> all{&call.player};
    if (call.players)
        for (const auto& [serial, other] : call.players->all())
            if (serial != call.player.serial && other.league.standing.currentTierId != 0 &&
                other.leagueTeam.team.leaderSn != 0)
                all.push_back(&other);
    std::ranges::stable_sort(all, std::greater(), scoreOf);
    return all;
}

// Rank, tier and bests follow from the score.
void place(Call& call) {
    // Must be called after the caller's score has changed, or rank and tier stay behind. It
    // touches the caller's standing and nobody else's.
    ResMainLeagueInfo& mine = call.player.league.standing;
    const auto all = ranking(call);
    mine.currentRank = static_cast<int>(std::ranges::find(all, &call.player) - all.begin()) + 1;
    // Takes the first row, from the best down, whose conditions both hold; a rank condition of 0
    // means none. With 2000 points at rank 12, a row asking for 1800 points and rank 10 is passed
    // over, and one asking for 1500 points without a rank is taken.
    const auto reached = std::ranges::find_if(tiers(call), [&](const Tier& row) {
        return mine.currentScore >= row.EntryConditionPoint &&
               (row.EntryConditionRank == 0 || mine.currentRank <= row.EntryConditionRank);
    });
    mine.currentTierId = reached == tiers(call).end() ? tiers(call).back().Id : reached->Id;
    mine.maxScore = std::max(mine.maxScore, mine.currentScore);
    // A stored 0 means that there is no best yet. For ranks and tier ids the smaller number is the
    // better one, so the bests are minima.
    if (mine.maxRank == 0 || mine.currentRank < mine.maxRank) mine.maxRank = mine.currentRank;
    if (mine.maxTierId == 0 || mine.currentTierId < mine.maxTierId) mine.maxTierId = mine.currentTierId;
}

int attacks(const ResMainLeagueInfo& season) { return season.totalAttackWin + season.totalAttackLose; }
int attacksInSeason(const ResMainLeagueInfo& season) { return season.currentAttackWin + season.currentAttackLose; }

// Whether the later standing has come of the other by playing on.
bool isSameSeason(const ResMainLeagueInfo& one, const ResMainLeagueInfo& later) {
    return attacksInSeason(one) > 0 && attacks(later) - attacks(one) == attacksInSeason(later) - attacksInSeason(one);
}

// A player who has played in a season is rewarded for the tier at its end, and begins the next one lower down. A clock
// that was wrong for a while comes back to the season that it had left, and one that is put back ends none: what has
// been played on in it counts. Another season that the clock had begun begins anew when more has been played since.
void turnSeason(Call& call) {
    League& league = call.player.league;
    ResMainLeagueInfo& mine = league.standing;
    // Copied before renew, which moves league.begun on to the present week.
    const LeagueSeason left = league;
    if (!renew(league.begun, Period::Week, call.now)) return;
    // The season just left becomes the last one, and the one before it is taken out to see whether
    // the clock has returned to it.
    LeagueSeason last = std::exchange(league.lastSeason, left);
    // renew works on the local copy here. When it finds nothing to renew, that season belongs to
    // the present week.
    const bool isBack = !renew(last.begun, Period::Week, call.now);
    // The old standing is restored if the season just left lies in the future, or if no attack was
    // added to the totals since.
    if (isBack && (left.begun > call.now || attacks(last.standing) >= attacks(mine))) {
        mine = last.standing;
    } else if (left.begun < call.now && !(isBack && isSameSeason(last.standing, mine))) {
        // The tier is noted for seasonReward before the score is lowered. Who made no attack in
        // the season gets no new reward.
        if (attacksInSeason(mine) > 0) mine.lastRewardTierId = mine.currentTierId;
        // Two lookups: the present tier names the tier to fall to, and the entry points of that
        // one become the new score.
        mine.currentScore = tier(call, tier(call, mine.currentTierId).AdjustmentTierId).EntryConditionPoint;
        mine.currentAttackWin = mine.currentAttackLose = mine.currentDefenceWin = mine.currentDefenceLose = 0;
    }
    // Clears the targets and with them the winning streak, the time of the free refresh and the
    // count of paid ones.
    league.rivals = {};
    place(call);
}

// The operation is a template argument, so each wrapped one is a plain function that can be
// registered like the others. The season is turned before the operation reads any standing.
template <auto operation, class Request, class Reply>
ResponseResult inSeason(Call& call, const Request& request, Reply& reply) {
    if (!isOpen(call)) return MAINLEAGUE_NOT_OPEN;
    turnSeason(call);
    return operation(call, request, reply);
}

MainLeagueTarget targetOf(Call& call, const Player& other) {
    const FriendInfo info = friendInfoOf(call, other);
    // The values are given by position, so their order has to follow the fields of
    // MainLeagueTarget.
    return {other.serial,         other.league.standing.currentTierId,
            info.mainCharacterID, info.transcendGrade,
            info.awaken,          info.name,
            scoreOf(&other)};
}

// Drawn from the players and computer teams whose scores are nearest to the caller's.
void drawRivals(Call& call) {
    std::vector<MainLeagueTarget> pool;
    for (const Player* other : ranking(call))
        if (other != &call.player) pool.push_back(targetOf(call, *other));
    for (const auto& bot : call.tables.rows<T::JMainLeagueEnemy>())
        pool.push_back({.userSn = bot.Id,
                        .tierId = bot.TierId,
                        .mainCharId = bot.MainCharId,
                        .name = bot.TeamName,
                        .score = bot.LeaguePoint,
                        .isBot = true});
    // Sorted by the distance to the caller's score, whether above or below, so that the cut after
    // it keeps the nearest.
    std::ranges::stable_sort(pool, {},
                             [&](const auto& rival) { return std::abs(rival.score - scoreOf(&call.player)); });

    const auto count = static_cast<size_t>(rules(call).MatchListMaxCount);
    // Twice as many as needed are kept, then random ones are dropped. With a count of 5 and 30
    // candidates, the nearest 10 remain and 5 of those are thrown out. A smaller pool simply gives
    // a shorter list.
    pool.resize(std::min(pool.size(), 2 * count));
    while (pool.size() > count) pool.erase(pool.begin() + call.random.whole(0, static_cast<int>(pool.size())));
    std::ranges::stable_sort(pool, {}, &MainLeagueTarget::score);
    // Only the targets are replaced, so the refresh time, the refresh count and the streak carry
    // over.
    call.player.league.rivals.targets = std::move(pool);
}

// None for one who is not on the list, or has been played.
MainLeagueTarget* openRival(Call& call, int64_t serial) {
    // The pointer leads into the player's list and becomes void when rivals are drawn again.
    MainLeagueTarget* rival = findBy(call.player.league.rivals.targets, &MainLeagueTarget::userSn, serial);
    return rival && rival->state == 0 ? rival : nullptr;
}

ResponseResult status(Call& call, const ReqBase&, ResMainLeagueStatus& reply) {
    reply.isOpen = isOpen(call);
    return OK;
}

ResponseResult info(Call& call, const ReqBase&, ResMainLeagueInfo& reply) {
    League& league = call.player.league;
    // Others may have gained or lost score since the last request, so the rank is worked out
    // afresh.
    place(call);
    reply = league.standing;
    reply.prevMaxTierId = tier(call, league.rewardedTierId).Id;
    // Pays for each tier newly reached. Ids get smaller towards the top, so with 7 rewarded before
    // and 5 reached now, the rows 5 and 6 pay.
    for (const Tier& row : tiers(call))
        if (row.Id >= reply.currentTierId && row.Id < reply.prevMaxTierId)
            give(call, {ProductType::GOODS, row.FirstEntryRewardGoodsId, row.FirstEntryRewardGoodsCount},
                 reply.rewardDatabase);
    // Keeps the best tier paid so far, so that falling and climbing again does not pay a second
    // time.
    league.rewardedTierId = std::min(reply.prevMaxTierId, reply.currentTierId);
    reply.leagueTicket = recovered(call, kTicket);
    return OK;
}

ResponseResult seasonReward(Call& call, const ReqBase&, ResReward& reply) {
    // Reading the tier also clears it, so the reward is given once. A 0 means that nothing is due.
    const int tierId = std::exchange(call.player.league.standing.lastRewardTierId, 0);
    if (tierId == 0) return MAINLEAGUE_INVALID_RANK_REWARD;
    const Tier& row = tier(call, tierId);
    give(call, {ProductType::GOODS, row.RankingRewardGoodsId1, row.RankingRewardGoodsCount1}, reply.rewardDatabase);
    give(call, {ProductType::GOODS, row.RankingRewardGoodsId2, row.RankingRewardGoodsCount2}, reply.rewardDatabase);
    return OK;
}

ResponseResult rivalList(Call& call, const ReqBase&, ResMainLeagueTargetList& reply) {
    // Drawn only when there is none. Asking again shows the same rivals with their results.
    if (call.player.league.rivals.targets.empty()) drawRivals(call);
    reply = call.player.league.rivals;
    return OK;
}

ResponseResult refreshStatus(Call& call, const ReqBase&, ResMainLeagueTargetRefreshStatus& reply) {
    reply.isFree = call.player.league.rivals.resetTime <= call.now;
    return OK;
}

// A list that has been played through is replaced for nothing, and with a reward when all were beaten.
ResponseResult refresh(Call& call, const ReqBase&, ResMainLeagueTargetRefresh& reply) {
    const JMainLeagueData& rule = rules(call);
    ResMainLeagueTargetList& list = call.player.league.rivals;
    const auto count = [&](MainLeagueState state) {
        return std::ranges::count(list.targets, static_cast<int>(state), &MainLeagueTarget::state);
    };
    // There are three ways to a new list: all rivals played, the free time reached, or a payment.
    // An empty list does not count as played through.
    if (!list.targets.empty() && count(MainLeagueState::NONE) == 0) {
        // The reward goes into a local bundle because this reply has room for goods only.
        RewardDatabase reward;
        if (count(MainLeagueState::LOSE) == 0)
            give(call, {ProductType::GOODS, rule.AllClearRewardGoodsId, rule.AllClearRewardCount}, reward);
        reply.updateGoods = reward.goodsList;
    } else if (list.resetTime <= call.now) {
        list.resetTime = call.now + rule.MatchListFreeRenewalTime * engine::oneSecond.count;
        // The paid price grows with this count. At a cost of 10, the first paid refresh after a
        // free one takes 10 and the second 20.
        list.resetCount = 0;
    } else if (const auto paid = pay(call, rule.MatchListRenewalGoodsId, rule.MatchListRenewalCost * ++list.resetCount,
                                     reply.updateGoods);
               paid != OK) {
        return paid;
    }
    drawRivals(call);
    // Only the base part of the reply is assigned, which leaves the goods that were filled in
    // above.
    static_cast<ResMainLeagueTargetList&>(reply) = list;
    return OK;
}

ResponseResult history(Call& call, const ReqBase&, ResMainLeagueHistory& reply) {
    reply.mainLeagueHistories = call.player.league.history;
    return OK;
}

ResponseResult ranks(Call& call, const ReqBase&, ResMainLeagueRankList& reply) {
    // Brings the caller's rank up to date, so that it agrees with the ranking walked below when
    // the near ranks are picked.
    place(call);
    for (int rank = 1; const Player* player : ranking(call)) {
        const MainLeagueTarget team = targetOf(call, *player);
        const MainLeagueRank row{player->info.friendCode,
                                 team.tierId,
                                 team.mainCharId,
                                 team.transcendGrade,
                                 team.awaken,
                                 team.name,
                                 rank++,
                                 team.score};
        if (row.rank <= kTopRanks) reply.topRank.push_back(row);
        // A row may be in both lists. For a caller at rank 18 the near list runs from 13 to 23,
        // and 13 to 20 are also among the top.
        if (std::abs(row.rank - call.player.league.standing.currentRank) <= kNearRanks) reply.nearRank.push_back(row);
    }
    return OK;
}

ResponseResult challenge(Call& call, const ReqMainLeagueBattleIn& request, ResMainLeagueBattleIn& reply) {
    const MainLeagueTarget* rival = openRival(call, request.targetSn);
    if (!rival) return MAINLEAGUE_INVALID_TARGET;
    reply.leagueTicket = recovered(call, kTicket);
    // The ticket is only looked at here. It is paid in start.
    if (reply.leagueTicket->goodsCount < 1) return NOT_ENOUGH_LEAGUE_TICKET;
    reply.isBot = rival->isBot;
    // A computer team has no stored player, so the reply carries just the flag and the ticket.
    if (rival->isBot) return OK;

    const Player* other = call.players->find(rival->userSn);
    if (!other) return MAINLEAGUE_INVALID_TARGET;
    static_cast<TeamInfo&>(reply) = teamInfo(*other, other->leagueTeam);
    reply.level = other->info.level;
    const auto supporter = std::ranges::find(other->characters, other->leagueTeam.supporterSn, &UserCharacter::sn);
    // A defence without a supporter is valid, and the id then keeps its default.
    if (supporter != other->characters.end()) reply.supporterId = supporter->characterId;
    return OK;
}

ResponseResult start(Call& call, const ReqMainLeagueBattleStart& request, ResMainLeagueBattleStart& reply) {
    if (!openRival(call, request.targetSn)) return MAINLEAGUE_INVALID_TARGET;
    // The match is filed under MainLeagueBattleIn and the target's number. The end of the match
    // must name the same pair.
    const ResponseResult reserved =
        reserveMatch(call, Protocol::MainLeagueBattleIn, static_cast<int>(request.targetSn), request.selectTeamNo);
    if (reserved != OK) return reserved;
    beginMatch(call, Protocol::MainLeagueBattleIn);
    call.did("Mainleague_Play");
    return pay(call, kTicket, 1, reply.leagueTicket);
}

// These two answer by how much the score changes.
int win(Call& call, bool isAuto, RewardDatabase& bundle) {
    const JMainLeagueData& rule = rules(call);
    League& league = call.player.league;
    ++league.standing.currentAttackWin;
    ++league.standing.totalAttackWin;
    ++league.rivals.winningStreak;
    // Stays blank when the streak is below the first row, so there is no bonus then.
    JMainLeagueWinData bonus;
    // The last row that fits wins, which needs rows in rising order of streak. With rows for 2 and
    // 5 wins, a streak of 4 gets the row for 2. The streak was raised above, so the present win
    // counts.
    for (const auto& row : call.tables.rows<T::JMainLeagueWin>())
        if (row.WinningStreak <= league.rivals.winningStreak) bonus = row;
    give(call, {ProductType::GOODS, rule.WinningMatchRewardGoodsId, rule.WinningMatchRewardCount}, bundle);
    give(call, {ProductType::GOODS, bonus.WinningStreakBonusRewardGoodsId, bonus.WinningStreakBonusRewardCount},
         bundle);
    return rule.WinningMatchPoint + bonus.WinningStreakBonusPoint + (isAuto ? rule.AutoModeWinningMatchPointBonus : 0);
}

int lose(Call& call, RewardDatabase& bundle) {
    const JMainLeagueData& rule = rules(call);
    League& league = call.player.league;
    ++league.standing.currentAttackLose;
    ++league.standing.totalAttackLose;
    league.rivals.winningStreak = 0;
    give(call, {ProductType::GOODS, rule.DefeatMatchRewardGoodsId, rule.DefeatMatchRewardCount}, bundle);
    // The tier is the one held before this defeat, since place has not run yet. Up to the grade
    // named in the rules, a defeat costs no points.
    return tier(call, league.standing.currentTierId).LeagueGrade <= rule.NoSubtractPointsLeagueId
               ? 0
               : -rule.DefeatMatchPoint;
}

void remember(League& league, const MainLeagueTarget& rival, MainLeagueState state, int change, int64_t now) {
    // The score stops at 0, but the history keeps the full change. With 5 points and a change of
    // -10, the score becomes 0 and the entry says -10.
    league.standing.currentScore = std::max(0, league.standing.currentScore + change);
    // The newest entry goes to the front, so the cut after it drops the oldest.
    league.history.insert(league.history.begin(),
                          {rival.tierId, rival.mainCharId, rival.transcendGrade, rival.awaken, rival.name, rival.score,
                           change, static_cast<int>(state), now, rival.isBot});
    league.history.resize(std::min(league.history.size(), kHistoryLength));
}

// Books the match for the attacked player, with the caller as the rival in their history. The
// defender's rank and tier are not worked out here, as place serves the caller alone.
void recordDefence(Call& call, League& defender, bool held) {
    ResMainLeagueInfo& standing = defender.standing;
    ++(held ? standing.currentDefenceWin : standing.currentDefenceLose);
    ++(held ? standing.totalDefenceWin : standing.totalDefenceLose);
    remember(defender, targetOf(call, call.player), held ? MainLeagueState::DEFENCE_WIN : MainLeagueState::DEFENCE_LOSE,
             held ? rules(call).DefenceWinningMatchPoint : -rules(call).DefenceDefeatMatchPoint, call.now);
}

ResponseResult end(Call& call, const ReqMainLeagueBattleEnd& request, ResMainLeagueBattleEnd& reply) {
    // Comes before any change to the league, so a match that endMatch does not accept leaves
    // scores and rivals alone.
    const ResponseResult ended =
        endMatch(call, Protocol::MainLeagueBattleIn, static_cast<int>(request.targetSn), request);
    if (ended != OK) return ended;
    MainLeagueTarget* rival = openRival(call, request.targetSn);
    if (!rival) return MAINLEAGUE_INVALID_TARGET;

    const bool won = isWon(request);
    reply.changeScore = won ? win(call, request.autoMode, reply.rewardDatabase) : lose(call, reply.rewardDatabase);
    reply.winningStreak = call.player.league.rivals.winningStreak;
    // Marks the rival as played, after which openRival no longer finds it. The same rival cannot
    // be scored twice from one list.
    rival->state = static_cast<int>(won ? MainLeagueState::WIN : MainLeagueState::LOSE);
    // First, so that it shows the attacker as they came.
    if (Player* defender = rival->isBot ? nullptr : call.change(rival->userSn))
        recordDefence(call, defender->league, !won);
    // Until here the caller's score is the one from before the match, which is what the defender's
    // history has recorded.
    remember(call.player.league, *rival, won ? MainLeagueState::ATTACK_WIN : MainLeagueState::ATTACK_LOSE,
             reply.changeScore, call.now);
    // Last, because the new rank and tier depend on the score that remember has just set.
    place(call);
    return OK;
}

}  // namespace

// Enters a player with a given score and their first team as the defence. Without tiers or teams
// nothing happens.
void joinLeague(Call& call, int score) {
    Player& player = call.player;
    if (tiers(call).empty() || player.teams.empty()) return;
    player.leagueTeam.team = player.teams.front();
    player.league.standing.currentScore = score;
    // Marks the present week as begun, so that the first request does not take the player for one
    // who comes from an older season.
    renew(player.league.begun, Period::Week, call.now);
    place(call);
    // place has just written a best rank, which is cleared so that the starting position does not
    // count as one.
    player.league.standing.maxRank = 0;
    // The starting tier counts as already rewarded, so info pays only for tiers above it.
    player.league.rewardedTierId = player.league.standing.currentTierId;
}

void addMainLeagueOperations(Operations& operations) {
    operations.add<Protocol::MainLeagueStatus>(status);
    operations.add<Protocol::MainLeagueInfo>(inSeason<info>);
    operations.add<Protocol::MainLeagueRankReward>(inSeason<seasonReward>);
    operations.add<Protocol::MainLeagueTargetList>(inSeason<rivalList>);
    operations.add<Protocol::MainLeagueTargetRefreshStatus>(inSeason<refreshStatus>);
    operations.add<Protocol::MainLeagueTargetRefresh>(inSeason<refresh>);
    operations.add<Protocol::MainLeagueHistory>(inSeason<history>);
    operations.add<Protocol::MainLeagueRankList>(inSeason<ranks>);
    operations.add<Protocol::MainLeagueBattleIn>(inSeason<challenge>);
    operations.add<Protocol::MainLeagueBattleStart>(inSeason<start>);
    // Registered without inSeason, so a match can still be ended while the league is closed, and
    // ending one does not turn the season.
    operations.add<Protocol::MainLeagueBattleEnd>(end);
}

}  // namespace server
