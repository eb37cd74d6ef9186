/*
 * Plain row records for missions, quests, attendance boards, clubs, friends and part-time jobs.
 * They hold data only: rows refer to one another by ids and group ids, which nothing here checks,
 * and each record names its members again in FIELDS, in the order of declaration. Helpers
 * elsewhere rely on the member names, such as rewardsOf on the numbered reward fields and
 * memberNamesOf on ClubBattleType, so a rename reaches further than the struct. The initialisers
 * also decide what a missing row reads as, since an empty Row hands out a blank record.
 */
#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// A daily, weekly or monthly mission.
struct JDailyMissionData {
    // The weekly and monthly names below are aliases of this one type. A field added here appears
    // in all three, and neither an overload nor a template specialisation can tell them apart.
    int Id = 0;
    std::string MissionType;
    std::string MissionName;
    std::string MissionDesc;
    std::string MissionIcon;
    std::string ConditionType;
    int ConditionValue = 0;
    int Count = 0;  // needed to complete it
    // rewardsOf turns the three places into a list and casts the type to ProductType: 1, 5 and 100
    // become GOODS with id 5 and count 100. An unused place stays in that list with id 0, so
    // readers have to skip it themselves.
    int RewardProductType1 = 0, RewardItemId1 = 0, RewardItemCount1 = 0;
    int RewardProductType2 = 0, RewardItemId2 = 0, RewardItemCount2 = 0;
    int RewardProductType3 = 0, RewardItemId3 = 0, RewardItemCount3 = 0;
    // By the rule of JOpenContentsData an area without a row is open, so an id that has no row
    // there does not hold the shortcut back.
    int OpenContentsId = 0;  // must be open for the shortcut
    std::string ShortCutId;  // window; Depth1 and Depth2 lead on from there
    std::string Depth1, Depth2;
    // A missing row reads as false here, the same as a mission that is switched off in the table.
    bool MissionUse = false;

    FIELDS(JDailyMissionData, void, Id, MissionType, MissionName, MissionDesc, MissionIcon, ConditionType,
           ConditionValue, Count, RewardProductType1, RewardItemId1, RewardItemCount1, RewardProductType2,
           RewardItemId2, RewardItemCount2, RewardProductType3, RewardItemId3, RewardItemCount3, OpenContentsId,
           ShortCutId, Depth1, Depth2, MissionUse)
};
using JWeeklyMissionData = JDailyMissionData;
using JMonthlyMissionData = JDailyMissionData;

// One grade of an achievement group.
struct JAchievementData {
    // Identifies the single grade, not the achievement. A group with three grades takes three rows
    // with the same AchievementGroup and grades 1, 2 and 3, each with its own Count and rewards.
    int Id = 0;
    std::string MissionType;
    int AchievementGroup = 0;
    int AchievementGrade = 0;  // from 1
    std::string MissionName;
    std::string MissionDesc;
    std::string MissionIcon;
    std::string ConditionType;
    int ConditionValue = 0;
    int Count = 0;
    // Named as in JDailyMissionData so that rewardsOf accepts both records; all nine names must
    // stay for it to compile.
    int RewardProductType1 = 0, RewardItemId1 = 0, RewardItemCount1 = 0;
    int RewardProductType2 = 0, RewardItemId2 = 0, RewardItemCount2 = 0;
    int RewardProductType3 = 0, RewardItemId3 = 0, RewardItemCount3 = 0;
    int OpenContentsId = 0;
    std::string ShortCutId;
    std::string Depth1, Depth2;
    bool MissionUse = false;

    FIELDS(JAchievementData, void, Id, MissionType, AchievementGroup, AchievementGrade, MissionName, MissionDesc,
           MissionIcon, ConditionType, ConditionValue, Count, RewardProductType1, RewardItemId1, RewardItemCount1,
           RewardProductType2, RewardItemId2, RewardItemCount2, RewardProductType3, RewardItemId3, RewardItemCount3,
           OpenContentsId, ShortCutId, Depth1, Depth2, MissionUse)
};

