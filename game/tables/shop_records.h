#pragma once

#include "engine/base/fields.h"
#include "game/tables/numbered_fields.h"

namespace zorvane {

// Of three lists that go index for index, as far as all of them reach.
inline ProductAmounts amountsOf(const std::vector<int>& types, const std::vector<int>& ids,
                                const std::vector<int>& counts) {
    ProductAmounts amounts;
    for (size_t i = 0; i < types.size() && i < ids.size() && i < counts.size(); ++i)
        amounts.push_back({ProductType(types[i]), ids[i], counts[i]});
    return amounts;
}

// What a row with the three "Buy" fields gives.
template <class Listing>
ProductAmount boughtWith(const Listing& row) {
    return {ProductType(row.BuyProductType), row.BuyItemId, row.BuyItemCount};
}

// A shop tab of the shop window.
struct JShopInfo {
    int Id = 0;
    int SortId = 0;
    std::string ShopName;
    std::string ShopIcon;
    std::string ShopType;  // a ShopType
    int GroupId = 0;       // products shown
    std::string StartTime;
    std::string EndTime;
    std::string EventIcon;
    std::vector<int> TopBarGoodsId;
    std::deque<bool> TopBarGoodsShotCut;  // index for index with TopBarGoodsId
    bool IsView = false;

    FIELDS(JShopInfo, void, Id, SortId, ShopName, ShopIcon, ShopType, GroupId, StartTime, EndTime, EventIcon,
           TopBarGoodsId, TopBarGoodsShotCut, IsView)
};

// A product of a normal shop tab, bought with goods.
struct JShopNormal {
    int Id = 0;
    int GroupId = 0;  // of a shop tab, or a side-story chapter
    int SortId = 0;
    std::string ItemName;
    std::string ItemIcon;
    int PriceGoodsId = 0;
    int PriceGoodsCount = 0;
    int BuyProductType = 0;  // ProductType
    int BuyItemId = 0;
    int BuyItemCount = 0;
    std::string UnitString;
    int BuyMaxCount = 0;
    std::string ResetType;  // when the purchase count starts again
    std::string EventIcon;

    FIELDS(JShopNormal, void, Id, GroupId, SortId, ItemName, ItemIcon, PriceGoodsId, PriceGoodsCount, BuyProductType,
           BuyItemId, BuyItemCount, UnitString, BuyMaxCount, ResetType, EventIcon)
};
using JSubStoryShopData = JShopNormal;

// A paid-currency (blue coin) product, bought through the platform store.
struct JShopBlueCoin {
    int Id = 0;
    int GroupId = 0;
    int SortId = 0;
    std::string ItemName;
    std::string ItemIcon;
    std::string BillingKey;
    int PriceCount = 0;
    int BuyBlueCoin = 0;
    int BonusBlueCoin = 0;
    int BuyMaxCount = 0;
    std::string UnitString;
    std::string ResetType;
    std::string EventIcon;
    bool PlatformAOS = false;  // sold there
    bool PlatformIOS = false;
    bool PlatformONE = false;

    FIELDS(JShopBlueCoin, void, Id, GroupId, SortId, ItemName, ItemIcon, BillingKey, PriceCount, BuyBlueCoin,
           BonusBlueCoin, BuyMaxCount, UnitString, ResetType, EventIcon, PlatformAOS, PlatformIOS, PlatformONE)
};

// A page of the package shop.
struct JShopPackage {
    int Id = 0;
    int SortId = 0;
    std::string CategoryName;
    std::string CategoryImage;
    std::string BackGroundImage;
    int PackageId1 = 0, PackageId2 = 0, PackageId3 = 0, PackageId4 = 0;

    FIELDS(JShopPackage, void, Id, SortId, CategoryName, CategoryImage, BackGroundImage, PackageId1, PackageId2,
           PackageId3, PackageId4)
};

// A shop banner.
struct JShopBanner {
    int Id = 0;
    std::string Platform;
    std::string BannerImage;
    int ShopPackageId = 0;

