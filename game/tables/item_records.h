#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// A kind of goods; `Id` is a `GoodsId`.
struct JGoodsData {
    int Id = 0;
    std::string NameId;
    std::string DescriptionId;
    std::string ItemIcon;

    FIELDS(JGoodsData, void, Id, NameId, DescriptionId, ItemIcon)
};

// An equipment item as the shop, the bag and owned items know it.
struct JItem_EquipData {
    int Id = 0;
    std::string NameId;
    std::string DescId;
    std::string ItemIcon;
    std::string EffectResource;
    int Rarity = 0;
    int Grade = 0;
    int Parts = 0;            // EquipParts
    int EquipExp = 0;         // given when it is fed to another
    int LevelUpGoldCost = 0;  // added to the price when it is fed to another
    int ComposeGoldCost = 0;
    int SellProductType = 0;  // ProductType
    int SellId = 0;
    int SellCount = 0;
    std::string MainStatType;   // an eCharacterStat; also the text key of its label
    std::vector<int> MainStat;  // per item level, from 1
    int RandomOptionCount = 0;
    int RandomOptionGroup = 0;  // OptionGroupId of JEquipOption
    std::string NodeType;       // node map of a ring
    std::string UpgradeType;
    int UpgradeId = 0;         // a JEquipUpgrade
    bool IsGrowStone = false;  // only feeds others
    bool AbleToGrow = false;
    int UsePersonId = 0;  // only this person wears it

    FIELDS(JItem_EquipData, void, Id, NameId, DescId, ItemIcon, EffectResource, Rarity, Grade, Parts, EquipExp,
           LevelUpGoldCost, ComposeGoldCost, SellProductType, SellId, SellCount, MainStatType, MainStat,
           RandomOptionCount, RandomOptionGroup, NodeType, UpgradeType, UpgradeId, IsGrowStone, AbleToGrow, UsePersonId)
};

// A material, badge, box or piece.
struct JItem_SubData {
    int Id = 0;
    std::string NameId;
    std::string DescriptionId;
    std::string ItemIcon;
    int SellGoldCost = 0;
    int MaxStack = 0;
    int TotalStack = 0;
    bool Sellable = false;
    std::string UseType;  // None, Badge, CombineItem, ChoiceCharacter, ChoiceItem, CharacterPiece, RandomBox
    int UseValue = 0;     // group that it opens
    int Rarity = 0;

    FIELDS(JItem_SubData, void, Id, NameId, DescriptionId, ItemIcon, SellGoldCost, MaxStack, TotalStack, Sellable,
           UseType, UseValue, Rarity)
};

// An away-game invitation ticket.
struct JItem_AwayGameData {
    int Id = 0;
    std::string NameId;
    std::string DescriptionId;
    std::string ItemIcon;
    int StadiumId = 0;
    int EnergyCount = 0;  // stamina
    int Zone = 0;
    int Grade = 0;
    int MatchMin = 0;
    int MatchMax = 0;
    int GoodAwayGameBuffGroup = 0;
    int GoodAwayGameBuffCount = 0;
    int BadAwayGameBuffGroup = 0;
    int BadAwayGameBuffCount = 0;
    int AwayGameRewardGroup = 0;
    int AwayGameRewardCount = 0;
    int RewardAccountExp = 0;
    std::string RewardCharacterExp;
    std::string RewardGold;
    int SellGoldCost = 0;
    int AwayGameExchangeSuccessProb = 0;
    int AwayGameExchangGoldCost = 0;
    bool Sellable = false;

    FIELDS(JItem_AwayGameData, void, Id, NameId, DescriptionId, ItemIcon, StadiumId, EnergyCount, Zone, Grade, MatchMin,
           MatchMax, GoodAwayGameBuffGroup, GoodAwayGameBuffCount, BadAwayGameBuffGroup, BadAwayGameBuffCount,
           AwayGameRewardGroup, AwayGameRewardCount, RewardAccountExp, RewardCharacterExp, RewardGold, SellGoldCost,
           AwayGameExchangeSuccessProb, AwayGameExchangGoldCost, Sellable)
};

// One buff an away game can put on a team.
struct JAwayGameBuffData {
    int Id = 0;
    int GroupId = 0;
    int TargetSetId = 0;  // a JTarget
    std::string StatType;
    float ValueMin = 0;
    float ValueMax = 0;
    std::string BuffText;

