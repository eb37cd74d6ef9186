#pragma once

#include "game/tables/row.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/stages/towers/base_tower_window.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class Advertisement;
struct JChallengeTowerData;

// The challenge tower. A ticket buys a match on the next floor, or a sweep of the last cleared one without a match.
class TowerWindow : public BaseTowerWindow, public RenewedDaily {
    FIELDS(TowerWindow, BaseTowerWindow, m_ViewSweep, m_listSweepReward, m_btnSweep, m_advertisement)
public:
    void Init() override;
    void OnStartWindow() override;
    void SetData() override;
    void OnDayChange() override { SetData(); }
    void SetSweepReward(int lastClearTowerID);
    void OnClickSweep();

private:
    Look look() const override;
    void requestProgress() override;
    void showInEntry(PopupStageInfo& popup, int floorId) const override;
    bool hasEntries() const override;
    void RequestChallengeTowerSweep();
    void RecieveChallengeTowerSweep(bool isSuccess, const RewardDatabase* rewardData);

    engine::Ref<engine::Object> m_ViewSweep;
    engine::Ref<RewardRow> m_listSweepReward;
    engine::Ref<engine::Button> m_btnSweep;
    engine::Ref<Advertisement> m_advertisement;
    Row<JChallengeTowerData> m_sweptFloor;
};

// Asks before a ticket is spent on a sweep.
class PopupSweep : public PopupConfirm {
    FIELDS(PopupSweep, PopupConfirm, m_txtGoodsIcon, m_lblSweepDesc, m_lblSweepCount)
public:
    void SetData(const JChallengeTowerData& data);

private:
    engine::Ref<engine::Texture> m_txtGoodsIcon;
    engine::Ref<engine::Label> m_lblSweepDesc, m_lblSweepCount;
};

}  // namespace zorvane
