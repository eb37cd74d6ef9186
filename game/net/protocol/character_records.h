/*
 * Holds the data for reading and changing characters, teams and collections. Lists arrive in full
 * or in pages, and later replies such as ResCharacterUpgrade bring only changes: the update
 * members hold records to store, the del members name what to remove. A client therefore has to
 * apply each reply to the lists it already keeps. Single records wrapped in Nested can be absent
 * and need a test first. Owned characters are named by a 64-bit Sn, while collections use int ids,
 * and the two must not be mixed.
 */
#pragma once

// Owned characters and their locker, teams, team marks and collections.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

struct TeamCollectionInfo {
    int teamId = 0;
    int collectionStar = 0;
    int reward = 0;
    FIELDS(TeamCollectionInfo, void, teamId, collectionStar, reward)
};

// Three parallel lists as comma-separated text: a character's id, whether it was owned, whether it was rewarded.
struct CharacterCollectionInfo {
    // The texts below are matched by position after splitting at the commas: the third entries of
    // hasCharacterList and rewardList belong to the third id in characterList. Dropping an entry
    // from one list shifts all that follow it.
    int collectionId = 0;
    std::string characterList;
    std::string hasCharacterList;
    std::string rewardList;
    FIELDS(CharacterCollectionInfo, void, collectionId, characterList, hasCharacterList, rewardList)
};

struct CollectionCharacterReward {
    int collectionId = 0;
    // Holds several ids despite its singular name, so one record can cover many characters of a
    // collection.
    std::vector<int> characterId;
    FIELDS(CollectionCharacterReward, void, collectionId, characterId)
};

using ReqCharacterList = ReqBase;

struct ResCharacterList {
    // If this is 100, ReqCharacterAppendList goes out with 100 and its reply, of this same type,
    // is added to the list; 0 ends the pages.
    int shouldRequestIndex = 0;  // above 0: ask for the next page with it
    std::vector<UserCharacter> characterList;
    FIELDS(ResCharacterList, void, shouldRequestIndex, characterList)
};

using ReqCharacterAppendList = ReqAppendList;

struct ReqCharacterLevelUp : ReqBase {
    int64_t characterSn = 0;
    // The materials are owned characters, not items, which is why the reply has a list of deleted
    // characters.
    std::vector<int64_t> materialSnList;
    FIELDS(ReqCharacterLevelUp, ReqBase, characterSn, materialSnList)
};

struct ResCharacterLevelUp {
    std::vector<int64_t> delCharacterList;
    engine::Nested<UserCharacter> updateCharacter;
    std::vector<UserGoods> updateGoodsList;
    FIELDS(ResCharacterLevelUp, void, delCharacterList, updateCharacter, updateGoodsList)
};

struct ReqCharacterSkillReinforce : ReqBase {
    int64_t characterSn = 0;
    int skillType = 0;
    FIELDS(ReqCharacterSkillReinforce, ReqBase, characterSn, skillType)
};

// Returns the four skill levels instead of a UserCharacter, so the client has to write them into
// the character that characterSn names. All four come back although the request picks one
// skillType.
struct ResCharacterSkillReinforce {
    int64_t characterSn = 0;
    int offenceSkillLevel = 0;
    int powerShootLevel = 0;
    int defenceSkillLevel = 0;
    int trenscendSkillLevel = 0;
    engine::Nested<UserGoods> updateGoods;
    FIELDS(ResCharacterSkillReinforce, void, characterSn, offenceSkillLevel, powerShootLevel, defenceSkillLevel,
           trenscendSkillLevel, updateGoods)
};

struct ReqCharacterUpgrade : ReqBase {
    int64_t characterSn = 0;
    UserGoods goodsList;  // the one price, despite its name
    std::vector<UserSubItem> subItemList;
    FIELDS(ReqCharacterUpgrade, ReqBase, characterSn, goodsList, subItemList)
};

struct ResCharacterUpgrade {
    engine::Nested<UserCharacter> updateCharacter;
    engine::Nested<UserGoods> updateGoods;
    // Sub-items that remain come as full records here, while those that are gone are just int keys
    // in delSubItemList. Both lists have to be applied.
    std::vector<UserSubItem> updateSubItemList;
    std::vector<int> delSubItemList;
    FIELDS(ResCharacterUpgrade, void, updateCharacter, updateGoods, updateSubItemList, delSubItemList)
};

