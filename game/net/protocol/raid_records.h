/*
 * Takes both modes through their matches, each in the order BattleIn, BattleStart, BattleEnd.
 * BattleIn names the stage and BattleStart sends nothing of its own, so the server has to remember
 * the stage in between. The end requests extend ReqBattleEnd with what their mode needs. In the
 * relay game, cheer cards and the choice of the next stage come between matches, and the health of
 * the team travels with each character.
 */
#pragma once

// The raid, and the relay game, whose one team keeps its health from stage to stage.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

// Stage and rank belong together: the requests send both, so a stageId alone does not say which
// raid is meant.
struct RaidStage {
    int stageId = 0;
    int rank = 0;  // open to the account, or played
    FIELDS(RaidStage, void, stageId, rank)
};

struct RelayGameStage {
    int groundId = 0;
    int worldId = 0;
    int stageId = 0;
    int enemyId = 0;
    int buffId = 0;  // of the cheer card picked here
    int isClear = 0;
    int isStay = 0;    // 1: the team stands here
    int clearNum = 0;  // place in the order of clears, from 1
    FIELDS(RelayGameStage, void, groundId, worldId, stageId, enemyId, buffId, isClear, isStay, clearNum)
};

struct RelayGameCharacter {
    int64_t sn = 0;
    int teamIndex = 0;  // line teamIndex % 4, position teamIndex / 4; 0 is the leader
    int characterId = 0;
    int transcendGrade = 0;
    std::vector<int> awaken;
    int level = 0;
    int hp = 0;  // left in this run
    int offenceSkillLevel = 0;
    int powerShootLevel = 0;
    int defenceSkillLevel = 0;
    int transcendSkillLevel = 0;
    // Serials only; the items they refer to come beside the characters, in
    // ResRelayGameTeamInfo::equipItemList.
    int64_t headbandSn = 0;
    int64_t armorSn = 0;
    int64_t shoesSn = 0;
    int64_t gloveSn = 0;
    int64_t ringSn = 0;
    int64_t beltSn = 0;
    FIELDS(RelayGameCharacter, void, sn, teamIndex, characterId, transcendGrade, awaken, level, hp, offenceSkillLevel,
           powerShootLevel, defenceSkillLevel, transcendSkillLevel, headbandSn, armorSn, shoesSn, gloveSn, ringSn,
           beltSn)
};

// The short form of RelayGameCharacter that the client sends, both when it sets the team and when
// a match ends. The serial links the two.
struct RelayGameBattleCharacter {
    int64_t sn = 0;
    int hp = 0;
    int teamIndex = 0;
    FIELDS(RelayGameBattleCharacter, void, sn, hp, teamIndex)
};

struct RelayGameCheerCard {
    int cardId = 0;
    int buffId = 0;
    FIELDS(RelayGameCheerCard, void, cardId, buffId)
};

using ReqRelayGameStageList = ReqBase;

struct ResRelayGameStageList {
    int64_t resetTime = 0;
    std::vector<RelayGameStage> stageList;
    FIELDS(ResRelayGameStageList, void, resetTime, stageList)
};

using ReqRelayGameTeamInfo = ReqBase;

struct ResRelayGameTeamInfo {
    std::vector<UserEquipItem> equipItemList;
    std::vector<RelayGameCharacter> characterList;
    FIELDS(ResRelayGameTeamInfo, void, equipItemList, characterList)
};

using ReqRelayGameInitialization = ReqBase;
using ResRelayGameInitialization = ResRelayGameStageList;

struct ReqRelayGameStageBattleIn : ReqBase {
    int stageId = 0;
    FIELDS(ReqRelayGameStageBattleIn, ReqBase, stageId)
};

using ResRelayGameStageBattleIn = ResEmpty;
using ReqRelayGameStageBattleStart = ReqBase;

// Tells the client which stage begins, as its request did not name one.
struct ResRelayGameStageBattleStart {
    int stageId = 0;
    FIELDS(ResRelayGameStageBattleStart, void, stageId)
};

// Result and counts come from ReqBattleEnd. The characters are added because their remaining hp
// must outlast the match.
struct ReqRelayGameStageBattleEnd : ReqBattleEnd {
    int stageId = 0;
    std::vector<RelayGameBattleCharacter> characters;
    FIELDS(ReqRelayGameStageBattleEnd, ReqBattleEnd, stageId, characters)
};

