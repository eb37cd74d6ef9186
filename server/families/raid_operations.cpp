/*
 * Runs the raids: it tells which stages are on offer, lets a player into one, starts the match and
 * settles it. The order is battleIn, battleStart, battleEnd, and they share the player's match and
 * played rank, which battleIn sets. A won match records the best rank cleared per stage group, and
 * the rank open to the player is always worked out from that record. raidStages and openRaidRank
 * offer the same rules to callers outside this file.
 */
#include "game/net/protocol/raid_operations.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"
#include "server/rules/goods.h"
#include "server/rules/matches.h"
#include "server/rules/periods.h"
#include "server/rules/raids.h"
#include "server/rules/rewards.h"

namespace server {

using enum ResponseResult;

namespace {

// kReinforced is compared with a stadium's RaidType; kAnyElement is the element value that makes
// openRaidRank skip its element check.
constexpr int kReinforced = 2, kAnyElement = 4;

// The end is the moment when the present state changes: the closing time while open, the next
// opening time while closed.
struct Phase {
    bool isOpen;
    int64_t end;
};

// The reinforced raid opens at the same hours every day, which the table lists in their order.
Phase reinforcedPhase(Call& call) {
    const auto& hours = call.tables.rows<T::JRaidOpenTimeSetting>();
    // The first time still ahead decides, which is why the rows must be in order. With hours 12 to
    // 14 and 20 to 22, 13:00 is open until 14:00 and 15:00 is closed until 20:00. At 23:00 nothing
    // is left today, so the second round finds 12:00 tomorrow.
    for (const int64_t day : {startOf(Period::Day, call.now), endOf(Period::Day, call.now)}) {
        // With the first day of the calendar put in front, a time of day becomes its distance from
        // midnight, which can be added to either day.
        const auto at = [day](const std::string& time) { return day + ticksOf("0001-01-01 " + time); };
        for (const JRaidOpenTimeSettingData& row : hours) {
            if (call.now < at(row.RaidOpenTime)) return {false, at(row.RaidOpenTime)};
            if (call.now < at(row.RaidCloseTime)) return {true, at(row.RaidCloseTime)};
        }
    }
    // An empty table leads here: the raid is closed, and the end of the day stands in for the next
    // opening.
    return {false, endOf(Period::Day, call.now)};
}

const JRaidStageData* stageRow(Call& call, int id) { return call.tables.find<T::JRaidStage>(id); }

// Null means that the stage has no such rank, which is how openRank notices the top.
const JRaidRankData* rankRow(Call& call, const JRaidStageData& stage, int rank) {
    for (const JRaidRankData& row : call.tables.rows<T::JRaidRank>())
        if (row.RaidStageGroupId == stage.RaidStageGroupId && row.ElementalType == stage.ElementalType &&
            row.RaidRank == rank)
            return &row;
    return nullptr;
}

// A stadium's stages take turns, day by day.
const JRaidStageData* todaysStage(Call& call, const JRaidStadiumData& stadium) {
    std::vector<const JRaidStageData*> stages;
    for (const JRaidStageData& row : call.tables.rows<T::JRaidStage>())
        if (row.RaidStageGroupId == stadium.RaidStageGroupId) stages.push_back(&row);
    // The day number picks the stage, and the stadium's id shifts the turn so that stadiums need
    // not move in step. On day 100, stadium 2 with five stages takes 102 % 5 = 2, the third; the
    // next day takes the fourth. The check for an empty list also prevents a division by zero.
    return stages.empty() ? nullptr : stages[(call.now / engine::oneDay.count + stadium.Id) % stages.size()];
}

// The open rank is one above the best clear, if the table has it: after rank 3 it is 4, or still 3
// when 3 is the top. A stage without ranks gives 0, which battleIn never accepts.
int openRank(Call& call, const JRaidStageData& stage) {
    const RaidClear* best = findBy(call.player.raid.clears, &RaidClear::stageGroupId, stage.RaidStageGroupId);
    const int cleared = best ? best->rank : 0;
    return rankRow(call, stage, cleared + 1) ? cleared + 1 : cleared;
}

ResponseResult stageList(Call& call, const ReqRaidStageList&, ResRaidStageList& reply) {
    reply = raidStages(call);
    return OK;
}

ResponseResult battleIn(Call& call, const ReqRaidBattleIn& request, ResEmpty&) {
    const JRaidStageData* stage = stageRow(call, request.stage.stageId);
    if (!stage) return INVALID_MODE_ID;
    const auto& stadiums = call.tables.rows<T::JRaidStadium>();
    const auto stadium = std::ranges::find(stadiums, stage->RaidStageGroupId, &JRaidStadiumData::RaidStageGroupId);
    // Both pointers lead into the same table, so comparing them tells whether this is the stage of
    // the day.
    if (stadium == stadiums.end() || todaysStage(call, *stadium) != stage) return RAID_RESET_TIME_OVER;
    if (stadium->RaidType == kReinforced && !reinforcedPhase(call).isOpen) return RAID_NOT_OPEN_TIME;
    if (request.stage.rank < 1 || request.stage.rank > openRank(call, *stage)) return INVALID_RAID_RANK;
    call.player.match = {static_cast<int>(Protocol::RaidBattleIn), stage->Id};
    // The rank is kept here because battleEnd rewards the rank that was entered, not the one its
    // request claims.
    call.player.raid.playedRank = request.stage.rank;
    return OK;
}

ResponseResult battleStart(Call& call, const ReqRaidBattleStart&, ResRaidBattleStart& reply) {
    if (const auto result = beginMatch(call, Protocol::RaidBattleIn); result != OK) return result;
    const JRaidStageData* stage = stageRow(call, call.player.match.stageId);
    if (!stage) return INVALID_MODE_ID;
    // The payment needs a list for its totals, but they are not passed on; tellShoes deals with
    // the reply.
    std::vector<UserGoods> totals;
    const ResponseResult result = pay(call, static_cast<int>(GoodsId::SHOES), stage->EnergyCount, totals);
    reply.stage = RaidStage{stage->Id, call.player.raid.playedRank};
    tellShoes(call, reply);
    return result;
}

ResponseResult battleEnd(Call& call, const ReqRaidBattleEnd& request, ResRaidBattleEnd& reply) {
    if (const auto result = endMatch(call, Protocol::RaidBattleIn, request.stage.stageId, request); result != OK)
        return result;
    const JRaidStageData* stage = stageRow(call, request.stage.stageId);
    const JRaidRankData* rank = stage ? rankRow(call, *stage, call.player.raid.playedRank) : nullptr;
    if (!rank || rank->RaidRank != request.stage.rank) return INVALID_RAID_RANK;
    if (isWon(request)) {
        // rewardMatch fills the general battle reply, from which the raid reply takes just the two
        // reward lists.
        ResBattleEnd gains;
        rewardMatch(call, Protocol::RaidBattleIn, rank->RewardId, gains);
        reply.rewardDatabase = gains.rewardDatabase;
        reply.accountRewardDatabase = gains.accountRewardDatabase;
        int& best = findOrAdd(call.player.raid.clears, &RaidClear::stageGroupId, stage->RaidStageGroupId).rank;
        // Winning a lower rank again must not lower the record: with a best of 5, a win at 3
        // leaves 5.
        best = std::max(best, rank->RaidRank);
        call.did("Raid_Clear", stage->Id);
    }
    // This is worked out after the record is updated, so a win at the highest open rank already
    // offers the next one. After a loss it is unchanged.
    reply.nextStage = RaidStage{stage->Id, openRank(call, *stage)};
    reply.userAccountExp = UserAccountExp{call.player.info.level, call.player.info.exp};
    tellShoes(call, reply, stage->EnergyCount);
    return OK;
}

}  // namespace

ResRaidStageList raidStages(Call& call) {
    ResRaidStageList reply;
    const Phase phase = reinforcedPhase(call);
    reply.isActiveEnhanceRaid = phase.isOpen;
    // Despite the field's name, this is a point in time and not a length.
    reply.enhanceRaidRemainTimeTick = phase.end;
    for (const JRaidStadiumData& stadium : call.tables.rows<T::JRaidStadium>())
        if (const JRaidStageData* stage = todaysStage(call, stadium))
            reply.raidStageList.push_back({stage->Id, openRank(call, *stage)});
    return reply;
}

// Stores the rank below the wanted one as the best clear, so that openRank then gives the wanted
// one. Rank 7 in a stadium with a maximum of 5 stores 4 and opens 5; rank 0 stores 0. The old
// record is overwritten, even if it was higher. The element is compared with today's stage only,
// but the record holds for its whole stage group.
void openRaidRank(Call& call, int rank, int element) {
    for (const JRaidStadiumData& stadium : call.tables.rows<T::JRaidStadium>())
        if (const JRaidStageData* stage = todaysStage(call, stadium);
            stage && (element == kAnyElement || element == stage->ElementalType))
            findOrAdd(call.player.raid.clears, &RaidClear::stageGroupId, stadium.RaidStageGroupId).rank =
                std::max(0, std::min(rank, stadium.MaxRank) - 1);
}

void addRaidOperations(Operations& operations) {
    operations.add<Protocol::RaidStageList>(stageList);
    operations.add<Protocol::RaidBattleIn>(battleIn);
    operations.add<Protocol::RaidBattleStart>(battleStart);
    operations.add<Protocol::RaidBattleEnd>(battleEnd);
}

}  // namespace server
