/*
 * Shows the challenge tower and offers a sweep of the last cleared floor beside the climb.
 * `SetData` reads the account and fills both; it runs after a progress answer, at a change of day
 * and after a successful sweep. A sweep goes from the button through `PopupSweep` to the server,
 * and `m_sweptFloor` carries the floor along that path. Tickets are counted afresh at each check
 * instead of being kept here.
 */
#include "game/ui/stages/towers/tower_window.h"

#include "engine/base/format.h"
#include "game/app/common/products.h"
#include "game/app/state/game_manager.h"
#include "game/net/requests/trial_requests.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/ads/advertisement.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

COMPONENT(TowerWindow)
COMPONENT(PopupSweep)

void TowerWindow::Init() {
    BaseTowerWindow::Init();
    _windowName = EWINDOW_NAME::TowerWindow;
    onClick(m_btnSweep, this, &TowerWindow::OnClickSweep);
}

void TowerWindow::OnStartWindow() {
    BaseTowerWindow::OnStartWindow();
    // Tickets may have been spent or gained since `SetData` last set this button, so it is checked
    // again when the window starts.
    ZorvaneUtil::SetButtonEnable(m_btnSweep, hasEntries());
}

TowerWindow::Look TowerWindow::look() const {
    return {"TowerStageItem", "Challenge_Tower_Ingame_StageName", "Challenge_Tower_EnemyForce",
            "Challenge_Tower_PlayButton_GotoFloor"};
}

void TowerWindow::requestProgress() {
    testPhotonServer::RequestChallengeTowerList(bound(this, [this](int, int) { SetData(); }));
}

void TowerWindow::showInEntry(PopupStageInfo& popup, int floorId) const {
    popup.SetStageInfo(tables().GetChallengeTowerData(floorId));
}

bool TowerWindow::hasEntries() const { return heldGoods(GoodsId::TOWER_TICKET) > 0; }

void TowerWindow::SetData() {
    SetSweepReward(GameManager::ins()->ChallengeTowerLastClearID);
    showClimb(towerClimb());
    if (m_advertisement) m_advertisement->SetData(ADMOB_TYPE::CHALLENGE_TOWER);
}

void TowerWindow::SetSweepReward(int lastClearTowerID) {
    // Null when the table has no floor with this id; the sweep view is then hidden and the rest
    // skipped, since the rewards are read from the row.
    m_sweptFloor = tables().GetChallengeTowerData(lastClearTowerID);
    engine::show(m_ViewSweep, bool(m_sweptFloor));
    if (!m_sweptFloor) return;
    m_listSweepReward->Show(rewardInfos(sweepRewardsOf(*m_sweptFloor)));
    ZorvaneUtil::SetButtonEnable(m_btnSweep, hasEntries());
}

void TowerWindow::OnClickSweep() {
    // Counted again here, because the last ticket may have gone since the button was set.
    if (!hasEntries()) return toast("SERVER_ERROR_1301");
    const auto popup = windows().ShowPopup<PopupSweep>();
    if (!popup) return;
    popup->SetData(*m_sweptFloor);
    popup->ACT_CONFIRM = bound(this, &TowerWindow::RequestChallengeTowerSweep);
}

void TowerWindow::RequestChallengeTowerSweep() {
    testPhotonServer::RequestChallengeTowerSweepReward(m_sweptFloor->Id,
                                                       bound(this, &TowerWindow::RecieveChallengeTowerSweep));
}

void TowerWindow::RecieveChallengeTowerSweep(bool isSuccess, const RewardDatabase* rewardData) {
    // `rewardData` is read only past this check, so a failed answer may come without one.
    if (!isSuccess) return;
    ShowRewardPopup(*rewardData, "Challenge_Tower_Popup_SweepCompleteTitle");
    // Draws again so that the button follows the tickets that are left.
    SetData();
}

void PopupSweep::SetData(const JChallengeTowerData& data) {
    setText(m_lblSweepDesc, engine::format(GetUIText("Challenge_Tower_Popup_SweepDesc"), data.FloorNum));
    setText(m_lblSweepCount, engine::toText(heldGoods(GoodsId::TOWER_TICKET), "N0"));
    loadInto(m_txtGoodsIcon, GetProductIconName(ProductType::GOODS, static_cast<int>(GoodsId::TOWER_TICKET)));
}

}  // namespace zorvane
