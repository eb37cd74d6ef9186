/*
 * Runs four kinds of trial: the challenge tower, the weekly dungeons, the underground stadium and
 * the team challenges. Their battles share one path: an In handler checks access and reserves the
 * match, a Start handler begins it, and an End handler closes it through finish, which grants the
 * reward of a win. All three steps name the match by its In protocol, so these must agree. Between
 * requests the state lives in the player's match and trials, where cleared stages decide what may
 * be played next.
 */
#include "engine/base/lists.h"
#include "game/net/protocol/stage_operations.h"
#include "game/tables/stage_records.h"
#include "game/tables/weekly_days.h"
#include "server/rules/goods.h"
#include "server/rules/matches.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"

namespace server {

using enum ResponseResult;

namespace {

// For costs whose new totals the reply does not carry as a goods list: they are collected and
// dropped, and only the result counts.
ResponseResult spend(Call& call, GoodsId goods, int count = 1) {
    std::vector<UserGoods> totals;
    return pay(call, static_cast<int>(goods), count, totals);
}

ResponseResult beginFor(Call& call, Protocol in, GoodsId goods, int count = 1) {
    // The match is begun before the price is taken, so a start that is out of order costs nothing.
    const ResponseResult result = beginMatch(call, in);
    return result == OK ? spend(call, goods, count) : result;
}

// Ends the match, and rewards a won one. The stage's row is there once this has answered `OK`.
template <class Row>
ResponseResult finish(Call& call, Protocol in, const Row* row, int Row::*rewardId, const char* deed,
                      const ReqBattleEnd& report, ResBattleEnd& reply) {
    if (!row) return INVALID_MODE_ID;
    // Must come before any reward: a report that endMatch does not accept returns here with
    // nothing granted.
    if (const auto result = endMatch(call, in, row->Id, report); result != OK) return result;
    reply.userAccountExp = UserAccountExp{call.player.info.level, call.player.info.exp};
    // A lost match is still a proper end and answers OK, so callers have to ask isWon themselves
    // before they record a clear.
    if (!isWon(report)) return OK;
    rewardMatch(call, in, row->*rewardId, reply);
    call.did(deed, row->Id);
    return OK;
}

// In both towers only the floor behind the last cleared one can be played.
template <class Floor>
ResponseResult reserveFloor(Call& call, Protocol in, const Floor* floor, const Floor* lastCleared, int teamNo) {
    if (!floor) return INVALID_MODE_ID;
    // Suppose the last cleared floor has Id 12 and FloorNum 5. A floor numbered 5 or lower is
    // refused as cleared, a floor 6 whose PrevStageId is 12 can be played, and one whose
    // PrevStageId is 13 is out of reach. With nothing cleared, only a floor whose PrevStageId is 0
    // passes.
    if (lastCleared && floor->FloorNum <= lastCleared->FloorNum) return ALREADY_CLEARED_TOWER;
    if (floor->PrevStageId != (lastCleared ? lastCleared->Id : 0)) return STAGE_NOT_CLEARED;
    return reserveMatch(call, in, floor->Id, teamNo);
}

const JChallengeTowerData* towerFloor(Call& call, int id) { return call.tables.find<T::JChallengeTower>(id); }

ResponseResult towerList(Call& call, const ReqChallengeTowerList&, ResChallengeTowerList& reply) {
    // The ticket count is asked for through recovered, here and in the other handlers, rather than
    // read from the stored goods.
    reply = {recovered(call, GoodsId::TOWER_TICKET).goodsCount, call.player.trials.towerFloorId};
    return OK;
}

ResponseResult towerIn(Call& call, const ReqChallengeTowerBattleIn& request, ResEmpty&) {
    return reserveFloor(call, Protocol::ChallengeTowerBattleIn, towerFloor(call, request.towerId),
                        towerFloor(call, call.player.trials.towerFloorId), request.selectTeamNo);
}

ResponseResult towerStart(Call& call, const ReqChallengeTowerBattleStart&, ResChallengeTowerBattleStart& reply) {
    // The start request is not consulted for a floor; the id comes from the match reserved by
    // towerIn.
    reply.towerId = call.player.match.stageId;
    return beginFor(call, Protocol::ChallengeTowerBattleIn, GoodsId::TOWER_TICKET);
}

ResponseResult towerEnd(Call& call, const ReqChallengeTowerBattleEnd& request, ResChallengeTowerBattleEnd& reply) {
    const ResponseResult result = finish(call, Protocol::ChallengeTowerBattleIn, towerFloor(call, request.towerId),
                                         &JChallengeTowerData::RewardId, "ChallengeTower_Clear", request, reply);
    if (isWon(request)) call.player.trials.towerFloorId = request.towerId;
    reply.towerId = request.towerId;
    reply.towerTicket = recovered(call, GoodsId::TOWER_TICKET).goodsCount;
    return result;
}

ResponseResult sweep(Call& call, const ReqChallengeTowerSweepReward& request, ResChallengeTowerSweepReward& reply) {
    const JChallengeTowerData* floor = towerFloor(call, request.towerId);
    // Only the last cleared floor can be swept, not the ones below it.
    if (!floor || floor->Id != call.player.trials.towerFloorId) return STAGE_NOT_CLEARED;
    if (const auto result = spend(call, GoodsId::TOWER_TICKET); result != OK) return result;
    give(call, sweepRewardsOf(*floor), reply.rewardDatabase);
    reply.towerId = floor->Id;
    // Read after the payment, so that the client sees the count without the ticket just used.
    reply.towerTicket = recovered(call, GoodsId::TOWER_TICKET).goodsCount;
    return OK;
}

const JWeeklyGameStageData* weeklyStage(Call& call, int id) { return call.tables.find<T::JWeeklyGameStage>(id); }

// The step before is the nearest earlier row with the same DaySet, so the order of the table
// matters. With rows 1, 2 and 3 in the sets A, B and A, stage 3 needs stage 1 and ignores 2. The
// first stage of a set has none before it and is open.
bool hasClearedStepBefore(Call& call, const JWeeklyGameStageData& stage) {
    const JWeeklyGameStageData* before = nullptr;
    for (const JWeeklyGameStageData& row : call.tables.rows<T::JWeeklyGameStage>()) {
        if (row.Id == stage.Id) break;
        if (row.DaySet == stage.DaySet) before = &row;
    }
    return !before || engine::contains(call.player.trials.weeklyStages, before->Id);
}

ResponseResult weeklyList(Call& call, const ReqWeeklyGameList&, ResWeeklyGameList& reply) {
    reply = {recovered(call, GoodsId::WEEKLY_TICKET).goodsCount, call.now, call.player.trials.weeklyStages};
    return OK;
}

ResponseResult weeklyIn(Call& call, const ReqWeeklyGameBattleIn& request, ResEmpty&) {
    const JWeeklyGameStageData* stage = weeklyStage(call, request.dungeonId);
    if (!stage) return INVALID_MODE_ID;
    // The day is taken from the server's time for this call, not from the client.
    if (!weekly::isOpen(stage->DaySet, weekly::dayOf(engine::Ticks(call.now)))) return INVALID_DAYOFWEEK_DUNGEON;
    if (!hasClearedStepBefore(call, *stage)) return PRE_DIFFICULT_CLEARINFO_ERROR;
    return reserveMatch(call, Protocol::WeeklyGameBattleIn, stage->Id, request.selectTeamNo);
}

ResponseResult weeklyStart(Call& call, const ReqWeeklyGameBattleStart&, ResWeeklyGameBattleStart& reply) {
    reply.dungeonId = call.player.match.stageId;
    // Weekly matches cost one ticket, paid at the start whether they are won or lost.
    return beginFor(call, Protocol::WeeklyGameBattleIn, GoodsId::WEEKLY_TICKET);
}

ResponseResult weeklyEnd(Call& call, const ReqWeeklyGameBattleEnd& request, ResWeeklyGameBattleEnd& reply) {
    const ResponseResult result = finish(call, Protocol::WeeklyGameBattleIn, weeklyStage(call, request.dungeonId),
                                         &JWeeklyGameStageData::StageRewardId, "WeekDungeon_Clear", request, reply);
    // Added once, so winning a stage again does not list it twice.
    if (isWon(request)) engine::addOnce(call.player.trials.weeklyStages, request.dungeonId);
    reply.dungeonId = request.dungeonId;
    reply.dungeonTicket = recovered(call, GoodsId::WEEKLY_TICKET).goodsCount;
    return result;
}

const JUndergroundStadiumData* undergroundFloor(Call& call, int id) {
    return call.tables.find<T::JUndergroundStadium>(id);
}

// A new month begins for the player with this question, so that a match under way still counts for the old one.
ResponseResult undergroundInfo(Call& call, const ReqUnderGroundStadiumInfo&, ResUnderGroundStadiumInfo& reply) {
    Trials& trials = call.player.trials;
    // renew has to stand first in this condition: it then runs whatever match is under way, while
    // the other way round players without a stadium match would never be renewed. Only a stadium
    // match is dropped at the change of month; a match of another kind stays.
    if (renew(trials.underground, trials.lastUnderground, Period::Month, call.now) &&
        Protocol(call.player.match.protocol) == Protocol::UnderGroundStadiumIn)
        call.player.match = {};
    reply = {trials.underground.floorId, endOf(Period::Month, call.now)};
    return OK;
}

ResponseResult undergroundIn(Call& call, const ReqUnderGroundStadiumIn& request, ResEmpty&) {
    const Trials& trials = call.player.trials;
    // Progress begun before this month's start blocks entry until undergroundInfo has renewed it,
    // so last month's floor cannot decide what is playable now.
    if (trials.underground.begun < startOf(Period::Month, call.now)) return UNDERGROUND_STADIUM_NOT_RESET;
    return reserveFloor(call, Protocol::UnderGroundStadiumIn, undergroundFloor(call, request.stadiumId),
                        undergroundFloor(call, trials.underground.floorId), request.selectTeamNo);
}

ResponseResult undergroundStart(Call& call, const ReqUnderGroundStadiumStart&, ResUnderGroundStadiumStart& reply) {
    const JUndergroundStadiumData* floor = undergroundFloor(call, call.player.match.stageId);
    // The price is read from the floor, so a match whose stage is no stadium floor has to be
    // refused before that.
    if (!floor) return INVALID_BATTLE_SEQUENCE;
    const ResponseResult result = beginFor(call, Protocol::UnderGroundStadiumIn, GoodsId::SHOES, floor->EnergyCount);
    reply.stadiumId = floor->Id;
    tellShoes(call, reply);
    return result;
}

ResponseResult undergroundEnd(Call& call, const ReqUnderGroundStadiumEnd& request, ResUnderGroundStadiumEnd& reply) {
    const JUndergroundStadiumData* floor = undergroundFloor(call, request.stadiumId);
    const ResponseResult result =
        finish(call, Protocol::UnderGroundStadiumIn, floor, &JUndergroundStadiumData::RewardId,
               "UndergroundStadium_Clear", request, reply);
    // Beyond this point floor is known not to be null, since finish answers OK only when the row
    // exists. The uses of floor below depend on this return.
    if (result != OK) return result;
    // The floor becomes the last cleared one, from which undergroundIn works out the next.
    if (isWon(request)) call.player.trials.underground.floorId = floor->Id;
    reply.stadiumId = floor->Id;
    tellShoes(call, reply, floor->EnergyCount);
    return OK;
}

const JTeamChallengeData* challengeStage(Call& call, int id) { return call.tables.find<T::JTeamChallenge>(id); }

ResponseResult challengeList(const Player& player, const ReqTeamChallengeStageList&, ResTeamChallengeStageList& reply) {
    reply.stageList = player.trials.challengeStages;
    return OK;
}

ResponseResult challengeIn(Call& call, const ReqTeamChallengeStageIn& request, ResEmpty&) {
    const JTeamChallengeData* stage = challengeStage(call, request.stageId);
    // A stage can be in the table and still be switched off; both cases give the same answer.
    if (!stage || !stage->IsUse) return NOT_OPEN_CHALLENGE_STAGE;
    return reserveMatch(call, Protocol::TeamChallengeStageIn, stage->Id, request.selectTeamNo);
}

// The ticket must be there, but only a win uses it up.
ResponseResult challengeStart(Call& call, const ReqTeamChallengeStageStart& request,
                              ResTeamChallengeStageStart& reply) {
    const GoodsId ticket = request.usePaidTicket ? GoodsId::CHALLENGE_TICKET : GoodsId::FREE_CHALLENGE_TICKET;
    if (recovered(call, ticket).goodsCount < 1) return NOT_ENOUGH_CHALLENGE_TICKET;
    // Remembers which kind of ticket was chosen, because challengeEnd takes the payment and its
    // request is not asked for the kind again.
    call.player.trials.challengeTicket = static_cast<int>(ticket);
    reply.stageId = call.player.match.stageId;
    // Calls beginMatch directly instead of beginFor, which would take the ticket at once.
    return beginMatch(call, Protocol::TeamChallengeStageIn);
}

ResponseResult challengeEnd(Call& call, const ReqTeamChallengeStageEnd& request, ResTeamChallengeStageEnd& reply) {
    const ResponseResult result = finish(call, Protocol::TeamChallengeStageIn, challengeStage(call, request.stageId),
                                         &JTeamChallengeData::StageRewardId, "TeamChallenge_Clear", request, reply);
    reply.stageId = request.stageId;
    // A loss leaves here with OK, before the stage is recorded and the ticket is paid.
    if (result != OK || !isWon(request)) return result;
    engine::addOnce(call.player.trials.challengeStages, request.stageId);
    // Takes one ticket of the kind stored at the start and tells the client through the goods
    // list.
    return pay(call, call.player.trials.challengeTicket, 1, reply.goodsList);
}

}  // namespace

void addTrialOperations(Operations& operations) {
    operations.add<Protocol::ChallengeTowerClearList>(towerList);
    operations.add<Protocol::ChallengeTowerBattleIn>(towerIn);
    operations.add<Protocol::ChallengeTowerBattleStart>(towerStart);
    operations.add<Protocol::ChallengeTowerBattleEnd>(towerEnd);
    operations.add<Protocol::ChallengeTowerSweepReward>(sweep);

    operations.add<Protocol::WeeklyGameClearList>(weeklyList);
    operations.add<Protocol::WeeklyGameBattleIn>(weeklyIn);
    operations.add<Protocol::WeeklyGameBattleStart>(weeklyStart);
    operations.add<Protocol::WeeklyGameBattleEnd>(weeklyEnd);

    operations.add<Protocol::UnderGroundStadiumInfo>(undergroundInfo);
    operations.add<Protocol::UnderGroundStadiumIn>(undergroundIn);
    operations.add<Protocol::UnderGroundStadiumStart>(undergroundStart);
    operations.add<Protocol::UnderGroundStadiumEnd>(undergroundEnd);

    // challengeList only reads, so it is registered as a reader and receives a const Player
    // instead of the call.
    operations.addReader<Protocol::TeamChallengeStageList>(challengeList);
    operations.add<Protocol::TeamChallengeStageIn>(challengeIn);
    operations.add<Protocol::TeamChallengeStageStart>(challengeStart);
    operations.add<Protocol::TeamChallengeStageEnd>(challengeEnd);
}

}  // namespace server
