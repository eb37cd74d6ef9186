/*
 * Asks the server for missions, achievements, attendance, quests and guide missions, and for their
 * rewards. Most calls go through `ask`, which lets a small handler change the account from the
 * reply and then tells the caller, so the callback already sees the new state. The mission and
 * achievement lists go through `askForList` and are only handed on. Missions, achievements and
 * quests book their bundle with `takeReward`; the guide missions pass no handler and leave that to
 * the caller.
 */
#include "game/net/requests/mission_requests.h"

#include "game/account/account_steps.h"
#include "game/account/areas/user_data_guide_mission.h"
#include "game/account/areas/user_data_quest.h"
#include "game/net/protocol/mission_operations.h"
#include "game/net/requests/request.h"
#include "game/tables/mission_records.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

// Built on `sendQuietly` rather than `ask`, so the caller gets whatever record the body held even
// after an error, where `ask` would pass null. `checkResult` therefore has to be called here, or
// the player would hear nothing of the error.
template <Protocol protocol>
void askForList(OnStatusAndReply<ReplyOf<protocol>> done) {
    sendQuietly<protocol>({}, [done](int result, const ReplyOf<protocol>* reply) {
        checkResult(result);
        done(idOf(protocol), result, reply);
    });
}

void takeReward(const ResReward& reply) { takeRewards(reply.rewardDatabase); }

// Narrows the callback to the bundle inside the reply. The pointer leads into the reply, so it is
// good only during the call. It is null after an error and also, with `ok` true, for a success
// whose body held nothing.
OnValue<ResReward> withBundle(OnValue<RewardDatabase> done) {
    return [done](bool ok, const ResReward* reply) { done(ok, reply ? &reply->rewardDatabase : nullptr); };
}

}  // namespace

void RequestMissionList(OnStatusAndReply<ResMissionList> done) { askForList<Protocol::MissionList>(done); }

void RequestAchievementList(OnStatusAndReply<ResAchievementList> done) { askForList<Protocol::AchievementList>(done); }

void RequestMissionReward(int missionId, OnSuccess done) {
    ask<Protocol::MissionReward>({.missionId = missionId}, done, takeReward);
}

void RequestAchievementReward(int achievementGroupId, OnSuccess done) {
    ask<Protocol::AchievementReward>({.achievementId = achievementGroupId}, done, takeReward);
}

void RequestAttendance(OnStatus done) {
    ask<Protocol::AttendanceReward>({}, done, [](ResAttendanceReward& reply) {
        game().LastLoginCheckTime = engine::Ticks(reply.lastLoginCheckTime);
        game().AttendanceRewardInfo = std::move(reply.attendanceList);
    });
}

void RequestChoiceAttendance(OnStatus done) {
    ask<Protocol::ChoiceAttendanceList>({}, done, [](ResChoiceAttendanceList& reply) {
        game().ChoiceAttendanceInfo = std::move(reply.choiceAttendanceList);
    });
}

void RequestChoiceAttendanceReward(int attendanceId, int rewardId, OnValue<ResChoiceAttendanceReward> done) {
    ask<Protocol::ChoiceAttendanceReward>({.attendanceId = attendanceId, .rewardId = rewardId}, done);
}

void RequestQuestList(OnStatus done) {
    ask<Protocol::QuestList>({}, done,
                             [](ResQuestList& reply) { account().questData.SetData(std::move(reply.quests)); });
}

void RequestQuestReward(int questId, int questMissionId, OnValue<RewardDatabase> done) {
    ask<Protocol::QuestReward>({.questId = questId, .questMissionId = questMissionId}, withBundle(done), takeReward);
}

void RequestGuideMissionList(OnStatus done) {
    ask<Protocol::GetGuideMission>(
        {}, done, [](const ResGetGuideMission& reply) { account().guideMissionData.ConvertData(reply); });
}

void RequestGuideMissionReward(const GuideMission& mission, OnValue<RewardDatabase> done) {
    // `mission.row` is read at once, so it must be set; nothing of `mission` itself is kept for
    // the answer.
    ask<Protocol::RewardGuide>({.guideLevelId = mission.row->GroupId, .day = mission.Day, .guideMissionId = mission.ID},
                               withBundle(done));
}

void RequestGuideMissionCompleteReward(int guideId, OnValue<RewardDatabase> done) {
    ask<Protocol::CompleteRewardGuide>({.guideLevelId = guideId}, withBundle(done));
}

void RequestCafeReward(CafeRewardType rewardType, int menuId, int articleId) {
    ask<Protocol::CafeReward>(
        {.cafeRewardType = static_cast<int>(rewardType), .menuId = menuId, .articleId = articleId}, engine::Action<>());
}

}  // namespace zorvane::testPhotonServer
