/*
 * Runs a damage event in which players earn entries by spending shoes and compete for a ranking. A
 * match passes through battleIn, battleStart and battleEnd in this order; the player's match
 * carries the event id between them. The athletic state holds the day's entries, the prizes drawn
 * for the current match and the best damage with its leader. Rankings are computed from all
 * players on request and not stored.
 */
#include <set>

#include "engine/base/lists.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/league_operations.h"
#include "game/tables/league_records.h"
#include "server/players/players.h"
#include "server/rules/goods.h"
#include "server/rules/matches.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"

namespace server {

using enum ResponseResult;

// Hands renew the AthleticDay part alone, so whatever lies outside it outlasts the day. Call this
// before reading the daily counts, or yesterday's may still be there.
AthleticState& AthleticState::today(int64_t now) {
    renew<AthleticDay>(*this, lastDay, Period::Day, now);
    return *this;
}

namespace {

constexpr size_t kTeamSize = 6;

const JAthleticData* runningEvent(Call& call) { return firstRunning(call.tables.rows<T::JAthletic>(), call.now); }

// A best damage belongs to the event it was reached in. For another event it reads as 0, so an old
// record needs no clearing when a new event starts.
AthleticInfo infoOf(Call& call, int eventId) {
    const AthleticState& state = call.player.athletic.today(call.now);
    return {eventId, state.entriesUsed, state.shoesSpent, state.eventId == eventId ? state.bestDamage : 0};
}

std::vector<AthleticRank> ranking(const Players& players, const JAthleticData& event) {
    std::vector<AthleticRank> ranks;
    for (const auto& [serial, player] : players.all())
        if (player.athletic.eventId == event.Id && player.athletic.bestDamage > 0)
            ranks.push_back({player.info.friendCode,
                             player.info.name,
                             player.athletic.leaderId,
                             0,
                             {},
                             player.athletic.bestDamage});
    // Equal damage keeps the order in which the players were visited, and places are not shared:
    // 900, 900, 500 become 1, 2, 3. Numbering comes last, after sorting and cutting.
    std::ranges::stable_sort(ranks, std::greater(), &AthleticRank::damage);
    ranks.resize(std::min<size_t>(ranks.size(), event.RankPlayerCount));
    for (int place = 0; AthleticRank & entry : ranks) entry.rank = ++place;
    return ranks;
}

// Without a running event this still succeeds and leaves the reply at its defaults, while info and
// battleIn refuse.
ResponseResult status(Call& call, const ReqAthleticStatus&, ResAthleticStatus& reply) {
    if (const JAthleticData* event = runningEvent(call))
        reply = {event->Id, true, ticksOf(event->StartTime), ticksOf(event->EndTime)};
    return OK;
}

ResponseResult info(Call& call, const ReqAthleticInfo&, ResAthleticInfo& reply) {
    const JAthleticData* event = runningEvent(call);
    if (!event) return ATHLETIC_DEACTIVATE;
    reply.athleticInfo = infoOf(call, event->Id);
    reply.rankList = ranking(*call.players, *event);
    return OK;
}

ResponseResult battleIn(Call& call, const ReqAthleticIn&, ResEmpty&) {
    const JAthleticData* event = runningEvent(call);
    if (!event) return ATHLETIC_DEACTIVATE;
    const AthleticState& state = call.player.athletic.today(call.now);
    // Each mark reached by the shoes spent today earns one entry. With marks 10, 30, 60 and 35
    // shoes spent, 2 are earned: a player who has used 1 may enter, one who has used 2 may not.
    // The entry is counted in battleStart, so entering alone costs nothing.
    const auto earned =
        std::ranges::count_if(event->EnterGuageValue, [&](int mark) { return state.shoesSpent >= mark; });
    if (earned <= state.entriesUsed) return ATHLETIC_TICKET_IS_EMPTY;
    call.player.match = {static_cast<int>(Protocol::AthleticIn), event->Id};
    return OK;
}

AthleticLevelReward drawPrize(Call& call, const JAthleticLevelData& level) {
    AthleticLevelReward prize{level.Id, level.FinalRewardGold};
    const auto& rewards = call.tables.rows<T::JAthleticReward>();
    // The upper bound is exclusive, hence the + 1: a range of 1 to 3 makes one to three draws. The
    // same reward may come up more than once.
    for (int left = call.random.whole(level.RewardCountMin, level.RewardCountMax + 1); left > 0; --left) {
        // Rates and group ids are parallel lists. A draw that finds no group or no row adds
        // nothing, so the prize can be smaller than the number drawn.
        const auto group = drawByWeight(call.random, level.AthleticRewardRate);
        const auto isOfGroup = [&](const auto& row) {
            return group && row.GroupId == level.AthleticRewardGroupId.at(*group);
        };
        if (const JAthleticRewardData* row = drawRowBy(call.random, rewards, isOfGroup))
            prize.rewardList.push_back({row->Id, row->RewardProductType, row->RewardItemId, row->RewardCount});
    }
    return prize;
}

ResponseResult battleStart(Call& call, const ReqAthleticStart& request, ResAthleticStart& reply) {
    if (const auto result = beginMatch(call, Protocol::AthleticIn); result != OK) return result;
    // The set drops repeated serials and the condition those the player does not own, so exactly
    // six different owned characters must remain, the leader among them.
    std::set<int64_t> team;
    for (const int64_t sn : request.teamCharacterSnList)
        if (call.player.character(sn)) team.insert(sn);
    if (team.size() != kTeamSize || !team.contains(request.leaderSn)) return ATHLETIC_NOT_ENOUGH_MEMBER_COUNT;
    AthleticState& state = call.player.athletic.today(call.now);
    ++state.entriesUsed;
    // Kept apart from leaderId, which belongs to the best result and changes only if this match
    // beats it.
    state.playingLeaderId = call.player.character(request.leaderSn)->characterId;
    for (const JAthleticLevelData& level : call.tables.rows<T::JAthleticLevel>())
        reply.allRewardList.push_back(drawPrize(call, level));
    // Remembered so that battleEnd pays what was drawn here, whatever the client reports.
    state.prizes = reply.allRewardList;
    return OK;
}

// Every beaten level pays its capsules, and the last of them its gold.
ResponseResult battleEnd(Call& call, const ReqAthleticEnd& request, ResAthleticEnd& reply) {
    // Taken from the match before endMatch works on it. The result counts for the event that was
    // entered; whether it is still running is not asked here.
    const int eventId = call.player.match.stageId;
    if (const auto result = endMatch(call, Protocol::AthleticIn, eventId, {}); result != OK) return result;
    if (request.damage < 0) return ATHLETIC_INVALID_DAMAGE;
    AthleticState& state = call.player.athletic;
    int gold = 0;
    // The exchange empties the stored prizes, so they are paid once. Levels are taken in table
    // order up to the first one not reported: for 1, 2, 4 the capsules of 1 and 2 are given, with
    // the gold of 2 and not the sum.
    for (const AthleticLevelReward& prize : std::exchange(state.prizes, {})) {
        if (!engine::contains(request.levelIdList, prize.levelId)) break;
        for (const AthleticReward& capsule : prize.rewardList)
            give(call, ProductAmount{ProductType(capsule.productType), capsule.rewardItemId, capsule.rewardCount},
                 reply.rewardDatabase);
        gold = prize.finalRewardGold;
    }
    give(call, ProductAmount{ProductType::GOODS, kGold, gold}, reply.rewardDatabase);
    // Must be read before eventId is set below. Until then a record from an earlier event reads as
    // 0, and any positive damage replaces it together with its leader. A tie keeps the earlier
    // leader.
    const int best = infoOf(call, eventId).bestDamage;
    if (request.damage > best) state.leaderId = state.playingLeaderId;
    state.bestDamage = std::max(best, request.damage);
    state.eventId = eventId;
    reply.athleticInfo = infoOf(call, eventId);
    return OK;
}

}  // namespace

void addAthleticOperations(Operations& operations) {
    operations.add<Protocol::AthleticStatus>(status);
    operations.add<Protocol::AthleticInfo>(info);
    operations.add<Protocol::AthleticIn>(battleIn);
    operations.add<Protocol::AthleticStart>(battleStart);
    operations.add<Protocol::AthleticEnd>(battleEnd);
}

}  // namespace server
