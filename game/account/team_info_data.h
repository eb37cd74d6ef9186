#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/net/protocol/enums.h"

namespace zorvane {

struct FriendInfo;
struct ResUserInfo;
struct UserExpCharacterInfoData;
struct UserGoods;

struct UserGoodsData {
    GoodsId goodsId = GoodsId::NONE;
    int goodsCount = 0;
    int64_t lastUpdateTime = 0;  // ticks of the server; of goods that recover, the last step
};

// The main goods at one moment.
struct zvGoods {
    int Gold = 0;
    int Shoes = 0;
    int64_t ShoesUpTime = 0;
    int BlueGem = 0;
    int FreeBludGem = 0;
    int SkillPoint = 0;
    int FriendshipPoint = 0;
    int WeeklyTicket = 0;
    int TowerTicket = 0;
    int FriendGachaTicket = 0;
    int NormalGachaTicket = 0;

    void AddGoods(const zvGoods& other);
};

// A sign-in that the account is linked with.
struct UserAccountLinkData {
    int ProviderType = 0;
    std::string ProviderUserNo;
    std::string ProviderEmail;
    int64_t CreateTime = 0;
};

struct UserInfoData {
    int64_t Sn = 0;
    std::string Name;
    int Exp = 0;  // gained in all
    int TrainingBallCurrent = 0;
    int Level = 1;
    int TeamMark = 1;
    int64_t TeamExpUpStartTime = 0, TeamExpUpEndTime = 0;
    int TeamExpUp = 0;
    int64_t CharacterExpUpStartTime = 0, CharacterExpUpEndTime = 0;
    int CharacterExpUp = 0;
    int64_t GoldUpStartTime = 0, GoldUpEndTime = 0;
    int GoldUp = 0;
    int TeamMarkHistory = 0;
    int CurrentCharacterSlot = 0;
    int CurrentInventorySlot = 0;
    int CurrentInvitationSlot = 0;
    int CurrentLockerCharacterSlot = 0;
    int CurrentLockerEquipSlot = 0;
    std::map<GoodsId, UserGoodsData> DicGoods;
    bool IsGM = false;
    int MainLeagueType = 0;
    int PlayTime = 0;
    int LuckyTimeReward = 0;
    std::vector<UserAccountLinkData> UserAccountLinkList;
    bool IsPushAgree = false;
    bool IsNightPushAgree = false;
    bool IsReview = false;
    int MaxFriend = 0;
    int MaxShoes = 0;  // stamina
    int64_t ShoesUpTime = 0;
    int64_t LoginTime = 0;
    int64_t LogoutTime = 0;
};

// The header of the account: who the player is, what goods they hold and how many slots they have. It answers before
// any reply has come, too.
class TeamInfoData : public UserInfoData {
public:
    int RaidMedal = 0;
    bool m_isInit = false;  // the log-in has filled it
    int characterSlotExpandCount = 0;
    int inventorySlotExpandCount = 0;
    int teamSlotExpandCount = 0;
    std::string friendCode;
    int tutorialStep = 0;
    int ticketSlotExpandCount = 0;
    int changeNameCount = 0;
    bool isOptionCharLock = true;
    bool isOptionEquipLock = true;
    int lockerCharSlotExpandCount = 0;
    int lockerEquipSlotExpandCount = 0;
    std::shared_ptr<FriendInfo> SupporterInfo;  // chosen for the next battle

    void ConvertUserInfo(const ResUserInfo& reply);

    // Take how many expansions were bought and give the slots that makes.
    int UpdateExpandCharSlot(int expansions);
    int UpdateExpandInventorySlot(int expansions);
    int UpdateExpandInvitationSlot(int expansions);
    int UpdateExpandLockerCharSlot(int expansions);
    int UpdateExpandLockerEquipSlot(int expansions);

    // Take a total that the server states and give what was gained, below 0 for a loss. They differ in a record without
    // a time: the first forgets the time held, the second keeps it.
    int ConvertGoodsInfo(const UserGoods& total);
    int SetGoodsData(const UserGoods& total, bool isAdd = false);
    void SetGoodsData(GoodsId goods, int count);
    void SetGoodsData(const zvGoods& snapshot, bool isAdd);
    void SetShoesUpdate(int count, int64_t recoveryTime);
    // False when there are too few.
    bool UserSkillPoint(int points);

    // Paid and free gems answer as one sum for either id; the second tells them apart.
    int GetGoodsCount(GoodsId goods) const;
    int GetRealGoodsCount(GoodsId goods) const;
    int GetBlueCoinTotal() const { return GetGoodsCount(GoodsId::BLUE_GEM); }

    void UpdateMaxShoes();
    // The experience that reaching the level takes in all.
    static int GetAccountExpByLevel(int level);
    static int GetAccountLevelByExp(int exp);

    const std::vector<std::shared_ptr<UserExpCharacterInfoData>>& GetExpCharacterDataList() const {
        return m_ExpCharacterDataList;
    }

private:
    UserGoodsData& goods(GoodsId id);

    std::vector<std::shared_ptr<UserExpCharacterInfoData>> m_ExpCharacterDataList;
};

}  // namespace zorvane