// A platform achievement reported to the store's game service as progress.
struct JSocialAchievementData {
    // Much smaller than a mission row: there is no ConditionValue to narrow the condition and
    // there are no reward fields, so rewardsOf does not fit it.
    int Id = 0;
    std::string ConditionType;
    std::string AOSKey;
    int Count = 0;

    FIELDS(JSocialAchievementData, void, Id, ConditionType, AOSKey, Count)
};

// A tab of the mission window.
struct JMissionInfoData {
    // The number is called MissionTypeId instead of Id, so generic code that reads row.Id does not
    // compile with this record. The text MissionType is the field it has in common with the daily
    // missions and achievements.
    int MissionTypeId = 0;
    std::string MissionType;
    std::string MissionTypeName;
    int MaxCount = 0;

    FIELDS(JMissionInfoData, void, MissionTypeId, MissionType, MissionTypeName, MaxCount)
};

// A quest: steps that a character leads through.
struct JQuestData {
    // Holds only the frame of the quest. Conditions, counts and rewards are in the
    // JQuestMissionData rows, which point back here through QuestId.
    int Id = 0;
    std::string QuestIcon;
    std::string IconName;
    std::string BackGroundImg;
    std::string CharObj;
    std::string TitleName;
    std::string OpenConditionType;
    int OpenConditionValue = 0;
    int DeleteType = 0;
    bool IsViewType = false;
    // Moments are kept as text and have to be parsed before they can be compared. A blank record
    // has empty texts here, so a reader must cope with a moment that is not given.
    std::string StartTime;
    std::string EndTime;

    FIELDS(JQuestData, void, Id, QuestIcon, IconName, BackGroundImg, CharObj, TitleName, OpenConditionType,
           OpenConditionValue, DeleteType, IsViewType, StartTime, EndTime)
};

// One step of a quest.
struct JQuestMissionData {
    // A quest with four steps has four rows with one QuestId; Step gives their place, so order by
    // it and not by Id.
    int Id = 0;
    int QuestId = 0;
    int Step = 0;
    std::string MissionName;
    std::string MissionDesc;
    std::string MissionIcon;
    std::string ConditionType;
    int ConditionValue = 0;
    int Count = 0;
    int GameTipId = 0;
    int OpenContentsId = 0;
    std::string ShortCutId;
    std::string Depth1, Depth2;
    // Fits rewardsOf like the mission records, although the fields stand last here; the helper
    // goes by name and not by position.
    int RewardProductType1 = 0, RewardItemId1 = 0, RewardItemCount1 = 0;
    int RewardProductType2 = 0, RewardItemId2 = 0, RewardItemCount2 = 0;
    int RewardProductType3 = 0, RewardItemId3 = 0, RewardItemCount3 = 0;

    FIELDS(JQuestMissionData, void, Id, QuestId, Step, MissionName, MissionDesc, MissionIcon, ConditionType,
           ConditionValue, Count, GameTipId, OpenContentsId, ShortCutId, Depth1, Depth2, RewardProductType1,
           RewardItemId1, RewardItemCount1, RewardProductType2, RewardItemId2, RewardItemCount2, RewardProductType3,
           RewardItemId3, RewardItemCount3)
};

// A guide-mission (beginner) event.
struct JGuideMissionData {
    int Id = 0;
    int DayType = 0;
    std::string GuideMissionIcon;
    std::string IconName;
    std::string BackGroundImg;
    std::string TopBarDesc;
    bool IsTimeViewType = false;
    std::string StartTime;
    std::string EndTime;
    // The event has a single completion reward, held in the type, id and count below. Its id is
    // called CompleteRewardProductId, and there are no numbered places, so rewardsOf does not
    // apply.
    int CompleteRewardNeedCount = 0;
    int CompleteRewardProductType = 0;
    int CompleteRewardProductId = 0;
    int CompleteRewardCount = 0;