    FIELDS(JAwayGameBuffData, void, Id, GroupId, TargetSetId, StatType, ValueMin, ValueMax, BuffText)
};

// One possible reward of an away-game reward group.
struct JAwayGameRewardData {
    int Id = 0;
    int GroupId = 0;
    int RewardProductType = 0;
    int RewardItemId = 0;
    std::string RewardCount;
    std::string RewardRate;

    FIELDS(JAwayGameRewardData, void, Id, GroupId, RewardProductType, RewardItemId, RewardCount, RewardRate)
};

// The experience that equipment needs to leave a level.
struct JEquipExpData {
    int Id = 0;
    int Rarity = 0;
    int Grade = 0;
    int CurrentLv = 0;
    int RequireExp = 0;  // to leave CurrentLv

    FIELDS(JEquipExpData, void, Id, Rarity, Grade, CurrentLv, RequireExp)
};

// Price and chance of the step that leads to `Reinforce`.
struct JEquipReinforceData {
    int Id = 0;
    int Rarity = 0;
    int Grade = 0;
    int Reinforce = 0;
    int ReinforceProb = 0;  // percent
    int SubItemId1 = 0, SubItemCount1 = 0;
    int SubItemId2 = 0, SubItemCount2 = 0;
    int GoodsId = 0;
    int GoodsCost = 0;

    FIELDS(JEquipReinforceData, void, Id, Rarity, Grade, Reinforce, ReinforceProb, SubItemId1, SubItemCount1,
           SubItemId2, SubItemCount2, GoodsId, GoodsCost)
};

// A random option of equipment.
struct JEquipOptionData {
    int Id = 0;
    int OptionGroupId = 0;
    int GroupProb = 0;
    std::string StatType;  // a stat; also the text key of its label
    float StartSetValue = 0;
    float ValueRange1 = 0, ValueRange2 = 0, ValueRange3 = 0;
    float ValueProb1 = 0, ValueProb2 = 0, ValueProb3 = 0;
    float Term = 0;
    std::vector<float> ReinforceAddValue;  // per reinforcement step, from 1

    FIELDS(JEquipOptionData, void, Id, OptionGroupId, GroupProb, StatType, StartSetValue, ValueRange1, ValueRange2,
           ValueRange3, ValueProb1, ValueProb2, ValueProb3, Term, ReinforceAddValue)
};

// An equipment upgrade recipe.
struct JEquipUpgradeData {
    int Id = 0;
    std::string UpgradeType;
    std::vector<int> NeedEquipItem;  // equipment accepted as material
    int SubItemId1 = 0, SubItemCount1 = 0;
    int SubItemId2 = 0, SubItemCount2 = 0;
    int GoldCost = 0;

    FIELDS(JEquipUpgradeData, void, Id, UpgradeType, NeedEquipItem, SubItemId1, SubItemCount1, SubItemId2,
           SubItemCount2, GoldCost)
};

// An equipment production recipe.
struct JEquipProductionData {
    int Id = 0;
    int Parts = 0;
    int ResultEquipmentId = 0;
    int MaterialEquipmentRarity = 0;
    int MaterialEquipmentGrade = 0;
    int MaterialEquipmentLevel = 0;
    int MaterialEquipmentReinforce = 0;
    int MaterialSubItemId1 = 0, MaterialSubItemCount1 = 0;
    int MaterialSubItemId2 = 0, MaterialSubItemCount2 = 0;
    int MaterialSubItemId3 = 0, MaterialSubItemCount3 = 0;
    int GoodsId = 0;
    int GoodsCost = 0;

    FIELDS(JEquipProductionData, void, Id, Parts, ResultEquipmentId, MaterialEquipmentRarity, MaterialEquipmentGrade,
           MaterialEquipmentLevel, MaterialEquipmentReinforce, MaterialSubItemId1, MaterialSubItemCount1,
           MaterialSubItemId2, MaterialSubItemCount2, MaterialSubItemId3, MaterialSubItemCount3, GoodsId, GoodsCost)
};

// A node map of ring equipment.
struct JEquipNodeInfoData {
    int Id = 0;
    std::string NodeType;
    std::string NodeMapResource;
    std::string NodeTitleName;
    std::string NodeTitleIcon;

    FIELDS(JEquipNodeInfoData, void, Id, NodeType, NodeMapResource, NodeTitleName, NodeTitleIcon)
};

