/*
 * Keeps one list of tables and expands it at compile time into the enum of tables, the
 * declarations of their records and the map from a table to its record type. TABLES takes the name
 * of a macro and applies it to the arguments of each line; a user defines that macro, expands the
 * list and undefines it again. The order of the expansions matters, since the map names both the
 * enum members and the declared records. tableInfo expands the same list into an array indexed by
 * the enum, so the numbers must run from 0 in line order without a gap.
 */
#pragma once

// The list of the design tables; everything else that knows them is made from it. A table is named like its text
// asset. Adding one takes a line here and a record.

namespace zorvane {

// clang-format off

// X(number, table, record of a row, key, look-up by key where the game has one). The key is a field of the record;
// the rows of a record without one are numbered by their position, from 0.
#define TABLES(X)                                                                                              \
    X(0, JBgm, JBgmData, Id, GetBgmData)                                                                       \
    X(1, JLocalize_Common, JLocalizeData, Id)                                                                  \
    X(2, JLocalize_UI, JLocalizeData, Id)                                                                      \
    X(3, JMiniGame, JMiniGameData, Id, GetMiniGameData)                                                        \
    X(4, JAccountInfo, JAccountInfoData, Id, GetAccountInfoData)                                               \
    X(5, JAchievement, JAchievementData, Id, GetAchievementData)                                               \
    X(6, JAdMobMain, JAdMobMainData, Id, GetAdMobMainData)                                                     \
    X(7, JAdMobReward, JAdMobRewardData, Id)                                                                   \
    X(8, JAi, JAIData, Id, GetAiData)                                                                          \
    X(9, JAnimationEffect, JAnimationEffectData, Id, GetAnimationEffectData)                                   \
    X(10, JArbeit, JArbeitData, Id, GetArbeitData)                                                             \
    X(11, JArbeitDescription, JArbeitDescriptionData, Id, GetArbeitDescriptionData)                            \
    X(12, JArbeitLevel, JArbeitLevelData, Id, GetArbeitLevelData)                                              \
    X(13, JArbeitReward, JArbeitRewardData, Id, GetArbeitRewardData)                                           \
    X(14, JArbeitSetting, JArbeitSettingData, Id)                                                              \
    X(15, JAthletic, JAthleticData, Id, GetAthleticData)                                                       \
    X(16, JAthleticLevel, JAthleticLevelData, Id, GetAthleticLevelData)                                        \
    X(17, JAthleticReward, JAthleticRewardData, Id, GetAthleticRewardData)                                     \
    X(18, JAttendanceInfo, JAttendanceInfoData, Id)                                                            \
    X(19, JAttendanceReward, JAttendanceRewardData, Id)                                                        \
    X(20, JAwayGameBuff, JAwayGameBuffData, Id, GetAwayGameBuffData)                                           \
    X(21, JAwayGameReward, JAwayGameRewardData, Id, GetJAwayGameRewardData)                                    \
    X(22, JBillingKey, JBillingKey, Id, GetBillingKeyData)                                                     \
    X(23, JBlockSpawn, JBlockSpawnData, Id, GetBlockSpawnData)                                                 \
    X(24, JChallengeTower, JChallengeTowerData, Id, GetChallengeTowerData)                                     \
    X(25, JCharacter, JCharacterData, Id, GetCharacterData)                                                    \
    X(26, JCharacterAwaken, JCharacterAwakenData, Id, GetCharacterAwakenData)                                  \
    X(27, JCharacterExp, JCharacterExpData, Id)                                                                \
    X(28, JCharacterPieceExtract, JCharacterPieceExtractData, Id, GetCharacterPieceExtractData)                \
    X(29, JCharacterTranscendUp, JCharacterTranscendUpData, Id)                                                \
    X(30, JCharacterUpGrade, JCharacterUpGradeData, Id)                                                        \
    X(31, JChoiceAttendanceInfo, JChoiceAttendanceInfoData, Id)                                                \
    X(32, JChoiceAttendanceReward, JChoiceAttendanceRewardData, Id)                                            \
    X(33, JChoiceCharacter, JChoiceCharacterData, Id)                                                          \
    X(34, JChoiceItem, JChoiceItemData, Id)                                                                    \
    X(35, JClubBattleArea, JClubBattleAreaData, Id, GetClubBattleAreaData)                                     \
    X(36, JClubBattleResult, JClubBattleResultData, Id, GetClubBattleResultData)                               \
    X(37, JClubBattleSet, JClubBattleSetData, ByPosition)                                                      \
    X(38, JClubHistoryLog, JClubHistoryLogData, Id, GetClubHistoryLogData)                                     \
    X(39, JClubLevel, JClubLevelData, Id, GetClubLevelData)                                                    \
    X(40, JClubMark, JClubMarkData, Id, GetClubMarkData)                                                       \
    X(41, JClubMission, JClubMissionData, Id, GetClubMissionData)                                              \
    X(42, JClubRankingReward, JClubRankingRewardData, Id, GetClubRankingRewardData)                            \
    X(43, JClubSearchCondition, JClubSearchConditionData, Id, GetClubSearchConditionData)                      \
    X(44, JClubSetting, JClubSettingData, ByPosition)                                                          \
    X(45, JCollectionData, JCollectionDataData, Id, GetCollectionData)                                         \
    X(46, JCollectionReward, JCollectionRewardData, Id, GetCollectionRewardData)                               \
    X(47, JCollectionTeam, JCollectionTeamData, Id, GetCollectionTeamData)                                     \
    X(48, JCombineBadge, JCombineBadgeData, Id)                                                                \
    X(49, JCombineCharacterPiece, JCombineCharacterPieceData, Id)                                              \
    X(50, JCombineItem, JCombineItemData, Id)                                                                  \
    X(51, JCommodity_TopBar, JCommodity_TopBarData, Id, GetCommodity_TopBarData)                               \
    X(52, JCoupon, JCouponData, Id)                                                                            \
    X(53, JDailyMission, JDailyMissionData, Id, GetDailyMissionData)                                           \
    X(54, JEnemy, JEnemyData, Id, GetEnemyData)                                                                \
    X(55, JEquipExp, JEquipExpData, Id, GetEquipExpData)                                                       \
    X(56, JEquipmentPresetSlot, JEquipmentPresetSlotData, Id, GetPresetSlotData)                               \
    X(57, JEquipmentPresetTab, JEquipmentPresetTabData, Id)                                                    \
    X(58, JEquipNodeInfo, JEquipNodeInfoData, Id)                                                              \
    X(59, JEquipNodeMap, JEquipNodeMapData, Id, GetEquipNodeMapData)                                           \
    X(60, JEquipOption, JEquipOptionData, Id, GetEquipOptionData)                                              \
    X(61, JEquipProduction, JEquipProductionData, Id, GetEquipProductionData)                                  \
    X(62, JEquipReinforce, JEquipReinforceData, Id)                                                            \
    X(63, JEquipUpgrade, JEquipUpgradeData, Id, GetEquipUpgradeData)                                           \
    X(64, JFriend, JFriendData, ByPosition, GetFriendData)                                                     \
    X(65, JGacha_Config, JGacha_ConfigData, Id, GetGatchaConfigData)                                           \
    X(66, JGacha_Item, JGacha_ItemData, Id, GetGatchaItemData)                                                 \
    X(67, JGacha_ItemPreview, JGacha_ItemPreview, Id)                                                          \
    X(68, JGacha_Prob, JGacha_ProbData, Id, GetGatchaProb)                                                     \
    X(69, JGacha_TutorialChar, JGacha_TutorialCharData, Id, GetGatchaTutorialCharData)                         \
    X(70, JGacha_TutorialProb, JGacha_TutorialProbData, Id, GetGatchaTutorialProb)                             \
    X(71, JGameFormula, JGameFormulaData, ByPosition)                                                          \
    X(72, JGameTipCategory, JGameTipCategoryData, Id, GetGameTipCategoryData)                                  \
    X(73, JGameTipGroup, JGameTipGroupData, Id, GetGameTipGroupData)                                           \
    X(74, JGlobalData, JGlobalDataData, ByPosition)                                                            \
    X(75, JGoldenPass, JGoldenPassData, Id, GetGoldenPassData)                                                 \
    X(76, JGoldenPassMission, JGoldenPassMissionData, Id, GetGoldenPassMissionData)                            \
    X(77, JGoldenPassReward, JGoldenPassRewardData, Id, GetGoldenPassRewardData)                               \
    X(78, JGoods, JGoodsData, Id, GetGoodsData)                                                                \
    X(79, JGuideMission, JGuideMissionData, Id, GetGuideData)                                                  \
    X(80, JGuideMissionList, JGuideMissionListData, Id, GetGuideMissionData)                                   \
    X(81, JGuideMissionReward, JGuideMissionRewardData, Id, GetGuideMissionRewardData)                         \
    X(82, JItem_AwayGame, JItem_AwayGameData, Id, GetItemAwayGameData)                                         \
    X(83, JItem_Equip, JItem_EquipData, Id, GetItemEquipData)                                                  \
    X(84, JItem_Sub, JItem_SubData, Id, GetItemSubData)                                                        \
    X(85, JLoading, JLoadingData, Id)                                                                          \
    X(86, JLobbyBanner, JLobbyBanner, Id)                                                                      \
    X(87, JLocalize_Arbeit, JLocalizeData, Id)                                                                 \
    X(88, JLocalize_AwayGameBuff, JLocalizeData, Id)                                                           \
    X(89, JLocalize_Character, JLocalizeData, Id)                                                              \
    X(90, JLocalize_GameTip, JLocalizeData, Id)                                                                \
    X(91, JLocalize_Goods, JLocalizeData, Id)                                                                  \
    X(92, JLocalize_Item_Equip, JLocalizeData, Id)                                                             \
    X(93, JLocalize_Item_Sub, JLocalizeData, Id)                                                               \
    X(94, JLocalize_Mission, JLocalizeData, Id)                                                                \
    X(95, JLocalize_Quest, JLocalizeData, Id)                                                                  \
    X(96, JLocalize_RelayGameBuff, JLocalizeData, Id)                                                          \
    X(97, JLocalize_RewardGroup, JLocalizeData, Id)                                                            \
    X(98, JLocalize_SkillDes, JLocalizeData, Id)                                                               \
    X(99, JLocalize_Stadium, JLocalizeData, Id)                                                                \
    X(100, JLocalize_StoryMode, JLocalizeData, Id)                                                             \
    X(101, JLocalize_StoryModeDialogGroup, JLocalizeData, Id)                                                  \
    X(102, JLocalize_StoryModeName, JLocalizeData, Id)                                                         \
    X(103, JLocalize_StoryWorld, JLocalizeData, Id)                                                            \
    X(104, JLocalize_TeamName, JLocalizeData, Id)                                                              \
    X(105, JLocalize_Tutorial, JLocalizeData, Id)                                                              \
    X(106, JMainLeague, JMainLeagueData, Id, GetMainLeagueData)                                                \
    X(107, JMainLeagueEnemy, JMainLeagueEnemyData, Id, GetMainLeagueEnemyData)                                 \
    X(108, JMainLeagueGrade, JMainLeagueGradeData, Id, GetMainLeagueGradeData)                                 \
    X(109, JMainLeagueTier, JMainLeagueTierData, Id, GetMainLeagueTierData)                                    \
    X(110, JMainLeagueWin, JMainLeagueWinData, Id, GetMainLeagueWinData)                                       \
    X(111, JMissionInfo, JMissionInfoData, ByPosition, GetMissionInfoData)                                     \
    X(112, JMonthlyMission, JDailyMissionData, Id, GetMonthlyMissionData)                                      \
    X(113, JOpenContents, JOpenContentsData, Id, GetOpenContentsData)                                          \
    X(114, JPackage, JPackage, Id, GetPackageData)                                                             \
    X(115, JPackageBuff, JPackageBuff, Id, GetPackageBuffData)                                                 \
    X(116, JPackageGoldenPass, JPackageGoldenPass, Id)                                                         \
    X(117, JPackageMonth, JPackageMonth, Id, GetPackageMonthData)                                              \
    X(118, JPackageNormal, JPackageNormal, Id, GetPackageNormalData)                                           \
    X(119, JPackageRankUp, JPackageRankUp, Id, GetPackageRankUpData)                                           \
    X(120, JPersonalCombination, JPersonalCombinationData, Id, GetPersonalCombinationData)                     \
    X(121, JQuest, JQuestData, Id, GetQuestData)                                                               \
    X(122, JQuestMission, JQuestMissionData, Id, GetQuestMissionData)                                          \
    X(123, JRaidBossAiIcon, JUnreadData, Id)                                                                   \
    X(124, JRaidOpenTimeSetting, JRaidOpenTimeSettingData, Id)                                                 \
    X(125, JRaidRank, JRaidRankData, Id, GetRaidRankData)                                                      \
    X(126, JRaidStadium, JRaidStadiumData, Id)                                                                 \
    X(127, JRaidStage, JRaidStageData, Id, GetRaidStageData)                                                   \
    X(128, JRelayGameChapter, JUnreadData, Id)                                                                 \
    X(129, JRelayGameCheerBuff, JRelayGameCheerBuffData, Id, GetRelayGameCheerBuffData)                        \
    X(130, JRelayGameCheerCard, JRelayGameCheerCardData, Id, GetRelayGameCheerCardData)                        \
    X(131, JRelayGameEnemy, JRelayGameEnemyData, Id, GetRelayGameEnemyData)                                    \
    X(132, JRelayGameReward, JUnreadData, Id)                                                                  \
    X(133, JRelayGameShop, JRelayGameShopData, Id, GetRelayGameShopData)                                       \
    X(134, JRelayGameStage, JRelayGameStageData, Id, GetRelayGameStageData)                                    \
    X(135, JReward, JRewardData, Id, GetRewardData)                                                            \
    X(136, JRewardGroup, JRewardGroupData, Id, GetRewardGroupData)                                             \
    X(137, JSecretShopLevel, JSecretShopLevelData, Id, GetSecretShopLevelData)                                 \
    X(138, JSecretShopList, JSecretShopListData, Id, GetSecretShopListData)                                    \
    X(139, JShopBanner, JShopBanner, Id, GetShopBannerData)                                                    \
    X(140, JShopBlueCoin, JShopBlueCoin, Id, GetShopBlueCoinData)                                              \
    X(141, JShopInfo, JShopInfo, Id, GetShopInfoData)                                                          \
    X(142, JShopNormal, JShopNormal, Id, GetShopNormalData)                                                    \
    X(143, JShopPackage, JShopPackage, Id, GetShopPackageData)                                                 \
    X(144, JSkill_Common, JSkill_CommonData, Id, GetSkill_CommonData)                                          \
    X(145, JSkill_Defence, JSkill_CommonData, Id, GetSkill_DefenceData)                                        \
    X(146, JSkill_Double, JSkill_CommonData, Id, GetSkill_DoubleData)                                          \
    X(147, JSkill_GrowInfo, JSkill_GrowInfoData, ByPosition)                                                   \
    X(148, JSkill_Leader, JSkill_CommonData, Id, GetSkill_LeaderData)                                          \
    X(149, JSkill_Power, JSkill_CommonData, Id, GetSkill_PowerData)                                            \
    X(150, JSkill_Special, JSkill_CommonData, Id, GetSkill_SpecialData)                                        \
    X(151, JSKill_Team, JSkill_CommonData, Id, GetSKill_TeamData)                                              \
    X(152, JSkill_Transcend, JSkill_CommonData, Id, GetSkill_TranscendData)                                    \
    X(153, JSkill_TranscendGrowInfo, JSkill_TranscendGrowInfoData, ByPosition, GetSkill_TranscendGrowInfoData) \
    X(154, JSocialAchievement, JSocialAchievementData, Id, GetSocialAchievement)                               \
    X(155, JStadium, JStadiumData, Id, GetStadiumData)                                                         \
    X(156, JStarclearCondition, JStarclearConditionData, ClearConditionType, GetStarclearConditionData)        \
    X(157, JStoryModeCharList, JStoryModeCharListData, Id, GetStoryModeCharListData)                           \
    X(158, JStoryModeDialog, JStoryModeDialogData, Id, GetStoryModeDialogData)                                 \
    X(159, JStoryModeDialogGroup, JStoryModeDialogGroupData, Id)                                               \
    X(160, JStoryStage, JStoryStageData, Id, GetStoryStageData)                                                \
    X(161, JStoryWorld, JStoryWorldData, Id, GetStoryWorldData)                                                \
    X(162, JStringFilter, JStringFilterData, Id)                                                               \
    X(163, JSubStory, JSubStoryData, ByPosition)                                                               \
    X(164, JSubStoryShop, JShopNormal, Id)                                                                     \
    X(165, JSubStoryStage, JSubStoryStageData, Id, GetSubStoryStageData)                                       \
    X(166, JSupporterCheer, JSupporterCheerData, ByPosition)                                                   \
    X(167, JTarget, JTargetData, Id, GetTargetData)                                                            \
    X(168, JTeamChallenge, JTeamChallengeData, Id, GetTeamChallengeData)                                       \
    X(169, JTeamCombination, JTeamCombinationData, Id, GetTeamCombinationData)                                 \
    X(170, JTeamMark, JTeamMarkData, Id, GetTeamMarkData)                                                      \
    X(171, JTimePackage, JTimePackage, Id, GetTimePackageData)                                                 \
    X(172, JTutorial, JTutorialData, Id, GetTutorialData)                                                      \
    X(173, JTutorialStage, JTutorialStageData, Id, GetTutorialStageData)                                       \
    X(174, JUndergroundStadium, JUndergroundStadiumData, Id, GetUnderGroundStadiumData)                        \
    X(175, JWeeklyGame, JWeeklyGameData, Id, GetWeeklyGameData)                                                \
    X(176, JWeeklyGameStage, JWeeklyGameStageData, Id, GetWeeklyGameStageData)                                 \
    X(177, JWeeklyMission, JDailyMissionData, Id, GetWeeklyMissionData)

// clang-format on

#define TABLE_MEMBER(number, table, ...) table = number,
// Expands to JBgm = 0, JLocalize_Common = 1 and so on up to JWeeklyMission = 177, after which MAX
// becomes 178. MAX is the last line's number plus one, so it equals the count of tables while the
// numbers run without a gap. If a line numbered 13 were taken out and the rest left as they are,
// table 14 would get the description of table 15 from tableInfo, because the array closes up and
// the enum does not. The enum is scoped, which lets a table and its record share a name, as
// JBillingKey does.
enum class TABLEDATA : int { TABLES(TABLE_MEMBER) MAX };
#undef TABLE_MEMBER

// The records are declared and not defined here, so this header needs none of the record headers.
// Code that reads a field of a record or needs its size has to include the header that defines it;
// naming the type or holding a pointer to it works without. A record must be a struct in this
// namespace to match the declaration.
#define TABLE_RECORD(number, table, record, ...) struct record;
// Several tables share a record, so some structs are declared more than once: JLocalizeData for
// the localize tables, JSkill_CommonData for most skill tables, JDailyMissionData for the daily,
// weekly and monthly missions. Repeating a declaration is allowed in C++, so a new table can reuse
// a record without special care. The definition of the record must still appear just once.
TABLES(TABLE_RECORD)
#undef TABLE_RECORD

template <TABLEDATA table>
struct TableRecord;
// Each line becomes a specialization keyed by the table, not by the record, so tables with a
// common record stay distinct. The general template above has no body, so asking for the record of
// TABLEDATA::MAX, or of a value without a line, fails to compile. The macro name was used with
// another body above, and the #undef there is what permits this second definition. The type may
// still be incomplete at this point because it is just given another name.
#define TABLE_RECORD(number, table, record, ...) \
    template <>                                  \
    struct TableRecord<TABLEDATA::table> {       \
        using type = record;                     \
    };
// After this, TableRecord<TABLEDATA::JMonthlyMission>::type is JDailyMissionData and that of
// TABLEDATA::JBgm is JBgmData, which RecordOf below shortens. This expansion also guards the
// numbering: an enum accepts two members with the same value, but two lines both numbered 12 would
// define the same specialization twice and stop the build. A skipped number or lines out of order
// pass unnoticed here, so those have to be checked by hand when a line is added or removed.
TABLES(TABLE_RECORD)
#undef TABLE_RECORD

// The record of a table's rows.
template <TABLEDATA table>
using RecordOf = typename TableRecord<table>::type;

}  // namespace zorvane
