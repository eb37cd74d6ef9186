/*
 * Keeps the story progress in two maps, worlds by id and star records by stage key, and works out
 * from them which stage is current and which comes next. At log-in the worlds must come before the
 * stages, since ResStageInfo may add a missing world that ResWorldInfo would clear again. Later
 * victories pass through SetStoryStageClearStar, which merges the stars, moves the stage to try
 * and recounts the star totals of the worlds.
 */
#include "game/account/areas/zv_user_data_story.h"

#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

constexpr int firstWorld = 1011;

// World 1011 and stage 5 give 1011005. Stage numbers must stay below 1000, or the key would run
// into the next world and dividing by 1000 would no longer give the world back.
int stageKey(int worldId, int stageNum) { return worldId * 1000 + stageNum; }

}  // namespace

void zvUserData_Story::ResWorldInfo(const std::vector<UserWorld>& worlds) {
    _dicWorldInfo.clear();
    for (const UserWorld& world : worlds) SetWorldInfo(world);
}

void zvUserData_Story::ResStageInfo(const std::vector<UserStage>& stages) {
    _dicWorldClearInfo.clear();
    // Stored under the stage's own id, while the lookups build their key with stageKey; the two
    // must follow the same formula.
    for (const UserStage& stage : stages) _dicWorldClearInfo[stage.stageId] = stageStars(stage.starClearList);
    if (_dicWorldClearInfo.contains(stageKey(firstWorld, 5))) IS_CLEAR_EASY_1_5 = true;
    if (_dicWorldClearInfo.contains(stageKey(firstWorld, 10))) IS_CLEAR_EASY_1_10 = true;

    if (stages.empty()) {
        const auto all = tables().GetTableData<TABLEDATA::JStoryStage>();
        curStoryStageData = all.empty() ? Row<JStoryStageData>() : all.front();
    } else {
        // The last entry counts as the furthest stage, so the order of the list matters.
        const int last = stages.back().stageId;
        const Row<JStoryStageData> next = GetNextStoryStageInfo(last);
        // Without its first star the last stage remains current. With it, the following stage is
        // taken, or the same one again at the end of the story.
        const bool cleared = stageStars(stages.back().starClearList)[0] != 0;
        curStoryStageData = cleared && next ? next : tables().GetStoryStageData(last);
        if (curStoryStageData) GetWorldInfo(curStoryStageData->WorldId);
    }
    _tryStageData = curStoryStageData;
}

Row<JStoryStageData> zvUserData_Story::GetNextStoryStageInfo(int stageId) {
    return tables().first<TABLEDATA::JStoryStage>("PrevStoryId", stageId);
}

void zvUserData_Story::SetStoryStageClearStar(const Row<JStoryStageData>& stage, const StageStars& stars) {
    if (!stage) return;
    addStars(_dicWorldClearInfo[stageKey(stage->WorldId, stage->StageNum)], stars);
    // Becomes none after the last stage.
    _tryStageData = GetNextStoryStageInfo(stage->Id);
    std::map<int, int> counts;
    // Totals are counted afresh from all records, so replaying a stage cannot count its stars
    // twice. Worlds without a record keep the total they had.
    for (const auto& [key, held] : _dicWorldClearInfo) counts[key / 1000] += starCount(held);
    for (const auto& [world, count] : counts) GetWorldInfo(world).worldStarCount = count;
}

StageStars zvUserData_Story::GetStoryStageClearStar(int worldId, int stageNum) const {
    const auto found = _dicWorldClearInfo.find(stageKey(worldId, stageNum));
    return found == _dicWorldClearInfo.end() ? StageStars{} : found->second;
}

StageStars zvUserData_Story::GetCurrentStoryStageClearStar() const {
    // A current stage must be set before this call, as its row is read without a test.
    return GetStoryStageClearStar(curStoryStageData->WorldId, curStoryStageData->StageNum);
}

bool zvUserData_Story::hasStar(int stageId) const {
    const Row<JStoryStageData> stage = tables().GetStoryStageData(stageId);
    return stage && starCount(GetStoryStageClearStar(stage->WorldId, stage->StageNum)) > 0;
}

bool zvUserData_Story::IsStageClear(int difficulty, int worldNum, int stageNum) const {
    // Difficulty 1, world 1 and stage 5 give 1011005. World numbers must stay below 10, or they
    // would reach into the next difficulty.
    return _dicWorldClearInfo.contains(stageKey(1000 + difficulty * 10 + worldNum, stageNum));
}

UserWorld& zvUserData_Story::GetWorldInfo(int worldId) {
    const auto [entry, isNew] = _dicWorldInfo.try_emplace(worldId);
    if (isNew) {
        const Row<JStoryWorldData> row = tables().GetStoryWorldData(worldId);
        entry->second.worldId = worldId;
        // A world that the table lacks counts as difficulty 1.
        entry->second.worldDifficult = row ? row->Difficulty : 1;
    }
    return entry->second;
}

int zvUserData_Story::GetClearStarNumOfWorld(int worldId) const {
    // Searches with find, so that asking about an unknown world does not add it.
    const auto found = _dicWorldInfo.find(worldId);
    return found == _dicWorldInfo.end() ? 0 : found->second.worldStarCount;
}

bool zvUserData_Story::IsWorldDifficult(int difficulty) const {
    return std::ranges::any_of(_dicWorldInfo,
                               [&](const auto& world) { return world.second.worldDifficult == difficulty; });
}

}  // namespace zorvane
