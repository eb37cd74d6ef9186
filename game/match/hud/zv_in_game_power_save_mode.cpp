/*
 * Runs the power saving screen and the handle that closes it. While the screen is on, a timer
 * ticks once a second, refreshes the clock, device state and series progress, and now and then
 * shifts the content. The screen ends through the UI manager's PowerSaveModeOff, called either by
 * update() when the connection waits for the player or by the handle when it is dragged far
 * enough.
 */
#include "game/match/hud/zv_in_game_power_save_mode.h"

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/device/device.h"
#include "game/app/state/game_manager.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/net/connection/test_photon_server.h"
#include "game/tables/ui_text.h"

namespace zorvane {

COMPONENT(ZVInGamePowerSaveMode)
COMPONENT(ZVInGamePowerSaveDragItem)

// The message that tells of the session's end would lie unseen beneath.
void ZVInGamePowerSaveMode::update() {
    const auto line = testPhotonServer::existing();
    if (line && line->wait.what() == ConnectionWait::For::Player) ZVInGameUIManager::ins()->PowerSaveModeOff(true);
}

void ZVInGamePowerSaveMode::OnTimer() {
    constexpr int kRestSeconds = 15;
    // Filled once straight away, because the first tick comes a second later.
    UpdateInfo();
    moveTimer = 0;
    placeAt(objectOf(bodySprite), {});
    timerChecker->SetOwner(this);
    // The seconds must be real ones, whatever speed the match runs at.
    timerChecker->isIgnoreTimeScale = true;
    timerChecker->tickTime = 1;
    timerChecker->finishTime = 700;
    timerChecker->onTickTimeListener = [this] {
        UpdateInfo();
        // The count has to exceed 15, so the content moves on the 16th tick, and every 16 ticks
        // after that since the move resets it.
        if (++moveTimer > kRestSeconds) MoveBodySprite();
    };
    timerChecker->Start();
}

// Also switches the object off; OnTimer does not switch it back on.
void ZVInGamePowerSaveMode::StopTimer() {
    timerChecker->Remove();
    object().setActive(false);
}

void ZVInGamePowerSaveMode::MoveBodySprite() {
    moveTimer = 0;
    engine::Random& random = engine::globalRandom();
    // Each spot is measured from the origin, not from the last one, so the content cannot wander
    // off.
    placeAt(objectOf(bodySprite), {random.between(-100, 100), random.between(-10, 10), 0});
}

void ZVInGamePowerSaveMode::UpdateInfo() {
    const engine::Calendar now = engine::calendar(engine::device().clock.local());
    setText(meridiemLabel, now.hour < 12 ? "AM" : "PM");
    // Turns 24 hours into 12: 0 gives 11 % 12 + 1 = 12, 12 gives 23 % 12 + 1 = 12, and 13 gives 24
    // % 12 + 1 = 1.
    setText(timeLabel, engine::format("{0:00} : {1:00}", (now.hour + 11) % 12 + 1, now.minute));
    showDevice();
    showSeries();
}

void ZVInGamePowerSaveMode::showDevice() {
    const engine::DeviceProfile& device = engine::device().profile;
    const int percent = engine::toInt(device.battery * 100);
    // A negative charge stands for an unknown one; text and icon are then hidden.
    const bool isKnown = device.battery >= 0;
    setText(batteryLevelLabel, isKnown ? engine::format(GetUIText("Commodity_Percentage"), percent) : "");
    engine::show(batterySprite, isKnown);
    // Three icons cover the range: up to 20 percent uses 10, 21 to 70 uses 50, and anything above
    // uses 100.
    setSprite(batterySprite, engine::format("Ingame_SaveMode_Battery_{0}", percent <= 20   ? 10
                                                                           : percent <= 70 ? 50
                                                                                           : 100));

    // Whatever is online but not on a carrier is labelled as Wi-Fi. Offline, both label and icon
    // go.
    const bool isCarrier = device.reachability == engine::Reachability::Carrier;
    const std::string_view network = isCarrier ? "Story_PowerSaver_Ingame_LTE" : "Story_PowerSaver_Ingame_WIFI";
    setText(networkLabel, device.online() ? GetUIText(network) : "");
    engine::show(networkSprite, device.online());
}

void ZVInGamePowerSaveMode::showSeries() {
    const GameManager& game = *GameManager::ins();
    const bool climbs = currentMatchRule() == eInGameRule::INGAME_CHALLENGE_UNDERGROUND;
    setText(autoBattleInfoLabel,
            GetUIText(climbs ? "AutoMatch_PowerSave_Mode_Main" : "Story_PowerSaver_Ingame_RepeatGaming_Mode_Main"));
    // The stored count starts at 0, so one is added: 0 of 10 reads "1/10". The climbing text
    // receives the same two numbers and may place them its own way.
    setText(autoBattleCountLabel,
            engine::format(climbs ? GetUIText("AutoMatch_PowerSave_Mode_CurrentFloor") : "{0}/{1}",
                           game.RepeatBattleCount + 1, game.maxRepeatBattleCount));
}

void ZVInGamePowerSaveDragItem::started() {
    // Undoes the scaling of handle and root, so that the handle keeps up with the finger. With
    // scales 1 and 0.5 the factor is 2, and a drag of 10 moves it 20.
    movingScale = 1 / (object().scale().x * (slideRoot ? slideRoot->scale().x : 1));
    placeAtX(&object(), slideMinX);
}

void ZVInGamePowerSaveDragItem::OnDragDropMove(engine::Vec2 delta) {
    const float x = object().position().x + delta.x * movingScale;
    // Despite the names, slideMinX is the right end and the larger number. With the defaults, 310
    // is held at 300, -260 still drags, and -261 ends power saving.
    if (x >= slideMaxX) return placeAtX(&object(), std::min(x, slideMinX));
    // The drag ends before the screen is told to close, so no further move can ask for it again.
    stopDragging();
    ZVInGameUIManager::ins()->PowerSaveModeOff(false);
}

// Let go too early, the handle returns to its resting place.
void ZVInGamePowerSaveDragItem::OnDragDropRelease(engine::Ref<engine::Object>) { placeAtX(&object(), slideMinX); }

}  // namespace zorvane
