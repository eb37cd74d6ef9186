/*
 * Declares the table rows that describe playable matches and what surrounds them: story worlds and
 * stages, dialogues, side stories, tower and stadium floors, weekday trials, team challenges and
 * the tutorial. The records hold plain data and refer to one another by number or text key, not by
 * pointer, so following a link means looking up another row. Numbers start at zero, flags at
 * false, and texts and lists empty. Each record ends with a FIELDS list that names all its members
 * in declaration order.
 */
#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// A world of the story at one difficulty.
struct JStoryWorldData {
    int Id = 0;
    int Difficulty = 0;
    std::vector<int> StarCount;  // star totals that are rewarded; the rewards follow index for index
    // With StarCount {10, 20, 30}, the total of 20 sits at index 1, so its reward is entry 1 of
    // this list, of StarRewardId and of StarRewardCount. The record does not enforce equal
    // lengths, so an index valid for StarCount must also be checked against these three.
    std::vector<int> StarRewardProductType;
    std::vector<int> StarRewardId;
    std::vector<int> StarRewardCount;
    int WorldNum = 0;
    std::string WorldNameTextId;
    std::string WorldMapImage;
    int AwayGameTicketProb = 0;
    std::vector<int> AwayGameTicketId;
    std::vector<int> AwayGameTicketRatio;

    // A new member has to be entered here as well as declared above, since the macro knows only
    // the names it is given.
    FIELDS(JStoryWorldData, void, Id, Difficulty, StarCount, StarRewardProductType, StarRewardId, StarRewardCount,
           WorldNum, WorldNameTextId, WorldMapImage, AwayGameTicketProb, AwayGameTicketId, AwayGameTicketRatio)
};

// A story stage.
struct JStoryStageData {
    int Id = 0;
    // The link points backwards only; the row holds no id of the stage that follows, so finding
    // that one takes a search over the other rows.
    int PrevStoryId = 0;
    int WorldId = 0;
    int StageNum = 0;
    std::string StageTitleTextId;
    int StadiumId = 0;
    int EnergyProductType = 0;
    int EnergyCount = 0;  // stamina
    int StageType = 0;
    int EnemyTeamMark = 0;
    std::string EnemyTeamName;
    std::vector<int> EnemyIdList;  // JEnemy
    int EnemyBlockSpawnId = 0;
    std::vector<int> StarclearConditionId;  // ClearConditionType of JStarclearCondition, up to three
    // Goes index for index with StarclearConditionId: the third condition, if there is one, has
    // its value at index 2. A stage may have fewer than three, so use the list's size and not a
    // fixed count.
    std::vector<int> StarclearConditionValue;
    std::vector<int> StarclearGoodsId;
    std::vector<int> StarclearGoodsCount;
    int StageRewardId = 0;  // a JReward
    int StoryPrologue = 0;  // dialogue before the match
    int StoryEpilogue = 0;  // dialogue after the match
    std::string StageIcon;
    int IconPosX = 0;
    int IconPosY = 0;
    int Bgm = 0;  // 0: the mode's own track

    FIELDS(JStoryStageData, void, Id, PrevStoryId, WorldId, StageNum, StageTitleTextId, StadiumId, EnergyProductType,
           EnergyCount, StageType, EnemyTeamMark, EnemyTeamName, EnemyIdList, EnemyBlockSpawnId, StarclearConditionId,
           StarclearConditionValue, StarclearGoodsId, StarclearGoodsCount, StageRewardId, StoryPrologue, StoryEpilogue,
           StageIcon, IconPosX, IconPosY, Bgm)
};

// A speaker of the story dialogues.
struct JStoryModeCharListData {
    // A text key, unlike the numeric Id of most records here, so a speaker cannot be looked up by
    // number.
    std::string Id;
    std::string CharNameTextId;
    std::string ResourceName;
    // May be empty or of any length as far as this type is concerned; check the size before
    // reading a position from it.
    std::vector<int> EmoticonPosition;
    std::string ThumbnailResourceName;

    FIELDS(JStoryModeCharListData, void, Id, CharNameTextId, ResourceName, EmoticonPosition, ThumbnailResourceName)
};

// One event of a story dialogue.
struct JStoryModeDialogData {
    int Id = 0;
    int StageDialogGroupId = 0;
    // Position among the rows that share a StageDialogGroupId. Sort by this within the group and
    // not by Id, which only identifies the row.
    int DialogOrder = 0;
    std::string EventType;  // an eStoryDialogEventType
    // All four are text because their meaning depends on EventType; a number held here has to be
    // converted by whoever handles that event.
    std::string Value1, Value2, Value3, Value4;

