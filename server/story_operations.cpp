/*
 * Takes a player through story and side story stages, from entering a match to its stars, goods
 * and experience, and pays the star rewards of story worlds. The three steps of a match share
 * `Player::match`: `enter` writes it, `start` takes the shoes and marks it begun, and `end` pays
 * out and empties it. A start or an end out of turn, or on the other road, is answered with
 * INVALID_BATTLE_SEQUENCE. Stars are kept in the player's stage lists, from which `starsIn` counts
 * those of a world anew for each request.
 */
#include "game/net/protocol/stage_records.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "server/goods.h"

namespace server {

namespace {

// What story and side story differ in, as far as the server goes.
struct Road {
    // Kept in the match as its mark, so that a match entered on one road cannot be started or
    // ended on the other.
    Protocol in;
    const char* table;
    std::vector<UserStage> Player::*stages;
};
constexpr Road story{Protocol::StoryStageBattleIn, "JStoryStage", &Player::stages};
constexpr Road subStory{Protocol::SubStoryStageBattleIn, "JSubStoryStage", &Player::subStoryStages};

// The pointer leads into the vector and holds until the vector grows. Null when the player has no
// entry for the stage.
UserStage* stageOf(std::vector<UserStage>& stages, int stageId) {
    const auto found = std::ranges::find(stages, stageId, &UserStage::stageId);
    return found == stages.end() ? nullptr : &*found;
}

template <class Row>
ResponseResult enter(Call& call, const Road& road, const ReqStoryStageBattleIn& request) {
    const Row* row = call.tables.find<Row>(road.table, request.stageId);
    if (!row) return ResponseResult::INVALID_MODE_ID;
    if (!call.player.team(request.selectTeamNo)) return ResponseResult::INVALID_TEAM_NUMBER;
    // A PrevStoryId of 0 asks for no earlier stage. Otherwise an entry in the road's list is
    // enough, whatever its stars, since `end` adds one for a won match.
    if (row->PrevStoryId != 0 && !stageOf(call.player.*road.stages, row->PrevStoryId))
        return ResponseResult::PRESTAGE_CLEARINFO_ERROR;
    // Replaces whatever match was there, even one already begun, and leaves `begun` at its
    // default, which `start` needs to be false. No shoes are taken yet.
    call.player.match = {static_cast<int>(road.in), request.stageId, request.selectTeamNo};
    return ResponseResult::OK;
}

template <class Row>
ResponseResult start(Call& call, const Road& road, ResStoryStageBattleStart& reply) {
    Match& match = call.player.match;
    if (match.protocol != static_cast<int>(road.in) || match.begun) return ResponseResult::INVALID_BATTLE_SEQUENCE;
    UserGoods& shoes = recoveredShoes(call);
    // The row is used without a check because `enter` found the same stage in the same table
    // before it wrote the match. When the shoes do not suffice, `begun` stays false and the start
    // can be tried again.
    if (!spend(shoes, call.tables.find<Row>(road.table, match.stageId)->EnergyCount))
        return ResponseResult::NOT_ENOUGH_SHOES;
    match.begun = true;
    reply = {match.stageId, shoes.goodsCount, shoes.lastUpdateTime};
    return ResponseResult::OK;
}

// What a stage asks for a star, and whether the match reached it. Only a won match counts at all.
bool isEarned(int condition, int asked, int reached) {
    constexpr int stageClear = 101, outCount = 201, playTime = 301;
    if (condition == stageClear) return true;
    // Outs and playing time are upper limits, the remaining conditions lower ones: with 90 asked,
    // a playing time of 85 earns the star, while 85 is too little for a lower limit.
    return condition == outCount || condition == playTime ? reached <= asked : reached >= asked;
}

template <class Row>
std::array<int, 3> earnedStars(const Row& row, const ReqStoryStageBattleEnd& request) {
    std::array<int, 3> stars{};
    // The lists in the table may be shorter than three. Places without both a condition and a
    // value stay 0, which means no star.
    const size_t count = std::min({stars.size(), row.StarclearConditionId.size(), row.StarclearConditionValue.size()});
    for (size_t star = 0; star < count; ++star) {
        const int condition = row.StarclearConditionId[star];
        if (isEarned(condition, row.StarclearConditionValue[star], request.conditionValue[star]))
            stars[star] = condition;
    }
    if (stars[0] == 0) stars[0] = 1;  // the mark of a cleared stage
    return stars;
}

void giveExperience(Call& call, const JRewardData& reward, ResBattleEnd& reply) {
    Player& player = call.player;
    for (const int64_t sn : members(*player.team(player.match.teamNo))) {
        UserCharacter* character = player.character(sn);
        if (!character) continue;
        character->exp += reward.CharacterEXP;
        if (const auto* row = call.tables.find<JCharacterData>("JCharacter", character->characterId)) {
            // A copy, since rows of other rarities and grades, and levels above the character's
            // limit, are struck from it, while the table itself is held for later calls.
            std::vector<JCharacterExpData> steps = call.tables.rows<JCharacterExpData>("JCharacterExp");
            std::erase_if(steps, [row](const JCharacterExpData& step) {
                return step.Rarity != row->Rarity || step.Grade != row->Grade || step.CurrentLv > row->MaxLv;
            });
            // `exp` is a running total from which the level is worked out; `max` keeps a character
            // from falling below the level it has. Without a row in JCharacter the experience
            // still grows and the level stays.
            character->level = std::max(character->level, levelOf(steps, character->exp));
        }
        reply.characterExp.push_back(
            {character->sn, character->characterId, character->level, character->exp, character->isLock});
    }

    const int formerLevel = player.info.level;
    player.info.exp += reward.AccountEXP;
    const auto& levels = call.tables.rows<JAccountInfoData>("JAccountInfo");
    player.info.level = std::max(formerLevel, levelOf(levels, player.info.exp));
    reply.userAccountExp = UserAccountExp{player.info.level, player.info.exp};
    // Goes through the levels gained, not just the last: from 3 to 5, the rows of 4 and 5 each
    // grant their reward. The limits are overwritten on the way, so the last matching row decides
    // them.
    for (const JAccountInfoData& level : levels) {
        if (level.CurrentLv <= formerLevel || level.CurrentLv > player.info.level) continue;
        player.info.maxShoes = level.MaxShoes;
        player.info.maxFriend = level.MaxFriend;
        grant(call, level.RewardId, reply.accountRewardDatabase);
    }
}

template <class Row, class Reply>
ResponseResult end(Call& call, const Road& road, const ReqStoryStageBattleEnd& request, Reply& reply) {
    Match& match = call.player.match;
    if (match.protocol != static_cast<int>(road.in) || !match.begun || match.stageId != request.stageId)
        return ResponseResult::INVALID_BATTLE_SEQUENCE;
    reply.stageId = request.stageId;
    reply.userAccountExp = UserAccountExp{call.player.info.level, call.player.info.exp};
    if (request.battleResult == static_cast<int>(BattleResult::WIN)) {
        const Row& row = *call.tables.find<Row>(road.table, request.stageId);
        reply.starClearId = earnedStars(row, request);
        std::vector<UserStage>& stages = call.player.*road.stages;
        UserStage* stage = stageOf(stages, request.stageId);
        // `emplace_back` may move the list, so the pointer is taken from its result.
        if (!stage) stage = &stages.emplace_back(UserStage{request.stageId, {0, 0, 0}});
        for (size_t star = 0; star < reply.starClearId.size(); ++star) {
            // A star pays once. With {101, 0, 0} saved and {101, 0, 301} earned, the first is
            // skipped and the third is saved and paid.
            if (reply.starClearId[star] == 0 || stage->starClearList[star] != 0) continue;
            stage->starClearList[star] = reply.starClearId[star];
            if (star >= row.StarclearGoodsId.size() || star >= row.StarclearGoodsCount.size()) continue;
            UserGoods& purse = call.player.purse(row.StarclearGoodsId[star]);
            purse.goodsCount += row.StarclearGoodsCount[star];
            // The purse goes into the reply with its new total, not with the gain: 50 held and 10
            // given are sent as 60.
            reply.rewardDatabase.goodsList.push_back(purse);
        }
        // Counts the saved stars, so those of earlier matches are included, while `starClearId`
        // tells of this match alone.
        reply.starCount = static_cast<int>(std::ranges::count_if(stage->starClearList, [](int id) { return id != 0; }));
        if (const auto* reward = call.tables.find<JRewardData>("JReward", row.StageRewardId)) {
            giveExperience(call, *reward, reply);
            grant(call, reward->Id, reply.rewardDatabase);
        }
    }
    const UserGoods& shoes = recoveredShoes(call);
    reply.shoesCount = shoes.goodsCount;
    reply.shoesUpTime = shoes.lastUpdateTime;
    // Has to come after `giveExperience`, which reads the team from the match. Once the match is
    // empty, a repeated end is refused and cannot pay again.
    match = {};
    return ResponseResult::OK;
}

// Looks at the story's list alone; a stage without a row in the table counts nothing.
int starsIn(Call& call, int worldId) {
    int count = 0;
    for (const UserStage& stage : call.player.stages) {
        const auto* row = call.tables.find<JStoryStageData>("JStoryStage", stage.stageId);
        if (row && row->WorldId == worldId)
            count += static_cast<int>(std::ranges::count_if(stage.starClearList, [](int id) { return id != 0; }));
    }
    return count;
}

ResponseResult worldList(Call& call, const ReqUserStoryWorld&, ResUserWorldList& reply) {
    reply.userWorldList = call.player.worlds;
    for (UserWorld& world : reply.userWorldList) world.worldStarCount = starsIn(call, world.worldId);
    return ResponseResult::OK;
}

ResponseResult stageList(Call& call, const ReqUserStoryStage&, ResUserStageList& reply) {
    reply.userStageList = call.player.stages;
    return ResponseResult::OK;
}

ResponseResult worldReward(Call& call, const ReqStoryWorldStarReward& request, ResStoryWorldStarReward& reply) {
    const auto* row = call.tables.find<JStoryWorldData>("JStoryWorld", request.worldId);
    if (!row) return ResponseResult::INVALID_WORLD;
    // The request has to name one of the row's steps. With steps 10, 20 and 30, a request for 20
    // gives place 1; 25 gives 3, the size of the list, and is refused below. The place then picks
    // the goods and their amount from the parallel lists.
    const auto step = std::ranges::find(row->StarCount, request.rewardStarCount) - row->StarCount.begin();
    const auto place = static_cast<size_t>(step);
    if (place >= row->StarCount.size() || place >= row->StarRewardId.size() || place >= row->StarRewardCount.size())
        return ResponseResult::INVALID_STORY_STAGE_STAR_COUNT;
    if (starsIn(call, request.worldId) < request.rewardStarCount) return ResponseResult::NOT_ENOUGH_WORLD_STAR_COUNT;
    auto world = std::ranges::find(call.player.worlds, request.worldId, &UserWorld::worldId);
    // Inserting at the end returns the new entry, which has no rewards yet and so passes the check
    // below.
    if (world == call.player.worlds.end())
        world = call.player.worlds.insert(world, UserWorld{request.worldId, row->Difficulty});
    if (std::ranges::count(world->worldReward, request.rewardStarCount) > 0)
        return ResponseResult::ALREADY_RECEIVE_WORLD_REWARD;
    world->worldReward.push_back(request.rewardStarCount);
    UserGoods& purse = call.player.purse(row->StarRewardId[place]);
    purse.goodsCount += row->StarRewardCount[place];
    reply.rewardDatabase.goodsList.push_back(purse);
    return ResponseResult::OK;
}

}  // namespace

void addStoryOperations(Operations& operations) {
    operations.add<Protocol::UserStoryWorldList>(worldList);
    operations.add<Protocol::UserStoryStageList>(stageList);
    operations.add<Protocol::StoryWorldReward>(worldReward);

    // The row type given here has to fit the table that the road names. The two ends answer with
    // different records, hence the `Reply` parameter of `end`.
    operations.add<Protocol::StoryStageBattleIn>([](Call& call, const ReqStoryStageBattleIn& request, ResEmpty&) {
        return enter<JStoryStageData>(call, story, request);
    });
    operations.add<Protocol::StoryStageBattleStart>(
        [](Call& call, const ReqStoryStageBattleStart&, ResStoryStageBattleStart& reply) {
            return start<JStoryStageData>(call, story, reply);
        });
    operations.add<Protocol::StoryStageBattleEnd>(
        [](Call& call, const ReqStoryStageBattleEnd& request, ResStoryStageBattleEnd& reply) {
            return end<JStoryStageData>(call, story, request, reply);
        });

    operations.add<Protocol::SubStoryStageBattleIn>([](Call& call, const ReqStoryStageBattleIn& request, ResEmpty&) {
        return enter<JSubStoryStageData>(call, subStory, request);
    });
    operations.add<Protocol::SubStoryStageBattleStart>(
        [](Call& call, const ReqStoryStageBattleStart&, ResStoryStageBattleStart& reply) {
            return start<JSubStoryStageData>(call, subStory, reply);
        });
    operations.add<Protocol::SubStoryStageBattleEnd>(
        [](Call& call, const ReqStoryStageBattleEnd& request, ResSubStoryStageBattleEnd& reply) {
            return end<JSubStoryStageData>(call, subStory, request, reply);
        });
}

}  // namespace server
