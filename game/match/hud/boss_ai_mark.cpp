/*
 * Passes the mark's skill row and its position to the HUD while pressed and hides the tooltip on
 * release; until SetData has given it a HUD, presses do nothing.
 */
#include "game/match/hud/boss_ai_mark.h"

#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"

namespace zorvane {

void BossAIMark::SetData(Row<JAIData> row, engine::Ref<ZVInGameUIManager> hud) {
    aiData = std::move(row);
    uiManager = hud;
}

void BossAIMark::OnPress(bool isPress) {
    if (!uiManager) return;
    const engine::Vec3 at = object().position();
    isPress ? uiManager->ShowSkillToolTipMulti(aiData, at.x, at.y, at.z) : uiManager->HideSkillToolTipMulti();
}

}  // namespace zorvane