    FIELDS(JStoryModeDialogData, void, Id, StageDialogGroupId, DialogOrder, EventType, Value1, Value2, Value3, Value4)
};

// Texts that ask whether to skip a dialogue.
struct JStoryModeDialogGroupData {
    int Id = 0;
    // The same group number as in JStoryModeDialogData, which joins these texts to the events they
    // would skip.
    int StageDialogGroupId = 0;
    std::string SkipTitleTextId;
    std::string SkipDescriptionTextId;

    FIELDS(JStoryModeDialogGroupData, void, Id, StageDialogGroupId, SkipTitleTextId, SkipDescriptionTextId)
};

// A side-story chapter.
struct JSubStoryData {
    // Serves as the key of this row. There is no member called Id, so a template that reads
    // `row.Id` does not compile for this record.
    int ChapterId = 0;
    std::string CharacterPrefab;
    std::string ChapterCharacterName;
    std::string ChapterTextId;
    std::string ChapterImage;
    std::string StageTopImage;
    // Selects the chapter's products: the JSubStoryShopData rows with this GroupId.
    int SubStoryShoplGroupId = 0;
    std::string ShopName;
    int ShopGoodsId = 0;

    FIELDS(JSubStoryData, void, ChapterId, CharacterPrefab, ChapterCharacterName, ChapterTextId, ChapterImage,
           StageTopImage, SubStoryShoplGroupId, ShopName, ShopGoodsId)
};

// A side-story stage.
struct JSubStoryStageData {
    int Id = 0;
    int PrevStoryId = 0;
    // Matches JSubStoryData::ChapterId.
    int ChapterId = 0;
    int GroupId = 0;
    std::string BackGroundImage;
    // Text here but a number in JStoryStageData, so code shared by both kinds of stage cannot
    // compare it in one way.
    std::string StageType;
    int StageNum = 0;
    int Difficulty = 0;
    std::string StageTitleTextId;
    int StadiumId = 0;
    int EnergyProductType = 0;
    int EnergyCount = 0;
    int EnemyTeamMark = 0;
    std::string EnemyTeamName;
    std::vector<int> EnemyIdList;
    std::vector<int> StarclearConditionId;  // ClearConditionType of JStarclearCondition, up to three
    std::vector<int> StarclearConditionValue;
    std::vector<int> StarclearGoodsId;
    std::vector<int> StarclearGoodsCount;
    int StageRewardId = 0;
    int StoryPrologue = 0;
    int StoryEpilogue = 0;
    int Bgm = 0;

    FIELDS(JSubStoryStageData, void, Id, PrevStoryId, ChapterId, GroupId, BackGroundImage, StageType, StageNum,
           Difficulty, StageTitleTextId, StadiumId, EnergyProductType, EnergyCount, EnemyTeamMark, EnemyTeamName,
           EnemyIdList, StarclearConditionId, StarclearConditionValue, StarclearGoodsId, StarclearGoodsCount,
           StageRewardId, StoryPrologue, StoryEpilogue, Bgm)
};

// A floor of the challenge tower. The next floor is the one whose `PrevStageId` is this `Id`.
struct JChallengeTowerData {
    int Id = 0;
    // If floor 12 has PrevStageId 11 and floor 13 has PrevStageId 12, clearing 12 leads to 13
    // because a search for PrevStageId 12 finds it. When no row matches, the chain has ended. Two
    // rows with the same value would make the next floor ambiguous.
    int PrevStageId = 0;
    int FloorNum = 0;
    std::string TipMessageTextId;
    int StadiumId = 0;
    int StageType = 0;
    int EnemyTeamMark = 0;
    std::string EnemyTeamNameId;
    std::vector<int> EnemyIdList;
    int RewardId = 0;
    // Three rewards spelled out as numbered triples rather than lists, so a slot that is not
    // filled in stays at zeros and its count tells that it gives nothing.
    int SweepRewardProductType1 = 0, SweepRewardId1 = 0, SweepRewardCount1 = 0;
    int SweepRewardProductType2 = 0, SweepRewardId2 = 0, SweepRewardCount2 = 0;
    int SweepRewardProductType3 = 0, SweepRewardId3 = 0, SweepRewardCount3 = 0;
    int Bgm = 0;

