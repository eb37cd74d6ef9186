#pragma once

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/drag_item.h"
#include "game/match/hud/zv_in_game_ui_object.h"
#include "game/match/timing/zv_in_game_timer.h"

namespace zorvane {

// The dark screen behind which a series plays on: clock, battery, network and how far the series has come.
class ZVInGamePowerSaveMode : public ZVInGameUIObject {
    FIELDS(ZVInGamePowerSaveMode, ZVInGameUIObject, bodySprite, meridiemLabel, timeLabel, batterySprite,
           batteryLevelLabel, networkSprite, networkLabel, autoBattleCountLabel, autoBattleInfoLabel)
public:
    void update() override;

    void OnPowerSaveMode() { OnTimer(); }
    void OffPowerSaveMode() { StopTimer(); }
    void OnTimer();
    void StopTimer();
    void UpdateInfo();
    void MoveBodySprite();  // so that nothing burns into the display

private:
    void showDevice();
    void showSeries();

    engine::Ref<engine::Sprite> bodySprite, batterySprite, networkSprite;
    engine::Ref<engine::Label> meridiemLabel, timeLabel, batteryLevelLabel, networkLabel;
    engine::Ref<engine::Label> autoBattleCountLabel, autoBattleInfoLabel;
    TimerPtr timerChecker = std::make_shared<ZVInGameTimer>();
    int moveTimer = 0;  // seconds since the last move
};

// The handle that ends power saving when it is drawn all the way to the left.
class ZVInGamePowerSaveDragItem : public engine::DragItem {
    FIELDS(ZVInGamePowerSaveDragItem, engine::DragItem, slideRoot, slideMinX, slideMaxX)
public:
    void started() override;
    void OnDragStart() override { StartDragging(); }
    void OnDragDropMove(engine::Vec2 delta) override;
    void OnDragDropRelease(engine::Ref<engine::Object> surface) override;

private:
    engine::Ref<engine::Object> slideRoot;
    float slideMinX = 300;   // at rest
    float slideMaxX = -260;  // beyond this it lets go
    float movingScale = 1;
};

}  // namespace zorvane