struct ReqCharacterTranscend : ReqBase {
    int64_t characterSn = 0;
    // One character, where ReqCharacterLevelUp takes a list; the reply likewise has a single
    // delCharacterSn.
    int64_t materialSn = 0;
    UserGoods goodsList;  // the one price, despite its name
    std::vector<UserSubItem> subItemList;
    FIELDS(ReqCharacterTranscend, ReqBase, characterSn, materialSn, goodsList, subItemList)
};

struct ResCharacterTranscend {
    engine::Nested<UserCharacter> updateCharacter;
    int64_t delCharacterSn = 0;
    engine::Nested<UserGoods> updateGoods;
    std::vector<UserSubItem> updateSubItemList;
    std::vector<int> delSubItemList;
    FIELDS(ResCharacterTranscend, void, updateCharacter, delCharacterSn, updateGoods, updateSubItemList, delSubItemList)
};

struct ReqCharacterLock : ReqBase {
    int64_t characterSn = 0;
    // The state that is wanted, not a toggle, so sending the same request twice asks for the same
    // result.
    bool isLock = false;
    FIELDS(ReqCharacterLock, ReqBase, characterSn, isLock)
};

struct ResCharacterLock {
    engine::Nested<UserCharacter> updateCharacter;
    FIELDS(ResCharacterLock, void, updateCharacter)
};

struct ReqCharacterSell : ReqBase {
    std::vector<int64_t> sellCharacterSnList;
    FIELDS(ReqCharacterSell, ReqBase, sellCharacterSnList)
};

struct ResCharacterSell {
    // Remove characters by this list from the reply, not by the one that was sent.
    std::vector<int64_t> delCharacterSnList;
    RewardDatabase rewardDatabase;
    FIELDS(ResCharacterSell, void, delCharacterSnList, rewardDatabase)
};

struct ReqCharacterMain : ReqBase {
    int64_t beforeCharacterSn = 0;
    int64_t selectedCharacterSn = 0;
    FIELDS(ReqCharacterMain, ReqBase, beforeCharacterSn, selectedCharacterSn)
};

// The request names the old and the new main character, but there is room for only one here, so
// the client cannot refresh both from this reply.
struct ResCharacterMain {
    engine::Nested<UserCharacter> updateCharacter;
    FIELDS(ResCharacterMain, void, updateCharacter)
};

struct ReqCharacterSkillInitialization : ReqBase {
    int64_t characterSn = 0;
    FIELDS(ReqCharacterSkillInitialization, ReqBase, characterSn)
};

// Brings back goods only. The character's skill levels are not in the reply, so a client that
// shows them has to reset its own copy or fetch the character again.
struct ResCharacterSkillInitialization {
    // A list here, while most neighbouring replies hold one optional UserGoods under this name.
    std::vector<UserGoods> updateGoods;
    FIELDS(ResCharacterSkillInitialization, void, updateGoods)
};

struct ReqCharacterAwaken : ReqBase {
    int64_t characterSn = 0;
    int awakenSlot = 0;
    FIELDS(ReqCharacterAwaken, ReqBase, characterSn, awakenSlot)
};

struct ResCharacterAwaken {
    engine::Nested<UserCharacter> updateCharacter;
    engine::Nested<UserGoods> updateGoods;
    std::vector<UserSubItem> updateSubItemList;
    std::vector<int> delSubItemList;
    FIELDS(ResCharacterAwaken, void, updateCharacter, updateGoods, updateSubItemList, delSubItemList)
};

struct ReqCharacterExtract : ReqBase {
    int64_t characterSn = 0;
    FIELDS(ReqCharacterExtract, ReqBase, characterSn)
};

// The character is gone afterwards: delCharacterSn names it, and the goods and sub-items are what
// changed in exchange.
struct ResCharacterExtract {
    int64_t delCharacterSn = 0;
    engine::Nested<UserGoods> updateGoods;
    std::vector<UserSubItem> updateSubItemList;
    std::vector<int> delSubItemList;
    FIELDS(ResCharacterExtract, void, delCharacterSn, updateGoods, updateSubItemList, delSubItemList)
};

using ReqCharacterSlotExpand = ReqBase;
using ResCharacterSlotExpand = ResSlotExpand;

struct ReqCombineCharacterPiece : ReqBase {
    int itemId = 0;
    int makeItemCount = 0;
    FIELDS(ReqCombineCharacterPiece, ReqBase, itemId, makeItemCount)
};

struct ResCombineCharacterPiece {
    std::vector<UserGoods> goodsList;
    std::vector<UserSubItem> updateSubItemList;
    // Full UserSubItem records, not the int keys that delSubItemList holds in ResCharacterUpgrade,
    // so code written for one does not fit the other.
    std::vector<UserSubItem> delSubItemList;
    FIELDS(ResCombineCharacterPiece, void, goodsList, updateSubItemList, delSubItemList)
};