    FIELDS(JShopBanner, void, Id, Platform, BannerImage, ShopPackageId)
};

// A level of the secret shop.
struct JSecretShopLevelData {
    int Id = 0;
    int CurrentLv = 0;
    int RequireAccountLevel = 0;

    FIELDS(JSecretShopLevelData, void, Id, CurrentLv, RequireAccountLevel)
};

// A product the secret shop can offer at a level.
struct JSecretShopListData {
    int Id = 0;
    int SecretShopLevel = 0;
    std::string ItemName;
    std::string ItemIcon;
    int PriceGoodsId = 0;
    int PriceGoodsCount = 0;
    int BuyProductType = 0;  // ProductType
    int BuyItemId = 0;
    int BuyItemCount = 0;
    std::string UnitString;
    int BuyMaxCount = 0;
    int Ratio = 0;  // weight

    FIELDS(JSecretShopListData, void, Id, SecretShopLevel, ItemName, ItemIcon, PriceGoodsId, PriceGoodsCount,
           BuyProductType, BuyItemId, BuyItemCount, UnitString, BuyMaxCount, Ratio)
};

// A package sold through the platform store. Its contents are the rows of its group in the table of its type.
struct JPackage {
    int Id = 0;
    std::string PackageName;
    std::string PackageDesc;
    std::string PackageIcon;
    std::string PackageType;  // NormalPackage, MonthPackage, RankUpPackage, GoldenPassPackage
    int PackageGroupId = 0;
    std::string BillingKey;
    int PriceCount = 0;
    int BuyMaxCount = 0;
    std::string ResetType;
    std::string StartTime;
    std::string EndTime;
    bool PlatformAOS = false;  // sold there
    bool PlatformIOS = false;
    bool PlatformONE = false;

    // `None` for an unknown kind.
    ShopType shopType() const {
        if (PackageType == "NormalPackage") return ShopType::PackageNormal;
        if (PackageType == "MonthPackage") return ShopType::PackageMonth;
        if (PackageType == "RankUpPackage") return ShopType::PackageRankUp;
        return PackageType == "GoldenPassPackage" ? ShopType::PackageGoldenPass : ShopType::None;
    }

    FIELDS(JPackage, void, Id, PackageName, PackageDesc, PackageIcon, PackageType, PackageGroupId, BillingKey,
           PriceCount, BuyMaxCount, ResetType, StartTime, EndTime, PlatformAOS, PlatformIOS, PlatformONE)
};

// One content entry of a normal package.
struct JPackageNormal {
    int Id = 0;
    int PackageGroupId = 0;
    int BuyProductType = 0;
    int BuyItemId = 0;
    int BuyItemCount = 0;

    FIELDS(JPackageNormal, void, Id, PackageGroupId, BuyProductType, BuyItemId, BuyItemCount)
};

// A monthly package: a first reward and a daily reward for a number of days.
struct JPackageMonth {
    int Id = 0;
    int PackageGroupId = 0;
    int RewardDayCount = 0;
    std::vector<int> FirstRewardProductType;
    std::vector<int> FirstRewardItemId;
    std::vector<int> FirstRewardItemCount;
    std::vector<int> DailyRewardProductType;
    std::vector<int> DailyRewardItemId;
    std::vector<int> DailyRewardItemCount;

    ProductAmounts firstRewards() const {
        return amountsOf(FirstRewardProductType, FirstRewardItemId, FirstRewardItemCount);
    }
    ProductAmounts dailyRewards() const {
        return amountsOf(DailyRewardProductType, DailyRewardItemId, DailyRewardItemCount);
    }

    FIELDS(JPackageMonth, void, Id, PackageGroupId, RewardDayCount, FirstRewardProductType, FirstRewardItemId,
           FirstRewardItemCount, DailyRewardProductType, DailyRewardItemId, DailyRewardItemCount)
};

// One step of a rank-up package: what it gives at an account level.
struct JPackageRankUp {
    int Id = 0;
    int PackageGroupId = 0;
    int AccountLevel = 0;
    std::vector<int> RewardProductType;
    std::vector<int> RewardItemId;
    std::vector<int> RewardItemCount;

