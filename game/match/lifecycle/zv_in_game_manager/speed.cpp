// The match's speed and its pause, and runs of repeated battles.

#include "game/app/state/game_manager.h"
#include "game/content/sound_manager.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"

namespace zorvane {

namespace {

// The lowest speed of a single match, and that of a run of repeated battles.
constexpr float timeScaleDefaultArray[] = {1.65f, 2};

// Outside a repeat run the result is 1.65 times the factor: 1.65, 3.3 or 6.6. Within a run the
// factor is ignored for the three known settings, and the run's own choice gives 2, 3.3 or 6.6, so
// the default, fast and quad speeds all come out the same.
float timeScale(float times) {
    const auto [single, repeated] = timeScaleDefaultArray;
    const engine::Ref<GameManager> game = GameManager::ins();
    if (!game->isRepeatBattle) return single * times;
    switch (game->repeatBattleSpeed()) {
        case eRepeatBattleSpeed::BASE:
            return repeated;
        case eRepeatBattleSpeed::X2:
            return single * 2;
        case eRepeatBattleSpeed::X4:
            return single * 4;
    }
    return single * times;
}

}  // namespace

float ZVInGameManager::ManagerInfo::timeScaleDefault() { return timeScale(1); }
float ZVInGameManager::ManagerInfo::timeScaleFast() { return timeScale(2); }
float ZVInGameManager::ManagerInfo::timeScaleQuad() { return timeScale(4); }

float ZVInGameManager::ManagerInfo::timeScaleOf(eBattleSpeed speed) {
    return speed == eBattleSpeed::BASE ? timeScaleDefault()
           : speed == eBattleSpeed::X2 ? timeScaleFast()
                                       : timeScaleQuad();
}

void ZVInGameManager::SetGameSpeedable(bool inBool) {
    if (info.uiMgr) info.uiMgr->isGameSpeedAble = inBool;
    const eBattleSpeed chosen = info.playingMgr ? info.playingMgr->debugSwitch.battleSpeed : eBattleSpeed::BASE;
    // The change is forced because isGameSpeedAble may just have been cleared, and SetGameSpeed
    // would then refuse to leave a faster speed for the base one.
    SetGameSpeed(inBool ? ManagerInfo::timeScaleOf(chosen) : ManagerInfo::timeScaleBase, true);
}

void ZVInGameManager::SetGameSpeed(float inValue, bool inIsForce) {
    const bool allowed = inIsForce || !info.uiMgr || info.uiMgr->isGameSpeedAble;
    if (!allowed && engine::world().time().scale != ManagerInfo::timeScaleBase) return;
    info.curTimeScale = inValue;
    // A paused match stays so, and goes on at the new speed.
    if (!info.isGamePause) engine::world().setTimeScale(inValue);
    SoundManager::ins()->SetPitchSFX(inValue);
}

// When pausing is not allowed, the request is dropped but inOnFinish still runs. A second pause
// during a pause returns without calling it.
void ZVInGameManager::DoActionGamePause(bool inBool, engine::Action<> inOnFinish) {
    if (!info.isGamePauseAble) return inOnFinish();
    const bool wasPaused = info.isGamePause;
    if (inBool) {
        if (wasPaused) return;
        // An athletic match shows the popup but is not frozen: isGamePause stays false, and the
        // method returns before time is stopped.
        info.isGamePause = info.curGameRuleType != eInGameRule::INGAME_ATHLETIC;
        if (info.uiMgr) info.uiMgr->DoShowPopupPause(true, bound(this, [this] { DoActionGamePause(false); }));
        if (!info.isGamePause) return;
        // The exchange empties the field before the object is destroyed, so no stale reference
        // stays behind.
        if (const auto overlay = zvOutGameUIMng::existing(); overlay && overlay->touchEffectObj)
            std::exchange(overlay->touchEffectObj, {})->destroy();
        // The running speed is saved before time stops, as resuming reads it back: 3.3 is stored,
        // the scale goes to 0, and later returns to 3.3.
        info.curTimeScale = engine::world().time().scale;
        engine::world().setTimeScale(0);
    } else {
        // Must be cleared before SetGameSpeed, which leaves the world's time alone while the match
        // counts as paused.
        info.isGamePause = false;
        SetGameSpeed(info.curTimeScale, true);
        if (info.uiMgr) info.uiMgr->DoShowPopupPause(false, {});
    }
    SoundManager::ins()->PauseSFX(inBool);
    // Only a real change reaches the playing manager. Closing the popup of an athletic match,
    // which was never paused, does not.
    if (info.playingMgr && inBool != wasPaused) info.playingMgr->DoPauseCount(inBool);
    inOnFinish();
}

void ZVInGameManager::SetRepeatBattle(bool inBool) {
    // Both flags are set together, since the parameter step copies the game manager's flag back
    // into debugSwitch when a later match is set up.
    GameManager::ins()->isRepeatBattle = debugSwitch.isRepeatBattle = inBool;
    if (info.uiMgr) info.uiMgr->UpdateViewAutoBattle();
    if (!inBool) GameManager::ins()->ClearRepeatBattle();
}

}  // namespace zorvane
