/*
 * Drives what changes with the server's clock: goods that refill, the turn of the day and the drop
 * event. fixedUpdate reads the time and passes it to both refills, then compares the day with
 * Timer_Day and checks the event. The refills do nothing until their two set-up methods have given
 * them limits. Timer_Day also serves as the retry switch for a failed request of the new day's
 * goods.
 */
#include "game/account/zv_user_data.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/account_records.h"
#include "game/net/requests/account_requests.h"
#include "game/tables/league_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::oneSecond;
using engine::Ticks;

namespace {

constexpr float kSecondsUntilRetry = 30;

// None until the server has told how many there are.
UserGoodsData* goodsOf(GoodsId id) {
    // Uses find so that asking does not create an entry.
    auto& goods = account().userData.teamInfoData.DicGoods;
    const auto found = goods.find(id);
    return found == goods.end() ? nullptr : &found->second;
}

void tellOfNewDay(const auto& view) {
    // A null view or one that is not a RenewedDaily gives a null cast and is passed over.
    if (const auto renewed = dynamic_cast<RenewedDaily*>(view.get())) renewed->OnDayChange();
}

engine::Routine CoLater(engine::Action<> then) {
    co_await engine::realSeconds(kSecondsUntilRetry);
    then();
}

}  // namespace

// The limit is copied, so a changed MaxShoes takes effect only when this is called again. A
// ShoesRecoveryTime of 300 means an interval of five minutes.
void GameManager::SetShoesTimer() {
    const Row<JGlobalDataData> settings = tables().GetGlobalData();
    m_shoes.setUp(mUserInfo->userData.teamInfoData.MaxShoes, settings->ShoesRecoveryCount,
                  oneSecond * settings->ShoesRecoveryTime);
}

void GameManager::SetLeagueTiecketTimer() {
    const Row<JMainLeagueData> league = tables().GetMainLeagueData(1);
    m_leagueTickets.setUp(league->MaxTicketCount, 1, oneSecond * league->TicketRecoveryTime);
}

void GameManager::fixedUpdate() {
    const Ticks now = serverNow();
    const bool moreShoes = m_shoes.step(goodsOf(GoodsId::SHOES), now);
    const bool moreTickets = m_leagueTickets.step(goodsOf(GoodsId::LEAGUE_TICKET), now);
    // Both steps have already run by now; calling them inside this condition would skip the
    // tickets whenever the shoes had changed.
    if (moreShoes || moreTickets) windows().UpdateGoods();
    // A day that turns in another scene is noticed once the scene is OutGame again.
    if (SceneStatus == eScene_Status::OutGame && Timer_Day != engine::calendar(now).day) ChangeDay();
    checkDropEvent();
}

void GameManager::ChangeDay(engine::Action<> actFinish) {
    // Set before the request goes out, or fixedUpdate would send another one at each pass until
    // the answer came.
    Timer_Day = engine::calendar(serverNow()).day;
    // No day of the month is 0, so after the wait fixedUpdate finds a difference and calls
    // ChangeDay again, this time without actFinish.
    const engine::Action<> askAgain = bound(this, [this] { run(CoLater([this] { Timer_Day = 0; })); });
    testPhotonServer::RequestGoodsInfo([askAgain, actFinish](int, int result) {
        if (result != 0) askAgain();  // the tickets are still those of yesterday
        if (const auto window = windows().CurrentMainWindow(); window && window->IsWindowActive()) tellOfNewDay(window);
        tellOfNewDay(windows().GetCurrentPopup());
        // Runs after a failed answer as well, without waiting for the retry.
        actFinish();
    });
}

void GameManager::SetGlobalDropEventInfo(const ResGlobalDropEventInfo& event) {
    *_globalDropEventInfo = event;
    // Brings the flag up to date at once instead of at the next fixedUpdate.
    checkDropEvent();
}

void GameManager::checkDropEvent() {
    const Ticks start(_globalDropEventInfo->startTime), end(_globalDropEventInfo->endTime), now = serverNow();
    const bool isDated = start > Ticks() && end > Ticks();
    const bool isRunning = isDated && start < now && now < end;
    // The new state is stored before the signal, so subscribers that read the flag see the current
    // value.
    const bool wasRunning = std::exchange(isRunningGlobalDropEvent, isRunning);
    if (isDated && isRunning != wasRunning) onGlobalDropEventChanged();
}

}  // namespace zorvane
