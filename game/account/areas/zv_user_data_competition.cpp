#include "game/account/areas/zv_user_data_competition.h"

#include "game/tables/ui_text.h"

namespace zorvane {

void zvUserData_Competition::MainLeague::SetUserInfo(const ResMainLeagueInfo& reply) {
    static_cast<ResMainLeagueInfo&>(UserInfo) = reply;
    rewardData = reply.rewardDatabase;
}

void zvUserData_Competition::MainLeague::SetLeageData(const ResMainLeagueTargetList& reply) {
    UserInfo.SetUserInfo(reply.winningStreak);
    SetLeagetTargetList(reply.targets);
    SetLeageResetData(reply.resetTime, reply.resetCount);
}

void zvUserData_Competition::MainLeague::SetLeagetTargetList(std::vector<MainLeagueTarget> targets) {
    targetList = std::move(targets);
    for (MainLeagueTarget& target : targetList)
        if (target.isBot) target.name = GetUIText(target.name);
}

void zvUserData_Competition::MainLeague::SetLeageResetData(int64_t resetTime, int resetCount) {
    ResetTime = resetTime;
    ResetCount = resetCount;
}

void zvUserData_Competition::MainLeague::SetTargetData(const MainLeagueTarget& target) {
    targetTeamInfoData.userSn = target.userSn;
    targetTeamInfoData.userName = target.name;
    targetTeamInfoData.tierId = target.tierId;
}

bool zvUserData_Competition::MainLeague::IsRewardData() const {
    return !(rewardData.goodsList.empty() && rewardData.characterList.empty() && rewardData.equipItemList.empty() &&
             rewardData.subItemList.empty());
}

}  // namespace zorvane
