#include <set>

#include "engine/base/lists.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/raid_operations.h"
#include "game/tables/league_records.h"
#include "game/tables/offer_rules.h"
#include "server/rules/goods.h"
#include "server/rules/matches.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {

using enum ResponseResult;

namespace {

constexpr int kStartGround = 1, kPickUp = 3;
constexpr int kSquadSize = 12, kMostTrades = 100;

const JRelayGameStageData* stageRow(Call& call, int id) { return call.tables.find<T::JRelayGameStage>(id); }

RelayGameStage* stayedStage(Call& call) { return findBy(call.player.relay.stages, &RelayGameStage::isStay, 1); }

// The id of any row of that group; 0 without one.
template <T table>
int drawOfGroup(Call& call, int group) {
    const auto isOfGroup = [group](const auto& row) { return row.GroupId == group; };
    return orBlank(drawRowBy(call.random, call.tables.rows<table>(), isOfGroup)).Id;
}

// The worlds take turns.
int nextWorld(Call& call) {
    std::set<int> worlds;
    for (const JRelayGameStageData& row : call.tables.rows<T::JRelayGameStage>()) worlds.insert(row.WorldId);
    const auto& last = call.player.relay.stages;
    const auto next = last.empty() ? worlds.end() : worlds.upper_bound(last.front().worldId);
    return next != worlds.end() ? *next : worlds.empty() ? 0 : *worlds.begin();
}

void beginRun(Call& call, int64_t resetTime) {
    const int world = nextWorld(call);
    RelayState& run = call.player.relay = {.resetTime = resetTime};
    for (const JRelayGameStageData& row : call.tables.rows<T::JRelayGameStage>())
        if (row.WorldId == world)
            run.stages.push_back(
                {row.GroundId, world, row.Id, drawOfGroup<T::JRelayGameEnemy>(call, row.EnemyGroupId)});
}

void clear(Call& call, RelayGameStage& stage) {
    stage.isClear = 1;
    stage.clearNum = static_cast<int>(std::ranges::count(call.player.relay.stages, 1, &RelayGameStage::isClear));
}

ResponseResult stageList(Call& call, const ReqBase&, ResRelayGameStageList& reply) {
    if (call.player.relay.stages.empty()) beginRun(call, 0);
    reply = {call.player.relay.resetTime, call.player.relay.stages};
    return OK;
}

ResponseResult reset(Call& call, const ReqBase& request, ResRelayGameStageList& reply) {
    if (call.player.relay.resetTime >= startOf(Period::Day, call.now)) return RELAY_GAME_TICKET_NOT_RESET_TIME;
    beginRun(call, call.now);
    return stageList(call, request, reply);
}

ResponseResult teamInfo(const Player& player, const ReqBase&, ResRelayGameTeamInfo& reply) {
    reply = {player.relay.equipment, player.relay.team};
    return OK;
}

ResponseResult setTeam(Call& call, const ReqRelayGameTeamSetting& request, ResEmpty&) {
    RelayState& run = call.player.relay;
    if (!run.team.empty() || request.characters.empty()) return INVALID_BATTLE_SEQUENCE;
    for (const RelayGameBattleCharacter& member : request.characters) {
        const UserCharacter* one = call.player.character(member.sn);
        if (!one || member.teamIndex < 0 || member.teamIndex >= kSquadSize ||
            findBy(run.team, &RelayGameCharacter::sn, member.sn))
            return INVALID_PACKET_DATA;
        run.team.push_back({one->sn, member.teamIndex, one->characterId, one->transcendGrade, one->awaken, one->level,
                            member.hp, one->offenceSkillLevel, one->powerShootLevel, one->defenceSkillLevel,
                            one->transcendSkillLevel, one->headbandSn, one->armorSn, one->shoesSn, one->gloveSn,
                            one->ringSn, one->beltSn});
    }
    for (const int64_t sn : request.equipItemSnList)
        if (const UserEquipItem* item = call.player.equipItem(sn);
            item && !findBy(run.equipment, &UserEquipItem::sn, sn))
            run.equipment.push_back(*item);
    return OK;
}

ResponseResult selectStage(Call& call, const ReqRelayGameSelectStage& request, ResRelayGameSelectStage& reply) {
    RelayGameStage* stage = findBy(call.player.relay.stages, &RelayGameStage::stageId, request.selectStageId);
    const JRelayGameStageData* row = stageRow(call, request.selectStageId);
    if (!stage || !row || stage->isClear) return INVALID_RELAY_GAME_STAGE;
    RelayGameStage* from = stayedStage(call);
    const bool isNext =
        from ? from->isClear && engine::contains(row->PrevStageId, from->stageId) : row->GroundId == kStartGround;
    if (!isNext) return INVALID_RELAY_GAME_STAGE;
    if (from) from->isStay = 0;
    stage->isStay = 1;
    call.player.relay.offered.clear();
    if (row->StageType == kPickUp) {
        clear(call, *stage);
        grant(call, row->RewardId, reply.rewardDatabase);
    }
    reply.stageList = call.player.relay.stages;
    return OK;
}

ResponseResult battleIn(Call& call, const ReqRelayGameStageBattleIn& request, ResEmpty&) {
    const RelayGameStage* stage = stayedStage(call);
    if (!stage || stage->stageId != request.stageId || stage->isClear) return INVALID_RELAY_GAME_STAGE;
    if (std::ranges::none_of(call.player.relay.team, [](const auto& member) { return member.hp > 0; }))
        return INVALID_BATTLE_SEQUENCE;
    call.player.match = {static_cast<int>(Protocol::RelayGameStageBattleIn), stage->stageId};
    return OK;
}

ResponseResult battleStart(Call& call, const ReqBase&, ResRelayGameStageBattleStart& reply) {
    reply.stageId = call.player.match.stageId;
    return beginMatch(call, Protocol::RelayGameStageBattleIn);
}

void offerCard(Call& call, const std::vector<int>& cardIds, const std::vector<int>& rates) {
    const auto drawn = drawByWeight(call.random, rates);
    if (const auto* card = drawn ? call.tables.find<T::JRelayGameCheerCard>(cardIds.at(*drawn)) : nullptr)
        call.player.relay.offered.push_back(
            {card->Id, drawOfGroup<T::JRelayGameCheerBuff>(call, card->CheerBuffGroupId)});
}

ResponseResult battleEnd(Call& call, const ReqRelayGameStageBattleEnd& request, ResRelayGameStageBattleEnd& reply) {
    if (const auto result = endMatch(call, Protocol::RelayGameStageBattleIn, request.stageId, request); result != OK)
        return result;
    RelayGameStage* stage = stayedStage(call);
    const JRelayGameStageData* row = stageRow(call, request.stageId);
    if (!stage || !row || stage->stageId != row->Id) return INVALID_RELAY_GAME_STAGE;
    for (const RelayGameBattleCharacter& reported : request.characters)
        if (auto* member = findBy(call.player.relay.team, &RelayGameCharacter::sn, reported.sn);
            member && member->hp > 0)
            member->hp = std::max(0, reported.hp);
    if (isWon(request)) {
        clear(call, *stage);
        offerCard(call, row->CheerCardSlot1, row->Slot1Rate);
        offerCard(call, row->CheerCardSlot2, row->Slot2Rate);
        offerCard(call, row->CheerCardSlot3, row->Slot3Rate);
        call.did("RelayGame_Clear", row->Id);
    }
    reply = {*stage, call.player.relay.offered};
    return OK;
}

ResponseResult offeredCards(const Player& player, const ReqBase&, ResRelayGameGetCheerCardList& reply) {
    reply.cheerCardList = player.relay.offered;
    return OK;
}

ResponseResult pickCard(Call& call, const ReqRelayGameSelectCheerCard& request, ResRelayGameSelectCheerCard& reply) {
    RelayGameStage* stage = stayedStage(call);
    const RelayGameCheerCard* card =
        findBy(call.player.relay.offered, &RelayGameCheerCard::cardId, request.pickCheerCardId);
    if (!stage || stage->stageId != request.stageId || !card) return INVALID_RELAY_GAME_STAGE;
    stage->buffId = card->buffId;
    reply.card = *card;
    call.player.relay.offered.clear();
    return OK;
}

ResponseResult trade(Call& call, const ReqRelayGameShopBuyItem& request, ResReward& reply) {
    const auto* row = call.tables.find<T::JRelayGameShop>(request.shopId);
    if (!row || request.count < 1 || request.count > kMostTrades) return INVALID_PACKET_DATA;
    if (std::ssize(call.player.characters) + request.count > mostCharacters(globalRules(call.tables)))
        return MAX_CHARACTER_SLOT;
    if (const auto result =
            pay(call, row->PriceGoodsId, row->PriceGoodsCount * request.count, reply.rewardDatabase.goodsList);
        result != OK)
        return result;
    for (int i = 0; i < request.count; ++i) grantGroup(call, row->RewardGroupId, reply.rewardDatabase);
    return OK;
}

}  // namespace

void addRelayOperations(Operations& operations) {
    operations.add<Protocol::RelayGameStageList>(stageList);
    operations.add<Protocol::RelayGameInitialization>(reset);
    operations.addReader<Protocol::RelayGameTeamInfo>(teamInfo);
    operations.add<Protocol::RelayGameTeamSetting>(setTeam);
    operations.add<Protocol::RelayGameSelectStage>(selectStage);
    operations.add<Protocol::RelayGameStageBattleIn>(battleIn);
    operations.add<Protocol::RelayGameStageBattleStart>(battleStart);
    operations.add<Protocol::RelayGameStageBattleEnd>(battleEnd);
    operations.addReader<Protocol::RelayGameGetCheerCardList>(offeredCards);
    operations.add<Protocol::RelayGameSelectCheerCard>(pickCard);
    operations.add<Protocol::RelayGameShopBuyItem>(trade);
}

}  // namespace server