// One node of a ring's node map. Rings of a higher rarity than `Rarity`, or of that rarity from `Grade` on, have it.
struct JEquipNodeMapData {
    int Id = 0;
    std::string NodeType;
    int Num = 0;
    int Rarity = 0;
    int Grade = 0;
    bool StartNum = false;
    std::vector<int> OpenNum;       // nodes that it opens
    std::vector<int> ConditionNum;  // nodes that open it
    std::string NodeIcon;
    std::string StatName;  // an eCharacterStat
    float StatValue = 0;
    int SubItemId1 = 0, SubItemCount1 = 0;
    int SubItemId2 = 0, SubItemCount2 = 0;
    int SubItemId3 = 0, SubItemCount3 = 0;
    int GoldCost = 0;

    FIELDS(JEquipNodeMapData, void, Id, NodeType, Num, Rarity, Grade, StartNum, OpenNum, ConditionNum, NodeIcon,
           StatName, StatValue, SubItemId1, SubItemCount1, SubItemId2, SubItemCount2, SubItemId3, SubItemCount3,
           GoldCost)
};

// An equipment preset tab and the price of unlocking it.
struct JEquipmentPresetTabData {
    int Id = 0;
    int GroupId = 0;
    int EquipmentPresetTabUnlockItemType = 0;  // ProductType
    int EquipmentPresetTabUnlockItemId = 0;
    int EquipmentPresetTabUnlockItemCount = 0;

    FIELDS(JEquipmentPresetTabData, void, Id, GroupId, EquipmentPresetTabUnlockItemType, EquipmentPresetTabUnlockItemId,
           EquipmentPresetTabUnlockItemCount)
};

// An equipment preset slot and the price of unlocking it.
struct JEquipmentPresetSlotData {
    int Id = 0;
    int GroupId = 0;                            // its tab
    int EquipmentPresetSlotUnlockItemType = 0;  // ProductType
    int EquipmentPresetSlotUnlockItemId = 0;
    int EquipmentPresetSlotUnlockItemCount = 0;
    bool IsOpen = false;  // from the start

    FIELDS(JEquipmentPresetSlotData, void, Id, GroupId, EquipmentPresetSlotUnlockItemType,
           EquipmentPresetSlotUnlockItemId, EquipmentPresetSlotUnlockItemCount, IsOpen)
};

// Several badges make one better badge.
struct JCombineBadgeData {
    int Id = 0;
    int InputSubItemId = 0;
    int InputCount = 0;
    int OutputSubItemId = 0;
    int GoodsId = 0;
    int GoodsCost = 0;

    FIELDS(JCombineBadgeData, void, Id, InputSubItemId, InputCount, OutputSubItemId, GoodsId, GoodsCost)
};

// A material makes a reward.
struct JCombineItemData {
    int Id = 0;
    int MaterialSubItemId = 0;
    int MaterialCount = 0;
    int RewardProductType = 0;  // ProductType
    int RewardItemId = 0;
    int RewardItemCount = 0;
    int GoodsId = 0;
    int GoodsCost = 0;

    FIELDS(JCombineItemData, void, Id, MaterialSubItemId, MaterialCount, RewardProductType, RewardItemId,
           RewardItemCount, GoodsId, GoodsCost)
};

// Pieces of characters make a character, by the rarity of the pieces.
struct JCombineCharacterPieceData {
    int Id = 0;
    int InputRarity = 0;
    int InputCount = 0;
    int OutputRarity = 0;
    std::string OutputIconImg;
    int GoodsId = 0;
    int GoodsCost = 0;

    FIELDS(JCombineCharacterPieceData, void, Id, InputRarity, InputCount, OutputRarity, OutputIconImg, GoodsId,
           GoodsCost)
};

// One character that a selection box offers.
struct JChoiceCharacterData {
    int Id = 0;
    int GroupId = 0;  // the id of the box
    int CharId = 0;
    int TranscendGrade = 0;
    int Lv = 0;

    FIELDS(JChoiceCharacterData, void, Id, GroupId, CharId, TranscendGrade, Lv)
};

// One item that a selection box offers.
struct JChoiceItemData {
    int Id = 0;
    int GroupId = 0;  // the id of the box
    int Type = 0;     // ProductType
    int EquipmentLv = 0;
    int ItemId = 0;
    int ItemCount = 0;

