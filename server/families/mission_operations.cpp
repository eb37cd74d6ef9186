/*
 * Answers the requests about a player's missions, achievements, quests and guide missions. The
 * list handlers copy the state kept in the player's tasks into the reply. The claim handlers find
 * the player's entry and its table row, compare the progress count with the row, mark the claim in
 * the player's own state and then give the reward into the reply. That mark is what turns a second
 * claim away, so it is set only after the checks on progress have passed.
 */
#include "game/net/protocol/mission_operations.h"
#include "server/rules/rewards.h"
#include "server/rules/tasks.h"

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
    // A guide level id of 0 means that no guide is held; the reply then keeps its defaults and the
    // result is still OK.
    if (tasks.guide.guideLevelId != 0) reply = {tasks.guide, tasks.guideMissions};
    return ResponseResult::OK;
}

ResponseResult claimMission(Call& call, const ReqMissionReward& request, ResMissionReward& reply) {
    MissionInfo* mission = findBy(call.player.tasks.missions, &MissionInfo::missionId, request.missionId);
    // The row stays null when the player lacks the mission, so the one check below covers both
    // cases and mission can be used after it.
    const JDailyMissionData* row = mission ? rowOf(call.tables, *mission) : nullptr;
    if (!row) return ResponseResult::NOT_FIND_USER_MISSION;
    if (mission->count < row->Count) return ResponseResult::UNDER_COUNT_MISSION_REWARD;
    // One step reads the old mark and sets the new one. It has to follow the count check, or a
    // claim made too early would use up the reward.
    if (std::exchange(mission->rewardCompleted, 1) != 0) return ResponseResult::ALREADY_GET_MISSION_REWARD;
    give(call, rewardsOf(*row), reply.rewardDatabase);
    return ResponseResult::OK;
}

// The grades of a group are claimed one after another.
ResponseResult claimAchievement(Call& call, const ReqAchievementReward& request, ResAchievementReward& reply) {
    const auto* row = call.tables.find<T::JAchievement>(request.achievementId);
    auto* group =
        row ? findBy(call.player.tasks.achievements, &AchievementInfo::groupId, row->AchievementGroup) : nullptr;
    if (!group) return ResponseResult::NOT_FIND_USER_ACHIEVEMENT;
    // The group keeps the last grade claimed: at 2, requests for grades 1 and 2 end here.
    if (row->AchievementGrade <= group->rewardGradeId) return ResponseResult::ALREADY_GET_ACHIEVEMENT_REWARD;
    // Only the row that the group stands at now can be claimed, so asking for a later grade counts
    // as too little progress, whatever the count is.
    if (row != rowOf(call.tables, *group) || group->count < row->Count)
        return ResponseResult::UNDER_COUNT_ACHIEVEMENT_REWARD;
    ++group->rewardGradeId;
    give(call, rewardsOf(*row), reply.rewardDatabase);
    return ResponseResult::OK;
}

ResponseResult claimQuestStep(Call& call, const ReqQuestReward& request, ResQuestReward& reply) {
    Quest* quest = findBy(call.player.tasks.quests, &Quest::id, request.questId);
    if (!quest) return ResponseResult::NOT_ACTIVE_QUEST;
    const JQuestMissionData* step = rowOf(call.tables, *quest);
    // Only the current step can be claimed. The id in the request must match it, so a request for
    // another step cannot collect this one's reward.
    if (!step || step->Id != request.questMissionId) return ResponseResult::INVALID_QUEST_STEP;
    if (quest->currentCount < step->Count) return ResponseResult::UNDER_COUNT_QUEST_REWARD;
    *quest = {.id = quest->id, .currentStep = quest->currentStep + 1};
    // The quest already stands at its next step, with its count back at the default. The reward
    // still comes from the finished step, whose row was looked up before the change.
    give(call, rewardsOf(*step), reply.rewardDatabase);
    return ResponseResult::OK;
}

ResponseResult claimGuideMission(Call& call, const ReqRewardGuide& request, ResMissionReward& reply) {
    Tasks& tasks = call.player.tasks;
    auto* mission = findBy(tasks.guideMissions, &GuideMissionListInfo::guideMissionId, request.guideMissionId);
    const auto* row = call.tables.find<T::JGuideMissionList>(request.guideMissionId);
    // A mission of a later day is refused like an unknown one: with curDay 2, a mission of day 3
    // cannot be claimed yet.
    if (!mission || !row || mission->day > tasks.guide.curDay)
        return ResponseResult::NOT_INVAILD_USER_GUIDE_MISSION_LIST;
    if (mission->count < row->Count) return ResponseResult::UNDER_COUNT_MISSION_REWARD;
    if (std::exchange(mission->reward, true)) return ResponseResult::ALREADY_GET_MISSION_REWARD;
    // This counts claimed missions, not merely finished ones, and claimGuide measures its own
    // reward against it.
    ++tasks.guide.completeCount;
    // A mission may have several reward rows, tied to it by GroupId. Each match is given into the
    // same reply.
    for (const auto& reward : call.tables.rows<T::JGuideMissionReward>())
        if (reward.GroupId == row->Id)
            give(call, {ProductType(reward.RewardProductType), reward.RewardItemId, reward.RewardItemCount},
                 reply.rewardDatabase);
    return ResponseResult::OK;
}

ResponseResult claimGuide(Call& call, const ReqCompleteRewardGuide& request, ResMissionReward& reply) {
    GuideMissionInfo& held = call.player.tasks.guide;
    const auto* row = call.tables.find<T::JGuideMission>(request.guideLevelId);
    // Only the guide level that the player holds now can be completed.
    if (!row || row->Id != held.guideLevelId) return ResponseResult::NOT_INVAILD_USER_GUIDE_MISSION;
    if (held.completeCount < row->CompleteRewardNeedCount) return ResponseResult::NOT_COMPLETE_MISSION_LIST;
    if (std::exchange(held.completeReward, true)) return ResponseResult::ALREADY_GET_MISSION_REWARD;
    give(call, {ProductType(row->CompleteRewardProductType), row->CompleteRewardProductId, row->CompleteRewardCount},
         reply.rewardDatabase);
    return ResponseResult::OK;
}

}  // namespace

// The handlers are local to this file, so this registration is the way to reach them from outside.
void addMissionOperations(Operations& operations) {
    operations.add<Protocol::MissionList>(missionList);
    operations.add<Protocol::AchievementList>(achievementList);
    operations.add<Protocol::QuestList>(questList);
    operations.add<Protocol::GetGuideMission>(guide);
    operations.add<Protocol::MissionReward>(claimMission);
    operations.add<Protocol::AchievementReward>(claimAchievement);
    operations.add<Protocol::QuestReward>(claimQuestStep);
    operations.add<Protocol::RewardGuide>(claimGuideMission);
    operations.add<Protocol::CompleteRewardGuide>(claimGuide);
}

}  // namespace server