    FIELDS(JChallengeTowerData, void, Id, PrevStageId, FloorNum, TipMessageTextId, StadiumId, StageType, EnemyTeamMark,
           EnemyTeamNameId, EnemyIdList, RewardId, SweepRewardProductType1, SweepRewardId1, SweepRewardCount1,
           SweepRewardProductType2, SweepRewardId2, SweepRewardCount2, SweepRewardProductType3, SweepRewardId3,
           SweepRewardCount3, Bgm)
};

// A floor of the underground stadium, chained like the challenge tower.
struct JUndergroundStadiumData {
    int Id = 0;
    int PrevStageId = 0;
    int FloorNum = 0;
    std::string TipMessageTextId;
    int StadiumId = 0;
    int StageType = 0;
    int EnergyCount = 0;
    int EnemyTeamMark = 0;
    std::string EnemyTeamNameId;
    std::vector<int> EnemyIdList;
    int RewardId = 0;
    int Bgm = 0;

    FIELDS(JUndergroundStadiumData, void, Id, PrevStageId, FloorNum, TipMessageTextId, StadiumId, StageType,
           EnergyCount, EnemyTeamMark, EnemyTeamNameId, EnemyIdList, RewardId, Bgm)
};

// The entry button of a day-of-the-week trial.
struct JWeeklyGameData {
    int Id = 0;
    // Joins the button to its JWeeklyGameStageData rows, which carry the same DaySet.
    int DaySet = 0;
    std::string MainButtonImage;
    std::string MainDescImage;
    std::string MainNameTextId;

    FIELDS(JWeeklyGameData, void, Id, DaySet, MainButtonImage, MainDescImage, MainNameTextId)
};

// A day-of-the-week trial at one difficulty.
struct JWeeklyGameStageData {
    int Id = 0;
    int DaySet = 0;
    // Tells apart the rows of one DaySet: a set with difficulties 1, 2 and 3 has three rows behind
    // a single entry button.
    int Difficulty = 0;
    std::string FrameImage;
    std::string TipMessageTextId;
    std::string SubButtonImage;
    std::string SubButtonDescImage;
    int EnemyTeamMark = 0;
    std::string EnemyTeamName;
    std::vector<int> EnemyIdList;
    int StadiumId = 0;
    int StageRewardId = 0;
    int Bgm = 0;

    FIELDS(JWeeklyGameStageData, void, Id, DaySet, Difficulty, FrameImage, TipMessageTextId, SubButtonImage,
           SubButtonDescImage, EnemyTeamMark, EnemyTeamName, EnemyIdList, StadiumId, StageRewardId, Bgm)
};

// A stage of the team-challenge map.
struct JTeamChallengeData {
    int Id = 0;
    // Gives the order of the stages; unlike the tower floors, these rows have no link to a
    // previous one.
    int StageNum = 0;
    std::string StageThumbnail;
    std::string StageIcon;
    std::string TipMessageTextId;
    int StadiumId = 0;
    int EnemyTeamMark = 0;
    std::string EnemyTeamNameId;
    std::vector<int> EnemyIdList;
    int StageRewardId = 0;
    // Starts as false, so a row counts as in use only when its data says so.
    bool IsUse = false;
    int Bgm = 0;

    FIELDS(JTeamChallengeData, void, Id, StageNum, StageThumbnail, StageIcon, TipMessageTextId, StadiumId,
           EnemyTeamMark, EnemyTeamNameId, EnemyIdList, StageRewardId, IsUse, Bgm)
};

// The match of the tutorial.
struct JTutorialStageData {
    // Unlike a story stage, this row has no energy cost, star conditions, reward id or previous
    // stage.
    int Id = 0;
    std::string StageTitleTextId;
    int StadiumId = 0;
    int EnemyTeamMark = 0;
    std::string EnemyTeamName;
    std::vector<int> EnemyIdList;
    int EnemyBlockSpawnId = 0;
    int StoryPrologue = 0;
    int StoryEpilogue = 0;
    std::string StageIcon;
    int IconPosX = 0;
    int IconPosY = 0;
    int Bgm = 0;

    FIELDS(JTutorialStageData, void, Id, StageTitleTextId, StadiumId, EnemyTeamMark, EnemyTeamName, EnemyIdList,
           EnemyBlockSpawnId, StoryPrologue, StoryEpilogue, StageIcon, IconPosX, IconPosY, Bgm)
};

}  // namespace zorvane