    FIELDS(JGuideMissionData, void, Id, DayType, GuideMissionIcon, IconName, BackGroundImg, TopBarDesc, IsTimeViewType,
           StartTime, EndTime, CompleteRewardNeedCount, CompleteRewardProductType, CompleteRewardProductId,
           CompleteRewardCount)
};

// One guide mission of a day.
struct JGuideMissionListData {
    // Has no reward fields of its own, unlike the other mission rows, so rewardsOf does not
    // compile for it. Day and Order together give the place of a mission within its guide.
    int Id = 0;
    int GroupId = 0;  // the guide's id
    int Day = 0;
    int Order = 0;
    std::string MissionName;
    std::string MissionDesc;
    std::string ConditionType;
    int ConditionValue = 0;
    int Count = 0;
    int OpenContentsId = 0;
    std::string ShortCutId;
    std::string Depth1, Depth2;

    FIELDS(JGuideMissionListData, void, Id, GroupId, Day, Order, MissionName, MissionDesc, ConditionType,
           ConditionValue, Count, OpenContentsId, ShortCutId, Depth1, Depth2)
};

// One reward of a guide-mission reward group.
struct JGuideMissionRewardData {
    // A row is one reward; a group with three rewards has three rows with the same GroupId.
    // Collect them by GroupId, because Id finds just one.
    int Id = 0;
    int GroupId = 0;
    int RewardProductType = 0;
    int RewardItemId = 0;
    int RewardItemCount = 0;

    FIELDS(JGuideMissionRewardData, void, Id, GroupId, RewardProductType, RewardItemId, RewardItemCount)
};

// An attendance board.
struct JAttendanceInfoData {
    int Id = 0;
    int AttendanceType = 0;
    std::string PrefabName;
    // Leads to the JAttendanceRewardData rows with the same GroupId. It is kept apart from Id, so
    // two boards can use one set of rewards.
    int GroupId = 0;
    std::string Name;
    std::string Descriptions;
    std::string CharSpeech;
    int ResetType = 0;
    bool IsViewType = false;
    std::string CreateAccountDate;
    std::string StartTime;
    std::string EndTime;

    FIELDS(JAttendanceInfoData, void, Id, AttendanceType, PrefabName, GroupId, Name, Descriptions, CharSpeech,
           ResetType, IsViewType, CreateAccountDate, StartTime, EndTime)
};

// The reward of one day of an attendance board.
struct JAttendanceRewardData {
    int Id = 0;
    int GroupId = 0;
    int Day = 0;
    // Inside this struct the name means this number and hides the enumeration ProductType. With 4
    // here, ItemRewardId 12 is character 12; with 3 it is sub item 12. The id means nothing
    // without the type.
    int ProductType = 0;  // selects the table of ItemRewardId
    int ItemRewardId = 0;
    int Count = 0;

    FIELDS(JAttendanceRewardData, void, Id, GroupId, Day, ProductType, ItemRewardId, Count)
};

// An attendance board on which the player picks each day's reward.
struct JChoiceAttendanceInfoData {
    int Id = 0;
    std::string PrefabName;
    int GroupId = 0;
    std::string Name;
    std::string Descriptions;
    std::string CharSpeech;
    // The bonus is separate from the choices: one reward described by the type, id and count
    // below, with this limit beside it.
    int BonusRewardMaxCount = 0;
    int BonusRewardProductType = 0;
    int BonusRewardItemId = 0;
    int BonusRewardCount = 0;
    bool IsViewType = false;
    std::string StartTime;
    std::string EndTime;

    FIELDS(JChoiceAttendanceInfoData, void, Id, PrefabName, GroupId, Name, Descriptions, CharSpeech,
           BonusRewardMaxCount, BonusRewardProductType, BonusRewardItemId, BonusRewardCount, IsViewType, StartTime,
           EndTime)
};

