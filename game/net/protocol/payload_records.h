#pragma once

// What the account is made of, as it travels inside replies. Each record states the new total, never the amount
// gained; times are ticks of the server clock, serials are given by the server and 0 means none.

#include "game/net/protocol/base_records.h"

namespace zorvane {

using BattleCounts = std::array<int, 6>;  // how often each BattleCount happened in a match

struct UserGoods {
    int goodsId = 0;
    int goodsCount = 0;
    int64_t lastUpdateTime = 0;
    FIELDS(UserGoods, void, goodsId, goodsCount, lastUpdateTime)
};

struct UserCharacter {
    int64_t sn = 0;
    int characterId = 0;
    int level = 0;
    int64_t exp = 0;
    int offenceSkillLevel = 0;
    int powerShootLevel = 0;
    int defenceSkillLevel = 0;
    int transcendGrade = 0;
    int transcendSkillLevel = 0;
    std::vector<int> awaken;  // for each slot the row of the awakening table, 0 while it is not awakened
    int64_t headbandSn = 0;
    int64_t armorSn = 0;
    int64_t shoesSn = 0;
    int64_t gloveSn = 0;
    int64_t ringSn = 0;
    int64_t beltSn = 0;
    bool isLock = false;
    bool isMain = false;
    FIELDS(UserCharacter, void, sn, characterId, level, exp, offenceSkillLevel, powerShootLevel, defenceSkillLevel,
           transcendGrade, transcendSkillLevel, awaken, headbandSn, armorSn, shoesSn, gloveSn, ringSn, beltSn, isLock,
           isMain)
};

struct UserCharacterExp {
    int64_t sn = 0;
    int characterId = 0;
    int level = 0;
    int64_t exp = 0;
    bool isLock = false;
    FIELDS(UserCharacterExp, void, sn, characterId, level, exp, isLock)
};

// The three option texts are parallel comma-separated lists.
struct UserEquipItem {
    int64_t sn = 0;
    int itemId = 0;
    int level = 0;
    int exp = 0;
    int reinforceValue = 0;
    int64_t equipCharacterSn = 0;
    bool isLock = false;
    std::string equipOptionId;
    std::string optionBaseValue;
    std::string optionReinforceValue;
    std::string nodeMap;  // rings only: see GameCommon::FromBase64String
    int preSetCount = 0;  // presets that hold the item
    FIELDS(UserEquipItem, void, sn, itemId, level, exp, reinforceValue, equipCharacterSn, isLock, equipOptionId,
           optionBaseValue, optionReinforceValue, nodeMap, preSetCount)
};

struct UserSubItem {
    int itemId = 0;
    int itemCount = 0;
    FIELDS(UserSubItem, void, itemId, itemCount)
};

struct UserTeam {
    int teamNo = 0;
    int64_t placeNo1 = 0, placeNo2 = 0, placeNo3 = 0, placeNo4 = 0, placeNo5 = 0;
    int64_t leaderSn = 0;
    FIELDS(UserTeam, void, teamNo, placeNo1, placeNo2, placeNo3, placeNo4, placeNo5, leaderSn)
};

struct UserStage {
    int stageId = 0;
    std::vector<int> starClearList;  // a first entry other than 0: cleared
    FIELDS(UserStage, void, stageId, starClearList)
};

struct UserWorld {
    int worldId = 0;
    int worldDifficult = 0;
    int worldStarCount = 0;
    std::vector<int> worldReward;  // star counts whose reward was taken
    FIELDS(UserWorld, void, worldId, worldDifficult, worldStarCount, worldReward)
};

struct UserBuffInfo {
    int buffId = 0;
    int64_t startTime = 0;
    int64_t endTime = 0;
    FIELDS(UserBuffInfo, void, buffId, startTime, endTime)
};

struct UserAccountExp {
    int level = 0;
    int64_t exp = 0;
    FIELDS(UserAccountExp, void, level, exp)
};

// The buff lists are pairs of id and value; the four reward lists belong together entry by entry.
struct AwayGameTicket {
    int64_t ticketSn = 0;
    int ticketId = 0;
    int64_t poolSn = 0;
    int isBot = 0;  // 1: poolSn names the computer team
    std::string name;
    int battlePower = 0;
    std::vector<int> goodBuffId;
    std::vector<float> goodBuffValue;
    std::vector<int> badBuffId;
    std::vector<float> badBuffValue;
    int rewardGold = 0;
    int rewardCharacterExp = 0;
    std::vector<int> rewardProductType;
    std::vector<int> rewardItemId;
    std::vector<int> rewardCount;
    std::vector<int> rewardRate;  // tenths of a percent
    FIELDS(AwayGameTicket, void, ticketSn, ticketId, poolSn, isBot, name, battlePower, goodBuffId, goodBuffValue,
           badBuffId, badBuffValue, rewardGold, rewardCharacterExp, rewardProductType, rewardItemId, rewardCount,
           rewardRate)
};

struct RewardDatabase {
    std::vector<UserGoods> goodsList;
    std::vector<UserCharacterExp> characterList;
    std::vector<UserEquipItem> equipItemList;
    std::vector<UserSubItem> subItemList;
    std::vector<AwayGameTicket> ticketList;
    std::vector<UserBuffInfo> userBuffList;
    FIELDS(RewardDatabase, void, goodsList, characterList, equipItemList, subItemList, ticketList, userBuffList)
};

// A team as the server keeps it for matches against other players.
struct TeamInfo {
    int teamMarkId = 0;
    int battlePower = 0;
    int64_t placeNo1 = 0, placeNo2 = 0, placeNo3 = 0, placeNo4 = 0, placeNo5 = 0;
    int64_t leaderSn = 0;
    std::vector<UserCharacter> characters;
    std::vector<UserEquipItem> equip_items;
    FIELDS(TeamInfo, void, teamMarkId, battlePower, placeNo1, placeNo2, placeNo3, placeNo4, placeNo5, leaderSn,
           characters, equip_items)
};

// The reply to every purchase of slots.
struct ResSlotExpand {
    int slotCount = 0;  // expansions bought so far
    std::vector<UserGoods> goodsList;
    FIELDS(ResSlotExpand, void, slotCount, goodsList)
};

struct ResReward {
    RewardDatabase rewardDatabase;
    FIELDS(ResReward, void, rewardDatabase)
};

// What the end of a match reports in every mode.
struct ReqBattleEnd : ReqBase {
    int battleResult = 0;  // BattleResult
    BattleCounts battleCount{};
    FIELDS(ReqBattleEnd, ReqBase, battleResult, battleCount)
};

// What the end of a match brings in most modes.
struct ResBattleEnd {
    engine::Nested<UserAccountExp> userAccountExp;
    std::vector<UserCharacterExp> characterExp;
    RewardDatabase rewardDatabase;
    RewardDatabase accountRewardDatabase;  // for the account levels gained
    FIELDS(ResBattleEnd, void, userAccountExp, characterExp, rewardDatabase, accountRewardDatabase)
};

}  // namespace zorvane
