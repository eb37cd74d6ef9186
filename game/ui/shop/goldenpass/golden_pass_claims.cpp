/*
 * Decides what the player can claim of the golden pass and sends the claims. The state comes from
 * the data held by GameManager, set against the tables for goals and seasons. Claims go out as
 * lists of ids, and their answers run the caller's callback first and then any popup. An answer of
 * INVALID_DATE turns into the notice that the season is over.
 */
#include "game/ui/shop/goldenpass/golden_pass_claims.h"

#include "game/app/state/game_manager.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/golden_pass_requests.h"
#include "game/tables/shop_records.h"
#include "game/ui/shop/goldenpass/golden_pass_popups.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane {

bool isPassPackageBought(int packageId) {
    const auto list = GameManager::ins()->ShopInfoData;
    // With no shop list loaded yet, nothing counts as bought.
    return list && std::ranges::any_of(list->shopList, [packageId](const ShopInfo& entry) {
               return entry.shopId == packageId && entry.buyCount > 0;
           });
}

bool isNewPassDue() {
    // First case: the held pass still has its high track closed although one of its two packages
    // shows a purchase.
    if (const auto& pass = GameManager::ins()->GoldenPassData; pass && !pass->isOpenHighReward) {
        const Row<JGoldenPassData> season = tables().GetGoldenPassData(pass->id);
        if (isPassPackageBought(season->PackageId1) || isPassPackageBought(season->PackageId2)) return true;
    }
    // Wraps a season's id in a temporary GoldenPassState, so that the same test serves for table
    // rows and for the pass that is held.
    const auto isRunning = [](const Row<JGoldenPassData>& season) {
        GoldenPassState told;
        told.GoldenPassData = std::make_shared<GoldenPass>(GoldenPass{.id = season->Id});
        return told.isOpenGoldenPass();
    };
    return !GameManager::ins()->isOpenGoldenPass() &&
           std::ranges::any_of(tables().GetTableData<TABLEDATA::JGoldenPass>(), isRunning);
}

PassMissionState stateOf(const GoldenPassMission& mission) {
    if (mission.missionReward) return PassMissionState::Claimed;
    const Row<JGoldenPassMissionData> row = tables().GetGoldenPassMissionData(mission.missionId);
    // A mission without a table row has no known goal and counts as in progress.
    return row && mission.missionCount >= row->Count ? PassMissionState::Claimable : PassMissionState::InProgress;
}

void UpdateMissionData(std::vector<GoldenPassMission>& missions) {
    // Sorts by state in the order of the enum, then by id. Mission 7 claimed, 3 in progress and 5
    // claimable come out as 5, 3, 7.
    std::ranges::stable_sort(
        missions, {}, [](const GoldenPassMission& mission) { return std::pair(stateOf(mission), mission.missionId); });
}

PassClaim waitingPassRewards(const GoldenPass& pass, int level) {
    PassClaim claim;
    for (const GoldenPassReward& step : pass.goldenPassRewards) {
        // Stopping here relies on the steps being in ascending order of level. At level 2, with
        // the high track open and only the normal reward of step 1 taken, normal gets step 2 and
        // high gets steps 1 and 2.
        if (step.rewardLevel > level) break;
        if (!step.reward) claim.normal.push_back(step.id);
        if (!step.highReward && pass.isOpenHighReward) claim.high.push_back(step.id);
    }
    return claim;
}

void claimPassRewards(int passId, const PassClaim& claim, engine::Action<> answered) {
    const auto claimed = [answered](int result, const RewardDatabase* gains) {
        answered();
        // Other failures show nothing here; the caller has only been told that an answer came.
        if (ResponseResult(result) == ResponseResult::INVALID_DATE) return showSeasonOver();
        if (result == 0 && gains) ShowRewardPopup(*gains, "Commodity_PopupTop_GainReward");
    };
    testPhotonServer::RequestGoldenPassReward(passId, claim.normal, claim.high, claimed);
}

void claimPassMissions(int passId, const std::vector<int>& missionIds, engine::Action<bool> answered) {
    testPhotonServer::RequestGoldenPassMissionReward(passId, missionIds, [answered](int result) {
        // Unlike the claim of rewards, this passes on whether it succeeded, so the caller can
        // refresh on success alone.
        answered(result == 0);
        if (ResponseResult(result) == ResponseResult::INVALID_DATE) showSeasonOver();
    });
}

}  // namespace zorvane