    FIELDS(JChoiceItemData, void, Id, GroupId, Type, EquipmentLv, ItemId, ItemCount)
};

// A reward as it is shown to the player; the server decides what is given.
struct JRewardData {
    int Id = 0;
    int GoodsId1 = 0, GoodsCount1Min = 0, GoodsCount1Max = 0;
    int GoodsId2 = 0, GoodsCount2Min = 0, GoodsCount2Max = 0;
    int GoodsId3 = 0, GoodsCount3Min = 0, GoodsCount3Max = 0;
    int AccountEXP = 0;
    int CharacterEXP = 0;
    int RewardGroup1 = 0, ItemCount1Min = 0, ItemCount1Max = 0, ItemRate1 = 0;  // shown without a count
    int RewardGroup2 = 0, ItemCount2Min = 0, ItemCount2Max = 0, ItemRate2 = 0;
    int RewardGroup3 = 0, ItemCount3Min = 0, ItemCount3Max = 0, ItemRate3 = 0;
    int CharItemId1 = 0, CharCount1Min = 0, CharCount1Max = 0, CharRate1 = 0;
    int CharItemId2 = 0, CharCount2Min = 0, CharCount2Max = 0, CharRate2 = 0;
    int CharItemId3 = 0, CharCount3Min = 0, CharCount3Max = 0, CharRate3 = 0;
    int EquipItemId1 = 0, EquipCount1Min = 0, EquipCount1Max = 0, EquipRate1 = 0;
    int EquipItemId2 = 0, EquipCount2Min = 0, EquipCount2Max = 0, EquipRate2 = 0;
    int EquipItemId3 = 0, EquipCount3Min = 0, EquipCount3Max = 0, EquipRate3 = 0;
    int SubtemId1 = 0, SubCount1Min = 0, SubCount1Max = 0, SubRate1 = 0;
    int SubtemId2 = 0, SubCount2Min = 0, SubCount2Max = 0, SubRate2 = 0;
    int SubtemId3 = 0, SubCount3Min = 0, SubCount3Max = 0, SubRate3 = 0;

    FIELDS(JRewardData, void, Id, GoodsId1, GoodsCount1Min, GoodsCount1Max, GoodsId2, GoodsCount2Min, GoodsCount2Max,
           GoodsId3, GoodsCount3Min, GoodsCount3Max, AccountEXP, CharacterEXP, RewardGroup1, ItemCount1Min,
           ItemCount1Max, ItemRate1, RewardGroup2, ItemCount2Min, ItemCount2Max, ItemRate2, RewardGroup3, ItemCount3Min,
           ItemCount3Max, ItemRate3, CharItemId1, CharCount1Min, CharCount1Max, CharRate1, CharItemId2, CharCount2Min,
           CharCount2Max, CharRate2, CharItemId3, CharCount3Min, CharCount3Max, CharRate3, EquipItemId1, EquipCount1Min,
           EquipCount1Max, EquipRate1, EquipItemId2, EquipCount2Min, EquipCount2Max, EquipRate2, EquipItemId3,
           EquipCount3Min, EquipCount3Max, EquipRate3, SubtemId1, SubCount1Min, SubCount1Max, SubRate1, SubtemId2,
           SubCount2Min, SubCount2Max, SubRate2, SubtemId3, SubCount3Min, SubCount3Max, SubRate3)
};

// A reward shown as one entry; the server decides what it contains.
struct JRewardGroupData {
    int Id = 0;
    std::string DisplayIcon;
    std::string NameId;
    std::string DiscriptionId;
    int ProductType = 0;
    std::vector<int> ClassRarity;
    std::vector<int> NormalGrade;
    std::vector<int> HighGrade;
    std::vector<int> HeroicGrade;
    std::vector<int> LegendGrade;
    std::vector<int> RandomItemId;
    std::vector<int> RandomItemRatio;
    std::vector<int> RandomItemCount;
    std::vector<int> FixItemId;
    std::vector<int> FixItemRatio;
    std::vector<int> FixitemCount;

    FIELDS(JRewardGroupData, void, Id, DisplayIcon, NameId, DiscriptionId, ProductType, ClassRarity, NormalGrade,
           HighGrade, HeroicGrade, LegendGrade, RandomItemId, RandomItemRatio, RandomItemCount, FixItemId, FixItemRatio,
           FixitemCount)
};

}  // namespace zorvane
