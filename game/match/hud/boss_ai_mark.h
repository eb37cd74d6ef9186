#pragma once

#include "engine/objects/component.h"
#include "game/tables/row.h"

namespace zorvane {

class ZVInGameUIManager;
struct JAIData;

// Stands for a skill that the boss will use at some health or turn. While it is pressed the HUD explains it.
class BossAIMark : public engine::Component {
    FIELDS(BossAIMark, engine::Component)
    HANDLERS(OnPress)
public:
    Row<JAIData> aiData;

    void SetData(Row<JAIData> row, engine::Ref<ZVInGameUIManager> hud);
    void OnPress(bool isPress);

private:
    engine::Ref<ZVInGameUIManager> uiManager;
};

}  // namespace zorvane
