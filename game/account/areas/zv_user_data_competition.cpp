/*
 * Takes the server's replies about the main league into the state that the screens read. The
 * league info is replaced with each reply, but the gains of promotions pile up in rewardData, and
 * while some wait there, the tier they started from is kept too. The list of opponents arrives
 * together with the winning streak and the refresh data.
 */
#include "game/account/areas/zv_user_data_competition.h"

#include "engine/base/lists.h"
#include "game/tables/ui_text.h"

namespace zorvane {

namespace {

// Goods are merged by id, so 100 held and 50 more become one entry of 150. Characters and items
// are simply added at the end.
void addGains(RewardDatabase& all, const RewardDatabase& more) {
    for (const UserGoods& gain : more.goodsList) {
        const auto held = std::ranges::find(all.goodsList, gain.goodsId, &UserGoods::goodsId);
        if (held == all.goodsList.end())
            all.goodsList.push_back(gain);
        else
            held->goodsCount += gain.goodsCount;
    }
    engine::append(all.characterList, more.characterList);
    engine::append(all.equipItemList, more.equipItemList);
    engine::append(all.subItemList, more.subItemList);
}

}  // namespace

void zvUserData_Competition::MainLeague::SetUserInfo(const ResMainLeagueInfo& reply) {
    // Several promotions are shown as one, from the first one's tier.
    const int tierBefore = IsRewardData() ? UserInfo.prevMaxTierId : reply.prevMaxTierId;
    // Overwrites prevMaxTierId as well, hence the copy taken before. If gains wait from tier 3 and
    // the reply says 4, 3 is put back.
    static_cast<ResMainLeagueInfo&>(UserInfo) = reply;
    UserInfo.prevMaxTierId = tierBefore;
    // Has to come after the check above, which must see only the gains of earlier replies.
    addGains(rewardData, reply.rewardDatabase);
}

void zvUserData_Competition::MainLeague::SetLeageData(const ResMainLeagueTargetList& reply) {
    UserInfo.SetUserInfo(reply.winningStreak);
    SetLeagetTargetList(reply.targets);
    SetLeageResetData(reply.resetTime, reply.resetCount);
}

void zvUserData_Competition::MainLeague::SetLeagetTargetList(std::vector<MainLeagueTarget> targets) {
    targetList = std::move(targets);
    // A bot's name arrives as the key of a text; a player's is shown as it is.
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