// One choice of such a board.
struct JChoiceAttendanceRewardData {
    // There is no Day, unlike in JAttendanceRewardData: the choices belong to the board's group as
    // a whole and not to a certain day.
    int Id = 0;
    int GroupId = 0;
    int ProductType = 0;  // selects the table of ItemRewardId
    int ItemRewardId = 0;
    int Count = 0;

    FIELDS(JChoiceAttendanceRewardData, void, Id, GroupId, ProductType, ItemRewardId, Count)
};

// Club settings.
struct JClubSettingData {
    // The record has no Id, so its row cannot be looked up by one like a level or an emblem.
    int ClubCreateGoodsId = 0;
    int ClubCreateGoodsCount = 0;
    int DefaultClubMemberCount = 0;
    int SubOwnerCount = 0;
    int RecommendClubCount = 0;
    int JoinRequestMaxCount = 0;
    int HistoryMaxCount = 0;
    int AutoOwnerReleaseDays = 0;
    int ClubMissionMaxCount = 0;
    int ShowMessageMaxCount = 0;

    FIELDS(JClubSettingData, void, ClubCreateGoodsId, ClubCreateGoodsCount, DefaultClubMemberCount, SubOwnerCount,
           RecommendClubCount, JoinRequestMaxCount, HistoryMaxCount, AutoOwnerReleaseDays, ClubMissionMaxCount,
           ShowMessageMaxCount)
};

// A club level.
struct JClubLevelData {
    int Id = 0;
    int CurrentLv = 0;
    // Counts the other way from JAccountInfoData, whose RequireExp leads up to CurrentLv. With
    // CurrentLv 3 and RequireExp 500, a club needs 500 to go from 3 to 4, while an account needs
    // them to go from 2 to 3.
    int RequireExp = 0;  // to leave CurrentLv
    int AddMaxMember = 0;

    FIELDS(JClubLevelData, void, Id, CurrentLv, RequireExp, AddMaxMember)
};

// A club emblem.
struct JClubMarkData {
    int Id = 0;
    // Separate from Id, so that the emblems can be put in another order without changing their
    // ids.
    int SortNumber = 0;
    std::string ClubMarkIcon;

    FIELDS(JClubMarkData, void, Id, SortNumber, ClubMarkIcon)
};

// A club mission.
struct JClubMissionData {
    int Id = 0;
    std::string MissionName;
    std::string MissionDesc;
    std::string MissionIcon;
    std::string ConditionType;
    int ConditionValue = 0;
    int Count = 0;
    // Stands outside the three reward places, so rewardsOf does not return it; code that lists
    // what a mission gives has to add it.
    int ClubEXP = 0;
    int RewardProductType1 = 0, RewardItemId1 = 0, RewardItemCount1 = 0;
    int RewardProductType2 = 0, RewardItemId2 = 0, RewardItemCount2 = 0;
    int RewardProductType3 = 0, RewardItemId3 = 0, RewardItemCount3 = 0;
    int OpenContentsId = 0;
    std::string ShortCutId;
    std::string Depth1, Depth2;
    bool MissionUse = false;

    FIELDS(JClubMissionData, void, Id, MissionName, MissionDesc, MissionIcon, ConditionType, ConditionValue, Count,
           ClubEXP, RewardProductType1, RewardItemId1, RewardItemCount1, RewardProductType2, RewardItemId2,
           RewardItemCount2, RewardProductType3, RewardItemId3, RewardItemCount3, OpenContentsId, ShortCutId, Depth1,
           Depth2, MissionUse)
};

// A filter value of the club search.
struct JClubSearchConditionData {
    int Id = 0;
    // One row holds one value, so a filter with three values takes three rows with the same
    // ConditionGroupId.
    int ConditionGroupId = 0;
    int ConditionValue = 0;

    FIELDS(JClubSearchConditionData, void, Id, ConditionGroupId, ConditionValue)
};