using ReqCharacterLockerList = ReqBase;

struct ResCharacterLockerList {
    // Named differently from the list in ResCharacterList although both hold UserCharacter, so
    // each reply needs its own reading code.
    std::vector<UserCharacter> userCharacterLocker;
    int shouldRequestIndex = 0;  // above 0: ask for the next page with it
    FIELDS(ResCharacterLockerList, void, userCharacterLocker, shouldRequestIndex)
};

using ReqCharacterLockerAppendList = ReqAppendList;

// ResCharacterLockerIn is empty, so the client has to move these characters between its own lists,
// and should keep the request's list until the reply arrives. ReqCharacterLockerOut works the same
// way in the other direction.
struct ReqCharacterLockerIn : ReqBase {
    std::vector<int64_t> updateLockerCharacterSnList;
    FIELDS(ReqCharacterLockerIn, ReqBase, updateLockerCharacterSnList)
};

using ResCharacterLockerIn = ResEmpty;

struct ReqCharacterLockerOut : ReqBase {
    std::vector<int64_t> updateCharacterSnList;
    FIELDS(ReqCharacterLockerOut, ReqBase, updateCharacterSnList)
};

using ResCharacterLockerOut = ResEmpty;
using ReqCharacterLockerSlotExpand = ReqBase;
using ResCharacterLockerSlotExpand = ResSlotExpand;
using ReqTeamList = ReqBase;

struct ResTeamList {
    std::vector<UserTeam> teamList;
    FIELDS(ResTeamList, void, teamList)
};

struct ReqTeamEdit : ReqBase {
    int teamNo = 0;
    int64_t leaderSn = 0;
    // Keep the zeros: 5001, 0, 5003 leaves the second place empty, while 5001, 5003 would move the
    // last character into it.
    std::vector<int64_t> teamCharacterSnList;  // by place, 0 for an empty one
    FIELDS(ReqTeamEdit, ReqBase, teamNo, leaderSn, teamCharacterSnList)
};

struct ResTeamEdit {
    engine::Nested<UserTeam> userTeam;
    FIELDS(ResTeamEdit, void, userTeam)
};

using ReqTeamSlotExpand = ReqBase;
using ResTeamSlotExpand = ResSlotExpand;
using ReqTeamMarkList = ReqBase;

struct ResTeamMarkList {
    std::vector<int> teamMarkList;
    FIELDS(ResTeamMarkList, void, teamMarkList)
};

struct ReqChangeTeamMark : ReqBase {
    int teamMarkId = 0;
    FIELDS(ReqChangeTeamMark, ReqBase, teamMarkId)
};

using ResChangeTeamMark = ResEmpty;

struct ReqChangeTeamName : ReqBase {
    std::string newTeamName;
    FIELDS(ReqChangeTeamName, ReqBase, newTeamName)
};

struct ResChangeTeamName {
    // The number of changes so far, as ResUserInfo::changeNameCount gives it at log-in; goodsList
    // covers what the change cost.
    int changeCount = 0;
    std::vector<UserGoods> goodsList;
    FIELDS(ResChangeTeamName, void, changeCount, goodsList)
};

using ReqCollectionList = ReqBase;

struct ResCollectionList {
    std::vector<TeamCollectionInfo> teamCollectionList;
    std::vector<CharacterCollectionInfo> characterCollectionList;
    FIELDS(ResCollectionList, void, teamCollectionList, characterCollectionList)
};

struct ReqCollectionCharacterReward : ReqBase {
    std::vector<CollectionCharacterReward> collectionList;
    FIELDS(ReqCollectionCharacterReward, ReqBase, collectionList)
};

struct ResCollectionCharacterReward {
    std::vector<UserGoods> updateGoodsList;
    // Has the same form as the list in the request, so the client can mark these characters as
    // rewarded in its collections.
    std::vector<CollectionCharacterReward> collectionList;
    FIELDS(ResCollectionCharacterReward, void, updateGoodsList, collectionList)
};

struct ReqCollectionTeamReward : ReqBase {
    int teamId = 0;
    FIELDS(ReqCollectionTeamReward, ReqBase, teamId)
};

// The reward is a team mark and not goods, so there is nothing here to add to the player's goods.
struct ResCollectionTeamReward {
    int teamMarkId = 0;
    FIELDS(ResCollectionTeamReward, void, teamMarkId)
};

}  // namespace zorvane
