#pragma once

#include "game/ui/stages/towers/base_tower_window.h"

namespace zorvane {

// The underground stadium: a tower that leads down, is paid for in shoes, and begins anew when the server resets it.
class MonthlyTowerWindow : public BaseTowerWindow {
    FIELDS(MonthlyTowerWindow, BaseTowerWindow, m_lblRefreshTimer)
public:
    void Init() override;
    void OnExitWindow() override;
    void SetData() override;

private:
    Look look() const override;
    void requestProgress() override;
    void showInEntry(PopupStageInfo& popup, int floorId) const override;
    void tellOfReset();

    engine::Ref<engine::Label> m_lblRefreshTimer;
};

}  // namespace zorvane