// A club history message.
struct JClubHistoryLogData {
    int Id = 0;
    std::string HistoryLogMessage;

    FIELDS(JClubHistoryLogData, void, Id, HistoryLogMessage)
};

// Club battle settings.
struct JClubBattleSetData {
    // Like JClubSettingData this has no Id to look a row up by.
    int ClubMinLv = 0;
    int ClubMinMember = 0;
    int AttackCount = 0;
    std::vector<int> WinStarCount;
    int StarBattlePoint = 0;
    // The lower limit is one field for both cheers, while the upper limit and the multiple are
    // given separately for semifinal and final.
    int CheerMinGold = 0;
    int SemifinalCheerMaxGold = 0;
    int SemifinalCheerGetMultiple = 0;
    int FinalCheerMaxGold = 0;
    int FinalCheerGetMultiple = 0;
    std::string SemifinalCheerRewardPostTitle;
    std::string FinalCheerRewardPostTitle;
    int CheerRewardExpiryPeriod = 0;
    int BlockSpawnId = 0;
    int FirstBattleVictoryBonus = 0;
    int SecondBattleVictoryBonus = 0;
    int SemiFinalBattleVictoryBonus = 0;
    int FinalBattleVictoryBonus = 0;

    FIELDS(JClubBattleSetData, void, ClubMinLv, ClubMinMember, AttackCount, WinStarCount, StarBattlePoint, CheerMinGold,
           SemifinalCheerMaxGold, SemifinalCheerGetMultiple, FinalCheerMaxGold, FinalCheerGetMultiple,
           SemifinalCheerRewardPostTitle, FinalCheerRewardPostTitle, CheerRewardExpiryPeriod, BlockSpawnId,
           FirstBattleVictoryBonus, SecondBattleVictoryBonus, SemiFinalBattleVictoryBonus, FinalBattleVictoryBonus)
};

// An area of the club battle field.
struct JClubBattleAreaData {
    int Id = 0;
    std::string AreaName;
    // An area has points for a defeat as well as for a victory, so a lost battle need not count as
    // 0.
    int WinBattlePoint = 0;
    int LoseBattlePoint = 0;

    FIELDS(JClubBattleAreaData, void, Id, AreaName, WinBattlePoint, LoseBattlePoint)
};

// Stadium, music and rewards of a club battle phase.
struct JClubBattleResultData {
    int Id = 0;
    // memberNamesOf lists this field by name, so a text such as "SEMI_FINAL" is accepted and one
    // that is no member is logged. Renaming the field would end that check without a message,
    // because unlisted fields are skipped.
    std::string ClubBattleType;  // an eGUILD_MATCH_STATUS
    int StadiumId = 0;
    int BgmId = 0;
    int WinRewardId = 0;
    int LoseRewardId = 0;
    int ClubBattleWinRewardId = 0;
    int ClubBattleLoseRewardId = 0;

    FIELDS(JClubBattleResultData, void, Id, ClubBattleType, StadiumId, BgmId, WinRewardId, LoseRewardId,
           ClubBattleWinRewardId, ClubBattleLoseRewardId)
};

// A club ranking reward.
struct JClubRankingRewardData {
    int Id = 0;
    int Rank = 0;
    // Rewards are three lists here instead of numbered fields, so rewardsOf does not fit. The
    // record does not keep the lists at one length; compare their sizes before reading them by a
    // common index.
    std::vector<int> RewardItemType;
    std::vector<int> RewardItemId;
    std::vector<int> RewardItemCount;

    FIELDS(JClubRankingRewardData, void, Id, Rank, RewardItemType, RewardItemId, RewardItemCount)
};

// Friend settings.
struct JFriendData {
    // Has no Id either; it is a set of single values and not a list of entries.
    int RecommendListCount = 0;
    int WaitingCount = 0;
    int SendFPCount = 0;
    int UseSupporterCoolTime = 0;
    int SupporterFPCount = 0;  // friend points earned when lent
    int DailyMaxSupporterFPCount = 0;
    int DailyMaxReceiveCount = 0;
    int FriendlyMatchStadiumId = 0;
    int FriendlyMatchRewardId = 0;