struct ResRelayGameStageBattleEnd {
    engine::Nested<RelayGameStage> stage;
    // The cards to choose from; ReqRelayGameSelectCheerCard answers with the stage and one cardId.
    // ResRelayGameGetCheerCardList brings a list of the same kind on request.
    std::vector<RelayGameCheerCard> cheerCardList;
    FIELDS(ResRelayGameStageBattleEnd, void, stage, cheerCardList)
};

struct ReqRelayGameSelectStage : ReqBase {
    int selectStageId = 0;
    FIELDS(ReqRelayGameSelectStage, ReqBase, selectStageId)
};

// Carries rewards as well as stages, so a client has to apply the RewardDatabase here too and not
// only after a purchase.
struct ResRelayGameSelectStage {
    std::vector<RelayGameStage> stageList;
    RewardDatabase rewardDatabase;
    FIELDS(ResRelayGameSelectStage, void, stageList, rewardDatabase)
};

using ReqRelayGameGetCheerCardList = ReqBase;

struct ResRelayGameGetCheerCardList {
    std::vector<RelayGameCheerCard> cheerCardList;
    FIELDS(ResRelayGameGetCheerCardList, void, cheerCardList)
};

struct ReqRelayGameSelectCheerCard : ReqBase {
    int stageId = 0;
    int pickCheerCardId = 0;
    FIELDS(ReqRelayGameSelectCheerCard, ReqBase, stageId, pickCheerCardId)
};

// Returns the picked card with its buffId, the value that RelayGameStage::buffId keeps for the
// stage.
struct ResRelayGameSelectCheerCard {
    engine::Nested<RelayGameCheerCard> card;
    FIELDS(ResRelayGameSelectCheerCard, void, card)
};

struct ReqRelayGameShopBuyItem : ReqBase {
    int shopId = 0;
    int count = 0;
    FIELDS(ReqRelayGameShopBuyItem, ReqBase, shopId, count)
};

using ResRelayGameShopBuyItem = ResReward;

struct ReqRelayGameTeamSetting : ReqBase {
    std::vector<int64_t> equipItemSnList;
    std::vector<RelayGameBattleCharacter> characters;
    FIELDS(ReqRelayGameTeamSetting, ReqBase, equipItemSnList, characters)
};

using ResRelayGameTeamSetting = ResEmpty;
using ReqRaidStageList = ReqBase;

struct ResRaidStageList {
    int isActiveEnhanceRaid = 0;
    // Subtract the server's present tick to get the time left: with an end at 5000 and the clock
    // at 4200, 800 ticks remain.
    int64_t enhanceRaidRemainTimeTick = 0;  // when the phase ends, not how long it lasts
    std::vector<RaidStage> raidStageList;
    FIELDS(ResRaidStageList, void, isActiveEnhanceRaid, enhanceRaidRemainTimeTick, raidStageList)
};

struct ReqRaidBattleIn : ReqBase {
    RaidStage stage;
    FIELDS(ReqRaidBattleIn, ReqBase, stage)
};

using ResRaidBattleIn = ResEmpty;
using ReqRaidBattleStart = ReqBase;

struct ResRaidBattleStart {
    engine::Nested<RaidStage> stage;
    // Sent at the start and again in ResRaidBattleEnd, so the client can refresh its count from
    // either reply.
    int shoesCount = 0;
    int64_t shoesUpTime = 0;
    FIELDS(ResRaidBattleStart, void, stage, shoesCount, shoesUpTime)
};

struct ReqRaidBattleEnd : ReqBattleEnd {
    RaidStage stage;
    FIELDS(ReqRaidBattleEnd, ReqBattleEnd, stage)
};

// Not built on ResBattleEnd: it adds the next stage and the shoes but has no characterExp list. As
// there, the two reward sets are separate, and accountRewardDatabase is for account levels gained.
struct ResRaidBattleEnd {
    engine::Nested<RaidStage> nextStage;
    RewardDatabase rewardDatabase;
    engine::Nested<UserAccountExp> userAccountExp;
    RewardDatabase accountRewardDatabase;
    int shoesCount = 0;
    int64_t shoesUpTime = 0;
    FIELDS(ResRaidBattleEnd, void, nextStage, rewardDatabase, userAccountExp, accountRewardDatabase, shoesCount,
           shoesUpTime)
};

}  // namespace zorvane
