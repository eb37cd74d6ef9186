/*
 * Asks the server for the results of finished battles and shows them in a chain of popups, each of
 * which opens the next.
 */
#include "game/ui/community/club/club_results.h"

#include "game/net/requests/club_battle_requests.h"
#include "game/ui/community/club_battle/club_battle_results.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::Action;

namespace {

// Calls itself with index + 1: two results open popups for 0 and 1, and index 2 calls done. A
// popup that does not open ends the chain early, also with done.
void SetClubBattleResult(const Visit& visit, std::vector<GuildMatchHistory> results, size_t index, Action<> done) {
    const auto popup = index < results.size() ? windows().ShowPopup<PopupClubBattleResult>() : nullptr;
    if (!popup) return done();
    popup->SetData(results[index], true, visit.during([&visit, results, index, done] {
        SetClubBattleResult(visit, results, index + 1, done);
    }));
}

}  // namespace

void collectBattleResults(const Visit& visit, Action<> isFinish) {
    testPhotonServer::RequestGuldMatchReward(
        visit.during([&visit, isFinish](const std::vector<GuildMatchHistory>* results) {
            results ? SetClubBattleResult(visit, *results, 0, isFinish) : isFinish();
        }));
}

}  // namespace zorvane