    ProductAmounts rewards() const { return amountsOf(RewardProductType, RewardItemId, RewardItemCount); }

    FIELDS(JPackageRankUp, void, Id, PackageGroupId, AccountLevel, RewardProductType, RewardItemId, RewardItemCount)
};

// One content entry of a golden-pass package.
struct JPackageGoldenPass {
    int Id = 0;
    int PackageGroupId = 0;
    int BuyProductType = 0;
    int BuyItemId = 0;
    int BuyItemCount = 0;

    FIELDS(JPackageGoldenPass, void, Id, PackageGroupId, BuyProductType, BuyItemId, BuyItemCount)
};

// An account buff that a package grants.
struct JPackageBuff {
    int Id = 0;
    std::string PackageBuffName;
    std::string PackageBuffDesc;  // Value fills its {0}
    std::string PackageBuffIcon;
    std::string PackageBuffType;  // a BuffType
    int Value = 0;

    FIELDS(JPackageBuff, void, Id, PackageBuffName, PackageBuffDesc, PackageBuffIcon, PackageBuffType, Value)
};

// A time-limited package offer.
struct JTimePackage {
    int Id = 0;
    std::string CategoryImage;
    std::string BackGroundImage;
    int AchievementGroupId = 0;
    int Count = 0;
    int PackageID = 0;
    int BuyTime = 0;  // how long the offer stays open

    FIELDS(JTimePackage, void, Id, CategoryImage, BackGroundImage, AchievementGroupId, Count, PackageID, BuyTime)
};

// The product ids of the platform stores.
struct JBillingKey {
    std::string Id;
    std::string PlatformAOS;
    std::string PlatformIOS;
    std::string PlatformONE;

    FIELDS(JBillingKey, void, Id, PlatformAOS, PlatformIOS, PlatformONE)
};

// A draw banner.
struct JGacha_ConfigData {
    int Id = 0;
    int GachaType = 0;
    int ProbId = 0;
    int GachaSortNum = 0;
    std::string StartTime;
    std::string EndTime;
    int OneGachaGoodsId = 0;
    int OneGachaCost = 0;
    int TenGachaGoodsId = 0;
    int TenGachaCost = 0;
    std::string MainImage;
    std::string TabImage;
    int PickupProbId = 0;
    std::vector<int> PickupList;
    std::string MileageIcon;
    int AddMileage = 0;
    int MileageCount = 0;
    std::string MileageMsg1, MileageMsg2;

    FIELDS(JGacha_ConfigData, void, Id, GachaType, ProbId, GachaSortNum, StartTime, EndTime, OneGachaGoodsId,
           OneGachaCost, TenGachaGoodsId, TenGachaCost, MainImage, TabImage, PickupProbId, PickupList, MileageIcon,
           AddMileage, MileageCount, MileageMsg1, MileageMsg2)
};

// An item an item draw can give.
struct JGacha_ItemData {
    int Id = 0;
    int ProbId = 0;
    int ProductType = 0;
    int ItemId = 0;
    int ItemCount = 0;
    int Ratio = 0;  // weight
    int ItemGrade = 0;

    FIELDS(JGacha_ItemData, void, Id, ProbId, ProductType, ItemId, ItemCount, Ratio, ItemGrade)
};

// A line of a draw's published rates.
struct JGacha_ItemPreview {
    int Id = 0;
    int ProbId = 0;
    int Category = 0;
    std::string ItemIcon;
    std::string ItemName;
    int ItemCount = 0;
    int Ratio = 0;

    FIELDS(JGacha_ItemPreview, void, Id, ProbId, Category, ItemIcon, ItemName, ItemCount, Ratio)
};

// Chance of a rarity and grade in a draw group.
struct JGacha_ProbData {
    int Id = 0;
    int GachaGroupId = 0;
    int Rarity = 0;
    int Grade = 0;
    int Prob = 0;

