/*
 * Hands out the waiting rewards one after the other through the queue rewardType.
 * CheckLeagueReward fills it in a fixed order, UpdateRewardView starts the front entry, and
 * nextReward removes that entry and starts the following one. The front entry stays in the queue
 * while its popup is open, so the queue is empty only when nothing is being handed out.
 */
#include "game/ui/leagues/main/league_window.h"

#include "game/app/state/user_info.h"
#include "game/net/requests/league_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/leagues/league_standing.h"
#include "game/ui/leagues/main/popup_league_reward.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane {

using engine::bound;

bool LeagueWindow::isPlayedThrough() {
    // A state above 0 marks a rival as played. With a maximum of 5, five played rivals give true
    // and four give false; an empty list is never played through.
    const auto played =
        std::ranges::count_if(mainLeague().GetTargetList(), [](const auto& rival) { return rival.state > 0; });
    return played > 0 && played == tables().GetMainLeagueData(1)->MatchListMaxCount;
}

void LeagueWindow::CheckLeagueReward() {
    // A queue that is not empty is still being worked off; filling it again would show rewards
    // twice.
    if (!rewardType.empty()) return;
    const auto& league = mainLeague();
    if (league.IsRewardData()) rewardType.push_back(eRewardType::Tier);
    if (league.UserInfo.lastRewardTierId >= 1) rewardType.push_back(eRewardType::Season);
    if (isPlayedThrough()) rewardType.push_back(eRewardType::TargetRefresh);
    UpdateRewardView();
}

void LeagueWindow::UpdateRewardView() {
    if (rewardType.empty()) return;
    switch (rewardType.front()) {
        case eRewardType::Tier:
            return showTierReward();
        case eRewardType::Season:
            return showSeasonReward();
        case eRewardType::TargetRefresh:
            // Does not wait for the reply. When the new rivals arrive, UpdateMatchUpView checks
            // for rewards again.
            ReqTargetListRefresh(true);
            return nextReward();
    }
}

void LeagueWindow::nextReward() {
    if (!rewardType.empty()) rewardType.pop_front();
    UpdateRewardView();
}

void LeagueWindow::showTierReward() {
    const auto promotion = windows().ShowPopup<PopupLeagueReward>();
    if (!promotion) return;
    promotion->UpdateLeagueTierReward(mainLeague().UserInfo.prevMaxTierId, mainLeague().UserInfo.currentTierId);
    promotion->ACT_FINISH = [next = engine::Action<>(bound(this, &LeagueWindow::nextReward))] {
        // The reward is taken out of the shared state as it is shown, so it is not handed out a
        // second time. The queue moves on when the goods popup closes, not when the promotion
        // does.
        const RewardDatabase gained = std::exchange(mainLeague().rewardData, {});
        if (const auto gains = ShowRewardPopup(gained, "Commodity_PopupTop_FirstEntry")) gains->ACT_SetClose = next;
    };
}

void LeagueWindow::showSeasonReward() {
    testPhotonServer::RequestMainLeagueRankReward(bound(this, [this](bool ok, const RewardDatabase* gains) {
        const auto season = ok ? windows().ShowPopup<PopupLeagueReward>() : nullptr;
        // A refused request or a popup that did not open must not hold up the rewards behind it.
        if (!season) return nextReward();
        season->ACT_FINISH = bound(this, &LeagueWindow::nextReward);
        // Setting the tier to 0 keeps CheckLeagueReward from queueing this season again, as it
        // asks for at least 1.
        season->UpdateLeagueSeasonReward(std::exchange(mainLeague().UserInfo.lastRewardTierId, 0), *gains);
    }));
}

}  // namespace zorvane