    FIELDS(JFriendData, void, RecommendListCount, WaitingCount, SendFPCount, UseSupporterCoolTime, SupporterFPCount,
           DailyMaxSupporterFPCount, DailyMaxReceiveCount, FriendlyMatchStadiumId, FriendlyMatchRewardId)
};

// Part-time job settings.
struct JArbeitSettingData {
    int Id = 0;
    std::vector<std::string> ArbeitNpcExplainDesc;
    int ArbeitListDefaultCount = 0;  // for a level without a row
    // The grades and their probabilities are separate lists, and the record does not tie their
    // lengths together. They mirror ArbeitGrade and ArbeitGradeProb of JArbeitLevelData.
    std::vector<int> ArbeitListDefaultGrade;
    std::vector<int> ArbeitListDefaultProb;
    int OpenListBlueGemCount = 0;
    int NeedResetFriendPoint = 0;
    int NeedResetBlueGem = 0;

    FIELDS(JArbeitSettingData, void, Id, ArbeitNpcExplainDesc, ArbeitListDefaultCount, ArbeitListDefaultGrade,
           ArbeitListDefaultProb, OpenListBlueGemCount, NeedResetFriendPoint, NeedResetBlueGem)
};

// A part-time job level.
struct JArbeitLevelData {
    int Id = 0;
    int CurrentLv = 0;
    // Counts as in JClubLevelData: the row of level 2 holds what is needed to reach level 3.
    int RequireExp = 0;  // to leave CurrentLv
    int ArbeitListMaxCount = 0;
    std::vector<int> ArbeitGrade;
    std::vector<int> ArbeitGradeProb;

    FIELDS(JArbeitLevelData, void, Id, CurrentLv, RequireExp, ArbeitListMaxCount, ArbeitGrade, ArbeitGradeProb)
};

// A part-time job that can be offered.
struct JArbeitData {
    int Id = 0;
    int Grade = 0;
    int Type = 0;
    int NeedSlotCount = 0;
    int NeedRarity = 0;
    int NeedRarityCount = 0;
    int NeedCharacterLv = 0;
    int AppearProb = 0;
    int Time = 0;
    int ArbeitExp = 0;
    // Points to DescriptionGroup in JArbeitDescriptionData, as ArbeitRewardGroupId points to
    // RewardGroupId in JArbeitRewardData. Both are group numbers and not row ids, so several rows
    // can answer to one job.
    int ArbeitDescriptionGroup = 0;
    int ArbeitRewardGroupId = 0;

    FIELDS(JArbeitData, void, Id, Grade, Type, NeedSlotCount, NeedRarity, NeedRarityCount, NeedCharacterLv, AppearProb,
           Time, ArbeitExp, ArbeitDescriptionGroup, ArbeitRewardGroupId)
};

// Texts of a part-time job request.
struct JArbeitDescriptionData {
    int Id = 0;
    int DescriptionGroup = 0;
    std::string RequestIcon;
    std::string RequestName;
    std::string ClientName;
    std::string RequestDesc;

    FIELDS(JArbeitDescriptionData, void, Id, DescriptionGroup, RequestIcon, RequestName, ClientName, RequestDesc)
};

// One reward of a part-time job reward group.
struct JArbeitRewardData {
    int Id = 0;
    int RewardGroupId = 0;
    int RewardProductType = 0;
    int RewardItemId = 0;
    // Called RewardCount and not RewardItemCount as in JGuideMissionRewardData, so one template
    // cannot read both records by the same member name.
    int RewardCount = 0;

    FIELDS(JArbeitRewardData, void, Id, RewardGroupId, RewardProductType, RewardItemId, RewardCount)
};

}  // namespace zorvane
