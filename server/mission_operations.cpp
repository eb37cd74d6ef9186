/*
 * Answers the requests for a player's missions, achievements, quests and guide missions. Each
 * handler copies from `call.player.tasks` into the reply and changes nothing, so the lists are as
 * current as `renewTasks` and `countDeeds` left them when `Operations::carryOut` ran them just
 * before.
 */
#include "game/net/protocol/mission_records.h"
#include "server/operations.h"

namespace server {

namespace {

ResponseResult missionList(Call& call, const ReqMissionList&, ResMissionList& reply) {
    reply.missionList = call.player.tasks.missions;
    return ResponseResult::OK;
}

ResponseResult achievementList(Call& call, const ReqAchievementList&, ResAchievementList& reply) {
    reply.achieveList = call.player.tasks.achievements;
    return ResponseResult::OK;
}

ResponseResult questList(Call& call, const ReqQuestList&, ResQuestList& reply) {
    reply.quests = call.player.tasks.quests;
    return ResponseResult::OK;
}

ResponseResult guide(Call& call, const ReqGetGuideMission&, ResGetGuideMission& reply) {
    const Tasks& tasks = call.player.tasks;
    // With the id at 0 the reply keeps its default values, and the answer is still `OK`.
    if (tasks.guide.guideLevelId != 0) reply = {tasks.guide, tasks.guideMissions};
    return ResponseResult::OK;
}

}  // namespace

void addMissionOperations(Operations& operations) {
    operations.add<Protocol::MissionList>(missionList);
    operations.add<Protocol::AchievementList>(achievementList);
    operations.add<Protocol::QuestList>(questList);
    operations.add<Protocol::GetGuideMission>(guide);
}

}  // namespace server
