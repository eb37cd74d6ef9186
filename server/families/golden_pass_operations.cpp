/*
 * Runs the golden pass, a season in which exp raises a level and each level unlocks rewards. Exp
 * comes from finished missions or is bought with gems, and the level is derived from it whenever
 * needed, not stored. The claim and purchase handlers first check through seasonOf that the
 * request names the player's current season. All of them work on the one GoldenPass kept in the
 * player's tasks, and return it whole after the change.
 */
#include "game/net/protocol/shop_operations.h"
#include "game/tables/offer_rules.h"
#include "server/operations.h"
#include "server/rules/goods.h"
#include "server/rules/rewards.h"

namespace server {
namespace {

using enum ResponseResult;

// None when that is not the season that runs.
const JGoldenPassData* seasonOf(Call& call, int passId) {
    return passId == call.player.tasks.goldenPass.id ? call.tables.find<T::JGoldenPass>(passId) : nullptr;
}

// Levels start at 1 and the division drops the remainder: 250 exp at 100 per level gives 3. A
// season without exp per level stays at 1, which also avoids dividing by zero.
int passLevel(const GoldenPass& pass, const JGoldenPassData& season) {
    return season.GoldenPassExp > 0 ? pass.exp / season.GoldenPassExp + 1 : 1;
}

bool isAtTop(const GoldenPass& pass, const JGoldenPassData& season) {
    // The last reward is taken as the highest, so the list has to be ordered by rising
    // rewardLevel. An empty list counts as the top and keeps back from being called on it.
    return pass.goldenPassRewards.empty() || passLevel(pass, season) >= pass.goldenPassRewards.back().rewardLevel;
}

ResponseResult info(Call& call, const ReqGoldenPassInfo&, ResGoldenPassInfo& reply) {
    // An id of 0 means that the player has no pass, and the reply list then stays empty.
    if (const GoldenPass& pass = call.player.tasks.goldenPass; pass.id != 0) reply.goldenPasses = {pass};
    return OK;
}

ResponseResult claimStep(Call& call, const JGoldenPassData& season, int id, bool isHigh, RewardDatabase& bundle) {
    GoldenPass& pass = call.player.tasks.goldenPass;
    GoldenPassReward* step = findBy(pass.goldenPassRewards, &GoldenPassReward::id, id);
    const auto* row = call.tables.find<T::JGoldenPassReward>(id);
    if (!step || !row || step->rewardLevel > passLevel(pass, season)) return NOT_ENOUGH_GOLDENPASS_CONDITION;
    if (isHigh && !pass.isOpenHighReward) return NOT_OPEN_HIGH_REWARD;
    // Sets the flag and tests its old value in one go, so a step listed twice is refused the
    // second time. The normal and the high reward have separate flags.
    if (std::exchange(isHigh ? step->highReward : step->reward, true)) return ALREADY_RECEIVE_GOLDENPASS_REWARD;
    give(call, passRewards(*row, isHigh), bundle);
    return OK;
}

ResponseResult claimRewards(Call& call, const ReqGoldenPassReward& request, ResGoldenPassReward& reply) {
    const JGoldenPassData* season = seasonOf(call, request.goldenPassId);
    if (!season) return INVALID_DATE;
    // Normal rewards are claimed before high ones, and the first refusal ends the request with its
    // result.
    for (const bool isHigh : {false, true})
        for (const int id : isHigh ? request.highRewardIds : request.rewardIds)
            if (const auto result = claimStep(call, *season, id, isHigh, reply.rewardDatabase); result != OK)
                return result;
    reply.goldenPass = call.player.tasks.goldenPass;
    return OK;
}

ResponseResult claimMissions(Call& call, const ReqGoldenPassMissionReward& request, ResGoldenPassMissionReward& reply) {
    GoldenPass& pass = call.player.tasks.goldenPass;
    const JGoldenPassData* season = seasonOf(call, request.goldenPassId);
    if (!season) return INVALID_DATE;
    // Tested once for the whole request, so its missions together may lift the exp past the last
    // level, which isAtTop still reports as the top.
    if (isAtTop(pass, *season)) return GOLDENPASS_EXP_OVER_MAX;
    for (const int id : request.missionIds) {
        GoldenPassMission* mission = findBy(pass.goldenPassMissions, &GoldenPassMission::missionId, id);
        const auto* row = call.tables.find<T::JGoldenPassMission>(id);
        if (!mission || !row || mission->missionCount < row->Count) return NOT_ENOUGH_GOLDENPASS_CONDITION;
        // Marked as claimed before the exp is added, so a mission counts once even if the request
        // repeats its id.
        if (std::exchange(mission->missionReward, true)) return ALREADY_RECEIVE_GOLDENPASS_REWARD;
        pass.exp += row->MissionExp;
    }
    reply.goldenPass = pass;
    return OK;
}

ResponseResult buyLevel(Call& call, const ReqGoldenPassLevelUp& request, ResGoldenPassLevelUp& reply) {
    GoldenPass& pass = call.player.tasks.goldenPass;
    const JGoldenPassData* season = seasonOf(call, request.goldenPassId);
    if (!season) return INVALID_DATE;
    if (isAtTop(pass, *season)) return GOLDENPASS_EXP_OVER_MAX;
    // Adds the exp of one full level and so keeps the progress within it: 250 becomes 350 at 100
    // per level, which moves level 3 to 4.
    pass.exp += season->GoldenPassExp;
    reply.goldenPass = pass;
    return pay(call, static_cast<int>(GoodsId::BLUE_GEM), season->NeedExpUpBlueJemCount, reply.updateGoods);
}

}  // namespace

void addGoldenPassOperations(Operations& operations) {
    operations.add<Protocol::GoldenPassInfo>(info);
    operations.add<Protocol::GoldenPassReward>(claimRewards);
    operations.add<Protocol::GoldenPassMissionReward>(claimMissions);
    operations.add<Protocol::GoldenPassLevelUp>(buyLevel);
}

}  // namespace server
