#include "engine/base/lists.h"
#include "game/net/protocol/account_operations.h"
#include "game/net/protocol/away_operations.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/stage_operations.h"
#include "game/tables/stage_records.h"
#include "server/rules/goods.h"
#include "server/rules/leagues.h"
#include "server/rules/matches.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"
#include "server/rules/supporters.h"

namespace server {

namespace {

// What story and side story differ in, as far as the server goes.
struct Road {
    Protocol in;
    std::vector<UserStage> Player::*stages;
    const char* deed;
};
constexpr Road story{Protocol::StoryStageBattleIn, &Player::stages, "Story_Clear"};
constexpr Road subStory{Protocol::SubStoryStageBattleIn, &Player::subStoryStages, "SubStory_Clear"};

int starsOf(const UserStage& stage) {
    return static_cast<int>(std::ranges::count_if(stage.starClearList, [](int id) { return id != 0; }));
}

template <T table>
ResponseResult enter(Call& call, const Road& road, const ReqStoryStageBattleIn& request) {
    const auto* row = call.tables.find<table>(request.stageId);
    if (!row) return ResponseResult::INVALID_MODE_ID;
    if (row->PrevStoryId != 0 && !findBy(call.player.*road.stages, &UserStage::stageId, row->PrevStoryId))
        return ResponseResult::PRESTAGE_CLEARINFO_ERROR;
    return reserveMatch(call, road.in, request.stageId, request.selectTeamNo);
}

template <T table>
ResponseResult start(Call& call, const Road& road, const ReqStoryStageBattleStart& request,
                     ResStoryStageBattleStart& reply) {
    if (const auto result = beginMatch(call, road.in); result != ResponseResult::OK) return result;
    if (const auto result = takeSupporter(call, request.supporterCode); result != ResponseResult::OK) return result;
    const auto* row = call.tables.find<table>(call.player.match.stageId);
    if (!row) return ResponseResult::INVALID_MODE_ID;
    engine::Nested<UserGoods> shoes;
    const ResponseResult result = pay(call, static_cast<int>(GoodsId::SHOES), row->EnergyCount, shoes);
    reply = {row->Id, shoes->goodsCount, shoes->lastUpdateTime};
    return result;
}

// What a stage asks for a star, and whether the match reached it. Only a won match counts at all.
bool isEarned(int condition, int asked, int reached) {
    constexpr int stageClear = 101, outCount = 201, playTime = 301;
    if (condition == stageClear) return true;
    return condition == outCount || condition == playTime ? reached <= asked : reached >= asked;
}

template <class Row>
std::array<int, 3> earnedStars(const Row& row, const ReqStoryStageBattleEnd& request) {
    std::array<int, 3> stars{};
    const size_t count = std::min({stars.size(), row.StarclearConditionId.size(), row.StarclearConditionValue.size()});
    for (size_t star = 0; star < count; ++star) {
        const int condition = row.StarclearConditionId[star];
        if (isEarned(condition, row.StarclearConditionValue[star], request.conditionValue[star]))
            stars[star] = condition;
    }
    if (stars[0] == 0) stars[0] = 1;  // the mark of a cleared stage
    return stars;
}

// Each star is paid for once. Answers how many the stage now has.
template <class Row>
int addStars(Call& call, const Row& row, const std::array<int, 3>& earned, UserStage& stage, RewardDatabase& bundle) {
    stage.starClearList.resize(earned.size());
    for (size_t star = 0; star < earned.size(); ++star) {
        if (earned[star] == 0 || stage.starClearList[star] != 0) continue;
        stage.starClearList[star] = earned[star];
        if (star < row.StarclearGoodsId.size() && star < row.StarclearGoodsCount.size())
            give(call, {ProductType::GOODS, row.StarclearGoodsId[star], row.StarclearGoodsCount[star]}, bundle);
    }
    return starsOf(stage);
}

ResponseResult dropEvent(Call& call, const ReqGlobalDropEventInfo&, ResGlobalDropEventInfo& reply) {
    const auto& rules = globalRules(call.tables);
    reply = {ticksOf(rules.GlobalDropStartDay), ticksOf(rules.GlobalDropEndDay), rules.GlobalDropGoodsId,
             rules.GlobalDropSubItemId};
    return ResponseResult::OK;
}

// The bundle holds these drops too; the reply names them once more, as amounts.
void dropForEvent(Call& call, ResStoryStageBattleEnd& reply) {
    ResGlobalDropEventInfo event;
    dropEvent(call, {}, event);
    if (event.startTime == 0 || event.startTime >= call.now || call.now >= event.endTime) return;
    const auto draw = [&](const std::vector<int>& counts, const std::vector<int>& rates) {
        const auto place = drawByWeight(call.random, rates);
        return place ? engine::valueAt(counts, static_cast<ptrdiff_t>(*place)) : 0;
    };
    const auto& rules = globalRules(call.tables);
    const UserGoods goods{event.dropGoodsId, draw(rules.GlobalDropGoodsCount, rules.GlobalDropGoodsRate)};
    const UserSubItem item{event.dropSubItemId, draw(rules.GlobalDropSubItemCount, rules.GlobalDropSubItemRate)};
    give(call,
         {{ProductType::GOODS, goods.goodsId, goods.goodsCount}, {ProductType::SUB_ITEM, item.itemId, item.itemCount}},
         reply.rewardDatabase);
    reply.globalDropGoods = goods;
    reply.globalDropSubItem = item;
}

template <T table, class Reply>
ResponseResult end(Call& call, const Road& road, const ReqStoryStageBattleEnd& request, Reply& reply) {
    if (const auto result = endMatch(call, road.in, request.stageId, request); result != ResponseResult::OK)
        return result;
    if (std::ranges::min(request.conditionValue) < 0) return ResponseResult::INVALID_PACKET_DATA;
    const auto* row = call.tables.find<table>(request.stageId);
    if (!row) return ResponseResult::INVALID_MODE_ID;
    reply.stageId = row->Id;
    reply.userAccountExp = UserAccountExp{call.player.info.level, call.player.info.exp};
    if (isWon(request)) {
        UserStage& stage = findOrAdd(call.player.*road.stages, &UserStage::stageId, row->Id);
        reply.starClearId = earnedStars(*row, request);
        reply.starCount = addStars(call, *row, reply.starClearId, stage, reply.rewardDatabase);
        rewardMatch(call, road.in, row->StageRewardId, reply);
        if constexpr (std::is_same_v<Reply, ResStoryStageBattleEnd>) dropForEvent(call, reply);
        call.did(road.deed, row->Id);
    }
    tellShoes(call, reply, row->EnergyCount);
    return ResponseResult::OK;
}

// Those in which the player has cleared a stage.
std::vector<UserWorld> worldsOf(Call& call) {
    std::vector<UserWorld> worlds = call.player.worlds;
    for (const UserStage& stage : call.player.stages)
        if (const auto* row = call.tables.find<T::JStoryStage>(stage.stageId))
            findOrAdd(worlds, &UserWorld::worldId, row->WorldId).worldStarCount += starsOf(stage);
    for (UserWorld& world : worlds)
        if (const auto* row = call.tables.find<T::JStoryWorld>(world.worldId)) world.worldDifficult = row->Difficulty;
    return worlds;
}

int starsIn(Call& call, int worldId) {
    std::vector<UserWorld> worlds = worldsOf(call);
    return findOrAdd(worlds, &UserWorld::worldId, worldId).worldStarCount;
}

ResponseResult worldList(Call& call, const ReqUserStoryWorld&, ResUserWorldList& reply) {
    reply.userWorldList = worldsOf(call);
    return ResponseResult::OK;
}

ResponseResult subStoryAppendList(Call& call, const ReqAppendList& request, ResSubStoryStageList& reply) {
    reply.shouldRequestIndex = page(call.player.subStoryStages, request.shouldRequestIndex, reply.userStageList,
                                    GameCommon::MAX_SEND_SUBSTORY_COUNT);
    return ResponseResult::OK;
}

ResponseResult subStoryList(Call& call, const ReqSubStoryStageList&, ResSubStoryStageList& reply) {
    return subStoryAppendList(call, {}, reply);
}

ResponseResult stageList(const Player& player, const ReqUserStoryStage&, ResUserStageList& reply) {
    reply.userStageList = player.stages;
    return ResponseResult::OK;
}

ResponseResult worldReward(Call& call, const ReqStoryWorldStarReward& request, ResStoryWorldStarReward& reply) {
    const auto* row = call.tables.find<T::JStoryWorld>(request.worldId);
    if (!row) return ResponseResult::INVALID_WORLD;
    const auto step = std::ranges::find(row->StarCount, request.rewardStarCount) - row->StarCount.begin();
    const auto place = static_cast<size_t>(step);
    if (place >= row->StarCount.size() || place >= row->StarRewardId.size() || place >= row->StarRewardCount.size())
        return ResponseResult::INVALID_STORY_STAGE_STAR_COUNT;
    if (starsIn(call, request.worldId) < request.rewardStarCount) return ResponseResult::NOT_ENOUGH_WORLD_STAR_COUNT;
    std::vector<int>& taken = findOrAdd(call.player.worlds, &UserWorld::worldId, row->Id).worldReward;
    if (engine::contains(taken, request.rewardStarCount)) return ResponseResult::ALREADY_RECEIVE_WORLD_REWARD;
    taken.push_back(request.rewardStarCount);
    const auto type =
        place < row->StarRewardProductType.size() ? ProductType(row->StarRewardProductType[place]) : ProductType::GOODS;
    give(call, {type, row->StarRewardId[place], row->StarRewardCount[place]}, reply.rewardDatabase);
    return ResponseResult::OK;
}

// The scouter watches one of the player's cleared stages at a time, and then moves on.
ResponseResult scouterInfo(Call& call, const ReqAwayGameScouterInfo&, ResAwayGameScouterInfo& reply) {
    Player& player = call.player;
    if (player.scouter.scouterCoolTime <= call.now) {
        player.scouter = {.isClear = player.stages.empty(),
                          .scouterCoolTime = call.now + kScouterStay * engine::oneSecond.count};
        if (!player.stages.empty())
            player.scouter.scouterStageId = player.stages[call.random.whole(0, std::ssize(player.stages))].stageId;
    }
    reply = player.scouter;
    return ResponseResult::OK;
}

// The first win under the scouter's eyes brings one of the world's invitations to an away game.
void impressScouter(Call& call, ResStoryStageBattleEnd& reply) {
    ResAwayGameScouterInfo& scouter = call.player.scouter;
    if (scouter.isClear || scouter.scouterStageId != reply.stageId || scouter.scouterCoolTime <= call.now) return;
    scouter.isClear = true;
    const auto* stage = call.tables.find<T::JStoryStage>(reply.stageId);
    const auto* world = call.tables.find<T::JStoryWorld>(stage->WorldId);
    const auto drawn = world ? drawByWeight(call.random, world->AwayGameTicketRatio) : std::nullopt;
    if (drawn && *drawn < world->AwayGameTicketId.size())
        reply.ticket = issueTicket(call, world->AwayGameTicketId[*drawn]);
}

}  // namespace

void addStoryOperations(Operations& operations) {
    operations.add<Protocol::UserStoryWorldList>(worldList);
    operations.addReader<Protocol::UserStoryStageList>(stageList);
    operations.add<Protocol::SubStoryStageList>(subStoryList);
    operations.add<Protocol::SubStoryStageAppendList>(subStoryAppendList);
    operations.add<Protocol::AwayGameScouterInfo>(scouterInfo);
    operations.add<Protocol::StoryWorldReward>(worldReward);
    operations.add<Protocol::GlobalDropEventInfo>(dropEvent);

    operations.add<Protocol::StoryStageBattleIn>([](Call& call, const ReqStoryStageBattleIn& request, ResEmpty&) {
        return enter<T::JStoryStage>(call, story, request);
    });
    operations.add<Protocol::StoryStageBattleStart>(
        [](Call& call, const ReqStoryStageBattleStart& request, ResStoryStageBattleStart& reply) {
            return start<T::JStoryStage>(call, story, request, reply);
        });
    operations.add<Protocol::StoryStageBattleEnd>(
        [](Call& call, const ReqStoryStageBattleEnd& request, ResStoryStageBattleEnd& reply) {
            const ResponseResult result = end<T::JStoryStage>(call, story, request, reply);
            if (result == ResponseResult::OK && isWon(request)) impressScouter(call, reply);
            return result;
        });

    operations.add<Protocol::SubStoryStageBattleIn>([](Call& call, const ReqStoryStageBattleIn& request, ResEmpty&) {
        return enter<T::JSubStoryStage>(call, subStory, request);
    });
    operations.add<Protocol::SubStoryStageBattleStart>(
        [](Call& call, const ReqStoryStageBattleStart& request, ResStoryStageBattleStart& reply) {
            return start<T::JSubStoryStage>(call, subStory, request, reply);
        });
    operations.add<Protocol::SubStoryStageBattleEnd>(
        [](Call& call, const ReqStoryStageBattleEnd& request, ResSubStoryStageBattleEnd& reply) {
            return end<T::JSubStoryStage>(call, subStory, request, reply);
        });
}

}  // namespace server
