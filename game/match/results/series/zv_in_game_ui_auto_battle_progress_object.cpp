/*
 * Runs the bar shown over a match during a series, with its speed mark and buttons. created looks
 * up the parts by name and binds the handlers; UpdateViewAutoBattleButton then stores whether the
 * bar is on view, and both the buttons' visibility and press depend on that flag.
 */
#include "game/match/results/series/zv_in_game_ui_auto_battle_progress_object.h"

#include "engine/motion/tween.h"
#include "engine/widgets/grid.h"
#include "game/app/state/game_manager.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/lifecycle/match_rules.h"

namespace zorvane {

using Bar = ZVInGameUIAutoBattleProgressObject;

COMPONENT(ZVInGameUIAutoBattleProgressObject)

void Bar::created() {
    uiInfo.headParent = object().find("Head");
    uiInfo.UIHeadPattern = UIIconTitleValuePatternObject::DoCreate(uiInfo.headParent);
    uiInfo.m_SpeedX2Obj = childOf(uiInfo.headParent, "Speed");
    uiInfo.buttonParent = object().find("Button");
    const auto bind = [this](std::string_view name, void (Bar::*handler)()) {
        const auto button = partOf<engine::Button>(uiInfo.buttonParent, name);
        onClick(button, this, handler);
        return button;
    };
    uiInfo.Button_OpenAutoBattleRewardInfoPopup =
        bind("Button_RepeatBattleRewardPopup", &Bar::onClickAutoBattleRewardInfoPopup);
    uiInfo.Button_ExitAutoBattle = bind("Button_RepeatBattleEnd", &Bar::onClickExitAutoBattle);
    uiInfo.Button_PowerSaveMode = bind("Button_PowerSaveMode", &Bar::onClickPowerSaveMode);
}

void Bar::UpdateViewAutoBattleButton(bool inBool) {
    // Stored first, because DoShowAutoBattleButton reads it below.
    info.isAutoBattleView = inBool;
    show(uiInfo.headParent, inBool);
    show(uiInfo.buttonParent, inBool);
    show(uiInfo.m_SpeedX2Obj, GameManager::ins()->repeatBattleSpeed() == eRepeatBattleSpeed::X2);
    DoShowAutoBattleButton();
    // Comes last, so that the grid is arranged with the buttons' new visibility.
    if (const auto grid = partOf<engine::Grid>(&object(), "Button")) grid->arrange();
}

void Bar::DoShowAutoBattleButton() {
    // The reward button needs a rule that repeats; the exit button needs only the bar to be on
    // view.
    const bool keepsRecord = matchRule(GameManager::ins()->currentInGameRule).repeats;
    show(uiInfo.Button_OpenAutoBattleRewardInfoPopup, info.isAutoBattleView && keepsRecord);
    show(uiInfo.Button_ExitAutoBattle, info.isAutoBattleView);
}

void Bar::press(const engine::Ref<engine::Button>& button, const engine::Action<>& action) const {
    if (!info.isAutoBattleView) return;
    // The action runs before the effect. A scaling still in progress is then stopped, so that
    // quick presses each start again from 1.25 and shrink to 1 in half a second.
    action();
    engine::stopTweens(button, "scaleto");
    scaleTo(button, 1, {.time = 0.5f, .ease = engine::Ease::InOutBack, .from = engine::Vec3{1.25f, 1.25f, 1.25f}});
}

}  // namespace zorvane