    FIELDS(JGacha_ProbData, void, Id, GachaGroupId, Rarity, Grade, Prob)
};

// A character that the tutorial's draw can give.
struct JGacha_TutorialCharData {
    int Id = 0;
    int Rarity = 0;
    int Grade = 0;

    FIELDS(JGacha_TutorialCharData, void, Id, Rarity, Grade)
};

// Chances of the tutorial's draw.
struct JGacha_TutorialProbData {
    int Id = 0;
    int Rarity = 0;
    int Grade = 0;
    int Prob = 0;

    FIELDS(JGacha_TutorialProbData, void, Id, Rarity, Grade, Prob)
};

// A golden-pass season.
struct JGoldenPassData {
    int Id = 0;
    std::string GoldenPassLobbyButton;
    std::string GoldenPassTitleImg;
    std::string CharCutSceneResource;
    std::string BackGroundImg;
    int GoldenPassExp = 0;          // per pass level
    int NeedExpUpBlueJemCount = 0;  // gems for one pass level
    int RewardGroupId = 0;
    int MissionGroupId = 0;
    std::string PackageImg;
    int PackageId1 = 0, PackageId2 = 0;
    std::string StartTime;
    std::string EndTime;

    FIELDS(JGoldenPassData, void, Id, GoldenPassLobbyButton, GoldenPassTitleImg, CharCutSceneResource, BackGroundImg,
           GoldenPassExp, NeedExpUpBlueJemCount, RewardGroupId, MissionGroupId, PackageImg, PackageId1, PackageId2,
           StartTime, EndTime)
};

// A golden-pass mission.
struct JGoldenPassMissionData {
    int Id = 0;
    int MissionGroupId = 0;
    std::string MissionType;
    std::string MissionName;
    int MissionExp = 0;
    std::string ConditionType;
    int ConditionValue = 0;
    int Count = 0;
    int OpenContentsId = 0;
    std::string ShortCutId;
    std::string Depth1, Depth2;

    FIELDS(JGoldenPassMissionData, void, Id, MissionGroupId, MissionType, MissionName, MissionExp, ConditionType,
           ConditionValue, Count, OpenContentsId, ShortCutId, Depth1, Depth2)
};

// The rewards of one golden-pass level; the high ones need a paid pass.
struct JGoldenPassRewardData {
    int Id = 0;
    int RewardGroupId = 0;
    int RewardLevel = 0;
    int NormalRewardProductType1 = 0, NormalRewardItemId1 = 0, NormalRewardItemCount1 = 0;
    int NormalRewardProductType2 = 0, NormalRewardItemId2 = 0, NormalRewardItemCount2 = 0;
    int HighRewardProductType1 = 0, HighRewardItemId1 = 0, HighRewardItemCount1 = 0;
    int HighRewardProductType2 = 0, HighRewardItemId2 = 0, HighRewardItemCount2 = 0;

    FIELDS(JGoldenPassRewardData, void, Id, RewardGroupId, RewardLevel, NormalRewardProductType1, NormalRewardItemId1,
           NormalRewardItemCount1, NormalRewardProductType2, NormalRewardItemId2, NormalRewardItemCount2,
           HighRewardProductType1, HighRewardItemId1, HighRewardItemCount1, HighRewardProductType2, HighRewardItemId2,
           HighRewardItemCount2)
};

// A coupon.
struct JCouponData {
    int Id = 0;
    int CouponType = 0;
    int MaxCount = 0;
    std::string CouponName;
    std::string CouponDesc;
    std::vector<int> RewardProductType;
    std::vector<int> RewardItemId;
    std::vector<int> RewardItemCount;
    int PostExpiryHour = 0;
    std::string StartTime;
    std::string EndTime;

    FIELDS(JCouponData, void, Id, CouponType, MaxCount, CouponName, CouponDesc, RewardProductType, RewardItemId,
           RewardItemCount, PostExpiryHour, StartTime, EndTime)
};

}  // namespace zorvane
