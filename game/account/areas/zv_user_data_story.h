#pragma once

#include <map>
#include <memory>
#include <vector>

#include "game/account/areas/story_areas.h"
#include "game/account/difficulty.h"
#include "game/account/stage_stars.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/row.h"

namespace zorvane {

struct FriendInfo;
struct JStoryStageData;

// How far the player has come in the story. A world's key is 1000 + 10 x difficulty + number.
class zvUserData_Story {
public:
    // What the log-in brings: first the worlds, then the cleared stages.
    void ResWorldInfo(const std::vector<UserWorld>& worlds);
    void ResStageInfo(const std::vector<UserStage>& stages);

    Row<JStoryStageData> curStoryStageData;                                     // being played
    const Row<JStoryStageData>& tryStageData() const { return _tryStageData; }  // the next challenge
    // The cleared stage from which the map moves on.
    const Row<JStoryStageData>& preClearDataForNextStage() const { return _preClearDataForNextStage; }
    void SetNextStageTry(Row<JStoryStageData> cleared) { _preClearDataForNextStage = std::move(cleared); }
    // The first one in the table that follows this stage.
    static Row<JStoryStageData> GetNextStoryStageInfo(int stageId);

    // Earned stars stay. The next stage becomes the one to try.
    void SetStoryStageClearStar(const Row<JStoryStageData>& stage, const StageStars& stars);
    // None earned where there is no record.
    StageStars GetStoryStageClearStar(int worldId, int stageNum) const;
    StageStars GetCurrentStoryStageClearStar() const;
    bool hasStar(int stageId) const;  // false for a stage that the table lacks
    // Whether there is a record, whatever its stars.
    bool IsStageClear(int difficulty, int worldNum, int stageNum) const;

    void SetWorldInfo(const UserWorld& world) { _dicWorldInfo[world.worldId] = world; }
    UserWorld& GetWorldInfo(int worldId);  // makes a missing one
    bool GeStagetWorldInfo(int worldId) const { return _dicWorldInfo.contains(worldId); }
    int GetClearStarNumOfWorld(int worldId) const;
    bool IsWorldDifficult(int difficulty) const;

    // Stages 5 and 10 of the first world were cleared at the log-in. The second is also set once a review was asked
    // for.
    bool IS_CLEAR_EASY_1_5 = false;
    bool IS_CLEAR_EASY_1_10 = false;
    std::shared_ptr<FriendInfo> RecommendInfo;  // the supporter chosen for story stages

    cUserStageClearBonusInfo StageClearBonusInfo;
    std::map<int, cRaidInfo> m_DicRaidInfoData;
    void OpenRaidInfo(int raidID) { m_DicRaidInfoData.try_emplace(raidID, cRaidInfo{raidID}); }

    // The older layout: its records can be made, but none is ever found.
    static cAreaInfo Init_Area(int area) { return {area, {Init_Chapter(1)}}; }
    static cChapterInfo Init_Chapter(int chapter) { return {chapter}; }
    static cStageInfo Init_Stage(int stage) { return {stage}; }
    const std::vector<cAreaInfo>* GetAreaList(int /*map*/) const { return nullptr; }
    const std::vector<cChapterInfo>* GetChapterList(int /*map*/, int /*area*/) const { return nullptr; }
    const cAreaInfo* GetAreaInfo(int /*storyDiff*/, int /*map*/, int /*area*/) const { return nullptr; }
    const cChapterInfo* GetChapterInfo(eDifficultyLevel, int /*map*/, int /*area*/, int /*chapter*/) const {
        return nullptr;
    }
    const cStageInfo* GetStageInfo(eDifficultyLevel, int /*map*/, int /*area*/, int /*chapter*/, int /*stage*/) const {
        return nullptr;
    }
    int GetStageLastTableId(eDifficultyLevel) const { return -1; }

private:
    std::map<int, UserWorld> _dicWorldInfo;
    std::map<int, StageStars> _dicWorldClearInfo;  // by 1000 x world + stage
    Row<JStoryStageData> _tryStageData;
    Row<JStoryStageData> _preClearDataForNextStage;
};

}  // namespace zorvane
